/*
 * Builds the crazy island and stages what happens on it. CreateCrazyMap clears away the old model
 * and then either starts a build, which ends in OnComplete_BuildCrazyMap, or puts up the volcano
 * at once. The car, the toy buttons and the block mover are set up on each finished island, since
 * they refer to objects of that model. The acts borrow the same car and blocks, so they need an
 * island that stands. Taps and closing panels lead to popups or to the unlock act.
 */
#include "lobby/parts/LobbyCrazyMgr.h"

#include "constants/TemplateUtil.h"
#include "engine/base/Session.h"
#include "engine/ui/Label.h"
#include "lobby/crazymap/acts/CharacterOnCrazyMap.h"
#include "lobby/crazymap/acts/CrazyCompleteActor.h"
#include "lobby/crazymap/acts/CrazyFailActor.h"
#include "lobby/crazymap/map/CrazyMapBlockMover.h"
#include "lobby/crazymap/map/CrazyMapBuilder.h"
#include "lobby/crazymap/map/CrazyMapHolderManager.h"
#include "lobby/stagemap/map/BuiltMap.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/records/DBattery.h"
#include "model/records/DCrazyLobby.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "panels/modes/ready/keys/KeyPanels.h"
#include "panels/modes/world/crazy/PanelCrazyWorld.h"
#include "storage/ResourceAssetProvider.h"
#include "storage/tables/Tables.h"
#include "track/build/ItemStageMapBlock.h"
#include "ui/PopupControl.h"

namespace {

constexpr float PauseBeforeReadyAct = 0.2f;     // seconds
constexpr float PauseBeforeCompleteAct = 0.3f;  // seconds

}  // namespace

// One reference per session, set by Init. The static lookups go through it and give an empty
// result while it is null.
Ref<LobbyCrazyMgr>& LobbyCrazyMgr::instance() {
    return engine::PerSession<Ref<LobbyCrazyMgr>>();
}

void LobbyCrazyMgr::Init(Ref<Object> uiRoot, CheckedPtr<DMap> map, int stageIdForPlimboPos, Ref<engine::Camera> camera,
                         Action onComplete) {
    instance() = this;
    // This settles `isOpen()` and `partRoot()`, which the rest of the setup reads.
    InitIsland(LobbySceneType::Crazy, LOCK_NAV::Crazy, uiRoot, camera);
    chapterNameTween_ = partRoot().FindChild("TopRight/Notch_Container/ChapterName")->Get<engine::TweenPosition>();
    character_ = object().Get<CharacterOnCrazyMap>();
    character_->Init();
    crazyMapBlockMover_ = object().Get<CrazyMapBlockMover>();
    unlockActor_ = object().Get<CrazyUnlockActor>();
    unlockActor_->Init(character_, crazyMapBlockMover_);

    using enum PlimboEventType;
    G.ED->AddEventListener(CLICK_CHARACTER_ON_CRAZY_MAP, this, &LobbyCrazyMgr::OnClickCharacter);
    G.ED->AddEventListener(CHANGE_LOBBY_SCENE, this, &LobbyCrazyMgr::OnChangeLobbyScene);
    G.ED->AddEventListener(CLOSE_PANEL_CRAZY_WORLD, this, &LobbyCrazyMgr::OnClosePanelCrazyWorld);
    // This comes last because it uses the tween, the mover and the character fetched above. On the
    // volcano's path `onComplete` even runs before this call returns.
    CreateCrazyMap(map, stageIdForPlimboPos, std::move(onComplete));
}

void LobbyCrazyMgr::CreateCrazyMap(CheckedPtr<DMap> map, int stageIdForPlimboPos, Action onComplete) {
    stageIdForPlimboPos_ = stageIdForPlimboPos;
    // The old model goes immediately, because the new one's objects are looked up by path below
    // the same part object.
    if (crazyMap_) crazyMap_->DestroyNow();
    crazyMapBlockMover_->Clear();
    // An open part without a map gets the volcano too.
    const bool hasIsland = map && isOpen();
    ShowChapterName(hasIsland);
    if (hasIsland) {
        // The build ends after this method has returned, so the action waits in a member until
        // then.
        onComplete_ = std::move(onComplete);
        CrazyMapBuilder::Build(&object(), *map, {this, &LobbyCrazyMgr::OnComplete_BuildCrazyMap});
    } else {
        ShowVolcano();
        onComplete();
    }
}

void LobbyCrazyMgr::HideCharacter() {
    character_->Hide();
}

void LobbyCrazyMgr::PlayGameReadyAct(Action onEnd) {
    // The screen stays blocked through the pause and the ride, and is released on arrival, before
    // the ready panel or the key panel opens.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // The car is put back before the pause, so it is seen waiting there for 0.2 seconds before it
    // sets off.
    character_->SetPosToPrevStage();
    const auto onArrive = [this, onEnd] {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        OpenReadyPopup();
        onEnd();
    };
    After(engine::Seconds(PauseBeforeReadyAct), [this, onArrive] { character_->MoveToCurStage({this, onArrive}); });
}

void LobbyCrazyMgr::PlayCompleteAct(Action onEnd) {
    // Each play adds its own actor, which is removed at the end, before the caller goes on.
    const Ref<CrazyCompleteActor> actor = object().Add<CrazyCompleteActor>();
    actor->Play(character_, PauseBeforeCompleteAct, [actor, onEnd] {
        actor->Destroy();
        onEnd();
    });
}

void LobbyCrazyMgr::PlayFailAct(bool gameReady, Action onEnd) {
    const Ref<CrazyFailActor> actor = object().Add<CrazyFailActor>();
    actor->Play(character_, crazyMapBlockMover_, [this, actor, gameReady, onEnd] {
        if (gameReady) OpenReadyPopup();
        actor->Destroy();
        onEnd();
    });
}

void LobbyCrazyMgr::PlayUnlockAct() {
    unlockActor_->Play({});
}

void LobbyCrazyMgr::OpenReadyPopup() {
    // One action serves both ways: it runs at once if the battery can be used, and otherwise goes
    // to the key panel as its continuation.
    const Action getReady = [] { PanelGameReadyControl::OpenCrazy(); };
    if (G.BATTERY->CanUse(TYPE_BATTERY::crazy)) return getReady();
    PanelKeyBase::Open(TYPE_BATTERY::crazy, getReady);
}

std::vector<Ref<ItemStageMapBlock>> LobbyCrazyMgr::GetPathList() {
    const Ref<Object> signs = instance() ? instance()->object().FindChild("CrazyMap/_Sign") : nullptr;
    if (!signs) return {};
    std::vector<Ref<ItemStageMapBlock>> markers = signs->GetAllBelow<ItemStageMapBlock>();
    // Markers with the same `pathOrder` keep the order in which they were found: orders 2, 1a, 1b
    // become 1a, 1b, 2.
    std::ranges::stable_sort(markers, {}, [](const auto& marker) { return marker->pathOrder; });
    return markers;
}

Ref<Object> LobbyCrazyMgr::GetCharacter() {
    return instance() ? instance()->character_->GetCharacter() : nullptr;
}

void LobbyCrazyMgr::OnComplete_BuildCrazyMap(Ref<Object> root) {
    // The root is stored before the rest, as the character and the block mover are set up from it.
    crazyMap_ = root;
    SetSceneModel(&object());
    character_->Create(crazyMap_, stageIdForPlimboPos_, cam);
    InitObjectButtons();
    chapterNameTween_->object().FindChild("Text")->Get<engine::Label>()->SetText(
        TableCrazy::instance().GetChapterInfo(G.LOBBY_CRA->id)->name());
    InitBlockMover();
    // The member is emptied before the action runs. If the action asks for another island, the new
    // action stored meanwhile is not wiped out afterwards.
    std::exchange(onComplete_, {})();
}

void LobbyCrazyMgr::ShowVolcano() {
    crazyMap_ = Zelkin::ResourceAssetProvider::CreateSceneObject(&object(),
                                                                 TemplateUtil::GetStageTemplatePath("P_SM_CrazyCube"));
    crazyMap_->SetLocalPosition(Vec3(0));
    crazyMap_->SetLocalRotation({});
    SetSceneModel(&object());
    InitObjectButtons();
}

void LobbyCrazyMgr::ShowChapterName(bool hasIsland) {
    chapterNameTween_->object().SetActive(hasIsland);
    partRoot().FindChild("Name")->SetActive(!hasIsland);
}

void LobbyCrazyMgr::InitObjectButtons() {
    // The registered buttons sat on the model that was just replaced. Left in the list, they would
    // still be switched by SetActive.
    ForgetObjectBtns();
    const Ref<ObjectButton> world = InitObjectBtn({"CrazyMap/_Deco/P_a00_Btn_Crazymap", "Center/BtnCrazyWorld"},
                                                  {this, &LobbyCrazyMgr::OnClick_CrazyWorld});
    const Ref<ObjectButton> chest =
        InitObjectBtn({REWARD_OBJ_PATH, "Center/BtnCrazyReward"}, {this, &LobbyCrazyMgr::OnClick_RewardObject});
    // There is no button on a locked island or on a map without an object at that path.
    if (chest) chest->object().tag = "CrazyRewardBox";
    // When the part is current already, no change of part will come and do this.
    for (const auto& button : {world, chest}) {
        if (button) button->SetActive(partRoot().activeSelf());
    }
}

void LobbyCrazyMgr::InitBlockMover() {
    const Ref<Object> oldChest = object().FindChild(REWARD_OBJ_PATH_OLD);
    // The "_Moving" group is preferred. Without it, the ground and the road move together: 12
    // blocks in "_Map" and 5 in "_Road" make a list of 17.
    std::vector<Ref<Object>> blocks = BuiltMap::Group(*crazyMap_, "_Moving");
    if (blocks.empty()) {
        blocks = BuiltMap::Group(*crazyMap_, "_Map");
        std::ranges::copy(BuiltMap::Group(*crazyMap_, "_Road"), std::back_inserter(blocks));
    }
    // The chest at the old path wins if there is one. The last argument is a height below the
    // magma's surface: with the magma at 3 and SUNKEN at 2 it would be 1. Each island must
    // therefore hold the magma object.
    crazyMapBlockMover_->Init(CrazyMapHolderManager::GetHolderList(),
                              oldChest ? oldChest : object().FindChild(REWARD_OBJ_PATH), blocks,
                              object().FindChild(CRAZY_MAP_BOTTOM_OBJ_PATH)->position().y - CrazyMapBlock::SUNKEN);
}

void LobbyCrazyMgr::OnClick_CrazyWorld() {
    if (const auto chapters = PopupControl::OpenPopup<PanelCrazyWorld>(TYPE_POPUP::crazyWorld)) chapters->Init();
}

void LobbyCrazyMgr::OnClick_RewardObject() {
    PopupControl::OpenPopup(TYPE_POPUP::crazyRewardPreview);
}

void LobbyCrazyMgr::OnChangeLobbyScene(const EUIEvent& change) {
    // The event reports every change of part; the chapter name slides in from its start only on
    // entering this one.
    if (change.lobbySceneType != LobbySceneType::Crazy) return;
    chapterNameTween_->ResetToBeginning();
    chapterNameTween_->PlayForward();
}

void LobbyCrazyMgr::OnClosePanelCrazyWorld(const EUIEvent& closing) {
    if (!newUnlockChecker_.IsUnlock(closing.chapterID)) return;
    // The chapter is entered in the checker's list before its act begins. Then the blocks go down
    // and the car is hidden, so that the act starts from an empty scene.
    newUnlockChecker_.AddAtUnlockList(closing.chapterID);
    crazyMapBlockMover_->MoveDownAllDirectly();
    HideCharacter();
    PlayUnlockAct();
}
