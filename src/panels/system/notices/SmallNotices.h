// Panels that show one message, one number or one question.
// Here are PanelMonthlyReward, PanelPromotionReward, PanelPromotion, PanelNormalConfirm and
// PanelOpenExternalBrowserConfirm.
#pragma once

#include "engine/ui/Picture.h"
#include "enginekit/device/DeviceUtil.h"
#include "model/records/DReward.h"
#include "panels/system/notices/PanelSimpleNotice.h"
#include "ui/common/PanelConfirm2Base.h"
#include "ui/common/PanelConfirmBase.h"

class PanelMonthlyReward : public PanelSimpleNotice {
public:
    void Init(const DReward& reward) { lblNum->SetText(std::to_string(reward.amount)); }

    static void Describe(auto& d) {
        PanelSimpleNotice::Describe(d);
        d.Field("lblNum", &PanelMonthlyReward::lblNum);
    }

    Ref<engine::Label> lblNum;
};

class PanelPromotionReward : public PanelSimpleNotice {
public:
    static void Describe(auto& d) {
        PanelSimpleNotice::Describe(d);
        d.Field("lblAmount", &PanelPromotionReward::lblAmount);
        d.Field("sprTexture", &PanelPromotionReward::sprTexture);
    }

    Ref<engine::Label> lblAmount;
    Ref<engine::Picture> sprTexture;
};

/// Would advertise another game.
class PanelPromotion : public PlainPanel {};

/// Several may be open at once.
class PanelNormalConfirm : public PanelConfirmBase {};

class PanelOpenExternalBrowserConfirm : public PanelConfirm2Base {
public:
    void Init(const std::string& url, std::string title, std::string desc) {
        const auto onConfirm = [url](bool yes) {
            if (yes) Zelkin::DeviceUtil::OpenUrl(url);
        };
        PanelConfirm2Base::Init(onConfirm, std::move(title), std::move(desc));
    }
};
