// Tasks, waits, timers, and the wrappers of asynchronous work and tweens.
#include "Boot.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Widget.h"
#include "enginekit/animation/TweenExtension.h"
#include "enginekit/animation/TweenHelper.h"
#include "enginekit/tasks/AsyncTaskExtension.h"
#include "enginekit/tasks/RoutineUtil.h"
#include "enginekit/tasks/TaskUtil.h"
#include "enginekit/tasks/Timers.h"
#include "support/Testing.h"

namespace {

using engine::Async;
using engine::Ease;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Zelkin::TaskUtil::DelayCall;
using namespace Zelkin::RoutineUtil;
namespace Time = engine::Time;

// Coroutines here write their progress into the test's local variables, the tests move time on
// with RunFrames or RunSeconds, and then compare what was written. Those locals are held by
// reference, so they have to outlive the runs that write to them. Ends are gathered through the
// Finished event, whose flag tells a stop from running out. The counting routine raises its number
// before it compares, so a limit of 5 takes four waits and leaves exactly 5.
Routine Count(int& steps, int last) {
    while (++steps < last) co_await engine::NextFrame();
}

// Takes a const reference to any task type, so it serves both Task and Zelkin::Task, even a
// temporary one. The handler keeps a reference to the list: true is added for a stopped task,
// false for one that ran out.
void NoteEnds(const auto& task, std::vector<bool>& ends) {
    task.Finished().Add([&ends](bool manual) { ends.push_back(manual); });
}

// The two numbers tell the levels apart: 5 means the inner routine ran out, 10 means the outer one
// went on after it.
Routine CountThenTen(int& steps) {
    co_await Count(steps, 5);
    steps = 10;
}

TEST(Task, ARoutineThatItWaitsForRunsOutThroughAStopOrAPause) {
    int stoppedSteps = 0, pausedSteps = 0;
    std::vector<bool> ends;
    Task stopped(CountThenTen(stoppedSteps)), paused(CountThenTen(pausedSteps));
    NoteEnds(stopped, ends);
    stopped.Stop();
    paused.Pause();
    // The inner count needs four waits, so after two frames it is still under way and the stop
    // can't have been reported yet.
    RunFrames(2);
    EXPECT_THAT(ends, IsEmpty());

    RunFrames(10);
    // Neither stop nor pause reaches the inner routine, which counts on to 5. Both hold the outer
    // one before it can write 10.
    EXPECT_EQ(std::pair(stoppedSteps, pausedSteps), std::pair(5, 5));
    EXPECT_THAT(ends, ElementsAre(true));
    paused.Unpause();
    RunFrames();
    EXPECT_EQ(pausedSteps, 10);
}

TEST(Task, WaitsForStartHoldsWhilePausedAndReportsItsEnd) {
    int steps = 0;
    std::vector<bool> ends;
    // The second argument keeps the task from starting by itself, so the frames before Start must
    // leave the count at 0.
    Task task(Count(steps, 3), false);
    NoteEnds(task, ends);
    RunFrames(2);
    EXPECT_EQ(steps, 0);

    task.Start();
    task.Pause();
    RunFrames(10);
    // The first step is taken in spite of the pause that follows Start at once. The pause holds
    // the steps after it.
    EXPECT_EQ(steps, 1);
    EXPECT_TRUE(task.Running() && task.Paused());

    task.Unpause();
    // Two frames take the count from 1 to 3, where the loop ends without another wait.
    RunFrames(2);
    EXPECT_EQ(steps, 3);
    EXPECT_FALSE(task.Running());
    EXPECT_THAT(ends, ElementsAre(false));
}

TEST(Task, AStoppedCallNeverActsAndReportsWhenItsWaitRunsOut) {
    std::vector<bool> ends;
    Zelkin::Task call = DelayCall(0.5f, [] { ADD_FAILURE(); });
    NoteEnds(call, ends);
    RunSeconds(0.2);
    call.Stop();
    // That makes 0.45 of the 0.5 seconds. Stopping does not cut the wait short, so the report is
    // still to come; the next 0.1 takes it past the end.
    RunSeconds(0.25);
    EXPECT_THAT(ends, IsEmpty());
    RunSeconds(0.1);
    EXPECT_THAT(ends, ElementsAre(true));
}

TEST(Task, OnlyARealTimeCallComesWhileTimeStandsStill) {
    std::string calls;
    Time::SetScale(0);
    DelayCall(0.5f, [&] { calls += "scaled "; });
    // The last argument chooses real time, which runs on at a scale of zero. The call above keeps
    // its whole half second for when the scale is back at 1.
    DelayCall(
        0.5f, [&] { calls += "real "; }, true);
    RunSeconds(1);
    EXPECT_EQ(calls, "real ");
    Time::SetScale(1);
    RunSeconds(1);
    EXPECT_EQ(calls, "real scaled ");
}

TEST(Task, TheGamesEndSilentlyWithTheSceneAndTheLibrarysGoOn) {
    PutContent("templates/Scenes/Next.yaml", "children: {}");
    int game = 0, library = 0, later = 0;
    std::vector<bool> ends;
    Task task(Count(game, 5));
    NoteEnds(task, ends);
    // The handle is a temporary and gone after this line, yet the count still reaches 5: the run
    // does not depend on it.
    Zelkin::Task(Count(library, 5), true);
    engine::Scene::Load("Next");
    RunFrames();
    Task(Count(later, 5), true);
    RunFrames(10);
    // The game's count got to 2 of 5 before the scene took it away. The library's, started before
    // the load, and the game's, started after it, both run out.
    EXPECT_THAT((std::array{game, library, later}), ElementsAre(2, 5, 5));
    // A task dropped with its scene still calls itself running, so Running alone does not prove
    // that it makes progress.
    EXPECT_TRUE(task.Running());
    EXPECT_THAT(ends, IsEmpty());
}

TEST(Task, AnErrorEndsItWithoutAReport) {
    std::vector<bool> ends;
    NoteEnds(DelayCall(0, [] { throw std::runtime_error("flat tyre"); }), ends);
    RunFrames(3);
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("flat tyre")));
    EXPECT_THAT(ends, IsEmpty());
}

Routine FadeTwice(std::vector<float>& shares) {
    ExecuteForSeconds fade(1, [&shares](float share) { shares.push_back(share); });
    co_await fade;
    // The same wait is used again with a length of zero. It then calls back just once, with a
    // share of 1.
    fade.Reset(0.f);
    co_await fade;
}

TEST(Waits, ExecuteForSecondsGoesFromExactlyNothingToExactlyAll) {
    std::vector<float> shares;
    Time::SetScale(15);  // a quarter of a second a frame
    Task task(FadeTwice(shares));
    RunFrames(6);
    // The first wait gives the five shares from 0 to 1, the second adds the last 1.
    EXPECT_THAT(shares, ElementsAre(0, 0.25f, 0.5f, 0.75f, 1, 1));
    EXPECT_FALSE(task.Running());
}

// The arrival is taken by reference so that the test can set its target while the routine already
// waits on it.
Routine WaitInTurn(Ref<Object> doomed, WaitForNotNull& arrival, int& stage) {
    co_await WaitForNull(doomed);
    stage = 1;
    co_await arrival;
    stage = 2;
    co_await waitForMilliseconds100RT;
    stage = 3;
}

TEST(Waits, FollowObjectsThatGoAndCome) {
    Ref<Object> doomed = Object::Create("Doomed");
    WaitForNotNull arrival(nullptr);
    int stage = 0;
    Task task(WaitInTurn(doomed, arrival, stage));
    RunFrames(3);
    EXPECT_EQ(stage, 0);
    // The routine's own copy of the reference turns null along with this one, which ends the first
    // wait.
    doomed->DestroyNow();
    RunFrames(3);
    EXPECT_EQ(stage, 1);
    arrival.target = Object::Create("New");
    Time::SetScale(0);
    // With the scale at zero only a real-time wait can end. Six frames are a tenth of a second,
    // but part of them goes on noticing the arrival, so the third stage needs one more call.
    RunFrames(6);
    EXPECT_EQ(stage, 2);
    RunFrames();
    EXPECT_EQ(stage, 3);
}

TEST(Waits, APredicateGetsItsValuesInOrder) {
    int asked = 0;
    auto next = [&] { return ++asked; };
    // The wait lasts while the predicate holds: (1, 2) and (3, 4) keep it going, (5, 6) ends it
    // after six questions. Values fetched in reverse order would give (2, 1) and end it after two.
    auto wait = engine::Routines::After(WaitForFunc([](int a, int b) { return a < b && b < 6; }, next, next), {});
    RunFrames(10);
    EXPECT_EQ(asked, 6);
    EXPECT_FALSE(wait.isRunning());
}

// Writes one character for each of six updates, an x where the timer fired.
std::string Fires(Zelkin::TimerBase& timer, float step) {
    std::string fires;
    for (int i = 0; i < 6; ++i) fires += timer.Update(step) ? 'x' : '.';
    return fires;
}

TEST(Timers, EachKindFiresInItsPatternAndAgainAfterAReset) {
    auto check = [](Zelkin::TimerBase&& timer, float step, std::string pattern, bool endsOver) {
        timer.Pause();
        EXPECT_EQ(Fires(timer, step), "......");
        timer.Resume();
        EXPECT_EQ(Fires(timer, step), pattern);
        EXPECT_EQ(timer.isOver(), endsOver);
        EXPECT_EQ(timer.remain(), 0);
        // One more update leaves time on the clock, so the pattern below comes out right only if
        // Reset clears it.
        timer.Update(step);
        timer.Reset();
        EXPECT_EQ(Fires(timer, step), pattern);
    };
    // Reaching the second exactly is not enough: with steps of 0.5 the timer fires at 1.5, the
    // third update.
    check(Zelkin::OnceTimer(1), 0.5f, "..x...", true);
    check(Zelkin::ForeverTimer(1), 0.5f, "..xxxx", false);
    check(Zelkin::RepeatTimer(0, 1), 0.6f, ".x.x.x", false);
    // Fires while the time is past 0.5 and not past 1.5, so at 1.0 and 1.5.
    check(Zelkin::DurationTimer(0.5f, 1), 0.5f, ".xx...", true);
}

// A failed work throws at the wait, so no result is added for it.
Routine Print(Async<int> work, std::vector<std::string>& lines) {
    co_await work.Await();
    lines.push_back(std::to_string(work.result()));
}

TEST(AsyncLog, WorkReportsItsStartAndOnlyASuccessfulEnd) {
    using namespace Zelkin::AsyncTaskExtension;
    Boot();
    std::vector<std::string> lines;
    OnStartLog.Add([&](const std::string& message) { lines.push_back("start " + message); });
    OnFinishLog.Add([&](const std::string& message) { lines.push_back("end " + message); });
    OnFinishTimeLog.Add([&](const std::string& message, TimeSpan span) {
        lines.push_back(fmt::format("{} took {:.1f}", message, span.count()));
    });

    Async<int> good, bad;
    // The log wrapper lies inside the time wrapper, so the end is logged before the time, and the
    // result comes last.
    Task(Print(WithTimeLog(WithLog(good, "good"), "it"), lines), true);
    Task(Print(WithLog(bad, "bad"), lines), true);
    RunSeconds(0.5);
    good.Complete(7);
    bad.Fail(std::make_exception_ptr(std::runtime_error("no line")));
    RunFrames();
    EXPECT_THAT(lines, ElementsAre("start good", "start bad", "end good", "it took 0.5", "7"));
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("no line")));
}

TEST(TweenWrappers, WidgetsAndTurnsArriveAtTheirEnds) {
    using namespace Zelkin::TweenExtension;
    Ref<engine::Widget> tinted = Object::Create("Tinted")->Add<engine::Widget>();
    Ref<engine::Widget> faded = Object::Create("Faded")->Add<engine::Widget>();
    Ref<engine::ProgressBar> bar = Object::Create("Bar")->Add<engine::ProgressBar>();
    Ref<Object> moon = Object::Create("Moon");
    moon->SetPosition({1, 0, 2});
    TweenColor(*tinted, {1, 0, 0, 1}, 1);
    TweenFade(*faded, 0, 1);
    TweenProgress(*bar, 1, 1);
    // The offset from the centre turns from (0, 0, 2) to (2, 0, 0), which puts the moon at (3, 0,
    // 0). It turns itself by the same 90 degrees.
    TweenRotateAround(*moon, {1, 0, 0}, engine::Up, 90, 1);

    RunSeconds(0.5);
    for (float half : {tinted->color.g, faded->alpha(), bar->value(), moon->euler().y / 90})
        EXPECT_NEAR(half, 0.5, 0.02);
    RunSeconds(1);
    EXPECT_LT(distance(moon->position(), Vec3(3, 0, 0)), 1e-4);
    EXPECT_NEAR(moon->euler().y, 90, 1e-3);
}

TEST(TweenWrappers, TimeCanBeBroughtToAStandAndBack) {
    using namespace Zelkin::TweenHelper;
    TweenTimeScale(0, 0.5f);
    // The scale is at zero from 0.5 seconds on, so this call can come at 1 second only if it does
    // not follow scaled time.
    DelayedCall(1, [] { TweenTimeScale(2, 0.5f); });
    RunSeconds(0.6);
    EXPECT_EQ(Time::Scale(), 0);
    RunSeconds(1);
    EXPECT_EQ(Time::Scale(), 2);
}

TEST(TweenWrappers, EaseNumbersGoThereAndBack) {
    using Zelkin::TweenHelper::ConvertEaseType;
    for (int number = 0; number <= 30; ++number) EXPECT_EQ(ConvertEaseType(ConvertEaseType(number)), number);
    EXPECT_EQ(ConvertEaseType(4), Ease::inQuad);
    // Numbers past 30 fall back to linear, while ease values without a number of their own become
    // 0.
    EXPECT_EQ(ConvertEaseType(31), Ease::linear);
    EXPECT_EQ(ConvertEaseType(Ease::unset), 0);
    EXPECT_EQ(ConvertEaseType(static_cast<Ease>(32)), 0);
}

}  // namespace
