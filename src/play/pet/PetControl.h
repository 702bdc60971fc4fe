// The pet that runs behind a car: it keeps to the road below it, leans with the ground and turns towards the car.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"
#include "engine/object/Layers.h"

#include <memory>
#include <optional>

class CarControl;
class CTSAnimation;
class ShadowRotationFix;
class VisibleCheckControl;
struct EUIEvent;

class PetControl : public Component {
public:
    PetControl();
    ~PetControl() override;

    void Init(CarControl& car, bool ofGhost);
    /// Behind the car at once.
    void Reset();

    void Show();
    void Hide();
    /// A pet that is fading has no shadow.
    void SetAlpha(float alpha);
    void SetShadowActive(float quality);
    /// A ghost's pet looks for the ground only while it is seen.
    bool CanCalcHeight() const { return !isGhost || visible; }

    void OnFrame() override;
    void OnDestroyed() override;

    static void Describe(auto& d) {
        d.Field("heightOffset", &PetControl::heightOffset);
        d.Field("bodyAnimationSpeed", &PetControl::bodyAnimationSpeed);
        d.Field("moveSpeed", &PetControl::moveSpeed);
        d.Field("rotateSpeed", &PetControl::rotateSpeed);
    }

    float heightOffset = 0;        // above the road
    float bodyAnimationSpeed = 1;  // times the car's speed
    float moveSpeed = 4;           // the share of the way to its place that it makes in a second
    float rotateSpeed = 0.16f;     // the share of its turn that it makes in a frame

private:
    Vec3 offset() const { return engine::Up * heightOffset; }
    Vec3 CalcTargetPosition() const;
    /// Moves `nextPos` onto the floor or towards it. Tells the floor's tilt when the pet stands on it.
    std::optional<Quat> Settle(Vec3 from, Vec3& nextPos) const;
    void TurnTowardsCar(Vec3 from, std::optional<Quat> groundRotation);
    void SetVisible(bool isSeen);
    void OnChangeGameQuality(const EUIEvent& event);

    Ref<CarControl> ctlCar;  // none until `Init`
    Ref<CTSAnimation> anim;
    Ref<Object> modelTransform;
    Ref<Object> shadow;
    Ref<ShadowRotationFix> shadowRotationFix;
    std::unique_ptr<VisibleCheckControl> visibleCheck;
    engine::LayerMask floorLayers{};
    bool isGhost = false;
    bool visible = true;
};
