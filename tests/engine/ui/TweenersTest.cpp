#include "UiTesting.h"
#include "engine/time/Time.h"
#include "engine/ui/Tweeners.h"
#include "engine/ui/Widget.h"

using namespace engine;

namespace {

struct Tweeners : UiTest {
    /// Takes x from 100 to 400 in 30 frames.
    void Make(std::string more = "") {
        object = Show("components: {TweenPosition: {from: [100, 0, 0], to: [400, 0, 0], duration: 0.5, " + more + "}}");
        tween = object->Get<TweenPosition>();
        tween->onFinished.Add([this] { ++ends; });
    }
    float x() const { return object->localPosition().x; }

    Ref<Object> object;
    Ref<TweenPosition> tween;
    int ends = 0;
};

TEST_F(Tweeners, WaitsPlaysAndReportsOnceEachWay) {
    Make("delay: 0.25, ease: outBack");
    RunFrames(14);
    EXPECT_EQ(x(), 100);
    RunFrames(30);
    EXPECT_GT(x(), 400);
    EXPECT_EQ(ends, 0);
    RunFrames(1);
    EXPECT_EQ(x(), 400);
    EXPECT_FALSE(tween->enabled());
    RunFrames(60);
    EXPECT_EQ(ends, 1);

    tween->PlayReverse();
    RunFrames(30);
    EXPECT_EQ(x(), 100);
    EXPECT_EQ(ends, 2);

    tween->SetEnabled(true);  // as a panel that opens again does
    RunFrames(45);
    EXPECT_EQ(x(), 400);
    EXPECT_EQ(ends, 3);
}

TEST_F(Tweeners, ReportsWhenItStandsAtItsGoalAlreadyButNotWhenSkipped) {
    Make();
    tween->PlayReverse();
    RunFrames(5);
    EXPECT_EQ(ends, 1);

    tween->PlayForward();
    tween->StopAt(1);
    RunFrames(5);
    EXPECT_EQ(x(), 400);
    EXPECT_EQ(ends, 1);

    tween->PlayForward();
    RunFrames(5);
    EXPECT_EQ(ends, 2);
}

TEST_F(Tweeners, StandsStillWhileOffInactiveOrOutOfTime) {
    Make();
    tween->SetEnabled(false);
    RunFrames(5);
    EXPECT_EQ(x(), 0);

    tween->SetEnabled(true);
    RunFrames(10);
    object->SetActive(false);
    RunFrames(60);
    object->SetActive(true);
    Time::SetScale(0);
    RunFrames(60);
    EXPECT_NEAR(x(), 200, 0.01);

    Time::SetScale(1);
    tween->PlayReverse();
    RunFrames(5);
    EXPECT_NEAR(x(), 150, 0.01);
    EXPECT_EQ(ends, 0);
}

TEST_F(Tweeners, AReportMayRestartReplaceOrDestroy) {
    Make();
    const Ref<TweenAlpha> fade = Tweener::Begin<TweenAlpha>(*Object::Create("Group", root), 1);
    fade->from = 0.25f;
    fade->SetEnabled(false);
    tween->onFinished.Set([&] {
        fade->PlayForward();
        tween->ResetToBeginning();
        tween->PlayForward();
        tween->onFinished.Set([&] { object->DestroyNow(); });
    });
    RunFrames(30);
    EXPECT_EQ(x(), 100);
    EXPECT_EQ(The<Widget>("Group")->alpha(), 0.25f);
    RunFrames(30);
    EXPECT_FALSE(object);
}

TEST_F(Tweeners, AFlatMoveKeepsAPanelInFront) {
    Make();
    object->SetLocalPosition({0, 0, -1500});
    RunFrames(30);
    EXPECT_EQ(object->localPosition(), Vec3(400, 0, -1500));
}

TEST_F(Tweeners, LoopsAndPingPongsNeverFinish) {
    Make("style: loop");
    RunFrames(70);
    EXPECT_NEAR(x(), 200, 0.1);

    Make("style: pingPong");
    RunFrames(40);
    EXPECT_NEAR(x(), 300, 0.1);
    RunFrames(25);
    EXPECT_NEAR(x(), 150, 0.1);
    EXPECT_EQ(ends, 0);
}

}  // namespace
