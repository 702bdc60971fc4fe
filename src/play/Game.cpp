#include "play/Game.h"

#include "core/numbers/MathUtil.h"
#include "engine/time/Time.h"
#include "model/G.h"
#include "model/events/EventCreator.h"

namespace {

CheckedPtr<Dict> DictOrNone(const Value& value) {
    return value.Is<Dict>() ? MakeChecked<Dict>(value.AsDict()) : nullptr;
}

}  // namespace

void PlayState::InitData(CheckedPtr<DMap> map, int heart, const Dict& json) {
    this->map = std::move(map);
    this->heart = heart;
    if (json.Has("car")) ReadCar(json["car"]);
    if (json.Has("pet")) petInfo = DictOrNone(json["pet"]);
    Reading::Read(json, "boost", usedBoost);
    if (json.Has("ss")) ReadScores(json["ss"]);
    if (json.Has("fs")) ReadFieldItems(json["fs"]);
    Reading::Read(json, "tx", txData);
    result = MakeChecked<DGameResult>();
}

int PlayState::ScoreOf(TYPE_SCORE type) const {
    return scores.contains(type) ? scores.at(type).score : 0;
}

TYPE_ITEM PlayState::GetRandomFieldItem() const {
    if (fieldItems.empty()) return TYPE_ITEM::none;
    // The draw includes the sum, so the last item has one chance more than its weight says.
    int draw = Zelkin::MathUtil::RandomRange(0, fieldItemRatioMax);
    for (size_t i = 0; i < fieldItemRatios.size(); ++i) {
        if (draw < fieldItemRatios[i]) return fieldItems[i].type;
        draw -= fieldItemRatios[i];
    }
    return fieldItems.back().type;
}

float PlayState::deltaTime() const {
    return engine::Time::Delta(engine::Clock::play);
}

float PlayState::timeScale() const {
    return engine::Time::PlayScale();
}

void PlayState::SetTimeScale(float scale) {
    engine::Time::SetPlayScale(scale);
    G.DispatchEvent(EventCreator::ChangeGameTimeScale(scale));
}

void PlayState::SetPaused(bool paused) {
    isPaused_ = paused;
    HoldGameClock();
    G.DispatchEvent(EventCreator::ChangeGamePauseState(paused));
}

void PlayState::SetReady(bool ready) {
    isReady_ = ready;
    HoldGameClock();
}

void PlayState::ReadCar(const Value& json) {
    carInfo = DictOrNone(json);
    const Dict values = Reading::DictOf(json);
    useBooster1 = Reading::ReadOr(values, "ub1", false);
    useBooster2 = Reading::ReadOr(values, "ub2", false);
    useBooster3 = Reading::ReadOr(values, "ub3", false);
}

void PlayState::ReadScores(const Value& json) {
    scores.clear();
    for (const Value& each : Reading::ListOf(json)) {
        const DScore score(Reading::DictOf(each));
        scores[score.type] = score;
    }
}

void PlayState::ReadFieldItems(const Value& json) {
    Reading::Take(json, fieldItems);
    fieldItemRatios.clear();
    fieldItemRatioMax = 0;
    for (const DFieldItem& item : fieldItems) {
        fieldItemRatios.push_back(item.ratio);
        fieldItemRatioMax += item.ratio;
    }
    if (!fieldItemRatios.empty()) fieldItemRatios.pop_back();
}

void PlayState::HoldGameClock() const {
    engine::Time::HoldPlay(isPaused_ || !isReady_);
}
