// What everything that the player's car picks up has in common: its trigger, its flight into the car, the bounce at the
// end and the way back to its pool. Items stand about in their hundreds, so they have no frame step.
#pragma once

#include "Common.h"
#include "engine/physics/TriggerListener.h"
#include "model/enums/Play.h"

namespace engine {
class ParticleSystem;
}
class AnimationCull;
class CarActor;
class CarControl;
class CTSAnimation;
class MissionManager;

class ItemBase : public Component, public engine::TriggerListener {
public:
    Vec3 pos() const { return object().position(); }

    /// Starts the flight to a car. From now on the item cannot be picked up.
    void DoGet(Ref<Object> target);
    /// Times the template's size, not the present one.
    void SetColliderScale(float size);

    /// Takes charge of the shadows that its maker has put directly below it.
    void InitShadows();
    void DestroyShadows();
    void PlayParticles();
    void PauseParticles();
    void TurnOffAnimationCull();

    void DoBouncingAndDestroy();
    /// Back to its pool, ready to be placed again.
    void DestroyAll();

    // Counts the item towards the stage's mission.
    void SetObjectId();
    void SetObjectId(MissionManager& mgrMission);
    void SetObjectId(CarControl& car);

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnTriggerEnter(engine::Collider& other) override;

    static void Describe(auto& d) { d.Field("tid", &ItemBase::tid); }

    int tid = 0;  // the type id that missions count
    Ref<engine::Collider> coll;
    Ref<Object> following;  // the car that it is flying to

protected:
    /// The player's car has driven into it.
    virtual void ProcTriggerEnter(CarActor&) {}
    /// The flight has reached the car.
    virtual void ProcDestroy();

    /// Flies to the car and hands it an item of that type.
    void Give(CarActor& car, TYPE_ITEM type);
    /// Only the handing over.
    void Report(CarActor& car, TYPE_ITEM type) const;

private:
    static constexpr float minDist = 0.2f;  // at which the flight ends

    Routine Fly();

    float colliderRadius = 0;
    Vec3 colliderSize{0};
    Ref<engine::SphereCollider> collSphere;
    Ref<engine::BoxCollider> collBox;
    Ref<CTSAnimation> anim;
    Ref<AnimationCull> aniCull;
    std::vector<Ref<Object>> shadows;
    std::vector<Ref<engine::ParticleSystem>> particleList;
    engine::RoutineHandle flight;
};
