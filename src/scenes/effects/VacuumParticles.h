// Sucks the particles of the system beside it into its object, from a disc in front of it, and counts them as they
// arrive: coins that fly into a purse. `ParticleBurstControl` sets it going.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/ParticleSystem.h"

class VacuumParticles : public Component {
public:
    using OnStep = Delegate<void(int arrived)>;
    using OnProgress = Delegate<void(float share)>;

    void Play(OnStep onStep, OnProgress onProgress, Action onFinish);
    void Stop() { SetEnabled(false); }
    /// Stops, and takes the particles away too.
    void Clear();

    /// Moves there.
    void SetTarget(Ref<Object> target);
    /// How many arrivals make the next burst complete.
    void SetBurstAmount(int amount);
    void SetCallbacks(OnStep onStep, OnProgress onProgress, Action onFinish);
    void SetOnStepCallback(OnStep callback) { onStep_ = std::move(callback); }
    void SetOnProgressCallback(OnProgress callback) { onProgress_ = std::move(callback); }
    void SetOnFinishCallback(Action callback) { onFinish_ = std::move(callback); }
    bool isAutoPlay() const { return autoPlay; }

    void OnFirstFrame() override;
    void OnLateFrame() override;

    static void Describe(auto& d) {
        d.Field("autoPlay", &VacuumParticles::autoPlay);
        d.Field("suctionVel", &VacuumParticles::suctionVel);
        d.Field("shapeZ", &VacuumParticles::shapeZ);
        d.Field("shapeRad", &VacuumParticles::shapeRad);
        d.Field("uDEccentricity", &VacuumParticles::uDEccentricity);
        d.Field("sinFrequency", &VacuumParticles::sinFrequency);
        d.Field("sinMultiplier", &VacuumParticles::sinMultiplier);
        d.Field("targetPos", &VacuumParticles::targetPos);
    }

    bool autoPlay = true;
    float suctionVel = 5;  // units a second along z
    float shapeZ = 10;     // how far away the disc is
    float shapeRad = 1;
    // The wobble in x and y; the higher the eccentricity, the sooner it dies away.
    float uDEccentricity = 2;
    Vec2 sinFrequency{1};
    Vec2 sinMultiplier{1};
    Ref<Object> targetPos;

private:
    void Init();
    void ShapeEmitter();
    Vec3 VelocityAt(Vec3 position) const;
    void Arrive();

    Ref<engine::ParticleSystem> ps_;
    OnStep onStep_;
    OnProgress onProgress_;
    Action onFinish_;
    int totalParticles_ = 0;
    int finishedParticles_ = 0;
};
