// Sparks, smoke and confetti: small pictures that face the camera. They live and die alike whether or not
// anything is drawn, and their chance is their own, so they never disturb the game's.
#pragma once

#include "engine/math/Random.h"
#include "engine/render/Painter.h"
#include "engine/render/Stamps.h"
#include "engine/render/Texture.h"

namespace engine {

struct Particle {
    Vec3 position;  // in the world, or in the object's space
    Vec3 velocity;
    float remaining;  // seconds
    float lifetime;
    float size;
    float angle;  // degrees
    float spin;
    Color color;
};

class ParticleSystem : public Painter {
public:
    /// Whether the systems on active objects below do the same.
    enum class With { children, nothing };

    /// Goes on after a pause; begins anew when it has stopped emitting.
    void Play(With with = With::children);
    void Pause(With with = With::children);
    /// Emits no more; the living particles play out.
    void Stop(With with = With::children);
    void Clear(With with = With::children);
    /// Moves on by hand, and then stays paused.
    void Simulate(float seconds, bool restart, With with = With::children);

    /// Not paused, and emitting or with particles alive.
    bool isPlaying() const { return !isPaused_ && (isEmitting_ || !particles.empty()); }
    int particleCount() const { return static_cast<int>(particles.size()); }

    /// Seconds into the present round. At 0 the burst is still to come.
    float time() const { return time_; }
    void SetTime(float seconds);

    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    void Paint(const Camera& camera, Canvas& canvas) override;

    static void Describe(auto& d) {
        Painter::Describe(d);
        d.Field("playWhenShown", &ParticleSystem::playWhenShown);
        d.Field("clock", &ParticleSystem::clock);
        d.Field("loop", &ParticleSystem::loop);
        d.Field("duration", &ParticleSystem::duration);
        d.Field("burst", &ParticleSystem::burst);
        d.Field("rate", &ParticleSystem::rate);
        d.Field("maxParticles", &ParticleSystem::maxParticles);
        d.Field("offset", &ParticleSystem::offset);
        d.Field("radius", &ParticleSystem::radius);
        d.Field("direction", &ParticleSystem::direction);
        d.Field("spread", &ParticleSystem::spread);
        d.Field("lifetime", &ParticleSystem::lifetime);
        d.Field("speed", &ParticleSystem::speed);
        d.Field("size", &ParticleSystem::size);
        d.Field("spin", &ParticleSystem::spin);
        d.Field("colors", &ParticleSystem::colors);
        d.Field("worldSpace", &ParticleSystem::worldSpace);
        d.Field("gravity", &ParticleSystem::gravity);
        d.Field("drag", &ParticleSystem::drag);
        d.Field("endSize", &ParticleSystem::endSize);
        d.Field("fade", &ParticleSystem::fade);
        d.Field("stamp", &ParticleSystem::stamp);
        d.Field("texture", &ParticleSystem::texture);
        d.Field("additive", &ParticleSystem::additive);
    }

    bool playWhenShown = true;
    Clock clock = Clock::engine;
    bool loop = false;
    float duration = 1;  // seconds of emitting in a round
    int burst = 0;       // particles at the start of a round
    float rate = 0;      // and in each second of it
    int maxParticles = 500;

    // At birth. Lengths are in the object's units; a pair is the least and the most.
    Vec3 offset;
    Vec3 radius;  // of the ball round `offset` in which they appear; flatten it for a disc
    Vec3 direction = Up;
    float spread = 180;  // degrees away from `direction`
    Vec2 lifetime{1};
    Vec2 speed{1};
    Vec2 size{0.1f};
    Vec2 spin{0};               // degrees a second; those that spin also begin at any angle
    std::vector<Color> colors;  // one of them; white when there is none

    // In life.
    bool worldSpace = true;  // they stay behind when the object moves
    float gravity = 0;
    float drag = 0;     // how quickly speed is lost, per second
    float endSize = 1;  // times the first size
    float fade = 0.4f;  // the last share of life, in which they vanish

    Stamp stamp = Stamp::round;
    std::shared_ptr<Texture> texture;  // in place of the stamp
    bool additive = false;
    bool isDrawn = true;

    std::vector<Particle> particles;

private:
    template <class Act>
    void ForEach(With with, Act act);
    void Begin();
    void Advance(float seconds);
    void Move(float seconds);
    void Emit(int count);
    float unit() const;

    std::uint64_t seed_ = 0;
    Random random_;
    float time_ = 0;
    float owed_ = 0;  // the part of a particle that the rate has earned
    bool burstIsDue_ = true;
    bool isEmitting_ = false;
    bool isPaused_ = false;
};

}  // namespace engine
