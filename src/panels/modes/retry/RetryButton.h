// A result's button for another run. Its host says what that means.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"

class RetryButton : public Component {
public:
    void OnClick_Retry();
    void Retry();

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("btnRetry", &RetryButton::btnRetry);
        d.Field("openWarningPopup", &RetryButton::openWarningPopup);
    }

    Ref<engine::Button> btnRetry;
    bool openWarningPopup = false;  // the player is asked first
    Action onBeforeRetry, onClick;  // called in this order
};
