#include "lobby/parts/LobbySceneMgrBase.h"

#include "lobby/buttons/ObjectButton.h"

void LobbySceneMgrBase::SetSceneModel(Ref<Object> parent) {
    sceneModelList_ = parent->children();
}

void LobbySceneMgrBase::ShowModel(bool /*isDummy*/) {
    SetModelsActive(true);
}

void LobbySceneMgrBase::HideAllModel() {
    SetModelsActive(false);
}

Ref<Object> LobbySceneMgrBase::GetCenter() const {
    return object().FindChild("../Center");
}

void LobbySceneMgrBase::OnPress(Vec2 screenPos, bool isDown) {
    if (isDown) pressed_ = ObjectButton::At(*cam, screenPos);
    if (pressed_) pressed_->OnPress(isDown);
}

void LobbySceneMgrBase::OnClick(Vec2 screenPos) {
    if (const auto button = ObjectButton::At(*cam, screenPos)) button->OnClick();
}

void LobbySceneMgrBase::AimCenter() const {
    GetCenter()->LookAt(Vec3(0));
}

void LobbySceneMgrBase::SetModelsActive(bool active) {
    for (const auto& model : sceneModelList_) {
        if (model) model->SetActive(active);  // a map that is being rebuilt has gone already
    }
}
