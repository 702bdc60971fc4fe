/*
 * Runs tweens frame by frame and checks where they put things and how often they complete. Most
 * tests move one thing along an axis, alone or as a part of a sequence, and Count adds up the
 * completions. A single tween starts by itself, while a sequence waits for Play or Restart. The
 * numbers rest on frames of a sixtieth of a second and on even movement where no ease is set.
 */
#include "engine/animation/Tweens.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;
using testing::FloatNear;
using testing::Pointwise;

namespace {

struct Tweening : testing::Test {
    float x() const { return thing->position().x; }
    Action Count() {
        return [this] { ++completions; };
    }

    Ref<Object> thing = Object::Create("Thing");
    int completions = 0;
};

}  // namespace

TEST_F(Tweening, TheExactEndValueComesBeforeTheOneCompletion) {
    std::vector<float> heard;
    Tweens::FromTo(thing.get(), 0.1f, 0.7f, 0.5f, [&](float value) { heard.push_back(value); })
        .SetEase(Ease::outBack)
        .SetDelay(0.24f)
        .OnComplete([&] { heard.push_back(-1); });
    // 14 frames are 0.233 seconds, still within the delay. Values then come from frame 15 to frame
    // 45, the first to reach 0.74 seconds: 31 of them and the completion make 32.
    RunFrames(14);
    EXPECT_TRUE(heard.empty());
    RunSeconds(2);
    ASSERT_EQ(heard.size(), 32u);
    EXPECT_GT(std::ranges::max(heard), 0.75f);
    EXPECT_THAT(std::vector(heard.end() - 2, heard.end()), ElementsAre(0.7f, -1));
}

TEST_F(Tweening, LoopsOfATweenAndOfASequenceAgree) {
    // The looks are 0.75 seconds apart, on a way from 1 to 5 in one second. Incremental stands at
    // 1 + 3, 5 + 2 and 9 + 1, then rests at 13 after three laps.
    const std::pair<Loop, std::vector<float>> cases[] = {
        {Loop::restart, {4, 3, 2, 5, 5}}, {Loop::yoyo, {4, 3, 2, 5, 5}}, {Loop::incremental, {4, 7, 10, 13, 13}}};
    for (const auto& [loop, expected] : cases) {
        for (bool inSequence : {false, true}) {
            thing->SetPosition(Right);
            Tween tween = Tweens::MoveAxis(*thing, 0, 5, 1);
            if (inSequence) tween = Tweens::Sequence(thing.get()).Append(tween);
            tween.SetLoops(3, loop).OnComplete(Count()).Play();
            std::vector<float> seen;
            for (int look = 0; look < 5; ++look) {
                RunFrames(45);
                seen.push_back(x());
            }
            EXPECT_THAT(seen, Pointwise(FloatNear(1e-4f), expected)) << EnumName(loop) << inSequence;
        }
    }
    EXPECT_EQ(completions, 6);
}

TEST_F(Tweening, ASequenceHandsValuesOnAndRetracesThemBackwards) {
    // In one lap x goes to 2 and on from there to 10, and y goes to 3 between 0.5 and 1.5 seconds.
    // At 2.5 the way back is at 1.5 of the lap, so x is 6; a jump to 9 ends at the start.
    Tween there = Tweens::Sequence(thing.get())
                      .Append(Tweens::MoveAxis(*thing, 0, 2, 1))
                      .Append(Tweens::MoveAxis(*thing, 0, 10, 1))
                      .Insert(0.5f, Tweens::MoveAxis(*thing, 1, 3, 1))
                      .SetLoops(2, Loop::yoyo)
                      .OnComplete(Count());
    RunSeconds(1);
    EXPECT_EQ(x(), 0) << "a sequence waits";
    EXPECT_EQ(there.duration(), 4);

    for (auto [time, place] : {std::pair{2.5f, Vec3(6, 3, 0)}, {3.75f, {0.5f, 0, 0}}, {1, {2, 1.5f, 0}}, {9, {}}}) {
        there.JumpTo(time);
        EXPECT_EQ(thing->position(), place) << time;
    }
    EXPECT_EQ(completions, 0);

    for (int run = 1; run <= 2; ++run) {
        there.Restart();
        RunSeconds(2);
        EXPECT_NEAR(x(), 10, 1e-4);
        RunSeconds(2);
        EXPECT_EQ(thing->position(), Vec3(0));
        EXPECT_EQ(completions, run);
    }
}

TEST_F(Tweening, CallsInASequenceComeOnceALapEvenInOneLongFrame) {
    // At scale 1000 the three laps fit into one frame. A lap ends at the moment the next begins,
    // and there c still has to come before a.
    for (float scale : {1.f, 1000.f}) {
        std::string calls;
        auto call = [&](char letter) {
            return Tweens::Interval(nullptr, 0).OnComplete([&, letter] { calls += letter; });
        };
        Tweens::Sequence(nullptr)
            .Insert(1, call('c'))
            .Insert(0, call('a'))
            .Insert(0.5f, call('b'))
            .SetLoops(3)
            .SetTimeScale(scale)
            .Play();
        RunSeconds(4);
        EXPECT_EQ(calls, "abcabcabc") << scale;
    }
}

TEST_F(Tweening, FollowsItsClockItsScaleAndItsPause) {
    // Two of the four seconds count, as one is held and one paused; at scale 2 they make 4.
    Tween tween = Tweens::Move(*thing, Right * 8.f, 8).SetClock(Clock::game).SetTimeScale(2);
    RunSeconds(1);
    Time::HoldPlay(true);
    RunSeconds(1);
    Time::HoldPlay(false);
    tween.Pause();
    RunSeconds(1);
    tween.Play();
    RunSeconds(1);
    EXPECT_NEAR(x(), 4, 1e-4);
    EXPECT_NEAR(tween.elapsed(), 4, 1e-4);
}

TEST_F(Tweening, EndsByOwnerAndNameOrWithItsOwner) {
    Ref<Object> other = Object::Create("Other"), doomed = Object::Create("Doomed");
    auto start = [&](Ref<Object> owner, const char* name) {
        return Tweens::Spin(*owner, {0, 720, 0}, 1).SetName(name).OnComplete(Count());
    };
    std::vector tweens{start(thing, "walk"), start(thing, "walk"), start(thing, "jump"), start(other, "walk"),
                       start(doomed, "walk")};
    // The sequence belongs to thing, but its part goes with doomed and is never counted. The two
    // completions come from jump and from the walk of other.
    Tweens::Sequence(thing.get()).Append(start(doomed, "part")).Play();
    RunFrames();
    Tween::Stop(thing.get(), "walk");
    doomed->DestroyNow();
    std::vector<bool> playing;
    for (const Tween& tween : tweens) playing.push_back(tween.isPlaying());
    EXPECT_THAT(playing, ElementsAre(false, false, true, true, false));
    RunSeconds(2);
    EXPECT_EQ(completions, 2);
}

TEST_F(Tweening, CallbacksMayRestartKillOrFail) {
    Tween again = Tweens::Interval(thing.get(), 0.5f);
    // The three completions are all from this tween: the quitter is killed before it can complete,
    // and the clumsy one ends at its first exception, with a single complaint.
    again.OnComplete([this, again] {
        if (++completions < 3) again.Restart();
    });
    Tween quitter;
    quitter = Tweens::FromTo(nullptr, 0.f, 1.f, 0, [&](float) { quitter.Kill(); }).OnComplete(Count());
    Tweens::FromTo(nullptr, 0.f, 1.f, 1, [](float) { throw std::runtime_error("clumsy"); }).OnComplete(Count());
    RunSeconds(3);
    EXPECT_EQ(completions, 3);
    EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST_F(Tweening, AKilledSequenceLeavesThingsWhereTheyAre) {
    Tween sequence = Tweens::Sequence(nullptr).SetLoops(Tween::Endless);
    // 0.105 seconds end between two frames, so the rest of that frame would belong to the next
    // lap. Killed in the completion, the sequence must not begin it and put x back.
    sequence.Append(Tweens::MoveAxis(*thing, 0, 5, 0.105f).OnComplete([&] { sequence.Kill(); })).Play();
    RunSeconds(1);
    EXPECT_EQ(x(), 5);

    sequence = Tweens::Sequence(nullptr).Append(Tweens::MoveAxis(*thing, 0, 7, 1));
    sequence.JumpTo(0.5f);
    sequence.Kill();
    // A killed tween does not start again, so x stays halfway from 5 to 7.
    sequence.Restart();
    EXPECT_EQ(x(), 6);
}

TEST_F(Tweening, NoWayAtNoSpeedTakesNoTime) {
    // Dividing zero by zero gives NaN, and a comparison such as less-than is false for it, so a
    // naive wait for its end might never finish.
    const float seconds = std::nanf("");
    Tweens::MoveAxis(*thing, 0, 5, seconds).SetDelay(seconds).OnComplete(Count());
    Routines::After(Seconds(seconds), Count());
    RunFrames();
    EXPECT_EQ(completions, 2);
    EXPECT_EQ(x(), 5);
}

TEST_F(Tweening, PathsAreTravelledEvenlyToTheirExactEnd) {
    const std::vector<Vec3> points{{1, 0, 0}, {1, 0, 3}, {5.1f, 0, 3}};
    for (auto kind : {Path::Kind::linear, Path::Kind::catmullRom, Path::Kind::cubicBezier}) {
        thing->SetPosition(Vec3(0));
        Tweens::MoveAlong(*thing, kind, points, 2);
        std::vector<float> steps;
        float nearestToCorner = 9;
        for (int frame = 0; frame < 120; ++frame) {
            Vec3 before = thing->position();
            RunFrames();
            steps.push_back(glm::distance(before, thing->position()));
            nearestToCorner = std::min(nearestToCorner, glm::distance(points[1], thing->position()));
        }
        EXPECT_EQ(thing->position(), points.back());
        // A step across the right angle of the linear path cuts the corner and can be shorter by a
        // factor of up to 1.41, the root of 2; the limit leaves room for that.
        EXPECT_LT(std::ranges::max(steps) / std::ranges::min(steps), 1.45f);
        // A cubic curve takes the first two points as handles and misses the corner, while the
        // other kinds go through it.
        EXPECT_EQ(nearestToCorner < 0.05f, kind != Path::Kind::cubicBezier);
    }
}

TEST_F(Tweening, TurnsTakeTheShortWayAndSpinsTheWrittenOne) {
    Ref<Object> wheel = Object::Create("Wheel");
    // 300 degrees is also 60 the other way: half of that is 330, while the spin is at 150.
    Tweens::Turn(*thing, FromEuler({0, 300, 0}), 1);
    Tweens::Spin(*wheel, {0, 300, 0}, 1);
    RunFrames(30);
    EXPECT_NEAR(thing->euler().y, 330, 0.01);
    EXPECT_NEAR(wheel->euler().y, 150, 0.01);
}
