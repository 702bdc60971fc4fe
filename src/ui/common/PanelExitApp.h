// Asks before the game quits, and may show the service's promotion while it does.
#pragma once

#include "engine/ui/Picture.h"
#include "ui/common/PlainPanel.h"

#include <string>

class PanelExitApp : public PlainPanel {
public:
    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnCancel", &PanelExitApp::btnCancel);
        d.Field("btnQuit", &PanelExitApp::btnQuit);
        d.Field("btnImage", &PanelExitApp::btnImage);
        d.Field("btnPage", &PanelExitApp::btnPage);
        d.Field("texImage", &PanelExitApp::texImage);
    }

    static inline std::string urlImg, urlPage, urlLink;  // of the promotion; empty means none

    Ref<engine::Button> btnCancel, btnQuit;
    Ref<engine::Button> btnImage, btnPage;  // these three may be absent
    Ref<engine::Picture> texImage;

protected:
    void InitPanel() override;
    virtual void OnClick_Yes();

private:
    void OnGetPopup();
    void OnClick_No() { Close(); }
    void OnClick_Link();
    void OnClick_Page();
};
