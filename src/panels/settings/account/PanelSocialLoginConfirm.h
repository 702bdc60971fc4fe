// Explains that a social service has to be signed in to, and may take the player to the title, where that happens.
#pragma once

#include "ui/BasePanel.h"

class PanelSocialLoginConfirm : public BasePanel {
public:
    enum class SocialType { Game, Friend };

    void Init(SocialType type, bool goTitle);
    void OnClick_Confirm();
    void Close() override { OnClick_Confirm(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnConfirm", &PanelSocialLoginConfirm::btnConfirm);
        d.Field("gameHere", &PanelSocialLoginConfirm::gameHere);
        d.Field("gameAtTitle", &PanelSocialLoginConfirm::gameAtTitle);
        d.Field("friendHere", &PanelSocialLoginConfirm::friendHere);
        d.Field("friendAtTitle", &PanelSocialLoginConfirm::friendAtTitle);
    }

    Ref<engine::Button> btnConfirm;
    Ref<Object> gameHere, gameAtTitle, friendHere, friendAtTitle;  // the explanations

private:
    void InitPanel() override;

    bool goTitle_ = false;
};
