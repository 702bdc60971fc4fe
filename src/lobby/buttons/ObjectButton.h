// A thing in the lobby that can be tapped, with a flat button that floats over it and does the same. The manager of its
// part makes it, switches it on and off, and hands it the touches that hit its collider.
#pragma once

#include "Common.h"
#include "engine/render/Camera.h"
#include "engine/ui/Button.h"

#include <optional>

class LobbyBtnAnimation;
struct EUIEvent;

class ObjectButton : public Component {
public:
    /// `btn2D` may be none. `offset` is in canvas units.
    virtual void Init(Ref<engine::Button> btn2D, Vec2 offset, Ref<engine::Camera> objCam, Action onClick);
    void Init(Ref<engine::Button> btn2D, Ref<engine::Camera> objCam, Action onClick) {
        Init(btn2D, Vec2(0), objCam, std::move(onClick));
    }
    void InitButton2D(Ref<engine::Button> btn2D, Vec2 offset);
    /// Shows or hides the flat button.
    void SetActive(bool enabled);

    /// The one that a touch at that screen point hits, if any.
    static Ref<ObjectButton> At(const engine::Camera& camera, Vec2 screenPos);
    void OnPress(bool isDown);
    /// Blocks the input while the thing answers the tap, then runs the action.
    void OnClick();

    /// The height of its top, in the world.
    float GetObjectMaxY() const;

    void OnLateFrame() override;

    static void Describe(auto& d) { d.Operation("OnClick", &ObjectButton::OnClick); }

    static constexpr float Y_PADDING = -0.65f;  // from the object's origin to the flat button

protected:
    /// An override calls this too.
    virtual void AddEventLisenters();

private:
    void FollowObject();
    void DoClick();
    void OnEndPopupOpeningTween(const EUIEvent&);

    Ref<engine::Button> btn2D_;
    Vec2 btn2dOffset_{0};
    Ref<engine::Camera> objCam_;
    Ref<LobbyBtnAnimation> btnAni_;
    Action onClick_;
    std::optional<Vec2> curTargetPosOnScreen_;
    bool isActive_ = false;
    bool gotoIdle_ = false;  // once the panel that the tap opens stands
};
