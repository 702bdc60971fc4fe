/*
 * Stands the player's car on the crazy map and hops it from one stage marker to the next. `Init`
 * comes first, then `Create`, which fetches the markers and builds the car; the moves rely on
 * both. `curPathIndex_` is the car's index among the markers, from which `GetPaths` lists the hops
 * that the `Jump` routine carries out. A change of car rebuilds the model at the selected stage.
 */
#include "lobby/crazymap/acts/CharacterOnCrazyMap.h"

#include "constants/TemplateUtil.h"
#include "core/space/SceneObjectExtensions.h"
#include "engine/object/Layers.h"
#include "lobby/buttons/ObjectButton.h"
#include "lobby/parts/LobbyCrazyMgr.h"
#include "lobby/scene/SceneLobby.h"
#include "lobby/stagemap/actors/MapActors.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DUserMe.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "storage/ResourceAssetProvider.h"
#include "track/build/ItemStageMapBlock.h"

namespace {

constexpr float HopHeight = 1;
// Time for one hop, so a way of three markers takes about 1.5 seconds.
constexpr float HopSeconds = 0.5f;

}  // namespace

void CharacterOnCrazyMap::Init() {
    // Needed before `Create`, because `CreateCharacter` hands each new car to it.
    fall_ = object().Add<CharacterFall>();
    G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PLIMBO_ON_UI, this, &CharacterOnCrazyMap::OnChangeCar);
}

void CharacterOnCrazyMap::Create(Ref<Object> crazyMap, int stageIdForPos, Ref<engine::Camera> camera) {
    // With a limit of 0 no car is made and `character_` stays empty. `Hide` and `OnChangeCar`
    // allow for that; placing and dropping in need a car.
    if (G.LOBBY_CRA->stageLimit == 0) return;
    cam_ = camera;
    pathList_ = LobbyCrazyMgr::GetPathList();
    CreateCharacter(crazyMap, stageIdForPos);
}

void CharacterOnCrazyMap::SetCurPos(int stageID) {
    curPathIndex_ = GetPathIndex(stageID);
    // For a stage without a marker the index becomes -1 and the car stays where it is.
    if (curPathIndex_ < 0) return;
    character_->SetPosition(pathList_[curPathIndex_]->object().position());
    // The last marker has no successor, so there the car keeps its rotation.
    if (curPathIndex_ + 1 < std::ssize(pathList_)) {
        MapActors::TurnTowards(*character_, pathList_[curPathIndex_ + 1]->object().position());
    }
}

void CharacterOnCrazyMap::SetPosToPrevStage() {
    // With stage 5 selected the car stands on 4, ready for `MoveToCurStage` to hop it forward.
    SetCurPos(G.LOBBY_CRA->stage->id - 1);
}

void CharacterOnCrazyMap::MoveToCurStage(Action onEnd) {
    Walk(GetPathIndex(G.LOBBY_CRA->stage->id), std::move(onEnd));
}

void CharacterOnCrazyMap::MoveToRewardStage(Action onEnd) {
    // The goal is the last marker in the list, whatever its stage number.
    Walk(std::ssize(pathList_) - 1, std::move(onEnd));
}

void CharacterOnCrazyMap::Hide() {
    if (character_) character_->SetActive(false);
}

void CharacterOnCrazyMap::DropIn(Action onEnd) {
    character_->SetActive(true);
    // Read before the fall starts, as this is where the car must land.
    const Vec3 place = character_->position();
    fall_->Fall(place + engine::Up * FALL_HEIGHT, place, FALL_DURATION, std::move(onEnd));
}

void CharacterOnCrazyMap::CreateCharacter(Ref<Object> parent, int stageIdForPos) {
    if (character_) character_->Destroy();
    const int mid = G.ME->car()->mid;
    const std::string model = TemplateUtil::GetCarModel(mid, TYPE_CP_MODEL::panel);
    character_ =
        Zelkin::ResourceAssetProvider::CreateSceneObject(parent, model, AssetBundleSettings::GetCarBundleName(mid));
    // Without its model the car is not seen, but still hops: the ways into a stage wait for that.
    if (!character_) character_ = Object::Create(model, parent);
    character_->SetLocalRotation({});
    character_->SetLocalScale(SceneLobby::CHARACTER_SCALE);
    SceneObjectExtensions::SetLayer(*character_, engine::Layers::Index("Lobby"));
    fall_->SetCharacter(character_);
    // `SetCurPos` moves `character_` itself, so the new object has to exist by now.
    SetCurPos(stageIdForPos);
    // Belongs to the car object, so each rebuilt car needs a new one; `Jump` uses the latest.
    jumpActor_ = character_->Add<JumpActor>();
    // There is no flat button here, so taps must come through the object; the event follows after
    // the delay in `OnClick`.
    character_->Add<ObjectButton>()->Init(nullptr, cam_,
                                          [] { G.DispatchEvent(EventCreator::ClickCharacterOnCrazyMap()); });
    G.DispatchEvent(EventCreator::CreateLobbyPlimbo(LobbySceneType::Crazy, character_));
}

void CharacterOnCrazyMap::OnChangeCar(const EUIEvent&) {
    // The parent is read from the old car before `CreateCharacter` destroys it. Without a car
    // there is nothing to replace.
    if (character_) CreateCharacter(character_->parent(), G.LOBBY_CRA->stage->id);
}

int CharacterOnCrazyMap::GetPathIndex(int stageID) const {
    const auto found = std::ranges::find(pathList_, stageID, [](const auto& marker) { return marker->stageNum; });
    return found == pathList_.end() ? -1 : static_cast<int>(found - pathList_.begin());
}

std::vector<Ref<Object>> CharacterOnCrazyMap::GetPaths(int targetPathIndex) const {
    const int step = targetPathIndex < curPathIndex_ ? -1 : 1;
    std::vector<Ref<Object>> path;
    // Leaves out the start and includes the target: from 1 to 4 it gives 2, 3, 4, and from 4 to 2
    // it gives 3, 2. Equal indices give an empty path.
    for (int index = curPathIndex_; index != targetPathIndex;)
        path.emplace_back(&pathList_.at(index += step)->object());
    return path;
}

void CharacterOnCrazyMap::Walk(int targetPathIndex, Action onEnd) {
    // The path is then empty, so `Jump` makes no hop but still posts its event and runs `onEnd`; a
    // caller waiting for either is not left hanging.
    if (targetPathIndex < 0) targetPathIndex = curPathIndex_;  // the island lacks that stage
    StartRoutine(Jump(GetPaths(targetPathIndex), std::move(onEnd)));
}

// Takes its arguments by value because the routine goes on after `Walk` has returned, when
// references to them would dangle.
Routine CharacterOnCrazyMap::Jump(std::vector<Ref<Object>> path, Action onEnd) {
    for (const Ref<Object>& marker : path) {
        MapActors::TurnTowards(*character_, marker->position());
        // Cleared before the jump starts: clearing it afterwards could wipe out an arrival already
        // reported, and the wait would not end.
        hasArrived_ = false;
        jumpActor_->Jump(marker, HopHeight, HopSeconds, {this, [this] { hasArrived_ = true; }});
        while (!hasArrived_) co_await engine::NextFrame();
    }
    // Listeners hear of the end before `onEnd` runs, once for the whole way and not per hop.
    G.DispatchEvent(EventCreator::MoveEndCharacterOnCrazyMap());
    onEnd();
}
