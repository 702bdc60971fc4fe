/*
 * Emits, moves and draws particles. Each late frame Advance cuts the elapsed time into short
 * steps; in each, Emit adds what rate and burst have earned and Move ages all particles and
 * removes the dead. Paint reads this state without changing it. The public controls pass through
 * ForEach, which can extend them to systems below. Random draws come from a generator seeded per
 * system, so their number and order decide how a run looks.
 */
#include "engine/render/ParticleSystem.h"

#include "engine/base/Session.h"
#include "engine/object/Object.h"
#include "engine/render/Camera.h"
#include "engine/time/Time.h"

namespace engine {
namespace {

constexpr float LongestStep = 1 / 30.f;
constexpr int MostSteps = 1000;  // in one call; beyond that they grow longer

struct Seeds : Random {};

Vec3 WithinCone(Random& random, Vec3 axis, float degrees) {
    // On a sphere, equal slices along the axis have equal area, so an even draw of the height
    // spreads directions evenly. At 180 degrees it runs from -1 to 1, the whole sphere.
    float along = random.Float(std::cos(glm::radians(degrees)), 1), turn = random.Float(0, glm::two_pi<float>());
    float across = std::sqrt(std::max(1 - along * along, 0.f));
    return LookRotation(axis) * Vec3(across * std::cos(turn), across * std::sin(turn), along);
}

}  // namespace

template <class Act>
void ParticleSystem::ForEach(With with, Act act) {
    act(*this);
    if (with == With::nothing) return;
    for (const Ref<ParticleSystem>& each : object().GetAllBelow<ParticleSystem>()) {
        // Systems on this very object are passed over, or this one would be acted on twice and
        // Simulate would move it twice as far.
        if (&each->object() != &object()) act(*each);
    }
}

void ParticleSystem::Play(With with) {
    ForEach(with, [](ParticleSystem& each) {
        // A system paused after it stopped emitting just lets its living particles go on; no new
        // round begins.
        bool goesOn = each.isEmitting_ || (each.isPaused_ && !each.particles.empty());
        if (!goesOn) each.Begin();
        each.isPaused_ = false;
    });
}

void ParticleSystem::Pause(With with) {
    ForEach(with, [](ParticleSystem& each) { each.isPaused_ = true; });
}

void ParticleSystem::Stop(With with) {
    // Lifting the pause too lets the particles of a paused system play out.
    ForEach(with, [](ParticleSystem& each) { each.isEmitting_ = each.isPaused_ = false; });
}

void ParticleSystem::Clear(With with) {
    ForEach(with, [](ParticleSystem& each) { each.particles.clear(); });
}

void ParticleSystem::Simulate(float seconds, bool restart, With with) {
    ForEach(with, [&](ParticleSystem& each) {
        if (restart) {
            each.particles.clear();
            each.random_ = Random(each.seed_);  // so that restarts with growing times show one and the same run
        }
        // Time 0 without emitting means that no round has begun. After a finished round time is
        // above 0, and the remaining particles simply move on.
        if (restart || (!each.isEmitting_ && each.time_ == 0)) each.Begin();
        each.Advance(seconds);
        each.isPaused_ = true;
    });
}

void ParticleSystem::SetTime(float seconds) {
    time_ = seconds;
    // Jumping to a later time skips the burst, and going back to 0 makes it due again.
    burstIsDue_ = seconds <= 0;
}

void ParticleSystem::OnCreated() {
    // The seed is kept beside the generator so that Simulate can restart the same run.
    seed_ = PerSession<Seeds>().Bits();
    random_ = Random(seed_);
}

void ParticleSystem::OnEnabled() {
    Painter::OnEnabled();
    // Systems below follow their own playWhenShown.
    if (playWhenShown) Play(With::nothing);
}

void ParticleSystem::OnLateFrame() {
    if (isPlaying()) Advance(Time::Delta(clock));
}

void ParticleSystem::OnDisabled() {
    Painter::OnDisabled();
    Stop(With::nothing);
    particles.clear();
}

void ParticleSystem::Paint(const Camera& camera, Canvas& canvas) {
    if (!isDrawn || particles.empty()) return;
    Brush brush{.texture = texture ? texture.get() : TextureOf(stamp), .additive = additive};
    Quat facing = camera.object().rotation();
    float scale = std::abs(object().scale().x);
    for (const Particle& particle : particles) {
        float left = particle.remaining / particle.lifetime;
        float width = particle.size * Lerp(endSize, 1.f, left) * scale;
        // With fade at 0.4, a particle with 0.2 of its life left is drawn at half its alpha. A
        // fade of 0 is not divided by, since Move leaves no particle without time.
        float alpha = particle.color.a * (left < fade ? left / fade : 1);
        Mat4 pose = glm::mat4_cast(facing * AngleAxis(particle.angle, Forward));
        // This replaces just the translation; the object's scale is already in the width.
        pose[3] = Vec4(worldSpace ? particle.position : object().ToWorld(particle.position), 1);
        canvas.Add(brush, MakeQuad(pose, {-width / 2, -width / 2, width, width}, particle.color.WithAlpha(alpha)));
    }
}

void ParticleSystem::Begin() {
    // Particles still alive from an earlier round stay.
    SetTime(0);
    owed_ = 0;
    isEmitting_ = true;
}

void ParticleSystem::Advance(float seconds) {
    // 0.05 seconds make two steps of 0.025, and 60 seconds make 1000 of 0.06. Zero seconds make no
    // step, so the division below is not reached.
    int steps = std::min(TruncateToInt(std::ceil(seconds / LongestStep)), MostSteps);
    for (int done = 0; done < steps; ++done) {
        float step = seconds / steps;
        if (isEmitting_) {
            // Only the part of the step inside the round earns: with duration 1 and time 0.99, a
            // step of 0.02 counts as 0.01.
            owed_ += rate * std::clamp(duration - time_, 0.f, step);
            int earned = TruncateToInt(owed_);
            // The fraction carries over. At rate 45 and steps of 0.02, the first earns 0.9 and
            // emits none; the second reaches 1.8, emits one and keeps 0.8.
            owed_ -= earned;
            Emit(earned + (std::exchange(burstIsDue_, false) ? burst : 0));

            time_ += step;
            // Checked after emitting, so even a round of duration 0 gives its burst.
            isEmitting_ = loop || time_ < duration;
            if (loop && time_ >= duration) SetTime(0);
        }
        Move(step);
    }
}

void ParticleSystem::Move(float seconds) {
    if (particles.empty()) return;
    Vec3 fall = gravity == 0 ? Vec3() : -Up * (gravity * seconds * unit());
    // Gravity pulls down in the world, so for particles in the object's space it is turned back by
    // the object's rotation.
    if (!worldSpace) fall = glm::inverse(object().rotation()) * fall;
    // An exponential makes the loss independent of the step: two steps of 0.01 keep as much as one
    // of 0.02.
    float kept = std::exp(-drag * seconds);
    for (Particle& particle : particles) {
        particle.velocity = particle.velocity * kept + fall;
        particle.position += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
        particle.remaining -= seconds;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.remaining <= 0; });
}

void ParticleSystem::Emit(int count) {
    auto between = [&](Vec2 ends) { return random_.Float(ends.x, ends.y); };
    // What exceeds maxParticles is dropped, not owed for later.
    for (; count > 0 && particleCount() < maxParticles; --count) {
        Particle& particle = particles.emplace_back();
        Vec3 outward = random_.OnUnitSphere();
        // Volume grows with the cube of the distance, so the cube root fills the ball evenly: a
        // draw of 0.125 lands at half the radius. Without it particles would crowd the centre.
        particle.position = offset + radius * outward * std::cbrt(random_.Float());
        particle.velocity = WithinCone(random_, direction, spread);
        // Kept as a statement of its own, this fixes the order of the draws. C++ leaves the order
        // within one product open, and the same seed could then give another run.
        particle.velocity *= between(speed);
        particle.remaining = particle.lifetime = between(lifetime);
        particle.size = between(size);
        particle.spin = between(spin);
        particle.angle = particle.spin == 0 ? 0 : random_.Float(0, 360);
        if (!colors.empty()) particle.color = colors[random_.Int(0, static_cast<int>(colors.size()))];
        if (!worldSpace) continue;
        particle.position = object().ToWorld(particle.position);
        // The 3 by 3 part turns and scales the velocity but leaves out the object's position.
        particle.velocity = glm::mat3(object().localToWorld()) * particle.velocity;
    }
}

// One of the object's units, in the space in which the particles move.
float ParticleSystem::unit() const {
    return worldSpace ? std::abs(object().scale().x) : 1;
}

}  // namespace engine
