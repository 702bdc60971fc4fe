#include "engine/assets/Templates.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "garage/Collector.h"
#include "lobby/stagemap/map/LobbyStageMapBlock.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventWatch.h"
#include "play/car/CarActor.h"
#include "play/car/params/JumpParam.h"
#include "play/car/params/ParamControl.h"

namespace {

constexpr int Hopscotch = 5;  // the first group's prize, which jumps once more in mid-air

std::string StandingOn(const std::string& place) {
    return engine::Scene::Find(place)->children().back()->name;
}

std::vector<Vec3> ShapesOf(Object& model) {
    std::vector<Vec3> sizes;
    for (const auto& part : model.GetAllBelow<engine::MeshRenderer>(engine::Among::all)) {
        if (part->mesh) sizes.push_back(part->mesh->bounds().size());
    }
    return sizes;
}

/// From the home island.
void TapNextStage(Visit& player) {
    player.Tap("BtnStage");
    player.Until("part Stage");
    RunSeconds(1);
    const auto blocks = engine::Scene::FindComponents<LobbyStageMapBlock>();
    const auto next = std::ranges::find(blocks, G.ME->lastUnlockStageID(), &LobbyStageMapBlock::StageID);
    const Vec3 point = engine::Camera::Main()->WorldToScreen((*next)->object().position());
    player.Take(fmt::format("touch {:.0f} {:.0f}", point.x, point.y));
    player.Until("opened gameReadyStage");
}

/// The player starts the next stage and taps again and again.
int JumpsInOneFlight(Visit& player) {
    TapNextStage(player);
    player.Tap("btnStart");
    player.Until("go");
    for (int tap = 0; tap < 5; ++tap) player.Take("key space"), RunFrames(2);
    return engine::Scene::FindComponent<CarActor>()->ctlParam->jump->count;
}

TEST(Choosing, TheFirstCarJumpsTwice) {
    Collector player({.cars = {Hopscotch}});
    player.Enter();
    player.Look(Hopscotch);
    player.Leave();
    EXPECT_EQ(JumpsInOneFlight(player), 2);
}

class ChosenCar : public testing::TestWithParam<bool> {};

TEST_P(ChosenCar, StandsInTheLobbyAndBringsItsSkillToTheRun) {
    Collector player({.cars = {Hopscotch}});
    player.Enter();
    player.Look(Hopscotch);
    player.Tap("btnSelect");
    EXPECT_EQ(player.Offer(), "objSelected");
    EXPECT_TRUE(player.Sees("Unit5", "InUse"));
    EXPECT_FALSE(player.Sees("Unit1", "InUse"));
    player.Escape();
    ASSERT_TRUE(player.ComesToRest());

    if (GetParam()) player.ComeBack();
    EXPECT_THAT(StandingOn("Plimbo_Placement"), HasSubstr("Car005"));
    EXPECT_EQ(JumpsInOneFlight(player), 3);
    EXPECT_THAT(ShapesOf(engine::Scene::FindComponent<CarActor>()->object()),
                testing::IsSupersetOf(ShapesOf(*engine::Templates::Load("Figures/Car005"))));
}
INSTANTIATE_TEST_SUITE_P(AlsoAfterARestart, ChosenCar, testing::Bool());

TEST(Choosing, EachPanelReportsItsOwnChoiceOnce) {
    Collector player({.cars = {6}, .pets = {2}});
    std::vector<int> reported;
    const auto hear = [&](const EventBase& event) {
        if (event.type == PlimboEventType::CHANGED_CPE) reported.push_back(static_cast<const EUIEvent&>(event).cpeType);
    };
    EventWatch::Get().onEvent.Add({&player, hear});

    player.Enter();
    player.Tap("Group2");
    player.Tap("btnSelect");
    EXPECT_TRUE(player.Sees("Group2", "InUse"));
    EXPECT_FALSE(player.Sees("Group1", "InUse"));
    EXPECT_THAT(reported, IsEmpty());
    player.Tap("btnTab");
    EXPECT_THAT(reported, ElementsAre(1));
    player.Arrive(UnitKind::pets);
    EXPECT_EQ(Visit::TextOf("lblName"), "Biscuit");
    player.Look(2);
    G.DispatchEvent(EventCreator::ClickInvenTutorialBtnSelectPet());
    G.DispatchEvent(EventCreator::ClickInvenCloseByTutorial());
    player.panel->Close();
    ASSERT_TRUE(player.ComesToRest());
    EXPECT_THAT(reported, ElementsAre(1, 2));

    player.ComeBack();
    EXPECT_EQ(G.ME->car()->pid, 6);
    EXPECT_THAT(StandingOn("Pet_Placement"), HasSubstr("Pet002"));
}

TEST(Choosing, TheReadyPanelFollowsWithNameAndSkills) {
    Collector player({.cars = {2, 3, 4, 37, 6}});
    TapNextStage(player);
    const Ref<Object> row = PopupControl::GetTopPopup()->object().FindBelow("Skills");
    const auto icons = [row] {
        std::vector<std::string> names;
        for (const auto& icon : row->GetAllBelow<SkillIconBase>()) names.push_back(icon->icon->spriteName());
        return names;
    };
    EXPECT_THAT(icons(), ElementsAre("Icon_Skill_Fever", "Icon_Skill_Magnet", "Icon_Skill_Magnet"));

    player.Tap("btnCar");
    player.Arrive(UnitKind::cars);
    player.Tap("btnReward");  // the sixth member brings the bonus
    player.Until("opened invenReward");
    player.Escape();
    player.Until("closed invenReward");
    player.Escape();
    player.Until("closed invenPlimbo");
    EXPECT_THAT(icons(), ElementsAre("Icon_Skill_Fever", "Icon_Skill_Magnet", "Icon_Skill_Fever", "Icon_Skill_Magnet"));

    player.Tap("btnCar");
    player.Arrive(UnitKind::cars);
    player.Tap("Group2");
    player.Tap("btnSelect");
    player.Escape();
    player.Until("closed invenPlimbo");
    EXPECT_EQ(Visit::TextOf("btnCar/Text"), DCar(6, true).name);
    EXPECT_THAT(icons(), ElementsAre(DCar(6, true).abIcon, "Icon_Skill_Dodge", "Icon_Skill_Magnet"));
}

TEST(Choosing, TheWayToTheDrawKeepsTheChoice) {
    Collector player({.cars = {2}});
    player.Enter();
    player.Look(2);
    player.Tap("btnSelect");
    player.Look(3);
    player.Tap("btnGatcha");
    player.Until("opened gatcha");
    EXPECT_FALSE(player.panel);
    player.ComeBack();
    EXPECT_EQ(G.ME->car()->pid, 2);
}

}  // namespace
