// Sharing a picture of a result: the camera that takes it, the button, and the panel that shows and posts it.
// Here is PanelSnapShotView.
#pragma once

#include "engine/render/Camera.h"
#include "engine/ui/Picture.h"
#include "ui/common/PlainPanel.h"

struct EUIEvent;

/// Takes its picture at `TAKE_SHARE_IMAGE`.
class ShareImageControl : public Component {
public:
    static int GetTextureSize_W();
    static int GetTextureSize_H();

    void Take();
    /// What had been taken at the first call; blank if that was nothing.
    std::shared_ptr<engine::Texture> GetPicture() { return resultTexture_ ? resultTexture_ : ExportPicture(); }
    std::shared_ptr<engine::Texture> ExportPicture();

    void OnCreated() override;

    static void Describe(auto& d) { d.Field("cam", &ShareImageControl::cam); }

    Ref<engine::Camera> cam;  // on an object of its own, which is switched off

private:
    void OnTakeShareImage(const EUIEvent&) { Take(); }

    std::shared_ptr<engine::Texture> renderTexture_, resultTexture_;
};

class ShareButton : public Component {
public:
    /// The name of the place, for the message.
    void Init(std::string gamePlace) { gamePlace_ = std::move(gamePlace); }
    void OnClick_Share();

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("btnShare", &ShareButton::btnShare);
        d.Field("shareImageControl", &ShareButton::shareImageControl);
    }

    Ref<engine::Button> btnShare;
    Ref<ShareImageControl> shareImageControl;
    Action onBeforeSharePopupOpen, onCloseSharePopup;

private:
    std::string gamePlace_;
};

class PanelSnapShotView : public PlainPanel {
public:
    void Init(std::string gamePlace, Ref<ShareImageControl> shareImageControl);
    void OnClick_ShareImage();

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnShareImage", &PanelSnapShotView::btnShareImage);
        d.Field("texImage", &PanelSnapShotView::texImage);
        d.Field("imgHeight", &PanelSnapShotView::imgHeight);
    }

    Ref<engine::Button> btnShareImage;
    Ref<engine::Picture> texImage;
    float imgHeight = 1000;

private:
    void OnPermission(bool isGranted);

    std::shared_ptr<engine::Texture> imageForSnapShot_;
    std::string gamePlace_;
};
