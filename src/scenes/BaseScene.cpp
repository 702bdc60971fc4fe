#include "scenes/BaseScene.h"

#include "core/text/Localization2.h"
#include "engine/platform/App.h"
#include "enginekit/objects/ObjectPool.h"
#include "flow/login/GSStatus.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "scenes/SceneChanger.h"
#include "scenes/looks/MaterialColorManager.h"
#include "scenes/looks/ResolutionControl.h"
#include "scenes/sound/SoundManager.h"
#include "services/notifications/LocalNotificationControl.h"
#include "storage/sql/SQLiteManager.h"
#include "ui/BackButtonControl.h"
#include "ui/PopupControl.h"

void BaseScene::CheckDB(Action callback) {
    if (!callback) callback = {this, &BaseScene::OnLoadDB};
    SQLiteManager& database = SQLiteManager::instance();
    if (database.connected()) return callback();
    database.onLoadDB = std::move(callback);
    database.Connect("zelkin");
}

// Listeners are called in the order in which they came, so the sound manager hears every event first.
void BaseScene::InitScene() {
    ObjectPool::AllClear();
    G.ED = MakeChecked<EventDispatcher>();
    SoundManager::instance().Init(sceneType);
    MaterialColorManager::Init();
    ResolutionControl::instance().Init();
    object().Add<BackButtonControl>()->Init(this, sceneType);
    LocalNotificationControl::ListenToScene();
    G.DispatchEvent(EventCreator::ChangeSceneEvent(sceneType));
}

void BaseScene::GotoScene(Action go) {
    PopupControl::CloseLoadingPopup();
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::black);
    DoAfterDelay(0.1f, std::move(go));
}

void BaseScene::GotoTitleByResume() {
    notice = "@AD_0316";
    GotoScene(SceneChanger::ChangeToTitle);
}

void BaseScene::OnEnabled() {
    engine::App::Get().onBackground.Add({this, &BaseScene::OnApplicationPause});
}

void BaseScene::OnDestroyed() {
    engine::Guarded([this] { OnDestroyBefore(); });
    if (G.ED) G.ED->Dispose();
    G.ED = nullptr;
    OnDestroyAfter();
}

void BaseScene::ProcApplicationPause() {
    if (!G.isLockedCSS) GSStatus::impl().ResetServiceStatus(GSStatus::ServiceStatusResetType::Default);
}

void BaseScene::ProcApplicationResume() {
    if (!G.isLockedCSS) ProcCheckServiceStatus();
}

void BaseScene::ProcCheckServiceStatus() {
    if (PopupControl::HasRetryConfirmPopup()) return ProcCheckServiceStatus_Complete();
    PopupControl::CloseErrorPopups();
    GSStatus::impl().CheckServiceStatus({this, &BaseScene::ProcCheckServiceStatus_Complete},
                                        GSStatus::ServiceStatusCheckType::Resume);
}

void BaseScene::OnLoadDB() {
    SQLiteManager::instance().onLoadDB = {};
    CheckAssetBundle();
}

void BaseScene::OnApplicationPause(bool paused) {
    // A program may be told at its start that it has come to the front.
    if (!paused && !applicationPaused && std::exchange(G.isFirstLoaded, false)) return;
    applicationPaused = paused;
    if (paused) pausedTime = static_cast<float>(engine::Time::Now(engine::Clock::real));
    OnProc_ApplicationPause(paused);
}

void BaseScene::OpenNotice() {
    if (!notice.empty()) PopupControl::ShowGameNotification(Localization2::Get(std::exchange(notice, "")), 2);
}
