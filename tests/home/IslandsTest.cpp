/*
 * Checks the islands of the lobby: when they unlock, how the home's toys answer a finger, and how
 * the car and the pet are placed. A Visit starts the game with a given number of cleared stages,
 * and the Lobby helpers reach models and widgets by path, active or not. Some checks come in the
 * same frame as the action, others need time to run first.
 */
#include "Lobby.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Touches.h"
#include "lobby/buttons/ObjectButton.h"
#include "model/records/DUnit.h"
#include "model/records/DUserMe.h"
#include "ui/PopupControl.h"

namespace {

const std::string HomeToys = "Scenes/Pivot_Home/Home/LobbyPart_MyHome/UI/";

/// The cars or pets that stand on a place.
std::vector<Ref<Object>> UnitsOn(const std::string& place) {
    std::vector<Ref<Object>> units = Lobby::Model(place)->children();
    // Only children whose names begin with PU_ count as units; whatever else stands on the place
    // is dropped.
    std::erase_if(units, [](Ref<Object> child) { return !child->name.starts_with("PU_"); });
    return units;
}

TEST(Islands, EachOpensAfterTheStageThatItsLockNames) {
    const struct {
        std::string part, caption;
        int stage;
    } islands[] = {{"Home", "BtnShop", 3}, {"Race", "BtnPvp5", 15}, {"Crazy", "BtnCrazyWorld", 25}};
    for (const auto& [part, caption, stage] : islands) {
        // Both sides of the limit are tried: for the home, 2 cleared stages leave the lock on and
        // 3 take it off.
        for (const int cleared : {stage - 1, stage}) {
            SCOPED_TRACE(fmt::format("{} after {}", part, cleared));
            // Comes before the Visit is made, so that no progress carries over from the round
            // before.
            RestartSession();
            Visit visit({.cleared = cleared});
            visit.Tap("Btn" + part);
            RunSeconds(1);
            EXPECT_EQ(Lobby::Shows(part + "/Lock"), cleared < stage);
            EXPECT_EQ(Lobby::Shows(part + "/Center/" + caption), cleared == stage);
            if (cleared == stage) continue;
            // The bracket ends the number, so that stage 3 is not found in a stage 30.
            EXPECT_THAT(Visit::TextOf("Lock/Condition"), testing::HasSubstr(fmt::format("stage {}[", stage)));
        }
    }
}

TEST(Islands, ALockedHomeIsOnlyToBeLookedAt) {
    Visit visit({.cleared = 2});
    visit.GoHome();
    // On an open home the first of these events replaces the car, but on a locked one neither may
    // place anything.
    G.DispatchEvent(EventCreator::ChangeMyPlimboOnUI());
    G.DispatchEvent(EventCreator::ChangeMyPetOnUI());
    visit.Tap("P_a00_Btn_DailySpin");
    RunSeconds(1);

    EXPECT_TRUE(PopupControl::Empty());
    EXPECT_THAT(UnitsOn(HomeToys + "Plimbo_Placement"), testing::IsEmpty());
    EXPECT_THAT(UnitsOn(HomeToys + "Pet_Placement"), testing::IsEmpty());
    EXPECT_FALSE(Lobby::Model(HomeToys + "ProShadow_Plimbo")->activeSelf());
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}

TEST(Islands, AToyAndItsCaptionOpenTheSamePanel) {
    const struct {
        std::string toy, caption, panel;
    } toys[] = {
        {"P_a00_Btn_Shop", "BtnShop", "eventShop"},
        {"P_a00_Btn_Achievement", "BtnAchievement", "achievement"},
        {"P_a00_Btn_DailySpin", "BtnDailyReward", "rewardSpin"},
    };
    Visit visit;
    visit.GoHome();
    for (const auto& [toy, caption, panel] : toys) {
        for (const std::string& target : {toy, "Center/" + caption}) {
            visit.Tap(target);
            visit.Until("opened " + panel);
            // The panel has to be gone before the next target is tapped, or it would still cover
            // the home.
            visit.Escape();
            ASSERT_TRUE(visit.ComesToRest()) << target;
        }
    }
}

TEST(Islands, ACaptionComesUpAgainWhenTheFingerSlidesOffItsToy) {
    Visit visit;
    visit.GoHome();
    const Ref<engine::Button> caption = Lobby::Widget("Home/Center/BtnDailyReward")->Get<engine::Button>();
    const auto finger = [](engine::InputEvent::Kind kind, Vec2 position) {
        engine::Input::Post({.kind = kind, .position = position});
        RunFrames();
    };
    using enum engine::InputEvent::Kind;
    const Vec3 middle = Lobby::Model(HomeToys + "P_a00_Btn_DailySpin")->Get<engine::Collider>()->bounds().center;
    // The collider's centre becomes a screen point, and 400 pixels along the screen's vertical is
    // far enough to be off the toy.
    const Vec2 toy = engine::Camera::Main()->WorldToScreen(middle), beside = toy - Vec2(0, 400);
    finger(pointerDown, toy);
    EXPECT_EQ(caption->state(), engine::Button::State::pressed);
    finger(pointerMove, beside);
    finger(pointerUp, beside);
    EXPECT_EQ(caption->state(), engine::Button::State::normal);
}

TEST(Islands, NothingCoversAToyOfTheHome) {
    Visit visit;
    visit.GoHome();
    const Ref<engine::Camera> camera = engine::Camera::Main();
    // The path ends in UI/, so the two dots climb to LobbyPart_MyHome and the search covers the
    // whole home.
    const auto toys = Lobby::Model(HomeToys + "..")->GetAllBelow<ObjectButton>();
    ASSERT_EQ(toys.size(), 8u);
    for (const auto& toy : toys) {
        const auto box = toy->object().Get<engine::Collider>();
        box->SetEnabled(true);  // the piggy bank's is off while it is empty
        // The collider's centre is local to the toy, so it goes through world space to the screen.
        // There the toy itself must be hit, and no touch area of the interface may lie over it.
        const Vec2 middle = camera->WorldToScreen(toy->object().ToWorld(box->center()));
        EXPECT_EQ(ObjectButton::At(*camera, middle), toy) << toy->object().name;
        EXPECT_FALSE(engine::Touches::AreaAt(middle)) << toy->object().name;
    }
}

TEST(Islands, AnotherCarReplacesTheOldOneOnEveryIslandButShowsOnlyOnTheCurrent) {
    Visit visit({.cleared = 15});
    visit.GoHome();
    // Model 7 must show up as PU_UP_Car007 in both places, and a size of one in each proves that
    // the old car is gone.
    G.ME->car()->mid = 7;
    G.DispatchEvent(EventCreator::ChangeMyPlimboOnUI());
    RunFrames();

    const auto atHome = UnitsOn(HomeToys + "Plimbo_Placement");
    const auto atRace =
        UnitsOn("Scenes/Pivot_Race/Race/LobbyPart_Race/UI/P_RacePlimboPet/AniBase/Dummy_Cha/PivotPlimbo");
    ASSERT_EQ(atHome.size(), 1u);
    ASSERT_EQ(atRace.size(), 1u);
    EXPECT_EQ(atHome[0]->name, "PU_UP_Car007");
    EXPECT_EQ(atRace[0]->name, "PU_UP_Car007");
    EXPECT_TRUE(atHome[0]->activeInHierarchy());
    EXPECT_FALSE(atRace[0]->activeInHierarchy());
}

TEST(Islands, CarAndPetDropInAndNeverStayInTheAir) {
    Visit visit;
    for (const char* place : {"Plimbo_Placement", "Pet_Placement"}) {
        const Ref<Object> unit = UnitsOn(HomeToys + place).at(0);
        // The place itself is the ground. The unit starts 3 above it, is set down at once if the
        // lobby turns away, and has landed half a second after the next return.
        const float ground = unit->parent()->position().y;
        EXPECT_FALSE(unit->activeInHierarchy());

        Lobby::Changer()->ChangeScene(LobbySceneType::Home);
        EXPECT_NEAR(unit->position().y, ground + 3, 0.001);
        RunFrames(2);
        Lobby::Changer()->ChangeScene(LobbySceneType::Stage);  // in the middle of the fall
        EXPECT_NEAR(unit->position().y, ground, 0.001);

        Lobby::Changer()->ChangeScene(LobbySceneType::Home);
        RunSeconds(0.5);
        EXPECT_TRUE(unit->activeInHierarchy());
        EXPECT_NEAR(glm::length(unit->localPosition()), 0, 0.001);
        // Back to the stage, so that the pet too is inactive when its round begins.
        Lobby::Changer()->ChangeScene(LobbySceneType::Stage);
    }
}

}  // namespace
