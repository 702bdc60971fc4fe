/*
 * Lets effects run for set times and counts their particles, with numbers chosen so that each
 * count falls between two births or deaths. Each effect comes from a small template and plays by
 * the clock, except where a test pauses it or steps it by hand.
 */
#include "engine/assets/Templates.h"
#include "engine/render/ParticleSystem.h"
#include "engine/time/Time.h"
#include "support/Testing.h"

using namespace engine;
using With = ParticleSystem::With;

namespace {

// Rewrites the same template on each call; whatever is passed as more goes on a line of its own
// beside the components.
Ref<ParticleSystem> Spawn(const std::string& fields, const std::string& more = "") {
    PutContent("templates/Effect.yaml", fmt::format("components: {{ParticleSystem: {{{}}}}}\n{}", fields, more));
    return Templates::Load("Effect")->Instantiate()->Get<ParticleSystem>();
}

TEST(Particles, PlayUntilTheLastHasDiedAndAgainWhenShown) {
    auto effect = Spawn("duration: 0.5, burst: 5, rate: 21, lifetime: 1");
    for (int round = 0; round < 2; ++round) {
        RunSeconds(0.9);
        // The burst gives 5, and half a second at a rate of 21 gives ten whole particles more.
        // None has reached its lifetime of 1 yet.
        EXPECT_EQ(effect->particleCount(), 15);
        RunSeconds(0.4);
        // The burst is gone at 1.3, but the last particle was born at about 0.48 and lives until
        // about 1.48.
        EXPECT_TRUE(effect->isPlaying());
        RunSeconds(0.3);
        EXPECT_FALSE(effect->isPlaying());
        effect->object().SetActive(false);
        effect->object().SetActive(true);
    }
}

TEST(Particles, ALoopBurstsEachRoundUpToItsLimitUntilItIsStopped) {
    auto effect = Spawn("loop: true, duration: 0.5, burst: 4, lifetime: 3, maxParticles: 10");
    RunSeconds(0.7);
    // Rounds began at 0 and at 0.5. The third finds room for just two more below the limit of 10.
    EXPECT_EQ(effect->particleCount(), 8);
    RunSeconds(1);
    EXPECT_EQ(effect->particleCount(), 10);
    effect->Stop();
    // Stopping ends the births, and the effect goes on until the living ones have died.
    EXPECT_TRUE(effect->isPlaying());
    RunSeconds(3);
    EXPECT_FALSE(effect->isPlaying());
}

TEST(Particles, OnTheGameClockTheyStandStillWithThePlay) {
    auto effect = Spawn("clock: game, duration: 0.1, burst: 1");
    // The burst needs a frame before the play is held.
    RunFrames();
    Time::HoldPlay(true);
    RunSeconds(2);
    EXPECT_EQ(effect->particleCount(), 1);
    Time::HoldPlay(false);
    RunSeconds(2);
    EXPECT_EQ(effect->particleCount(), 0);
}

TEST(Particles, APauseHoldsThemAndTheirChildrenAndPlayGoesOn) {
    auto effect = Spawn("duration: 0.1, burst: 1", "children: {Glow: {components: {ParticleSystem: {burst: 2}}}}");
    auto glow = effect->object().child(0).Get<ParticleSystem>();
    RunSeconds(0.5);
    effect->Pause();
    RunSeconds(5);
    EXPECT_FALSE(glow->isPlaying());
    effect->Play();
    RunFrames();
    EXPECT_EQ(effect->particleCount(), 1);

    // How a pooled effect is put back to its start.
    effect->Pause();
    // Clearing alone would leave the time after the burst, and playing on would bring no new
    // particle.
    effect->SetTime(0);
    effect->Clear(With::nothing);
    // The child keeps its two, because the clearing was told to leave children out.
    EXPECT_EQ(glow->particleCount(), 2);
    effect->Play();
    RunFrames();
    EXPECT_EQ(effect->particleCount(), 1);
}

TEST(Particles, SimulatedByHandTheyRepeatThemselvesAndLeaveTheGamesChanceAlone) {
    auto effect = Spawn("playWhenShown: false, burst: 3, gravity: 2");
    // True starts over from the beginning and false goes on from where it stood, so the later 0.6
    // ends at 1.1, when all have died.
    effect->Simulate(0.5f, true);
    Vec3 first = effect->particles.at(2).position;
    RunSeconds(2);
    EXPECT_EQ(effect->particles.at(2).position, first);
    effect->Simulate(0.5f, true);
    EXPECT_EQ(effect->particles.at(2).position, first);
    effect->Simulate(0.6f, false);
    EXPECT_EQ(effect->particleCount(), 0);
    // A fresh generator gives the same first number, so the effect took none from the global one.
    EXPECT_EQ(Random::Global().Bits(), Random().Bits());
}

}  // namespace
