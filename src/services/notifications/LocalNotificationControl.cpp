/*
 * Works out when the race keys will be full and schedules a reminder as the game goes into the
 * background. `Init` readies the service and starts listening for scene changes, which keep
 * `curSceneType` current; `OnApplicationPause` reads it to decide whether a reminder is due at
 * all. The list then passes from `KeyReminders` through `ThinOut` to the service, and is built
 * anew each time because its seconds count from the moment of scheduling.
 */
#include "services/notifications/LocalNotificationControl.h"

#include "core/text/Localization2.h"
#include "engine/platform/App.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/records/DBattery.h"
#include "model/settings/UserStorage.h"

namespace {

constexpr int PushByDayAndNight = 3;
constexpr int SecondsPerKey = 1200;
constexpr int LeastSecondsApart = 60;

/// The kinds of keys that are worth a reminder, and what it reads.
constexpr std::pair<TYPE_BATTERY, const char*> RemindedKeys[] = {{TYPE_BATTERY::race, "@AD_0243"}};

// The key under way needs its remaining time and each further one a full `SecondsPerKey`: with 2
// of 5 keys and 300 seconds to go, 300 + 2 × 1200 = 2700. Full or overfull keys give 0.
int SecondsUntilFull(const DBattery& keys, TYPE_BATTERY kind) {
    const int missing = keys.GetMax(kind) - keys.GetCount(kind);
    return missing <= 0 ? 0 : keys.GetRemainTime(kind) + (missing - 1) * SecondsPerKey;
}

/// None for keys that will be full within the time of a single one.
LocalNotificationControl::DataList KeyReminders(const DBattery& keys) {
    LocalNotificationControl::DataList reminders;
    for (const auto& [kind, text] : RemindedKeys) {
        const int seconds = SecondsUntilFull(keys, kind);
        if (seconds > SecondsPerKey) reminders.push_back({Localization2::Get(text), seconds});
    }
    return reminders;
}

}  // namespace

void LocalNotificationControl::Init(TYPE_SCENE scene) {
    LocalNotificationService::impl().Init();
    // `None` keeps the scene already known.
    if (scene != TYPE_SCENE::None) curSceneType = scene;
    ListenToScene();
}

void LocalNotificationControl::ListenToScene() {
    if (!IsExistInstance() || !G.ED) return;
    G.ED->AddEventListener(PlimboEventType::SCENE_CHANGE, &instance(), &LocalNotificationControl::OnChangeScene);
}

// `None` counts as valid, so a scene that was never named does not hold reminders back.
bool LocalNotificationControl::IsValidScene() const {
    return curSceneType != TYPE_SCENE::Splash && curSceneType != TYPE_SCENE::Intro && curSceneType != TYPE_SCENE::Title;
}

LocalNotificationControl::DataList LocalNotificationControl::ThinOut(DataList reminders) {
    // Without this, the step back from the end below would leave an empty list.
    if (reminders.empty()) return reminders;
    std::ranges::stable_sort(reminders, {}, &DataList::value_type::fireSeceond);
    const auto latest = reminders.end() - 1;
    const auto isTooNear = [&](const auto& each) { return latest->fireSeceond - each.fireSeceond < LeastSecondsApart; };
    // After sorting, those too near stand together right before the latest: 100, 950 and 1000
    // become 100 and 1000. If there are none, the search ends at `latest` and nothing is erased.
    // Only the distance to the latest counts, so 100 and 110 would both stay.
    reminders.erase(std::find_if(reminders.begin(), latest, isTooNear), latest);
    return reminders;
}

void LocalNotificationControl::OnCreated() {
    engine::App::Get().onBackground.Add({this, &LocalNotificationControl::OnApplicationPause});
}

void LocalNotificationControl::OnChangeScene(const ESceneEvent& event) {
    curSceneType = event.sceneType;
}

void LocalNotificationControl::OnApplicationPause(bool isPause) {
    // Any other status ends here, before cancelling as well as scheduling.
    if (UserStorage::Setting::pushStatus() != PushByDayAndNight) return;
    LocalNotificationServiceImpl& service = LocalNotificationService::impl();
    // Done in both directions: on the way back it withdraws the reminders, on the way out it
    // clears the ground for new ones.
    service.CancelAllNotification();
    if (isPause && IsValidScene() && G.BATTERY) service.ScheduleNotification(ThinOut(KeyReminders(*G.BATTERY)));
}
