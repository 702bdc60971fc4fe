// Tells of a failure, or asks whether to try again. It lies in front of everything, outside the depth stack:
//
//     PopupControl::OpenErrorPopup()->SetType(TYPE_ERROR_MSG::offline).SetConfirmCallback(onAnswer, false).Init(0);
#pragma once

#include "engine/ui/Label.h"
#include "model/enums/Screens.h"
#include "ui/BasePanel.h"

class CommonErrorPanel : public BasePanel {
public:
    CommonErrorPanel& SetType(TYPE_ERROR_MSG type);
    /// In place of the type's own text.
    CommonErrorPanel& SetMessage(std::string msg);
    /// Not called for the kinds whose OK leaves the scene or the game, or opens the store.
    CommonErrorPanel& SetOkCallback(Delegate<void(TYPE_ERROR_MSG)> callback);
    /// Yes and no; or with `useOk` only OK, which means yes.
    CommonErrorPanel& SetConfirmCallback(Delegate<void(bool)> callback, bool useOk);
    /// The buttons wait 1.1 seconds for each attempt that has failed.
    void Init(int retryCount);

    void OnClick_OK();
    void OnClick_Yes() { Answer(true); }
    void OnClick_No() { Answer(false); }

    void OnCreated() override;
    void OnFirstFrame() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("lblMessage", &CommonErrorPanel::lblMessage);
        d.Field("btnOk", &CommonErrorPanel::btnOk);
        d.Field("btnYes", &CommonErrorPanel::btnYes);
        d.Field("btnNo", &CommonErrorPanel::btnNo);
        d.Field("widBlock", &CommonErrorPanel::widBlock);
        d.Operation("OnClick_OK", &CommonErrorPanel::OnClick_OK);
        d.Operation("OnClick_Yes", &CommonErrorPanel::OnClick_Yes);
        d.Operation("OnClick_No", &CommonErrorPanel::OnClick_No);
    }

    Ref<engine::Label> lblMessage;
    Ref<engine::Button> btnOk, btnYes, btnNo;
    Ref<engine::Widget> widBlock;  // lies over the buttons while they wait
    bool isConfirmPopup = false;
    TYPE_ERROR_MSG currErrorType = TYPE_ERROR_MSG::none;

private:
    void Answer(bool yes);
    void Leave();

    Delegate<void(TYPE_ERROR_MSG)> okCallback_;
    Delegate<void(bool)> confirmCallback_;
    int retryCount_ = 0;
};
