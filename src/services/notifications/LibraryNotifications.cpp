/*
 * Keeps a list of dated reminders and gives it to the phone whenever the program goes into the
 * background. Each change between background and foreground first withdraws what was scheduled, so
 * the list is the lasting record and the phone holds a copy. Until `Init` has made `impl`,
 * reminders can be added but none is scheduled.
 */
#include "services/notifications/LibraryNotifications.h"

#include "core/time/TimeUtil.h"
#include "engine/platform/App.h"

namespace Zelkin {

int NotificationData::fireSeceonds() const {
    return TimeUtil::GetRemain(fireDate);
}

void LocalNotificationServiceAos::ScheduleNotification(const std::vector<NotificationData>& dataList) {
    if (!isInited()) return;
    // Ids are places in the list, from 0, and hold only until the next cancelling.
    for (int id = 0; const NotificationData& data : dataList)
        Reminders::Schedule(id++, data.fireSeceonds(), data.title, data.message, data.icon);
}

void LocalNotificationServiceAos::CancelAllNotification() {
    if (isInited()) Reminders::CancelAll();
}

void LocalNotificationControl::Init() {
    if (isInited()) return;
    impl = std::make_unique<LocalNotificationServiceAos>();
    impl->Init();
}

void LocalNotificationControl::OnCreated() {
    engine::App::Get().onBackground.Add({this, &LocalNotificationControl::OnApplicationPause});
}

void LocalNotificationControl::OnApplicationPause(bool isPause) {
    if (!impl) return;
    impl->CancelAllNotification();
    if (!isPause || dataList.empty()) return;
    // Must precede scheduling, which would otherwise pass on delays of zero or less.
    std::erase_if(dataList, [](const NotificationData& data) { return data.fireSeceonds() <= 0; });
    std::ranges::stable_sort(dataList, {}, &NotificationData::fireDate);
    impl->ScheduleNotification(dataList);
}

}  // namespace Zelkin
