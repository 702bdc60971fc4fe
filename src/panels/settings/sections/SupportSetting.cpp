#include "panels/settings/sections/SupportSetting.h"

#include "engine/platform/services/Phone.h"
#include "enginekit/device/DeviceUtil.h"
#include "flow/login/GSStatus.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "model/settings/VQSettings.h"
#include "ui/PopupControl.h"

namespace {

void OpenLink(GSStatus::ExternalUrlType type) {
    Zelkin::DeviceUtil::OpenUrl(GSStatus::impl().GetExternalUrl(type));
}

}  // namespace

void SupportSetting::Init() {
    btnLanguage->Init();
    AddClick(btnTermOfService, &SupportSetting::OnClick_Tos);
    AddClick(btnPrivacyPolicy, &SupportSetting::OnClick_Privacy);
    AddClick(btnCommunity, &SupportSetting::OnClick_Community);
    AddClick(btnSupport, &SupportSetting::OnClick_Support);
    AddClick(btnCredit, &SupportSetting::OnClick_Credit);
    AddClick(btnCoupon, &SupportSetting::OnClick_Coupon);
    AddClick(btnPrologue, &SupportSetting::OnClick_Prologue);
    lblVersion->SetText(VQSettings::instance().versionString);
    sprPrologueCover->SetActive(false);
}

void SupportSetting::OnClick_Tos() {
    OpenLink(GSStatus::ExternalUrlType::Tos);
}

void SupportSetting::OnClick_Privacy() {
    OpenLink(GSStatus::ExternalUrlType::Privacy);
}

void SupportSetting::OnClick_Community() {
    OpenLink(GSStatus::ExternalUrlType::Community);
}

void SupportSetting::OnClick_Support() {
    GSStatusImpl& status = GSStatus::impl();
    Zelkin::DeviceUtil::OpenUrl(G.ME ? status.GetFaqUrl(G.ME->uid, G.ME->name)
                                     : status.GetFaqUrl(UserStorage::User::userId(), UserStorage::User::name()));
}

void SupportSetting::OnClick_Credit() {
    PopupControl::OpenPopup(TYPE_POPUP::credit);
}

void SupportSetting::OnClick_Coupon() {
    PopupControl::OpenPopup(TYPE_POPUP::coupon);
}

void SupportSetting::OnClick_Prologue() {
    StartRoutine(PlayPrologue());
}

Routine SupportSetting::PlayPrologue() {
    sprPrologueCover->SetActive(true);
    engine::PlayFullScreenMovie(VQSettings::chosenIntroMovie().filename);
    co_await engine::Seconds(1);
    engine::PlayFullScreenMovie(VQSettings::chosenCutSceneMovie().filename);
    co_await engine::Seconds(1);
    sprPrologueCover->SetActive(false);
}
