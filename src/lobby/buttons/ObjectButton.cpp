/*
 * Carries a tap from the flat button or the object itself to one action. `OnClick` blocks input
 * and plays the clip, then `DoClick` lifts the block and runs the action given to `Init`.
 * Meanwhile `OnLateFrame` keeps the flat button over the object while it is active. `Init` must
 * come before any tap, since it sets the action and the camera.
 */
#include "lobby/buttons/ObjectButton.h"

#include "engine/physics/Physics.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/UiRoot.h"
#include "lobby/buttons/LobbyBtnAnimation.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "ui/PopupControl.h"

using ButtonState = engine::Button::State;

void ObjectButton::Init(Ref<engine::Button> btn2D, Vec2 offset, Ref<engine::Camera> objCam, Action onClick) {
    onClick_ = std::move(onClick);
    objCam_ = objCam;
    btnAni_ = object().Get<LobbyBtnAnimation>();
    InitButton2D(btn2D, offset);
    // Last, so that overrides find the button, camera and animation already set.
    AddEventLisenters();
}

void ObjectButton::InitButton2D(Ref<engine::Button> btn2D, Vec2 offset) {
    btn2D_ = btn2D;
    btn2dOffset_ = offset;
    // Forgetting the last position makes `FollowObject` place a new button even if the object has
    // not moved on screen.
    curTargetPosOnScreen_.reset();
    if (btn2D_) btn2D_->onClick.Set({this, &ObjectButton::OnClick});
}

void ObjectButton::SetActive(bool enabled) {
    isActive_ = enabled;
    if (!btn2D_) return;
    btn2D_->object().SetActive(enabled);
    // A button hidden while pressed comes back unpressed.
    if (enabled) btn2D_->SetState(ButtonState::normal, true);
}

Ref<ObjectButton> ObjectButton::At(const engine::Camera& camera, Vec2 screenPos) {
    // Only the object that was hit is asked: a collider without an `ObjectButton` gives none, even
    // with a button behind it.
    const auto hit = engine::Physics::Raycast(camera.RayThrough(screenPos));
    return hit ? hit->object().Get<ObjectButton>() : nullptr;
}

void ObjectButton::OnPress(bool isDown) {
    if (btn2D_) btn2D_->SetState(isDown ? ButtonState::pressed : ButtonState::normal, true);
}

void ObjectButton::OnClick() {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    G.DispatchEvent(EventCreator::ClickObjectButton());
    if (btnAni_) {
        // Set only when there is an animation, which lets `OnEndPopupOpeningTween` use `btnAni_`
        // without a check.
        gotoIdle_ = true;
        btnAni_->PlayClick();
    }
    // Not a routine of the object: a panel that hides the lobby meanwhile would end it, and leave the block up.
    engine::Routines::After(engine::Seconds(btnAni_ ? 0.5 : 0.2), {this, &ObjectButton::DoClick});
}

float ObjectButton::GetObjectMaxY() const {
    if (const auto collider = object().Get<engine::Collider>()) return collider->bounds().max().y;
    // Without a collider the origin is the lower limit: at height 1, models reaching 0.5 and 2.4
    // give 2.4, and no models give 1.
    float top = object().position().y;
    for (const auto& model : object().GetAllBelow<engine::MeshRenderer>()) top = std::max(top, model->bounds().max().y);
    return top;
}

// Late, so that the camera has turned.
void ObjectButton::OnLateFrame() {
    if (isActive_ && btn2D_) FollowObject();
}

void ObjectButton::AddEventLisenters() {
    G.ED->AddEventListener(PlimboEventType::END_POPUP_OPENING_TWEEN, this, &ObjectButton::OnEndPopupOpeningTween);
}

void ObjectButton::FollowObject() {
    const Vec2 onScreen = objCam_->WorldToScreen(object().position() + Vec3(0, Y_PADDING, 0));
    // Skips the placing while the screen point is unchanged. An empty stored value equals no
    // point, so the first call always goes on.
    if (std::exchange(curTargetPosOnScreen_, onScreen) == onScreen) return;

    Object& button = btn2D_->object();
    button.SetPosition(button.GetAbove<engine::UiRoot>(engine::Among::all)->ScreenToWorld(onScreen));
    // The offset is in canvas units, so it is added to the local position after the world position
    // is set; depth goes to 0.
    button.SetLocalPosition({Vec2(button.localPosition()) + btn2dOffset_, 0});
}

void ObjectButton::DoClick() {
    // Before the action, so that a block the action itself puts up is not closed here.
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    onClick_();
}

void ObjectButton::OnEndPopupOpeningTween(const EUIEvent&) {
    // Clearing the flag at once means that popups not preceded by a tap leave the clip alone.
    if (std::exchange(gotoIdle_, false)) btnAni_->PlayIdle();
}
