/*
 * Lets a developer open the network's test suite, or play a rewarded video through the same path
 * as the game while watching availability and result on labels.
 */
#include "services/ads/AdTestButtons.h"

#include "core/text/Format.h"
#include "services/ads/AdControl.h"
#include "services/ads/AdRewardVideoUtil.h"
#include "ui/PopupControl.h"

void ButtonAdTestSuite::OnCreated() {
    btnOpen->onClick.Add(Zelkin::AdControl::OpenTestSuite);
    object().SetActive(false);
}

void ButtonTestAdReward::OnFirstFrame() {
    btnTestAdReward->onClick.Add({this, &ButtonTestAdReward::RunVideo});
    lblLogs->SetText("");
}

void ButtonTestAdReward::OnFrame() {
    const bool available = Zelkin::AdControl::available();
    lblStatus->SetText(Format("available= {0}\nisFailedRequest= {1}", available, !available));
    if (available_ != available) AddLog(Format("available= {0}", available_));
    // The flag is simply the opposite of available and starts as false, so a start without ads is
    // logged in the first frame.
    if (isFailedRequest_ != !available) AddLog(Format("isFailedRequest= {0}", !available));
    available_ = available;
    isFailedRequest_ = !available;
}

void ButtonTestAdReward::RunVideo() {
    lblLogs->SetText("[START]");
    // Opened before Show, which may answer at once; the other way round they would stay open.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    PopupControl::ToggleAdLoadingPopup(true);
    AdRewardVideoUtil::Show("test", [self = Ref(this)](bool success) {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        PopupControl::ToggleAdLoadingPopup(false);
        // The button may be gone by now, so only the log depends on it; the popups are closed in
        // any case.
        if (self) self->AddLog(Format("success= {0}\n[END]", success));
    });
}

void ButtonTestAdReward::AddLog(const std::string& line) {
    lblLogs->SetText(lblLogs->text().empty() ? line : lblLogs->text() + "\n" + line);
}
