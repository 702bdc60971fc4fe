/*
 * Places each mark over its destination and repeats that on a timer. OnCreated lets the derived
 * class fill the destinations once through the Add methods, each with the camera that shows it,
 * and Follow then reads the same list on every round.
 */
#include "ui/ingame/coach/TutorialPosBase.h"

#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "lobby/crazymap/map/CrazyMapHolderManager.h"
#include "lobby/parts/LobbyCrazyMgr.h"
#include "lobby/stagemap/map/StageMapHolderManager.h"
#include "ui/ingame/coach/FocusMarks.h"

void TutorialPosBase::OnCreated() {
    Init();
    Follow();
}

void TutorialPosBase::SetAllPos() {
    // The three lists belong together by index, and the shortest one sets the limit: three
    // destinations with two marks place two.
    for (size_t i = 0; i < std::min({destList_.size(), targetList.size(), targetRootList.size()}); ++i) {
        const auto& [dest, camera] = destList_[i];
        if (dest && targetRootList[i]->activeSelf()) FocusMarks::SetPos(*targetList[i], *camera, *dest);
    }
}

void TutorialPosBase::AddWidget(const char* tag) {
    destList_.push_back({engine::Scene::FindWithTag(tag), FocusMarks::GetUICamera()});
}

void TutorialPosBase::AddModel(const char* tag) {
    destList_.push_back({engine::Scene::FindWithTag(tag), engine::Camera::Main()});
}

void TutorialPosBase::AddStageHolder(int index) {
    AddHolder(StageMapHolderManager::GetHolderList(), index);
}

void TutorialPosBase::AddCrazyHolder(int index) {
    AddHolder(CrazyMapHolderManager::GetHolderList(), index);
}

void TutorialPosBase::AddCrazyCharacter() {
    destList_.push_back({LobbyCrazyMgr::GetCharacter(), engine::Camera::Main()});
}

void TutorialPosBase::AddHolder(const std::vector<Ref<Object>>& holders, int index) {
    // An index past the end adds an empty destination, which SetAllPos skips. Leaving it out would
    // shift the marks after it to the wrong destinations.
    destList_.push_back({index < std::ssize(holders) ? holders[index] : nullptr, engine::Camera::Main()});
}

// Not a routine of its own object, which the opening of its panel may switch off.
void TutorialPosBase::Follow() {
    SetAllPos();
    engine::Routines::After(engine::Seconds(0.1), {this, &TutorialPosBase::Follow});
}
