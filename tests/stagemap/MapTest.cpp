/*
 * Checks the map as the player finds it between the acts: what the stage holders show, where taps
 * lead, how one chapter's map replaces another, and how the pet keeps to the car. The tests open a
 * Visit with a number of cleared stages, then tap or dispatch an event, and compare the globals
 * and the objects' positions with what should follow. A drive ends in the ready panel, which
 * LeaveReadyPanel closes so that the next tap meets a free map.
 */
#include "OnTheMap.h"
#include "engine/physics/Physics.h"
#include "engine/render/Text3D.h"
#include "engine/ui/TouchArea.h"
#include "engine/ui/Touches.h"
#include "lobby/buttons/ObjectButton.h"
#include "lobby/stagemap/actors/MapActors.h"
#include "lobby/stagemap/map/StageMapHolderManager.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DBattery.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "scenes/looks/shadows/ShadowProjector.h"
#include "ui/PopupControl.h"

using testing::ElementsAre;
using testing::IsEmpty;
using enum PlimboEventType;

namespace {

/// The parts of a holder that show, with its number.
std::vector<std::string> LookOf(Object& holder) {
    std::vector<std::string> look{holder.GetBelow<engine::Text3D>()->text};
    for (const char* part : {"StageBase_On", "StageBase_Off", "StageBase_Last", "StageBase_NewOpen", "Star00", "Star01",
                             "Star02", "Star03", "Mission00", "Mission01", "Connector"}) {
        // Asks for the state in the hierarchy, so a part that is itself active under a hidden
        // parent does not count. A holder must own each part named here, shown or not.
        if (holder.FindBelow(part)->activeInHierarchy()) look.push_back(part);
    }
    return look;
}

// Searches the map's direct children anew on each call, so after a change it finds the new pet and
// not the old one.
Object& Pet() {
    for (const Ref<Object>& child : StageMap().children()) {
        if (child->name.starts_with("PU_UL_Pet")) return *child;
    }
    throw std::runtime_error("there is no pet");
}

/// What the globe's middle and that of its caption lead to.
void ExpectGlobeWithinReach() {
    const Ref<Object> globe = engine::Scene::FindWithTag("StageWorldBtn");
    const Vec2 middle = OnScreen(globe->Get<engine::Collider>()->bounds().center);
    EXPECT_EQ(ObjectButton::At(*engine::Camera::Main(), middle), globe->Get<ObjectButton>());
    // A hit on the globe in the world is not enough: a touch area of the UI at the same point
    // could take the tap. For the caption it is the other way round, and the area found there must
    // be its own.
    EXPECT_FALSE(engine::Touches::AreaAt(middle)) << "something lies over the globe";

    const std::optional<Vec2> caption = engine::Touches::Locate("BtnStageWorld");
    const Ref<engine::TouchArea> area = caption ? engine::Touches::AreaAt(*caption) : nullptr;
    EXPECT_TRUE(area && area->object().path().ends_with("BtnStageWorld"));
}

// A failed ASSERT leaves only this helper; the calling test goes on.
void LeaveReadyPanel(Visit& visit) {
    visit.Until("opened gameReadyStage");
    visit.Escape();
    ASSERT_TRUE(visit.ComesToRest());
}

}  // namespace

TEST(Holders, ShowHowFarThePlayerHasCome) {
    Visit visit({.cleared = 7});
    // These lists go by stage id while the holders count from 0, so the 2 and the 1 set here show
    // as Star02 and Mission01 on holders[0].
    G.LOBBY_ADV->stageStarList[1] = 2;
    G.LOBBY_ADV->stageMissionList[1] = 1;
    StageBlocks stages;
    for (int id = 1; id <= 10; ++id) stages.push_back(Stage(id).Get<LobbyStageMapBlock>());
    // The lobby built its holders before the lists were changed, so they are made again over the
    // same blocks.
    StageMapHolderManager::Init(&StageMap(), stages);

    const std::vector<Ref<Object>> holders = StageMapHolderManager::GetHolderList();
    ASSERT_EQ(holders.size(), 10u);
    EXPECT_THAT(LookOf(*holders[0]), ElementsAre("1", "StageBase_On", "Star02", "Mission01", "Connector"));
    // With 7 cleared, stage 8 is the furthest open one: lit and marked as last, but without stars.
    // Stage 9 is still off, and stage 10 has no connector because no stage follows it on this map.
    EXPECT_THAT(LookOf(*holders[7]),
                ElementsAre("8", "StageBase_On", "StageBase_Last", "Star00", "Mission00", "Connector"));
    EXPECT_THAT(LookOf(*holders[8]), ElementsAre("9", "StageBase_Off", "Connector"));
    EXPECT_THAT(LookOf(*holders[9]), ElementsAre("10", "StageBase_Off"));

    // Stops at the ninth holder, since the tenth has no successor for a connector to point at.
    for (int index = 0; index < 9; ++index) {
        const Object& holder = *holders[index];
        EXPECT_THAT(holder.position(), IsAt(Stage(index + 1).position()));
        EXPECT_THAT(holder.forward(), IsAt(engine::Forward));
        EXPECT_THAT(holder.FindChild("Connector")->forward(),
                    IsAt(glm::normalize(holders[index + 1]->position() - holder.position())));
    }
}

TEST(Taps, OnAFarStageDriveTheCarOverTheSlopeAndOpenTheReadyPanel) {
    Visit visit({.cleared = 7});
    ASSERT_THAT(Car().position(), IsAt(Stage(8).position()));
    for (const int target : {1, 7}) {
        const Heard heard;
        TapAt(visit, Stage(target).position());
        EXPECT_TRUE(PopupControl::IsBlockOpened());
        // Goes on in single steps until the arrival is reported, so that a jump in the middle of
        // the drive is caught even if the end is right.
        while (!heard.Count(MOVE_END_CHARACTER_ON_STAGE_MAP)) {
            const Vec3 before = Car().position();
            RunFrames();
            const Vec3 step = Car().position() - before;
            ASSERT_LT(glm::length(step), 0.4f);
            ASSERT_LT(std::abs(step.y), 0.2f) << "it must climb, not leap";
            // The ray starts 0.1 above the car's origin, so that ground at exactly that height is
            // still hit, and with a length of 0.3 it ends 0.2 below the origin.
            const engine::Ray down{Car().position() + engine::Up * 0.1f, -engine::Up};
            ASSERT_TRUE(engine::Physics::Raycast(down, 0.3f, Car().GetBelow<ShadowProjector>()->ground))
                << "its shadow needs ground";
        }
        EXPECT_THAT(Car().position(), IsAt(Stage(target).position()));
        EXPECT_EQ(G.stageId, target);
        EXPECT_EQ(UserStorage::Game::lastPlacedStageId(), target);
        EXPECT_EQ(heard.Count(CLICK_LOBBY_ADV_STAGE), 1);
        LeaveReadyPanel(visit);
    }
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(Taps, OnAnyStagesNumberOrOnTheCarMeanThatStage) {
    // 9 and 19 cleared open the tenth stage of the first and of the second chapter, so each holder
    // on either map can be driven to.
    for (const int cleared : {9, 19}) {
        RestartSession();
        Visit visit({.cleared = cleared});
        for (const Ref<Object>& holder : StageMapHolderManager::GetHolderList()) {
            const engine::Text3D& number = *holder->GetBelow<engine::Text3D>();
            TapAt(visit, number.object().position());
            EXPECT_EQ(std::to_string(G.stageId), number.text);
            LeaveReadyPanel(visit);
        }
        // The loop has left the car on the chapter's last stage, so a tap on its body must mean
        // stage 10 or 20.
        TapAt(visit, Car().position() + engine::Up);
        EXPECT_EQ(G.stageId, cleared + 1);
        LeaveReadyPanel(visit);
    }
}

TEST(Taps, OnALockedStageOrOnTheRoadDoNothing) {
    Visit visit({.cleared = 3});
    const Heard heard;
    const Vec3 slope = engine::Scene::FindWithTag("slope")->position();
    // With 3 cleared only stages up to 4 are open, so 5 is the nearest locked one.
    for (const Vec3& point : {Stage(5).position(), Stage(10).position(), slope}) {
        TapAt(visit, point);
        EXPECT_FALSE(PopupControl::IsBlockOpened());
    }
    EXPECT_EQ(heard.Count(MOVE_CHARACTER_ON_STAGE_MAP), 0);
}

TEST(Taps, OnTheGlobeOrItsButtonOpenTheChapters) {
    Visit visit;
    for (const char* name : {"P_a00_Btn_WorldMap", "BtnStageWorld"}) {
        visit.Tap(name);
        visit.Until("opened stageWorld");
        visit.Escape();
        EXPECT_TRUE(visit.ComesToRest());
    }
}

TEST(Taps, WithoutAKeyOpenTheKeyPanelInstead) {
    Visit visit;
    // Replaces the player's record by a fresh one, after which even an open stage must lead to
    // this panel and not to a drive.
    G.BATTERY = MakeChecked<DBattery>();
    TapAt(visit, Stage(2).position());
    visit.Until("opened batteryNormal");
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
}

TEST(Coach, SendsTheCarToAStageByItsPlaceInTheChapter) {
    Visit visit({.cleared = 15});
    // The 3 is a place within the current chapter: after 15 cleared stages that is the second, so
    // the goal is 10 + 3 = 13.
    G.DispatchEvent(EventCreator::MoveCharacterOnStageMapTo(3));
    LeaveReadyPanel(visit);
    EXPECT_EQ(G.stageId, 13);
    EXPECT_THAT(Car().position(), IsAt(Stage(13).position()));
}

TEST(Chapters, EveryOneHasAMapThatReplacesTheLastWithoutLeftovers) {
    Visit visit({.cleared = 199});
    const auto objectCount = [] { return engine::Scene::Roots().size(); };
    // Taken while the first map stands. Each later map has to come back to this number of root
    // objects; a higher one means that something of an earlier map stayed behind.
    const size_t roots = objectCount();
    for (int chapter = 1; chapter <= G.LOBBY_ADV->chapterLimit; ++chapter) {
        SCOPED_TRACE(chapter);
        const Heard heard;
        G.DispatchEvent(EventCreator::ClickStageChapter(chapter));
        ASSERT_TRUE(visit.WaitFor([&] { return heard.Count(COMPLETE_STAGE_MAP_CREATION); }));
        RunFrames();
        EXPECT_EQ(G.chapterId, chapter);
        EXPECT_THAT(Car().position(), IsAt(Stage(G.stageId).position()));
        EXPECT_EQ(StageMapHolderManager::GetHolderList().size(), 10u);
        EXPECT_TRUE(engine::Scene::FindWithTag("boss"));
        ExpectGlobeWithinReach();
        EXPECT_EQ(objectCount(), roots);
    }
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(Companions, ThePetFollowsTheCarAndBothAreReplacedWhereTheyStand) {
    Visit visit({.cleared = 7, .hasAllUnits = true});
    // Behind means straight against the car's nose, at a distance between 1 and 1.5.
    const auto expectPetBehindCar = [] {
        const Vec3 apart = Pet().position() - Car().position();
        EXPECT_THAT(glm::normalize(MapActors::Level(apart)), IsAt(-Nose(Car())));
        EXPECT_LT(glm::length(apart), 1.5f);
        EXPECT_GT(glm::length(apart), 1) << "it must not sit inside the car";
    };
    const Heard heard;
    TapAt(visit, Stage(6).position());  // backed up against the slope
    LeaveReadyPanel(visit);
    // The pet may still be under way when the car has arrived.
    RunSeconds(2);
    expectPetBehindCar();
    EXPECT_GE(heard.Count(MOVE_END_PET_ON_STAGE_MAP), 1);

    // A Ref turns false once its object is destroyed, which shows below that the old models are
    // gone and not just hidden.
    const Ref<Object> oldCar = &Car(), oldPet = &Pet();
    const Vec3 nose = Nose(Car());
    // The record is changed before the event, because the event does not say which car it is; the
    // same goes for the pet.
    G.ME->SetCar(G.ME->purchasedCarList.back());
    G.DispatchEvent(EventCreator::ChangeMyPlimboOnUI());
    G.ME->SetPet(G.ME->purchasedPetList.back());
    G.DispatchEvent(EventCreator::ChangeMyPetOnUI());
    RunFrames();
    EXPECT_FALSE(oldCar || oldPet);
    EXPECT_TRUE(Car().name.ends_with(std::to_string(G.ME->car()->mid)));
    EXPECT_TRUE(Pet().name.ends_with(std::to_string(G.ME->pet()->mid)));
    EXPECT_THAT(Car().position(), IsAt(Stage(6).position()));
    EXPECT_THAT(Nose(Car()), IsAt(nose));

    // Another drive shows that the new car and pet are tied into the movement and not merely put
    // in place.
    TapAt(visit, Stage(2).position());
    LeaveReadyPanel(visit);
    RunSeconds(2);
    expectPetBehindCar();
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}
