/*
 * Sets up the lobby scene and serves its requests afterwards. `OnCreated` sends a player without a
 * stored user ID to the title; `InitScene` settles where the player stands, registers the
 * listeners and hands over to `LobbyStartUp`. Later, events ask for another chapter: the data is
 * requested, a manager builds the map, and only then does the scene changer turn to it. Failed
 * chapter requests lead to the title.
 */
#include "lobby/scene/SceneLobby.h"

#include "flow/cloud/GameData.h"
#include "lobby/badges/BadgeCheckers.h"
#include "lobby/parts/LobbyCrazyMgr.h"
#include "lobby/parts/LobbySceneChangeCharacterAct.h"
#include "lobby/parts/LobbySceneChanger.h"
#include "lobby/scene/LobbyStartUp.h"
#include "lobby/scene/LobbyTouches.h"
#include "lobby/stagemap/LobbyStageMgr.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/PlimboUtil.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "scenes/SceneChanger.h"
#include "scenes/looks/LightControl.h"
#include "server/GSApi.h"
#include "services/ads/AdControl.h"
#include "services/ads/AdTicketBadge.h"
#include "ui/PopupControl.h"

namespace {

namespace Stored = UserStorage::Game;

/// A program that ends right behind a boss has never shown the way into the chapter that he guarded.
bool HasLeftBeforeNewChapter() {
    // If stage 21 opens a chapter, this holds when 21 is the newest stage and the car was last
    // placed on 20, but only on the way in from the title.
    const int newest = G.ME->lastUnlockStageID();
    return G.fromTitle && Stored::lastPlacedStageId() == newest - 1 &&
           newest == PlimboUtil::GetFirstStageID(PlimboUtil::GetChapterID(newest));
}

void RecallWhereThePlayerStands() {
    if (Stored::lastEnteredChapterId() == -1 || HasLeftBeforeNewChapter()) {
        const int lastStageID = PlimboUtil::GetFinalStageID(DAdventureLobby::CHAPTER_LIMIT);
        // The cap keeps the car on a stage that exists: with 200 as the final stage and 201
        // unlocked, 200 is stored. A newly registered player starts on 1. The chapter is then
        // derived from the stored stage, so the two agree.
        Stored::lastPlacedStageId.Set(G.isFirstAccessRegist ? 1 : std::min(G.ME->lastUnlockStageID(), lastStageID));
        Stored::lastEnteredChapterId.Set(PlimboUtil::GetChapterID(Stored::lastPlacedStageId()));
    }
    // Only gaps are filled: a chapter or stage chosen before the lobby was entered is kept.
    if (G.chapterId == 0) G.chapterId = Stored::lastEnteredChapterId();
    if (!G.LOBBY_ADV->stage) G.LOBBY_ADV->InitStage(Stored::lastPlacedStageId());
}

template <class... Helpers>
void InitEach(Object& lobby) {
    (lobby.Get<Helpers>()->Init(), ...);
}

}  // namespace

void SceneLobby::OnCreated() {
    G.Init();
    LightControl::SetDefaultLight();
    sceneType = TYPE_SCENE::Lobby;
    PopupControl::InitMiniLoadingPopup();
    // Set before the user check, because the start-up steps and the managers work on this root.
    uiRoot = PopupControl::FindRootUI();
    if (!UserStorage::User::userId().empty()) return CheckDB();

    UserStorage::Clear();
    SceneChanger::ChangeToTitle();
}

void SceneLobby::InitScene() {
    BaseScene::InitScene();
    Zelkin::AdControl::FetchAll();
    RecallWhereThePlayerStands();
    AddListeners();
    InitEach<LobbySceneChangeCharacterAct, NewAchievementChecker, NewCompletedCollectionChecker, NewLuckySpinChecker,
             NewFreeEventShopItemChecker, RaceChallengeChecker, AdPlimstalAmountChecker>(object());
    object().Add<LobbyTouches>();
    // `Begin` runs the first step at once, so the listeners, the helpers and the player's place
    // have to be ready by now.
    object().Add<LobbyStartUp>()->Begin(PlanLobbyStart(LobbyEntry::Take()));
    GameData::instance().IsPurchasedNoAds() ? Zelkin::AdControl::HideBanner(true) : Zelkin::AdControl::ShowBanner();
}

void SceneLobby::RequestChapterInfo(int advChapterID, int crazyChapterID, Action onSuccess) {
    // The maps passed in are ignored; callers read them from the records in `G`.
    const auto onMaps = [onSuccess](CheckedPtr<DMap>, CheckedPtr<DMap>) { onSuccess(); };
    request_.RequestInfo(advChapterID, crazyChapterID, onMaps, SceneChanger::ChangeToTitle);
}

void SceneLobby::CreateStageMap(int chapterID, int stageID, Action onEnd) {
    const Action show{this, [this, onEnd] {
                          sceneChanger->ChangeScene(LobbySceneType::Stage);
                          onEnd();
                      }};
    // The map of the current chapter is standing already, so only the part is changed and the car
    // stays where it is.
    if (chapterID == G.chapterId) return show();
    // The request covers both kinds of chapter, so the crazy one is asked for again unchanged. The
    // part is shown once the new map is complete.
    RequestChapterInfo(chapterID, G.LOBBY_CRA->id, [=, this] {
        StageMgr->CreateStageMap(ConvertToValidStageID(stageID, chapterID), *G.LOBBY_ADV->map, show);
    });
}

void SceneLobby::AddListeners() {
    using enum PlimboEventType;
    G.ED->AddEventListener(CHANGE_LOBBY_SCENE, this, &SceneLobby::OnChangeLobbyScene);
    G.ED->AddEventListener(CLICK_STAGE_CHAPTER, this, &SceneLobby::OnClickStageChapter);
    G.ED->AddEventListener(CLICK_CRAZY_CHAPTER, this, &SceneLobby::OnClickCrazyChapter);
    G.ED->AddEventListener(REQUEST_CREATING_CRAZY_MAP, this, &SceneLobby::OnRequestCreatingCrazyMap);
    G.ED->AddEventListener(CHANGED_CPE, this, &SceneLobby::OnChangedCPE);
}

void SceneLobby::OnChangeLobbyScene(const EUIEvent& change) {
    // `LobbyTouches` chooses the receiver of touches by this value, so it has to follow each
    // change of part. The battery type follows too; Home shares the normal one with Stage.
    curSceneType = change.lobbySceneType;
    switch (curSceneType) {
        case LobbySceneType::Home:
        case LobbySceneType::Stage: G.batteryType = TYPE_BATTERY::normal; break;
        case LobbySceneType::Crazy: G.batteryType = TYPE_BATTERY::crazy; break;
        case LobbySceneType::Race: G.batteryType = TYPE_BATTERY::race; break;
        default: break;
    }
}

void SceneLobby::OnClickStageChapter(const EUIEvent& choice) {
    // If the stage played last lies in another chapter, a newly built map starts with the car on
    // its first stage.
    CreateStageMap(choice.chapterID, UserStorage::Game::lastPlayedStageId(),
                   [] { G.DispatchEvent(EventCreator::CompleteStageMapCreation()); });
}

void SceneLobby::OnClickCrazyChapter(const EUIEvent& choice) {
    // For the chapter that is already loaded the event is enough; another one is requested first,
    // and the same event follows when its map is built.
    if (choice.chapterID != G.LOBBY_CRA->id) return OnRequestCreatingCrazyMap(choice);
    G.DispatchEvent(EventCreator::CreateCrazyMap());
}

void SceneLobby::OnRequestCreatingCrazyMap(const EUIEvent& choice) {
    request_.RequestCrazyInfo(choice.chapterID, {this, &SceneLobby::OnSuccess_CrazyInfoRequest},
                              SceneChanger::ChangeToTitle);
}

void SceneLobby::OnSuccess_CrazyInfoRequest(CheckedPtr<DMap> crazyMap) {
    const auto show = [this] {
        G.DispatchEvent(EventCreator::CreateCrazyMap());
        sceneChanger->ChangeScene(LobbySceneType::Crazy);
    };
    CrazyMgr->CreateCrazyMap(crazyMap, G.LOBBY_CRA->stage->id, {this, show});
}

void SceneLobby::OnChangedCPE(const EUIEvent& change) {
    constexpr int Car = 1, Pet = 2;
    DRequestParam rp;
    // The new ID is read from `G.ME`, so the choice must be stored there before the event is sent.
    if (change.cpeType == Car) rp.Add("nc", G.ME->car()->pid);
    if (change.cpeType == Pet) rp.Add("np", G.ME->pet()->pid);

    // Serves success and failure alike, hence the generic parameter; the input must come back in
    // both cases.
    const auto unblock = [](const auto&) { PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal); };
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    GSApi::impl().ChangeCharacter(rp, unblock, unblock);
}
