/*
 * Takes a picture of the screen's content and brings it to the social share. ShareImageControl
 * renders into its texture on an event, ShareButton opens the panel and hands it that control, and
 * PanelSnapShotView shows the picture and shares it once permission is granted. OnCreated has to
 * run before Take, which renders into the texture made there.
 */
#include "panels/modes/share/Share.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "engine/platform/App.h"
#include "model/G.h"
#include "model/events/Payloads.h"
#include "services/permission/PermissionServiceHelper.h"
#include "services/social/SocialShare.h"
#include "ui/PopupControl.h"
#include "ui/common/PanelConfirmBase.h"

int ShareImageControl::GetTextureSize_W() {
    // Integer division: a width of 1125 gives 562. With both sides halved, the picture has about a
    // quarter of the screen's pixels.
    return engine::App::Get().screenSize.x / 2;
}

int ShareImageControl::GetTextureSize_H() {
    return engine::App::Get().screenSize.y / 2;
}

void ShareImageControl::Take() {
    cam->Render(*renderTexture_);
}

std::shared_ptr<engine::Texture> ShareImageControl::ExportPicture() {
    // Each call makes a new texture and keeps it as the result, which GetPicture then returns
    // without another export.
    return resultTexture_ = std::make_shared<engine::Texture>(renderTexture_->image());
}

void ShareImageControl::OnCreated() {
    cam->object().SetActive(false);
    renderTexture_ = std::make_shared<engine::Texture>(engine::Image(GetTextureSize_W(), GetTextureSize_H()));
    if (G.ED) G.ED->AddEventListener(PlimboEventType::TAKE_SHARE_IMAGE, this, &ShareImageControl::OnTakeShareImage);
}

void ShareButton::OnClick_Share() {
    onBeforeSharePopupOpen();
    const auto panel = PopupControl::OpenPopup<PanelSnapShotView>(TYPE_POPUP::gameShare);
    // With no panel there is no closing to wait for, so the host's closing action runs now and
    // still follows the opening one.
    if (!panel) return onCloseSharePopup();
    panel->OnClosePanel = {this, [this] { onCloseSharePopup(); }};
    panel->Init(gamePlace_, shareImageControl);
}

void ShareButton::OnCreated() {
    btnShare->object().SetActive(true);
    btnShare->onClick.Set({this, &ShareButton::OnClick_Share});
}

void PanelSnapShotView::Init(std::string gamePlace, Ref<ShareImageControl> shareImageControl) {
    gamePlace_ = std::move(gamePlace);
    imageForSnapShot_ = shareImageControl->GetPicture();
    const float aspect =
        static_cast<float>(engine::App::Get().screenSize.x) / static_cast<float>(engine::App::Get().screenSize.y);
    texImage->texture = imageForSnapShot_;
    // The width follows the screen's aspect, which the picture shares: at 1080 by 1920 and an
    // imgHeight of 1000 it is 562.5, floored to 562.
    texImage->SetSize(glm::floor(Vec2(imgHeight * aspect, imgHeight)));
    AddClick(btnShareImage, &PanelSnapShotView::OnClick_ShareImage);
}

void PanelSnapShotView::OnClick_ShareImage() {
    PermissionServiceHelper::RequestPermissionForPhotoShare(&object(), {this, &PanelSnapShotView::OnPermission});
}

void PanelSnapShotView::OnPermission(bool isGranted) {
    if (isGranted) {
        return Zelkin::SocialShare::Share(*imageForSnapShot_, Format(Localization2::Get("@AD_0143"), gamePlace_));
    }
    const auto notice = PopupControl::OpenPopup<PanelConfirmBase>(TYPE_POPUP::normalConfirm);
    if (notice) notice->Init(Localization2::Get("@UI_0051"), Localization2::Get("@AD_0229"));
}
