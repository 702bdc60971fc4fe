#include "engine/object/Object.h"
#include "engine/time/Routines.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Owner : Component {};

Routine ActEveryFrame(std::function<void()> act) {
    for (;;) {
        act();
        co_await NextFrame();
    }
}

TEST(Routine, EachWaitEndsInItsFrame) {
    Time::SetScale(0.5f);
    Time::SetPlayScale(4);
    const std::pair<Wait, int> waits[] = {
        {NextFrame(), 1},
        {Frames(3), 3},
        {Seconds(0), 1},
        {Seconds(0.1f), 12},
        {Seconds(1, Clock::real), 60},
        {Seconds(1, Clock::game), 30},
        {Until([] { return true; }), 1},
        {Until([] { return Time::Frame() >= 7; }), 7},
        {EndOfFrame(), 1},
    };
    std::vector<int> expected, ended(std::size(waits));
    for (const auto& [wait, frame] : waits) {
        Routines::After(wait, [&ended, index = expected.size()] { ended[index] = Time::Frame(); });
        expected.push_back(frame);
    }
    RunFrames(100);
    EXPECT_EQ(ended, expected);
}

TEST(Routine, AHeldPlayStopsOnlyTheGameClock) {
    Time::HoldPlay(true);
    RoutineHandle game = Routines::After(Seconds(0.1, Clock::game), {});
    RoutineHandle play = Routines::After(Seconds(0.1, Clock::play), {});
    RunSeconds(1);
    EXPECT_TRUE(game.isRunning());
    EXPECT_FALSE(play.isRunning());
    EXPECT_EQ(Time::Delta(Clock::game), 0);

    Time::HoldPlay(false);
    RunSeconds(0.1);
    EXPECT_FALSE(game.isRunning());
}

TEST(Routine, AWaitForTheEndOfTheFrameBegunThereLastsAFrame) {
    std::vector<int> frames;
    auto twice = [](std::vector<int>* frames) -> Routine {
        co_await NextFrame();
        for (int round = 0; round < 2; ++round) {
            co_await EndOfFrame();
            frames->push_back(Time::Frame());
        }
    };
    Routines::Start(twice(&frames));
    RunFrames(3);
    EXPECT_THAT(frames, ElementsAre(1, 2));
}

TEST(Routine, ARoutineThatEndsItselfRunsOnToItsNextWaitAndNoFurther) {
    const std::function<void(Owner&, RoutineHandle&)> endings[] = {
        [](Owner&, RoutineHandle& handle) { handle.Stop(); },
        [](Owner& owner, RoutineHandle&) { owner.StopRoutines(); },
        [](Owner& owner, RoutineHandle&) { owner.DestroyNow(); },
        [](Owner& owner, RoutineHandle&) { owner.object().DestroyNow(); },
        [](Owner& owner, RoutineHandle&) {
            owner.object().SetActive(false);
            owner.object().SetActive(true);
        },
    };
    for (const auto& end : endings) {
        Ref<Owner> owner = Object::Create("owner")->Add<Owner>();
        RoutineHandle handle;
        int steps = 0;
        handle = owner->StartRoutine(ActEveryFrame([&, text = std::string(100, 'x')] {
            if (steps == 1) end(*owner, handle);
            steps += text.size() == 100;  // the routine's own memory is still there
        }));
        EXPECT_EQ(steps, 1) << "the first step runs inside the start call";
        RunFrames(5);
        EXPECT_EQ(steps, 2);
        EXPECT_FALSE(handle.isRunning());
    }
}

TEST(Routine, AnOwnerLostInTheVeryFirstStepEndsIt) {
    Ref<Owner> owner = Object::Create("owner")->Add<Owner>();
    EXPECT_FALSE(owner->StartRoutine(ActEveryFrame([&] { owner->object().SetActive(false); })).isRunning());

    EXPECT_FALSE(owner->After(NextFrame(), [] { FAIL(); }).isRunning());
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("not active")));
    RunFrames(2);
}

Routine Hold(std::shared_ptr<void> /*guard*/) {
    for (;;) co_await NextFrame();
}

TEST(Routine, WhatAStoppedRoutineHeldMayChangeTheTreeAsItGoes) {
    Ref<Object> panel = Object::Create("Panel");
    Ref<Object> spinner = Object::Create("Spinner", panel);
    Ref<Owner> holder = Object::Create("Holder", panel)->Add<Owner>();
    Object::Create("Last", panel);
    holder->StartRoutine(Hold({nullptr, [spinner](void*) { spinner->DestroyNow(); }}));

    panel->SetActive(false);

    EXPECT_FALSE(spinner);
    EXPECT_FALSE(panel->FindChild("Last")->activeInHierarchy());
}

Routine Descend(int depth, bool fail) {
    if (depth > 0) co_return co_await Descend(depth - 1, fail);
    co_await NextFrame();
    if (fail) throw std::runtime_error("at the bottom");
}

TEST(Routine, InnerRoutinesCostNoFrameAndNoStackAndPassTheirErrorsUp) {
    RoutineHandle deep = Routines::Start(Descend(50'000, false));
    RoutineHandle failing = Routines::Start(Descend(3, true));
    RoutineHandle bystander = Routines::Start(ActEveryFrame([] {}));
    EXPECT_TRUE(deep.isRunning());

    RunFrames();

    EXPECT_FALSE(deep.isRunning());
    EXPECT_FALSE(failing.isRunning());
    EXPECT_TRUE(bystander.isRunning());
    EXPECT_THAT(TakeComplaints(), ElementsAre("at the bottom"));
}

}  // namespace
