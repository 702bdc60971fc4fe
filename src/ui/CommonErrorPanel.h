// The panel that tells of a failure, or asks whether to try again. So far it shows nothing, and its OK only calls back.
// As nobody can press what is not shown, it soon answers by itself: no to a question, OK to the rest.
#pragma once

#include "StandIn.h"
#include "engine/time/Routines.h"
#include "model/enums/Screens.h"
#include "ui/BasePanel.h"

class CommonErrorPanel : public BasePanel {
public:
    CommonErrorPanel& SetType(TYPE_ERROR_MSG type) {
        currErrorType = type;
        return *this;
    }
    CommonErrorPanel& SetOkCallback(Delegate<void(TYPE_ERROR_MSG)> callback) {
        okCallback = std::move(callback);
        return *this;
    }
    CommonErrorPanel& SetConfirmCallback(Delegate<void(bool)> callback, bool /*useOk*/) {
        confirmCallback = std::move(callback);
        isConfirmPopup = true;
        return *this;
    }
    void Init(int /*retryCount*/) {
        StandIn("CommonErrorPanel.Init");
        const auto answer = isConfirmPopup ? &CommonErrorPanel::OnClick_No : &CommonErrorPanel::OnClick_OK;
        engine::Routines::After(engine::Seconds(2, engine::Clock::real), {this, answer});
    }

    void OnClick_OK() {
        std::exchange(okCallback, {})(currErrorType);
        Answer(true);
    }
    void OnClick_Yes() { Answer(true); }
    void OnClick_No() { Answer(false); }

    bool isConfirmPopup = false;
    TYPE_ERROR_MSG currErrorType = TYPE_ERROR_MSG::none;

private:
    void Answer(bool yes) {
        std::exchange(confirmCallback, {})(yes);
        Close();
    }

    Delegate<void(TYPE_ERROR_MSG)> okCallback;
    Delegate<void(bool)> confirmCallback;
};
