// Maps whose markers are not written as the compiler writes them.
#include "OnTheMap.h"
#include "engine/platform/Files.h"
#include "lobby/stagemap/actors/ReactionObjOnStageMapMgr.h"
#include "lobby/stagemap/map/StageMapBuilder.h"
#include "model/events/EventCreator.h"
#include "model/records/DMap.h"
#include "track/build/ItemStageMapBlock.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// A 0 for the stage or the order means that the marker has none.
struct Marker {
    int stage, order;
    float x;
};

// The markers become children in the order given, so a jumbled list makes a jumbled map, and
// sorting is left to the code under test.
Ref<Object> MapOf(const std::vector<Marker>& markers) {
    const Ref<Object> map = Object::Create("Map");
    for (const Marker& each : markers) {
        const auto marker = Object::Create("Marker", map)->Add<ItemStageMapBlock>();
        marker->stageNum = each.stage;
        marker->pathOrder = each.order;
        marker->object().SetPosition({each.x, 0, 0});
    }
    return map;
}

/// The stage that was reported, or 0. The car must never turn back on the way.
int DriveEast(int order, int stage, bool usable = true) {
    int reported = 0;
    const Delegate<void(int)> onEnd = [&](int stageID) { reported = stageID; };
    G.DispatchEvent(EventCreator::MoveCharacterOnStageMap(order, stage, usable, false, onEnd));
    // The drive has to end within these 30 frames, since its callback writes to a local variable
    // of this function.
    for (int frame = 0; frame < 30; ++frame) {
        const float before = Car().position().x;
        RunFrames();
        EXPECT_GE(Car().position().x, before);
    }
    return reported;
}

}  // namespace

TEST(Path, IsSortedAndSearchedByOrderOrElseByStage) {
    struct Case {
        const char* name;
        std::vector<Marker> markers;  // the first is the goal, and the start lies at 0
        int startKey;
    };
    // A marker's key is its order, or its stage id where the order is 0. In the mixed case the
    // keys are 9, 7, 5 and 2 at x 3, 2, 1 and 0, so the car starts at key 2 and passes 5 and 7 on
    // its way to 9.
    const Case cases[] = {
        {"orders", {{2, 3, 2}, {1, 1, 0}, {0, 2, 1}}, 1},
        {"stage ids of a later chapter", {{14, 0, 3}, {12, 0, 1}, {11, 0, 0}, {13, 0, 2}}, 11},
        {"both, mixed", {{9, 0, 3}, {0, 7, 2}, {5, 0, 1}, {40, 2, 0}}, 2},
    };
    Visit visit;
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        ReactionObjOnStageMapMgr::Create(MapOf(each.markers), each.startKey);
        EXPECT_THAT(Car().position(), IsAt(Vec3(0)));
        const Marker& goal = each.markers.front();
        EXPECT_EQ(DriveEast(goal.order, goal.stage), goal.stage);
        EXPECT_THAT(Car().position(), IsAt(Vec3(goal.x, 0, 0)));
    }
    // Each round created its actors anew in the same lobby, so a single car shows that the earlier
    // ones were removed.
    EXPECT_EQ(engine::Scene::FindComponents<CharacterOnStageMap>().size(), 1u);
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(Path, ADriveToWhatIsNoReachedStageIsNotReported) {
    Visit visit;
    ReactionObjOnStageMapMgr::Create(MapOf({{1, 1, 0}, {0, 2, 1}, {2, 3, 2}}), 1);
    // The marker of order 2 belongs to no stage, and the one of order 3 is passed as not usable.
    // The car drives to both and ends at x 2, yet the callback stays silent.
    EXPECT_EQ(DriveEast(2, 0), 0);
    EXPECT_EQ(DriveEast(3, 2, false), 0);
    EXPECT_THAT(Car().position(), IsAt(Vec3(2, 0, 0)));
}

TEST(Path, ADamagedCopyOfAMapLeadsToTheTitleOnce) {
    // Stops at the title, so that the damaged copy is in place before the lobby first needs the
    // map.
    Visit visit({}, Visit::StopAt::title);
    for (const char* damaged : {"0|Test@b:1|mi|one,two", "0|Test@c:1|mi|0,0,0|1"}) {
        engine::Files::Write("map/1", damaged);
        visit.Tap("btnStart");
        visit.Until("scene Lobby");
        visit.Until("scene Title");
        // Reading the complaints must also clear them, as the last check of this test expects
        // none.
        EXPECT_THAT(Visit::Complaints(), Contains(HasSubstr("the map 1 cannot be played"))) << damaged;
        visit.Until("opened login");
    }
    // No good map is written back here, so this works only if the damaged copy is no longer used.
    visit.EnterLobby();
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(Path, ASlopeWithoutAMarkerIsSkipped) {
    Visit visit;
    PutContent("map/99", "0|Test@c:1|mi|0,0,0|1@c:2|mi|1,0,0|1@2:3|eT|1,0.25,0|0|0,2,2@2:4|eT|3,0,0|0|0,1,1");
    const DMap map(Dict{{"id", "99"}});
    StageBlocks stages;
    StageMapBuilder::Build(Object::Create("Elsewhere"), map, [&](Ref<Object>, StageBlocks built) { stages = built; });
    // Build hands over the stages through its callback, which may come some frames later, so the
    // filled list is the sign that it is done.
    ASSERT_TRUE(visit.WaitFor([&] { return !stages.empty(); }));

    EXPECT_THAT(Visit::Complaints(), ElementsAre(HasSubstr("no path which is same with slope")));
    ASSERT_EQ(stages.size(), 2u);
    EXPECT_EQ(stages[0]->StageID, 1);
    // The slope itself is still built, as a sibling of the stage; only its part in the path is
    // left out.
    EXPECT_TRUE(stages[1]->object().FindChild("../Slope"));
}
