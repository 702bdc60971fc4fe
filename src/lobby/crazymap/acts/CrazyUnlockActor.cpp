#include "lobby/crazymap/acts/CrazyUnlockActor.h"

#include "engine/object/Scene.h"
#include "lobby/crazymap/acts/CharacterOnCrazyMap.h"
#include "lobby/crazymap/map/CrazyMapBlockMover.h"
#include "model/settings/UserStorage.h"
#include "panels/modes/world/crazy/PanelCrazyWorld.h"
#include "ui/BlockScreen.h"

namespace {

constexpr double CarAfterStones = 0.4;  // seconds from when the stones begin to rise

}  // namespace

void CrazyUnlockActor::Init(Ref<CharacterOnCrazyMap> character, Ref<CrazyMapBlockMover> crazyMapBlockMover) {
    character_ = character;
    crazyMapBlockMover_ = crazyMapBlockMover;
}

void CrazyUnlockActor::Play(Action onEnd) {
    onEnd_ = std::move(onEnd);
    blockScreen_ = PopupControl::HoldBlockPopup();
    // The list of chapters is still leaving, and behind it nobody would see the stones rise.
    const auto hasLeft = [list = engine::Scene::FindComponent<PanelCrazyWorld>()] { return !list; };
    After(engine::Until(hasLeft), {this, &CrazyUnlockActor::Rise});
}

void CrazyUnlockActor::Rise() {
    crazyMapBlockMover_->MoveUpAll({});
    After(engine::Seconds(CarAfterStones), {this, &CrazyUnlockActor::DropCar});
}

void CrazyUnlockActor::DropCar() {
    character_->DropIn({this, &CrazyUnlockActor::End});
}

void CrazyUnlockActor::End() {
    blockScreen_.reset();
    onEnd_();
}

bool CrazyUnlockChecker::IsUnlock(int chapterID) const {
    return std::ranges::count(UserStorage::Game::unlockCrazyList(), chapterID) == 0;
}

void CrazyUnlockChecker::AddAtUnlockList(int chapterID) const {
    std::vector<int> shown = UserStorage::Game::unlockCrazyList();
    shown.push_back(chapterID);
    UserStorage::Game::unlockCrazyList.Set(shown);
}
