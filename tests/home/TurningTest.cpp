/*
 * Turns the lobby's ring of parts by the bar, the arrows and a dragging finger, and checks which
 * part becomes current and where the camera ends. The fixture holds a running Visit and counts two
 * kinds of events, changes of part and rotation sounds. An arrow makes the new part current at
 * once while the camera is still on its way, so the tests can look at both moments.
 */
#include "Lobby.h"
#include "engine/platform/App.h"
#include "model/events/EventWatch.h"
#include "model/settings/GameSettings.h"
#include "ui/PopupControl.h"

namespace {

using Part = LobbySceneType;

class Turning : public testing::Test, public engine::Tracked {
protected:
    // The members, the Visit among them, are built before this body runs, so the events of
    // starting up are not counted.
    Turning() {
        EventWatch::Get().onEvent.Add({this, [this](const EventBase& event) {
                                           changes += event.type == PlimboEventType::CHANGE_LOBBY_SCENE;
                                           if (event.type != PlimboEventType::PLAY_SFX_UI) return;
                                           // The cast relies on the check of the type just before
                                           // it.
                                           whooshes += static_cast<const EUIEvent&>(event).soundType ==
                                                       SoundType::LobbyRotation;
                                       }});
    }

    /// The camera settles on the part, and the interface is that part's alone.
    void ExpectAt(Part part) {
        RunSeconds(1);
        ASSERT_EQ(Lobby::Part(), part);
        EXPECT_NEAR(Lobby::OffsetOf(part), 0, 0.002);
        for (const Part each : {Part::Home, Part::Stage, Part::Crazy, Part::Race}) {
            const std::string name = engine::EnumName(each);
            EXPECT_EQ(Lobby::Shows(name), each == part) << name;
            EXPECT_EQ(Lobby::Shows("Common/BottomCenter/SceneNav/SprCheckMarker/Spr" + name), each == part) << name;
            EXPECT_EQ(Lobby::Shows("Common/BottomCenter/SceneNav/Btn" + name), each != part) << name;
        }
    }

    // The time between press and release tells a slow pull from a flick. A negative number of
    // pixels pulls in the part on the right.
    void Pull(float pixels, double secondsHeld) {
        Lobby::Changer()->OnPress(true);
        Lobby::Changer()->OnDrag({pixels, 0});
        RunSeconds(secondsHeld);
        Lobby::Changer()->OnPress(false);
    }

    Visit visit;
    int changes = 0;
    int whooshes = 0;
};

TEST_F(Turning, TheBarLeadsFromEveryPartToEveryOther) {
    using enum LobbySceneType;
    ExpectAt(Stage);
    // Twelve turns, from the stage back to the stage, take in each ordered pair of the four parts
    // once: 4 * 3 = 12.
    for (const Part part : {Home, Crazy, Race, Home, Race, Stage, Crazy, Stage, Race, Crazy, Home, Stage}) {
        visit.Tap("Btn" + engine::EnumName(part));
        ExpectAt(part);
    }
    EXPECT_EQ(changes, 12);
    EXPECT_EQ(whooshes, 12);
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}

TEST_F(Turning, TheArrowsGoRoundAndRound) {
    for (int step = 1; step <= 9; ++step) {
        visit.Tap("BtnRightScene");
        EXPECT_GT(Lobby::OffsetOf(Lobby::Part()), 0) << "the next part comes in from the right";
        // The stage is part 1, so step 1 expects part 2, and step 3 wraps round to (1 + 3) % 4 =
        // 0, the home.
        ExpectAt(Part((1 + step) % 4));
    }
    for (const Part part : {Part::Stage, Part::Home, Part::Race}) {
        visit.Tap("BtnLeftScene");
        EXPECT_LT(Lobby::OffsetOf(part), 0);
        ExpectAt(part);
    }
}

TEST_F(Turning, AFingerPullsTheNeighbourInAndTapsNothing) {
    const Vec2 screen = engine::App::Get().screenSize;
    const auto drag = [&](float from, float to) {
        visit.Take(fmt::format("drag {} {} {} {}", from * screen.x, screen.y / 2, to * screen.x, screen.y / 2));
    };
    // Dragging right by half the screen's width brings in the part on the left: the home, and
    // then, round the ring, the race.
    for (const Part part : {Part::Home, Part::Race}) {
        drag(0.2f, 0.7f);
        ExpectAt(part);
    }
    for (const Part part : {Part::Home, Part::Stage, Part::Crazy}) {
        drag(0.7f, 0.2f);
        ExpectAt(part);
    }
    EXPECT_TRUE(PopupControl::Empty());
}

// The limit lies between 98 and 102 pixels: the shorter pull falls back to the stage, the longer
// one goes on to the home. Held for a second, both stay silent, while 200 pixels in 0.2 seconds
// are a flick and sound.
TEST_F(Turning, TwentyDegreesLeaveAPartAndOnlyAFlickIsHeard) {
    Pull(0, 0.1);
    Pull(98, 1);
    ExpectAt(Part::Stage);
    EXPECT_EQ(changes, 0);

    Pull(102, 1);
    ExpectAt(Part::Home);
    EXPECT_EQ(whooshes, 0);

    Pull(-200, 0.2);
    ExpectAt(Part::Stage);
    EXPECT_EQ(whooshes, 1);
}

TEST_F(Turning, APressInTheMiddleOfATurnDoesNotConfuseTheArrows) {
    Pull(-110, 1);  // the crazy part is current, but the camera is still nearest to the stage's
    // Pressed and released with no time in between, this must leave the crazy part current and not
    // take the stage that the camera still faces.
    Pull(0, 0);
    ExpectAt(Part::Crazy);
    visit.Tap("BtnRightScene");
    ExpectAt(Part::Race);
}

TEST_F(Turning, APageHidesTheWholeLobbyUntilItCloses) {
    visit.GoHome();
    const std::vector<Ref<Object>> islands = {
        Lobby::Model("Scenes/Pivot_Home/Home/LobbyPart_MyHome"), Lobby::Model("Scenes/Pivot_Stage/Stage/StageMap"),
        Lobby::Model("Scenes/Pivot_Crazy/Crazy/P_SM_CrazyCube"), Lobby::Model("Scenes/Pivot_Race/Race/LobbyPart_Race")};
    visit.Tap("BtnDailyReward");
    visit.Until("opened rewardSpin");
    RunFrames();
    for (const auto& island : islands) EXPECT_FALSE(island->activeInHierarchy()) << island->name;
    EXPECT_FALSE(Lobby::Shows("Home") || Lobby::Shows("Common"));

    visit.Escape();
    ExpectAt(Part::Home);
    for (const auto& island : islands) EXPECT_TRUE(island->activeInHierarchy()) << island->name;
}

TEST_F(Turning, TheDigitsChangeTheSpeedOnlyForDevelopers) {
    visit.Take("key digit1");
    EXPECT_EQ(engine::Time::Scale(), 1);

    GameSettings::instance().useDebugControls = true;
    visit.Take("key digit1");
    EXPECT_EQ(engine::Time::Scale(), 0.3f);
    // This also puts the time scale back to 1 before the test ends.
    visit.Take("key digit2");
    EXPECT_EQ(engine::Time::Scale(), 1);
}

}  // namespace
