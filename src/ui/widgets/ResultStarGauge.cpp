/*
 * Places the star marks along a bar by the score each one needs, the last score being the bar's
 * full length. The events of the run and of the result's count both end in SetGauge, which fills
 * the bar and switches the marks between unlit and lit.
 */
#include "ui/widgets/ResultStarGauge.h"

#include "core/text/Format.h"
#include "engine/object/Object.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/records/DAdventureLobby.h"
#include "play/Game.h"

void ResultStarGauge::Init() {
    Init(G.LOBBY_ADV->stage->starMission);
}

void ResultStarGauge::Init(const std::vector<int>& starScoreList) {
    starScoreList_ = starScoreList;
    for (size_t i = 0; i < starScoreList.size(); ++i) {
        // Scores of 1000, 2000 and 4000 put the marks at 0.25, 0.5 and 1 of the way.
        const Vec3 place =
            glm::mix(starMarkBegin->localPosition(), starMarkEnd->localPosition(), ShareOf(starScoreList[i]));
        starMarkList.at(i)->SetLocalPosition(place);
        starMarkOnList.at(i)->SetLocalPosition(place);
        // Labels may be fewer than the scores, but the marks may not: at() throws for a missing
        // one.
        if (i >= missionScoreOnList.size()) continue;
        missionScoreOnList[i]->SetText(ToText(starScoreList[i], "N0"));
        missionScoreOffList.at(i)->SetText(missionScoreOnList[i]->text());
    }
    // -1 is below a score of 0 too, so even a star that needs no points starts unlit.
    TurnOnStar(-1);
}

void ResultStarGauge::Clear() {
    for (const Ref<Object>& mark : starMarkList) mark->SetActive(false);
    for (const Ref<Object>& mark : starMarkOnList) mark->SetActive(false);
    progressBar->SetValue(0);
}

void ResultStarGauge::SetGauge(int score) {
    if (progressBar->value() >= 1) return;
    progressBar->SetValue(ShareOf(score));
    TurnOnStar(score);
}

void ResultStarGauge::TurnOnStar(int score) {
    for (size_t i = 0; i < starScoreList_.size(); ++i) {
        starMarkList[i]->SetActive(score < starScoreList_[i]);
        starMarkOnList[i]->SetActive(score >= starScoreList_[i]);
    }
}

void ResultStarGauge::SkipAct(const Action& onEnd) {
    // From here on the count's events are ignored; a late one would pull the gauge back from the
    // final score.
    isSkip_ = true;
    progressBar->SetValue(ShareOf(Game.result->score()));
    TurnOnStar(Game.result->score());
    onEnd();
}

void ResultStarGauge::OnCreated() {
    progressBar->SetValue(0);
    G.ED->AddEventListener(PlimboEventType::UPDATE_ADV_CLEAR_SCORE, this, &ResultStarGauge::OnUpdateClearScore);
    G.ED->AddEventListener(PlimboEventType::INCR_SCORE, this, &ResultStarGauge::OnIncrScore);
}

float ResultStarGauge::ShareOf(int score) const {
    const int full = starScoreList_.empty() ? 0 : starScoreList_.back();
    // No scores, or a last one of 0, give 0 instead of a division by zero.
    return full > 0 ? static_cast<float>(score) / static_cast<float>(full) : 0;
}

void ResultStarGauge::OnIncrScore(const EScoreEvent& event) {
    SetGauge(event.total);
}

void ResultStarGauge::OnUpdateClearScore(const EUIEvent& event) {
    if (!isSkip_) SetGauge(event.num);
}
