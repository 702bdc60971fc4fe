// One of the notices with which the lobby greets the player: a picture, maybe a link, maybe a check that hides it.
#pragma once

#include "engine/ui/Picture.h"
#include "enginekit/device/DeviceUtil.h"
#include "model/records/DNoticeList.h"
#include "storage/transfer/RequestUtil.h"
#include "ui/common/PlainPanel.h"

class PanelNotice : public PlainPanel {
public:
    /// It opens once the picture has come, or has failed to.
    void Init(const DNotice& info, bool useCheck) {
        info_ = info;
        widCheck->SetActive(useCheck);
        widLink->SetActive(info.hasLink);
        if (info.downloadPath.empty()) return StartTweenDelay();
        RequestUtil::Texture(info.isDownloaded ? info.downloadPath : info.imgUrl, sprTexture,
                             {this, [this] { StartTweenDelay(); }});
    }

    void OnClick_Check() { DNoticeList::ToggleBlock(info_.value().id); }
    void OnClick_Link() {
        if (info_.value().hasLink) Zelkin::DeviceUtil::OpenUrl(info_->linkUrl);
    }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("widCheck", &PanelNotice::widCheck);
        d.Field("widLink", &PanelNotice::widLink);
        d.Field("btnCheck", &PanelNotice::btnCheck);
        d.Field("btnLink", &PanelNotice::btnLink);
        d.Field("sprTexture", &PanelNotice::sprTexture);
    }

    Ref<Object> widCheck, widLink;
    Ref<engine::Button> btnCheck, btnLink;
    Ref<engine::Picture> sprTexture;

private:
    void InitPanel() override {
        autoStartTween = false;
        AddClick(btnCheck, &PanelNotice::OnClick_Check);
        AddClick(btnLink, &PanelNotice::OnClick_Link);
        BasePanel::InitPanel();
    }

    std::optional<DNotice> info_;
};
