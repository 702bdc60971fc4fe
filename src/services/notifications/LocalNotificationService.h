// Hands the game's reminders to the platform. `LocalNotificationControl` decides which there are.
#pragma once

#include "services/notifications/Reminders.h"

#include <string>
#include <vector>

class LocalNotificationServiceImpl;

namespace LocalNotificationService {

struct NotificationData {
    std::string msg;
    int fireSeceond = 0;  // from the moment of scheduling
};

/// A `LocalNotificationServiceAos`.
LocalNotificationServiceImpl& impl();

}  // namespace LocalNotificationService

/// By itself, a platform without notifications.
class LocalNotificationServiceImpl {
public:
    using DataList = std::vector<LocalNotificationService::NotificationData>;

    virtual ~LocalNotificationServiceImpl() = default;

    virtual void Init() { isInited_ = true; }
    bool isInited() const { return isInited_; }

    virtual void ScheduleNotification(const DataList&) {}
    virtual void CancelAllNotification() {}

private:
    bool isInited_ = false;
};

/// The phone's. It does nothing before `Init`.
class LocalNotificationServiceAos : public LocalNotificationServiceImpl {
public:
    static constexpr auto& fullClassName = Reminders::ManagerClass;

    void ScheduleNotification(const DataList& dataList) override;
    void CancelAllNotification() override;
};
