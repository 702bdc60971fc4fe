// The yard's car. It drives by itself, the way that the last sign it met points; a driver only jumps and boosts. After
// a fall or a bump a bubble carries it back to that sign. How each deed looks and sounds is a clip of its template.
#pragma once

#include "Common.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/object/Object.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/TriggerListener.h"
#include "engine/render/ParticleSystem.h"

class YardCar : public Component, public engine::TriggerListener {
public:
    NESTED_NAMED_ENUM(Mishap, bump, fall);

    void Go() { isDriving_ = true; }
    /// Twice between landings. A press that comes a moment too early is kept.
    void Jump();
    /// Only when it is fully charged.
    void Boost();
    void Perform(const std::string& clip, float fade = 0.06f);

    bool isDriving() const { return isDriving_; }
    bool isGrounded() const { return controller_->isGrounded(); }
    bool isBoosting() const { return boostLeft_ > 0; }
    float charge() const { return charge_; }  // 0 to 1
    float speed() const { return speed_; }
    float upSpeed() const { return upSpeed_; }
    /// Of the road that it last stood on.
    float roadHeight() const { return roadHeight_; }
    Vec3 course() const { return course_; }
    /// The middle of the road so far ahead, at the car's height.
    Vec3 Ahead(float distance) const;

    void OnCreated() override;
    void OnFrame() override;
    void OnTriggerEnter(engine::Collider& other) override;

    static void Describe(auto& d) {
        d.Field("cruiseSpeed", &YardCar::cruiseSpeed_);
        d.Field("boostSpeed", &YardCar::boostSpeed_);
        d.Field("boostSeconds", &YardCar::boostSeconds_);
        d.Field("rechargeSeconds", &YardCar::rechargeSeconds_);
        d.Field("gravity", &YardCar::gravity_);
        d.Field("jumpHeight", &YardCar::jumpHeight_);
        d.Field("seaLevel", &YardCar::seaLevel_);
        d.Field("chassis", &YardCar::chassis_);
        d.Field("wheels", &YardCar::wheels_);
        d.Field("dust", &YardCar::dust_);
        d.Field("flames", &YardCar::flames_);
        d.Operation("PlaySound", &YardCar::PlaySound);
        d.Operation("Emit", &YardCar::Emit);
    }

    Listeners<> onFinishLine;
    Listeners<Mishap> onMishap;

private:
    void Drive(float seconds);
    void Land();
    void Pose(float seconds);
    Routine Recover(Mishap mishap);

    // For the clips.
    void PlaySound(const std::string& id);
    void Emit(const std::string& particles);

    float cruiseSpeed_ = 0;  // units a second
    float boostSpeed_ = 0;
    float boostSeconds_ = 0;
    float rechargeSeconds_ = 1;
    float gravity_ = 0;
    float jumpHeight_ = 0;
    float seaLevel_ = 0;
    Ref<Object> chassis_;  // leans; the clips move what is below it
    std::vector<Ref<Object>> wheels_;
    Ref<engine::ParticleSystem> dust_;
    Ref<Object> flames_;

    Ref<engine::CharacterController> controller_;
    Ref<engine::ClipPlayer> clips_;
    Vec3 sign_;    // where the last one lies,
    Vec3 course_;  // and where it points
    bool isDriving_ = false;
    float speed_ = 0;
    float upSpeed_ = 0;
    float roadHeight_ = 0;
    int jumps_ = 0;             // since the last landing
    double jumpKeptUntil_ = 0;  // on the game clock
    float boostLeft_ = 0;       // seconds
    float charge_ = 1;
};
