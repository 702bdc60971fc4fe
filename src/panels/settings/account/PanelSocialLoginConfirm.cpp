/*
 * Shows the explanation that fits the service and the destination, then on confirming goes to the
 * title or just closes.
 */
#include "panels/settings/account/PanelSocialLoginConfirm.h"

#include "scenes/SceneChanger.h"

void PanelSocialLoginConfirm::Init(SocialType type, bool goTitle) {
    goTitle_ = goTitle;
    gameHere->SetActive(type == SocialType::Game && !goTitle);
    gameAtTitle->SetActive(type == SocialType::Game && goTitle);
    friendHere->SetActive(type == SocialType::Friend && !goTitle);
    friendAtTitle->SetActive(type == SocialType::Friend && goTitle);
    StartTweenDelay();
}

// Close() ends here too, so dismissing the panel cannot skip the change to the title when goTitle_
// is set.
void PanelSocialLoginConfirm::OnClick_Confirm() {
    goTitle_ ? SceneChanger::ChangeToTitle() : DestroyWithTween();
}

void PanelSocialLoginConfirm::InitPanel() {
    autoStartTween = false;
    AddClick(btnConfirm, &PanelSocialLoginConfirm::OnClick_Confirm);
    BasePanel::InitPanel();
}
