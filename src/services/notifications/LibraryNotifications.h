// The library's reminders, for any game: the caller says what they read and when they are due. They are with the phone
// only while the program is in the background.
#pragma once

#include "core/time/DateText.h"
#include "enginekit/objects/SingletonMB.h"
#include "services/notifications/Reminders.h"

namespace Zelkin {

struct NotificationData {
    /// From now; negative for the past.
    int fireSeceonds() const;

    std::string title, message, icon;
    DateTime fireDate;
};

/// By itself, a platform without notifications.
class LocalNotificationServiceImpl {
public:
    virtual ~LocalNotificationServiceImpl() = default;

    virtual bool isInited() const { return false; }
    virtual void SetInited(bool) {}
    virtual void Init() {}
    virtual void ScheduleNotification(const std::vector<NotificationData>&) {}
    virtual void CancelAllNotification() {}
};

/// The phone's. It does nothing before `Init`.
class LocalNotificationServiceAos : public LocalNotificationServiceImpl {
public:
    static constexpr auto& fullClassName = Reminders::ManagerClass;

    bool isInited() const override { return isInited_; }
    void SetInited(bool value) override { isInited_ = value; }
    void Init() override { SetInited(true); }
    void ScheduleNotification(const std::vector<NotificationData>& dataList) override;
    void CancelAllNotification() override;

private:
    bool isInited_ = false;
};

class LocalNotificationControl : public SingletonMB<LocalNotificationControl> {
public:
    using NotificationData = Zelkin::NotificationData;

    void Init();
    bool isInited() const { return impl && impl->isInited(); }

    /// It stays until its time has passed.
    void AddNotificationData(NotificationData data) { dataList.push_back(std::move(data)); }

    void OnCreated() override;

    std::unique_ptr<LocalNotificationServiceImpl> impl;
    std::vector<NotificationData> dataList;

private:
    void OnApplicationPause(bool isPause);
};

}  // namespace Zelkin
