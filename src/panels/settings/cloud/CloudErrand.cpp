/*
 * Takes a cloud save or load from sign-in to the closing notice. Save and Load pass through
 * RunSignedIn, which starts SaveData or LoadData at once or after a successful login. Those raise
 * the waiting screen and give GameData two callbacks: one reports the outcome, the other, built by
 * AskPlayer, lets the player choose between the local and the cloud snapshot. That choice comes
 * back to OnConfirmCloudDataSave or OnConfirmCloudDataLoad, which carry it out or announce the
 * cancellation.
 */
#include "panels/settings/cloud/CloudErrand.h"

#include "core/text/Localization2.h"
#include "enginekit/device/DeviceUtil.h"
#include "flow/cloud/GameData.h"
#include "panels/settings/cloud/PanelSelectAccount.h"
#include "scenes/BaseScene.h"
#include "services/social/SocialControlBridge.h"
#include "ui/PopupControl.h"

namespace CloudErrand {
namespace {

using Zelkin::DataSnapshot;

constexpr float NoticeSeconds = 2;

void Tell(const char* key) {
    PopupControl::ShowGameNotification(Localization2::Get(key), NoticeSeconds);
}

void LogStep(std::string_view step, std::string_view what, bool answer) {
    Log::Info("[PLIMBO::GameSetting] {}:: hasCloudData={} / {}={}", step,
              Value(GameData::instance().hasCloudData()).AsText(), what, Value(answer).AsText());
}

// Each SetWaiting(true) relies on a later callback for its false, either the outcome's or the
// question's, so a new way out has to end the wait as well.
void SetWaiting(bool isWaiting) {
    (isWaiting ? PopupControl::OpenBlockPopup : PopupControl::CloseBlockPopup)(TYPE_BLOCK_SCREEN::normal);
    PopupControl::ToggleMiniLoadingPopup(isWaiting);
}

void RunSignedIn(void (*errand)(), const char* failure, Action onSignInAnswered) {
    if (!Zelkin::DeviceUtil::CanUseInternet()) return;
    if (SocialControlBridge::isGameLoggedIn()) return errand();
    // Captured by value, since the answer may come after this function has returned. The caller's
    // action runs before the errand or the failure notice, and on a failed sign-in too.
    SocialControlBridge::Login([=](bool success) {
        onSignInAnswered();
        success ? errand() : Tell(failure);
    });
}

GameData::OnConfirm AskPlayer(bool isSave, PanelSelectAccount::OnConfirm onConfirm) {
    return [=](const DataSnapshot& local, const DataSnapshot& cloud) {
        // The wait ends before the question opens, because the player has to reach its buttons.
        SetWaiting(false);
        const auto panel = PopupControl::OpenPopup<PanelSelectAccount>(TYPE_POPUP::selectAccount);
        if (panel) panel->Init(local, cloud, isSave, onConfirm);
    };
}

void OnConfirmCloudDataSave(bool confirm, const std::optional<DataSnapshot>& snapshot) {
    LogStep("OnConfirmCloudDataSave", "confirm", confirm);
    if (!confirm) return Tell("@g.cloud.noti.savecancel");
    const auto onComplete = [](bool success) {
        LogStep("OnConfirmCloudDataSave", "ForceSaveData.complete", success);
        Tell(success ? "@g.cloud.noti.savedone" : "@g.cloud.noti.savefail");
    };
    GameData::instance().ForceSaveData(onComplete, snapshot);
}

void SaveData() {
    SetWaiting(true);
    const auto onComplete = [](bool success) {
        SetWaiting(false);
        LogStep("++OnClick_SaveData", "SaveData.complete", success);
        if (success) return Tell("@g.cloud.noti.savedone");
        // A timeout is told as a failure; any other unsuccessful end is told as a cancelled save.
        Tell(GameData::instance().isTimeoutCloudData() ? "@g.cloud.noti.savefail" : "@g.cloud.noti.savecancel");
    };
    GameData::instance().SaveData(onComplete, AskPlayer(true, OnConfirmCloudDataSave));
}

void OnConfirmCloudDataLoad(bool confirm, const std::optional<DataSnapshot>& snapshot) {
    LogStep("OnConfirmCloudDataLoad", "confirm", confirm);
    if (!confirm) return Tell("@g.cloud.noti.loadcancel");
    // Dereferenced only past the check above: a no brings nullopt, while a yes brings the snapshot
    // the panel chose.
    if (!GameData::instance().DeserializeData(*snapshot)) return Tell("@g.cloud.noti.loadfail");
    BaseScene::notice = "@g.cloud.noti.loaddone";  // this scene ends with the frame, and its notices with it
}

void LoadData() {
    SetWaiting(true);
    const auto onComplete = [](bool success) {
        SetWaiting(false);
        LogStep("++OnClick_LoadData", "LoadData.complete", success);
        if (success) return Tell("@g.cloud.noti.loaddone");
        const GameData& data = GameData::instance();
        // Nothing to load is reported only when there was no timeout and no cloud data is known;
        // otherwise the load itself failed.
        Tell(data.isTimeoutCloudData() || data.hasCloudData() ? "@g.cloud.noti.loadfail" : "@g.cloud.noti.nodata");
    };
    GameData::instance().LoadData(onComplete, AskPlayer(false, OnConfirmCloudDataLoad));
}

}  // namespace

void Save(Action onSignInAnswered) {
    RunSignedIn(SaveData, "@g.cloud.noti.savefail", std::move(onSignInAnswered));
}

void Load(Action onSignInAnswered) {
    RunSignedIn(LoadData, "@g.cloud.noti.loadfail", std::move(onSignInAnswered));
}

}  // namespace CloudErrand
