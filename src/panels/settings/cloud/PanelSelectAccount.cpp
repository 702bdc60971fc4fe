/*
 * Puts the figures of the local and the cloud snapshot side by side and passes the player's
 * decision to the caller's delegate. A yes on the first panel only opens the second, and its
 * answer comes back to the first, which then closes and hands over the snapshot picked in Init. A
 * no on the first panel reports at once, with no snapshot.
 */
#include "panels/settings/cloud/PanelSelectAccount.h"

#include "core/text/Format.h"
#include "core/time/TimeUtil.h"
#include "engine/base/Errors.h"
#include "server/GSApiLocal.h"
#include "ui/PopupControl.h"

namespace {

// A cloud text may hold anything. What cannot be read shows as zeros.
std::string AccountFileOf(const Zelkin::DataSnapshot& snapshot) {
    try {
        return snapshot.GetFileContents("rud.dat");
    } catch (const engine::FormatError&) {
        return "";
    }
}

void ShowSummary(const Zelkin::DataSnapshot& snapshot, const std::vector<Ref<engine::Label>>& labels) {
    // The numbers fill the labels in order. There must be at least as many labels as numbers,
    // since at() throws past the end; surplus labels keep their text.
    for (size_t i = 0; const int number : GSApiLocal::GetAccountInfo(AccountFileOf(snapshot))) {
        labels.at(i++)->SetText(std::to_string(number));
    }
}

}  // namespace

void PanelSelectAccount::Init(const Zelkin::DataSnapshot& localSnapshot, const Zelkin::DataSnapshot& cloudSnapshot,
                              bool isSave, OnConfirm onConfirm) {
    isSave_ = isSave;
    // A copy, because it is handed over only after a second popup has been answered, when the
    // caller's references may be gone.
    chosen_ = isSave ? localSnapshot : cloudSnapshot;
    onConfirm_ = std::move(onConfirm);

    widSave->SetActive(isSave);
    widLoad->SetActive(!isSave);
    ShowSummary(localSnapshot, lblLocal);
    ShowSummary(cloudSnapshot, lblCloud);
    lblCloudTime->SetText(ToText(TimeUtil::ConvertTimeStampToDateTime(cloudSnapshot.timestamp), "yyyy-MM-dd"));
    StartTweenDelay();
}

void PanelSelectAccount::OnClick_No() {
    DestroyWithoutTween();
    onConfirm_(false, std::nullopt);
}

void PanelSelectAccount::OnClick_Yes() {
    const auto onAnswer = [this](bool yes) {
        // A no to the second question reports nothing: this panel stays open and can still be
        // answered either way.
        if (!yes) return;
        DestroyWithoutTween();
        onConfirm_(true, chosen_);
    };
    const auto question = PopupControl::OpenPopup<PanelSelectAccountConfirm>(TYPE_POPUP::selectAccountConfirm);
    if (question) question->Init(isSave_, {this, onAnswer});
}

void PanelSelectAccount::InitPanel() {
    // Init starts the tween, after the wording and the figures have been filled in.
    autoStartTween = false;
    AddClick(btnNo, &PanelSelectAccount::OnClick_No);
    AddClick(btnYesSave, &PanelSelectAccount::OnClick_Yes);
    AddClick(btnYesLoad, &PanelSelectAccount::OnClick_Yes);
    BasePanel::InitPanel();
}

void PanelSelectAccountConfirm::Init(bool isSave, Delegate<void(bool)> onConfirm) {
    onConfirm_ = std::move(onConfirm);
    widSave->SetActive(isSave);
    widLoad->SetActive(!isSave);
}

void PanelSelectAccountConfirm::InitPanel() {
    AddClick(btnClose, &PanelSelectAccountConfirm::OnClick_No);
    AddClick(btnYes, &PanelSelectAccountConfirm::OnClick_Yes);
    BasePanel::InitPanel();
}

void PanelSelectAccountConfirm::Answer(bool yes) {
    DestroyWithTween();
    // The delegate is taken out before it is called, so a second press during the closing tween
    // cannot deliver the answer twice.
    std::exchange(onConfirm_, {})(yes);
}
