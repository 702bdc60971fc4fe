/*
 * Steers particles towards the object's origin and reports each arrival until the burst's total is
 * reached. Init finds the particle system on first use, so Play and Clear work before the first
 * frame. OnLateFrame does nothing while the total is zero or already reached, so SetBurstAmount
 * has to give a new total for each burst.
 */
#include "scenes/effects/VacuumParticles.h"

void VacuumParticles::Play(OnStep onStep, OnProgress onProgress, Action onFinish) {
    Init();
    SetCallbacks(std::move(onStep), std::move(onProgress), std::move(onFinish));
    SetEnabled(true);
}

void VacuumParticles::Clear() {
    Init();
    Stop();
    ps_->Stop();
    ps_->Clear();
}

void VacuumParticles::SetTarget(Ref<Object> target) {
    targetPos = target;
    object().SetPosition(target->position());
}

void VacuumParticles::SetBurstAmount(int amount) {
    totalParticles_ = amount;
    finishedParticles_ = 0;
}

void VacuumParticles::SetCallbacks(OnStep onStep, OnProgress onProgress, Action onFinish) {
    onStep_ = std::move(onStep);
    onProgress_ = std::move(onProgress);
    onFinish_ = std::move(onFinish);
}

void VacuumParticles::OnFirstFrame() {
    // Init alone fills ps_, so if it is set here, Play or Clear came earlier and its choice of
    // enabled or disabled stands.
    bool wasToldToPlay = bool(ps_);
    Init();
    if (!autoPlay && !wasToldToPlay) Stop();
}

void VacuumParticles::OnLateFrame() {
    if (finishedParticles_ >= totalParticles_) return;
    ShapeEmitter();
    // Arrived particles go first, because VelocityAt divides by z.
    size_t arrived = std::erase_if(ps_->particles, [](const engine::Particle& each) { return each.position.z <= 0; });
    for (engine::Particle& particle : ps_->particles) {
        particle.velocity = VelocityAt(particle.position);
        // Its life is just as long as its way, and it must not die a step short.
        particle.remaining = std::max(particle.remaining, 0.5f);
    }
    for (; arrived > 0 && finishedParticles_ < totalParticles_; --arrived) Arrive();
}

void VacuumParticles::Init() {
    if (ps_) return;
    if (targetPos) SetTarget(targetPos);
    ps_ = object().Get<engine::ParticleSystem>();
    ps_->worldSpace = false;
    ShapeEmitter();
}

void VacuumParticles::ShapeEmitter() {
    ps_->offset = engine::Forward * shapeZ;
    ps_->radius = {shapeRad, shapeRad, 0};
    ps_->lifetime = Vec2(shapeZ / suctionVel);
}

Vec3 VacuumParticles::VelocityAt(Vec3 position) const {
    auto now = static_cast<float>(engine::Time::Now());
    float weight = std::pow(position.z / shapeZ, uDEccentricity);
    Vec2 wobble = weight * sinMultiplier * glm::sin(now * sinFrequency + position.z);
    // From (1, 0, 10) at speed 5 the pull is (-0.5, 0, -5), which reaches the origin in 2 seconds,
    // the lifetime ShapeEmitter sets.
    return (Vec3(wobble, 0) - position / position.z) * suctionVel;
}

void VacuumParticles::Arrive() {
    // Decided before the callbacks run, since one of them may set a new total.
    bool isLast = ++finishedParticles_ == totalParticles_;
    onStep_(finishedParticles_);
    onProgress_(static_cast<float>(finishedParticles_) / static_cast<float>(totalParticles_));
    if (isLast) onFinish_();
}
