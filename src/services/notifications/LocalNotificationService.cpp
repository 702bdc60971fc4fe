/*
 * Holds the session's notification service and passes the game's reminders on to `Reminders`,
 * doing nothing until the service is initialised.
 */
#include "services/notifications/LocalNotificationService.h"

#include "engine/base/Session.h"

LocalNotificationServiceImpl& LocalNotificationService::impl() {
    return engine::PerSession<LocalNotificationServiceAos>();
}

void LocalNotificationServiceAos::ScheduleNotification(const DataList& dataList) {
    if (!isInited()) return;
    // Ids restart at 0 with each list, so a shorter list leaves the higher ids of a longer one
    // standing unless `CancelAllNotification` comes first.
    for (int id = 0; const auto& data : dataList)
        Reminders::Schedule(id++, data.fireSeceond, "Plimbo", data.msg, "ic_stat_plimbo");
}

void LocalNotificationServiceAos::CancelAllNotification() {
    if (isInited()) Reminders::CancelAll();
}
