// A mode from its waking to the closing of its loading panel.
#include "constants/TemplateUtil.h"
#include "enginekit/objects/ObjectPool.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "model/settings/VQSettings.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/modes/GameModeBase.h"
#include "play/score/PerfectClearChecker.h"
#include "play/stage/LapManager.h"
#include "play/stage/StageSetting.h"
#include "scenes/animation/CTSAnimation.h"
#include "scenes/animation/CTSParticleSystem.h"
#include "scenes/animation/CTSTween.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "scenes/assets/ResourcePreLoader.h"
#include "scenes/camera/GameCamera.h"
#include "scenes/effects/GameFX.h"
#include "scenes/sound/GameAudioListener.h"
#include "scenes/sound/ObstacleSfxRepository.h"
#include "services/ads/AdControl.h"
#include "storage/ResourceAssetProvider.h"
#include "track/build/BuilderNormalTrack.h"
#include "track/build/DecoControl.h"
#include "track/build/IdentityQuery.h"
#include "track/build/ObjectFactories.h"
#include "track/build/TrackManager.h"
#include "track/items/RandomBoxItemRepository.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/counters/CounterBase.h"
#include "ui/ingame/hud/PanelGameUiBase.h"
#include "ui/ingame/loading/PanelGameLoadingBase.h"

namespace {

Ref<Object> PlayUiRoot() {
    return engine::Scene::Find("_GamePlayUI");
}

Ref<CounterBase> CreateCounter(bool isStart, Action onClose) {
    const Ref<Object> made =
        Zelkin::ResourceAssetProvider::Load(TemplateUtil::GetStartCounter(isStart))->Instantiate(PlayUiRoot());
    const Ref<CounterBase> counter = made->Get<CounterBase>();
    counter->onClose = std::move(onClose);
    made->SetActive(false);
    return counter;
}

/// What is hidden has not been created yet, and would miss the play's clock when it is first shown.
void InitGameClockAnimations(Object& root) {
    for (const auto& animation : root.GetAllBelow<CTSAnimation>(engine::Among::all)) animation->Init();
    for (const auto& particles : root.GetAllBelow<CTSParticleSystem>(engine::Among::all)) particles->Init();
}

}  // namespace

std::vector<std::string> GameModeBase::GetUnitBundles() const {
    std::vector<std::string> bundles;
    if (G.ME && G.ME->car()) bundles.push_back(AssetBundleSettings::GetCarBundleName(G.ME->car()->mid));
    if (G.ME && G.ME->pet()) bundles.push_back(AssetBundleSettings::GetPetBundleName(G.ME->pet()->mid));
    return bundles;
}

std::vector<Ref<Object>> GameModeBase::GetPreloadingTarget() const {
    std::vector<Ref<Object>> groups;
    for (const char* name : {"_Item", "_Obstacle", "_Sign", "_Gimmick"}) {
        if (const Ref<Object> group = mgrTrack->setting->object().FindChild(name)) groups.push_back(group);
    }
    return groups;
}

void GameModeBase::InitOnAwake(TYPE_GAME_MODE mode) {
    G.Init();
    PopupControl::InitMiniLoadingPopup();
    Game.gameMode = mode;
    Game.gameRule = VQSettings::GetGameRule(mode);
    Game.SetReady(false);
    Game.SetPaused(false);
    InitScene();
}

void GameModeBase::InitScene() {
    using enum PlimboEventType;
    BaseScene::InitScene();
    G.ED->AddEventListener(GAME_READY, this, &GameModeBase::OnEvent_GameReady);
    G.ED->AddEventListener(GAME_START, this, &GameModeBase::OnEvent_GameStart);
    G.ED->AddEventListener(GAME_RESUME, this, &GameModeBase::OnEvent_GameResume);
    G.ED->AddEventListener(CLICK_RETRY_IN_PAUSE_PANEL, this, &GameModeBase::OnClick_RetryInPausePanel);
    G.ED->AddEventListener(CLICK_EXIT_INGAME, this, &GameModeBase::OnClick_ExitInGame);
    G.ED->AddEventListener(TUTORIAL_ACTION, this, &GameModeBase::OnEvent_TutorialAction);
    G.ED->AddEventListener(CHANGE_GAME_QUALITY, this, &GameModeBase::OnUIEvent_ChangeGameQuality);

    Zelkin::AdControl::FetchAll();
    GameAudioListener::Create();
    InitStartCounter();
    RandomBoxItemRepository::instance().Init();
    InGameTutorialControl::instance().Init(this);
    IdentityQuery::instance().Init();
    perfectClearChecker = object().Add<PerfectClearChecker>();
}

void GameModeBase::InitStartCounter() {
    startCounterFirst = CreateCounter(true, {this, &GameModeBase::OnEnd_StartCounter});
    startCounterResume = CreateCounter(false, {this, &GameModeBase::OnEnd_ResumeCounter});
}

void GameModeBase::InitGameScene() {
    if (G.ME && G.ME->car()) Game.car = G.ME->car();
    object().Add<BuilderNormalTrack>()->Build(G.mapDataList, G.mapData, {this, &GameModeBase::OnBuild_Complete});
}

void GameModeBase::OnBuild_Complete(const std::string& path) {
    roadPath = path;
    LoadUnits();
}

void GameModeBase::LoadUnits() {
    After(engine::EndOfFrame(), {this, &GameModeBase::LazyInitControls});
}

// A text can be sound record by record and yet make no stage. That must not leave the player on the loading screen.
void GameModeBase::LazyInitControls() {
    try {
        InitControls();
    } catch (const std::exception& error) {
        BuilderUtil::GiveUpMap(Game.map->id, error.what());
    }
}

void GameModeBase::InitControls() {
    ctlFx = engine::Scene::Find("_GamePlayFX")->Get<GameFX>();
    ctlFx->Init();
    mgrTrack = MakeChecked<TrackManager>(this);
    mgrTrack->Init(engine::Scene::Find("_Track"));
    mgrLap = MakeChecked<LapManager>(this);
    mgrLap->Init(mgrTrack->lapCount());

    ctlCamera = object().GetBelow<GameCamera>();
    const Ref<InGameTutorialControl> coach = &InGameTutorialControl::instance();
    ctlCamera->isTutorialOpen = {coach.get(), &InGameTutorialControl::IsOpen};
    SetCameraFollowTarget(mgrTrack->startSignTransform());

    CTSTween::Init();
    ObstacleSfxRepository::instance().Init();
    DecoControl::instance().Init();
    StartRoutine(UpdateStatusLoop());
    StartRoutine(StartCountDown());
}

void GameModeBase::CreatePlayerCar(const DCar& car) {
    const Ref<Object> start = mgrTrack->startSignTransform();
    const Ref<Object> model = Zelkin::ResourceAssetProvider::Load(
        TemplateUtil::GetCarModel(car.mid, TYPE_CP_MODEL::actor), AssetBundleSettings::GetCarBundleName(car.mid));
    const Ref<Object> made = model->Instantiate(start->position(), Quat());
    made->name = "Car";
    ctlCar = made->Get<CarActor>();
    ctlCar->Init(this, start, G.ME);
}

void GameModeBase::OpenHud(TYPE_POPUP type) {
    ctlBaseUI = PopupControl::OpenPopup<PanelGameUiBase>(type, PlayUiRoot());
    InitHud();
}

void GameModeBase::InitHud() {
    ctlBaseUI->Init(this);
}

void GameModeBase::Preload(Action next) {
    const Ref<ResourcePreLoader> loader = UserStorage::Setting::preload() ? ResourcePreLoader::Get() : nullptr;
    loader ? loader->Load(GetPreloadingTarget(), std::move(next)) : next();
}

void GameModeBase::OpenLoadingPanel(TYPE_POPUP type) {
    ctlStageLoading = PopupControl::OpenPopup<PanelGameLoadingBase>(type, PlayUiRoot());
    ctlStageLoading->OnClosePanel = {this, &GameModeBase::InitControls_End};
}

void GameModeBase::OpenStartingGrid(TYPE_POPUP type) {
    OpenLoadingPanel(type);
    ctlStageLoading->DoAfterTweenCompleted([] { PopupControl::CloseLoadingPopup(); });
    SetStageLoadCompleted();
}

void GameModeBase::SetStageLoadCompleted() {
    isStageLoaded = true;
    G.DispatchEvent(EventCreator::CompleteInGameStageLoad());
}

void GameModeBase::InitControls_End() {
    ctlStageLoading = {};
    InitGameClockAnimations(mgrTrack->setting->object());
    InitGameClockAnimations(ObjectPool::instance().object());
    if (Game.gameRule->useTutorialPanelOnAwake && Game.isFirstPlay) return InitTutorial();
    InitGame();
}

void GameModeBase::InitTutorial() {
    const std::string path = fmt::format("Scene/Panels/Tutorial/PanelTutorial_{:04}", G.stageId);
    const Ref<BasePanel> panel = PopupControl::CreatePopup(TYPE_POPUP::gameTutorial, path, false, PlayUiRoot());
    if (!panel) return InitGame();
    panel->OnClosePanel = {this, &GameModeBase::InitGame};
}

void GameModeBase::InitGame() {
    mgrTrack->UpdateWeather();
    startCountDown = true;
}
