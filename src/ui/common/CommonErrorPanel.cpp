/*
 * Shows an error or a question and carries the click to whoever opened the panel. The setters fill
 * it in and return it for chaining; each callback setter also turns on the buttons it needs, which
 * `OnCreated` has hidden. A click ends in the callback and then in `Leave`, or in a change of
 * scene, quitting or the store, by the kind of error.
 */
#include "ui/common/CommonErrorPanel.h"

#include "constants/Constants.h"
#include "engine/platform/App.h"
#include "engine/ui/Localization.h"
#include "enginekit/device/DeviceUtil.h"
#include "scenes/SceneChanger.h"
#include "ui/PopupControl.h"

namespace {

const char* KeyOf(TYPE_ERROR_MSG type) {
    switch (type) {
        using enum TYPE_ERROR_MSG;
        case offline: return "@UI_DYN_ERROR_DESC_2";
        case maintenance: return "@UI_DYN_ERROR_DESC_1";
        case server:
        case reqTimeout: return "@UI_DYN_ERROR_DESC_3";
        case unauthorized: return "@AD_0254";
        case badRequest: return "@AD_0255";
        case restart: return "@AD_0256";
        case store: return "@AD_0253";
        case purchase: return "@AD_0312";
        default: return "@AD_0257";
    }
}

}  // namespace

CommonErrorPanel& CommonErrorPanel::SetType(TYPE_ERROR_MSG type) {
    currErrorType = type;
    return SetMessage(engine::Localization::Get(KeyOf(type), true));
}

CommonErrorPanel& CommonErrorPanel::SetMessage(std::string msg) {
    lblMessage->SetText(std::move(msg));
    return *this;
}

CommonErrorPanel& CommonErrorPanel::SetOkCallback(Delegate<void(TYPE_ERROR_MSG)> callback) {
    okCallback_ = std::move(callback);
    btnOk->object().SetActive(true);
    return *this;
}

CommonErrorPanel& CommonErrorPanel::SetConfirmCallback(Delegate<void(bool)> callback, bool useOk) {
    confirmCallback_ = std::move(callback);
    isConfirmPopup = true;
    btnOk->object().SetActive(useOk);
    btnYes->object().SetActive(!useOk);
    btnNo->object().SetActive(!useOk);
    return *this;
}

// Has to come before the first frame, where `OnFirstFrame` reads the count.
void CommonErrorPanel::Init(int retryCount) {
    widBlock->object().SetActive(true);
    retryCount_ = retryCount;
}

void CommonErrorPanel::OnClick_OK() {
    // Before the switch, so that a confirm panel with only OK gives its answer whatever the kind
    // of error.
    if (isConfirmPopup) return OnClick_Yes();
    switch (currErrorType) {
        using enum TYPE_ERROR_MSG;
        case maintenance: return engine::App::Get().Quit();
        case unauthorized:
        case restart: return SceneChanger::ChangeToSplash();
        case badRequest: return SceneChanger::ChangeToTitle();
        case store: return Zelkin::DeviceUtil::OpenUrl(Constants::APP_URL);
        default: break;
    }
    // Taken out before it runs, so a second click finds no callback.
    engine::Guarded(std::exchange(okCallback_, {}), currErrorType);
    Leave();
}

void CommonErrorPanel::OnCreated() {
    for (const auto& button : {btnOk, btnYes, btnNo}) button->object().SetActive(false);
    widBlock->object().SetActive(false);
}

void CommonErrorPanel::OnFirstFrame() {
    const auto freeButtons = [this] { widBlock->object().SetActive(false); };
    if (retryCount_ < 1) return freeButtons();
    // After 3 failed attempts the buttons are free in 3.3 seconds; with 0 they are free from the
    // first frame.
    After(engine::Seconds(retryCount_ * 1.1), freeButtons);
}

void CommonErrorPanel::Answer(bool yes) {
    engine::Guarded(std::exchange(confirmCallback_, {}), yes);
    Leave();
}

void CommonErrorPanel::Leave() {
    // `true`, because the panel destroys itself on the next line.
    PopupControl::CloseErrorPopup(this, true);
    DestroyWithoutTween();
}
