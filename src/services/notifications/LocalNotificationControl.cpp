#include "services/notifications/LocalNotificationControl.h"

#include "core/text/Localization2.h"
#include "engine/platform/App.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/records/DBattery.h"
#include "services/notifications/LocalNotificationService.h"

namespace {

constexpr int PushByDayAndNight = 3;
constexpr int SecondsPerKey = 1200;

/// One, or none when the keys are full or will be within the time of a single key.
LocalNotificationServiceImpl::DataList RaceKeyReminders(const DBattery& keys) {
    const int missing = keys.GetMax(TYPE_BATTERY::race) - keys.GetCount(TYPE_BATTERY::race);
    if (missing <= 0) return {};
    const int seconds = keys.GetRemainTime(TYPE_BATTERY::race) + (missing - 1) * SecondsPerKey;
    if (seconds <= SecondsPerKey) return {};
    return {{Localization2::Get("@AD_0243"), seconds}};
}

}  // namespace

void LocalNotificationControl::Init(TYPE_SCENE scene) {
    LocalNotificationService::impl().Init();
    if (scene != TYPE_SCENE::None) curSceneType = scene;
    ListenToScene();
}

void LocalNotificationControl::ListenToScene() {
    if (!IsExistInstance() || !G.ED) return;
    G.ED->AddEventListener(PlimboEventType::SCENE_CHANGE, &instance(), &LocalNotificationControl::OnChangeScene);
}

bool LocalNotificationControl::IsValidScene() const {
    return curSceneType != TYPE_SCENE::Splash && curSceneType != TYPE_SCENE::Intro && curSceneType != TYPE_SCENE::Title;
}

void LocalNotificationControl::OnCreated() {
    engine::App::Get().onBackground.Add({this, &LocalNotificationControl::OnApplicationPause});
}

void LocalNotificationControl::OnChangeScene(const ESceneEvent& event) {
    curSceneType = event.sceneType;
}

void LocalNotificationControl::OnApplicationPause(bool isPause) {
    if (UserStorage::Setting::pushStatus() != PushByDayAndNight) return;
    LocalNotificationServiceImpl& service = LocalNotificationService::impl();
    service.CancelAllNotification();
    if (isPause && IsValidScene() && G.BATTERY) service.ScheduleNotification(RaceKeyReminders(*G.BATTERY));
}
