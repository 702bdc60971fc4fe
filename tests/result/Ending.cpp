#include "result/Ending.h"

#include "constants/Constants.h"
#include "engine/base/EventLog.h"
#include "engine/ui/Touches.h"
#include "engine/ui/UiRoot.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DBattery.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "model/records/Reading.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ScoreManager.h"
#include "server/requests/RequestAdventureResult.h"
#include "services/ads/AdControl.h"
#include "ui/PopupControl.h"

namespace {

using enum engine::InputEvent::Kind;

constexpr TYPE_REWARD Kinds[] = {TYPE_REWARD::coin,     TYPE_REWARD::cube,     TYPE_REWARD::key3,
                                 TYPE_REWARD::booster1, TYPE_REWARD::booster2, TYPE_REWARD::booster3};

SmallMap ShortRoad() {
    SmallMap map;
    return map.Road(1).Coin().Road(1).Coin().Road(3).Finish();
}

StageEntry EntryFor(const Finish& finish) {
    const auto prepare = [finish] {
        Zelkin::AdControl::Init(Constants::AD_OPTIONS(), false, true, false, {});
        DAdventureStage& stage = *G.LOBBY_ADV->stage;
        Game.gameMode = stage.gameMode = TYPE_GAME_MODE::adventure;  // also where a boss would wait
        Game.isFirstPlay = false;                                    // or the coach would come, and lucky coins
        stage.mission->type = TYPE_ADVENTURE_MISSION::heartRemain;
        stage.mission->isGT = true;
        stage.mission->limit = finish.achievesMission ? 0 : 9;
    };
    return {.stage = finish.stage, .isReplay = finish.isReplay, .onReply = prepare};
}

void Touch(Vec2 point) {
    engine::Input::Post({.kind = pointerDown, .position = point});
    engine::Input::Post({.kind = pointerUp, .position = point});
}

}  // namespace

Wealth WealthNow() {
    Wealth wealth{G.MONEY->coin, G.MONEY->cube, G.BATTERY->GetCount(TYPE_BATTERY::race)};
    for (size_t i = 3; i < wealth.size(); ++i) wealth[i] = G.ME->GetItemCount(Kinds[i]);
    return wealth;
}

Wealth operator+(Wealth wealth, const std::vector<DReward>& rewards) {
    for (const DReward& reward : rewards) {
        if (const auto kind = std::ranges::find(Kinds, reward.type); kind != std::end(Kinds)) {
            wealth[kind - Kinds] += reward.amount;
        }
    }
    return wealth;
}

Ending::Ending(const Finish& finish) : StageRun(ShortRoad(), EntryFor(finish)), before(WealthNow()) {
    engine::EventLog::Get().onEvent.Add({this, [this](const std::string& event) { log_.push_back(event); }});
    SetStep(0.05);
    Game.isFirstPlay = !finish.isReplay;
    mode().ctlCarParam().energy->Reset(1);  // half a heart earns no points
    if (finish.stars > 0) mode().mgrScore->IncrScore(G.LOBBY_ADV->stage->starMission.at(finish.stars - 1), false);
    Until([this] { return mode().mgrScore->coin() == CoinsOnTheRoad; });

    if (finish.fails) {
        G.DispatchEvent(EventCreator::ClickExitInGame());
    } else if (Until(PlimboEventType::INGAME_CLEAR) && finish.onReply) {
        finish.onReply(*RequestAdventureClear::response);
    }
    if (!Until([this] { return bool(panel = engine::Scene::FindComponent<ResultHost>()); })) {
        throw std::runtime_error("no result has come");
    }
}

void Ending::TouchTheMiddle() {
    Touch(engine::Scene::FindComponent<engine::UiRoot>()->WorldToScreen(Vec3(0)));
}

void Ending::Strike(engine::Key key) {
    engine::Input::Post({keyDown, key});
    engine::Input::Post({keyUp, key});
}

void Ending::Press(const std::string& button) {
    Touch(engine::Touches::Locate(button).value());
    RunFrames();
}

void Ending::AwaitPhase() {
    if (!Until([this] { return panel->isTweenCompleted() && !panel->resultAct->IsActing(); })) {
        throw std::runtime_error("the phase does not end");
    }
}

void Ending::WatchAFrame() {
    const auto notice = engine::Scene::FindComponent<PanelCrazyOpen>();
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    if (notice || (top && top->popupType == TYPE_POPUP::advChapterClearReward && top->isTweenCompleted())) {
        notice ? Strike(engine::Key::enter) : top->Close();
    } else if (panel->isTweenCompleted() && !panel->resultAct->IsActing()) {
        TouchTheMiddle();
    }
    RunFrames();
}

void Ending::WatchToTheEnd() {
    for (int frame = 0; frame < 600 && !panel->isActEnd(); ++frame) WatchAFrame();
    if (!panel->isActEnd()) throw std::runtime_error("the ceremony does not end");
}

Object& Ending::Part(const std::string& path) const {
    return *panel->object().FindChild("Card/" + path);
}

bool Ending::Shows(const std::string& path) const {
    const float size = Part(path).scale().x / panel->object().scale().x;
    return Part(path).activeInHierarchy() && std::abs(size - 1) < 0.001f;
}

std::string Ending::TextOf(const std::string& path) const {
    return Part(path).Get<engine::Label>()->text();
}

std::vector<DReward> Ending::Rewards(const char* key) {
    return Reading::ReadOr(*RequestAdventureClear::response, key, std::vector<DReward>());
}
