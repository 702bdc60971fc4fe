// A web page under a top bar. The platform's view draws nothing here, so the panel shows the address's `PackagedPage`.
#pragma once

#include "engine/platform/services/WebView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/BasePanel.h"

class PanelWebViewBase : public BasePanel {
public:
    /// Opens it and calls `Init`.
    static Ref<PanelWebViewBase> Open(const std::string& url, bool useBackButton);
    /// An address that does not begin with "http" is the name of a packaged file.
    virtual void Init(const std::string& url, bool useBackButton);
    void OnClick_Back();
    /// Ignored once the page has said that it will close the panel itself.
    void Close() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("sprTopBar", &PanelWebViewBase::sprTopBar);
        d.Field("btnClose", &PanelWebViewBase::btnClose);
        d.Field("btnBack", &PanelWebViewBase::btnBack);
        d.Field("sprIcon", &PanelWebViewBase::sprIcon);
        d.Field("sprPage", &PanelWebViewBase::sprPage);
        d.Field("lblTitle", &PanelWebViewBase::lblTitle);
        d.Field("lblText", &PanelWebViewBase::lblText);
    }

    Ref<engine::Widget> sprTopBar;  // its upper edge is the web area's
    Ref<engine::Button> btnClose, btnBack;
    Ref<Object> sprIcon;  // in place of the back button
    Ref<engine::Sprite> sprPage;
    Ref<engine::Label> lblTitle, lblText;
    std::unique_ptr<engine::WebView> webview;  // from the end of the opening on

protected:
    void InitPanel() override;
    void LazyStart() override;
    void LazyDestroy() override;

private:
    int TopMargin() const;
    void ShowPage(const std::string& url);
    void OnMessage(const std::string& message);

    std::string url_;
    bool waitClosing_ = false;
};
