// Reminds a player who has put the game away that the race keys are all back. The reminder is worked out on every way
// into the background, and withdrawn on the way back.
#pragma once

#include "enginekit/objects/SingletonMB.h"
#include "model/enums/Screens.h"
#include "services/notifications/LocalNotificationService.h"

struct ESceneEvent;

class LocalNotificationControl : public SingletonMB<LocalNotificationControl> {
public:
    using DataList = LocalNotificationServiceImpl::DataList;

    /// The title's call. It comes after the scene has announced itself, so it may say which that is.
    void Init(TYPE_SCENE scene = TYPE_SCENE::None);
    /// Every scene has a dispatcher of its own, and calls this before it announces itself. Nothing before `Init`.
    static void ListenToScene();

    /// There are no reminders from the way in.
    bool IsValidScene() const;
    /// The earliest first, and without those that come less than a minute before the latest.
    static DataList ThinOut(DataList reminders);

    void OnCreated() override;

    TYPE_SCENE curSceneType = TYPE_SCENE::None;

private:
    void OnChangeScene(const ESceneEvent& event);
    void OnApplicationPause(bool isPause);
};
