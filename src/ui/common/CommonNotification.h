// The strips that slide in with a line of news and leave by themselves. `PopupControl` shows them.
#pragma once

#include "engine/ui/Label.h"
#include "ui/BasePanel.h"

class CommonNotification : public BasePanel {
public:
    /// The seconds count from the end of the opening.
    void Init(std::string msg, float waitDuration);
    virtual void OnClickClose() = 0;

    void Show() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("lblMessage", &CommonNotification::lblMessage);
        d.Operation("OnClickClose", &CommonNotification::OnClickClose);
    }

    Ref<engine::Label> lblMessage;

protected:
    void InitPanel() override;
    void LazyStart() override;

private:
    void ProcAutoClose();

    float waitDuration_ = 0;
};

class CommonNotificationGame : public CommonNotification {
public:
    void OnClickClose() override { DestroyWithTween(); }
};

class CommonNotificationSocial : public CommonNotification {
public:
    void OnClickClose() override { DestroyWithoutTween(); }
};
