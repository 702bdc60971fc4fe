/*
 * Fills the first item with the selected stage's mission, then either ends at once or runs an act.
 * The act is a chain of callbacks: the show tween's end calls PlayAct_NewClear, which hands itself
 * to each item as what comes next.
 */
#include "ui/ingame/mission/MissionViewAdv.h"

#include "engine/object/Object.h"
#include "engine/ui/Tweeners.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"
#include "ui/ingame/mission/MissionViewAdvItem.h"

void MissionViewAdv::Init(bool showAct, Action onActEnd) {
    onActEnd_ = std::move(onActEnd);
    for (const auto& item : missionItems) item->object().SetActive(item == missionItems.front());

    const DAdventureStage& stage = *G.LOBBY_ADV->stage;
    const std::vector<bool>& before = G.ME->missionClearBeforeAdv;
    // Fresh means clear now but not in the earlier record; an empty record counts as not fresh.
    const bool newClear = stage.mission->isClear && !before.empty() && !before.front();
    missionItems.at(0)->Init(stage.mission, stage.descMission, newClear);
    showAct ? PlayAct_Show() : onActEnd_();
}

void MissionViewAdv::PlayAct_Show() {
    showTween->PlayForward();
}

void MissionViewAdv::PlayAct_NewClear() {
    // From -1 the first call plays item 0; with one item the second call reaches 1 and ends the
    // act.
    if (++curActMissionIndex_ >= std::ssize(missionItems)) return onActEnd_();
    missionItems[curActMissionIndex_]->PlayAct_NewClear({this, &MissionViewAdv::PlayAct_NewClear});
}

void MissionViewAdv::OnCreated() {
    if (!showTween) return;
    showTween->SetEnabled(false);
    showTween->onFinished.Set({this, &MissionViewAdv::PlayAct_NewClear});
}
