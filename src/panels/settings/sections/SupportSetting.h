// The settings' section for the language, the coupon, the credits, the prologue and the links.
#pragma once

#include "panels/settings/language/LanguageChoice.h"
#include "panels/settings/sections/SettingSection.h"

class SupportSetting : public SettingSection {
public:
    void Init();

    void OnClick_Tos();
    void OnClick_Privacy();
    void OnClick_Community();
    void OnClick_Support();
    void OnClick_Credit();
    void OnClick_Coupon();
    void OnClick_Prologue();

    static void Describe(auto& d) {
        d.Field("btnLanguage", &SupportSetting::btnLanguage);
        d.Field("btnTermOfService", &SupportSetting::btnTermOfService);
        d.Field("btnPrivacyPolicy", &SupportSetting::btnPrivacyPolicy);
        d.Field("btnCommunity", &SupportSetting::btnCommunity);
        d.Field("btnSupport", &SupportSetting::btnSupport);
        d.Field("btnCredit", &SupportSetting::btnCredit);
        d.Field("btnPrologue", &SupportSetting::btnPrologue);
        d.Field("btnCoupon", &SupportSetting::btnCoupon);
        d.Field("lblVersion", &SupportSetting::lblVersion);
        d.Field("sprPrologueCover", &SupportSetting::sprPrologueCover);
    }

    Ref<LanguageButton> btnLanguage;
    Ref<engine::Button> btnTermOfService, btnPrivacyPolicy, btnCommunity, btnSupport, btnCredit, btnPrologue, btnCoupon;
    Ref<engine::Label> lblVersion;
    Ref<Object> sprPrologueCover;  // fills the screen before, between and after the movies

private:
    Routine PlayPrologue();
};
