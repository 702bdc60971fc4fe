/*
 * Checks how map text becomes objects in the scene. The fixture boots the game without a run, puts
 * two small templates in place and feeds hand-written records to the stage builder, the lobby
 * builder or their helpers; the tests then look objects up by path or by component. Further tests
 * load damaged maps through a StageRun, change the graphics quality during one, and try the shadow
 * manager by itself.
 */
#include "Boot.h"
#include "constants/Constants.h"
#include "engine/render/MeshRenderer.h"
#include "play/stage/StageSetting.h"
#include "track/TrackTesting.h"
#include "track/build/BuilderChapterMap.h"
#include "track/build/BuilderNormalTrack.h"
#include "track/build/DecoControl.h"
#include "track/build/InGameShadowManager.h"
#include "track/build/ItemStageMapBlock.h"
#include "track/build/ObjectFactories.h"
#include "track/items/FieldItemRandomBox.h"
#include "track/obstacles/movements/ObstacleMovingFollow.h"
#include "track/obstacles/movements/WaypointPath.h"
#include "track/obstacles/npc/NpcSigns.h"
#include "track/signs/SignRoadPathTrigger.h"
#include "track/signs/SignTeleport.h"

namespace {

using engine::Scene::Find;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

std::vector<std::string> NamesBelow(const std::string& path) {
    std::vector<std::string> names;
    for (const Ref<Object>& child : Find(path)->children()) names.push_back(child->name);
    return names;
}

// The builder alone, without a run.
class Builder : public testing::Test {
protected:
    void SetUp() override {
        Boot();
        Game.map = MakeChecked<DMap>(Dict{{"id", "1"}});
        Game.gameRule = MakeChecked<GameRuleItemInfo>();
        // The five children let a test see which sides a record removes.
        PutContent("templates/WorldKit/Road/P_Road_Test.yaml",
                   "{tag: road, components: {BoxCollider: }, children: {F: {}, R: {}, B: {}, L: {}, T: {}}}");
        // Obstacle sits on a child, so that the settings have to find it below the root.
        PutContent("templates/GameKit/Obstacle/PO_Test.yaml", "children: {Body: {components: {Obstacle: }}}");
    }

    void Build(const std::string& objects) {
        // The first test reads these header values back: snow, 3 laps, BGM_Farm and ambient sound
        // 2.
        const std::string text = "0|s|snow|3|BGM_Farm||2@1@m:0|P_Sign_00_StartPoint|0|0|S@" + objects;
        Object::Create("Builder")->Add<BuilderNormalTrack>()->Build(BuilderUtil::ParseMapData(text), text,
                                                                    [this](const std::string& path) { built = path; });
    }

    // Unset until the builder reports, so an empty path can be told from no report.
    std::optional<std::string> built;
};

// The road of uid 2 stands in the scene as soon as Build returns, while the two blocks with parent
// h and the report of the path come a frame later.
TEST_F(Builder, MakesWhatStandsAtOnceAndTheRestAFrameLater) {
    Build(
        "m:1|P_Sign_04_Transport|0|0|JS,3@b:2|P_Road_Test|1,2,3|1|0|a@b:3:h|P_Road_Test|5,0,0|0|1|@"
        "a:4:h|P_Road_Test|6,0,0|0|1|k@z:h|Ferry|4,1,0|1|1,0,0|0@o:5|Wall|0,1,0|0|0,0,1|2,2,2#0,0,0|0@0,0,-5|1");
    const StageSetting& setting = *Find("_Track")->Get<StageSetting>();
    EXPECT_EQ(std::tuple(setting.weather, setting.lapCount, setting.bgmName, setting.ambientSoundType),
              std::tuple(TYPE_WEATHER::snow, 3, "BGM_Farm", 2));
    const Object& road = *Find("_Road/P_Road_Test");
    EXPECT_THAT(road.position(), IsAt(Vec3(1, 2, 3)));
    // With a in its last field the road has lost F and B.
    EXPECT_THAT(NamesBelow("_Road/P_Road_Test"), ElementsAre("R", "L", "T"));
    EXPECT_FALSE(road.Get<engine::Collider>()->enabled());
    EXPECT_EQ(engine::Layers::Mask(Find("_Colliders/Wall")->layer), Constants::LAYER_FLOOR());
    // The wall stands at 0,1,0 and its box is moved by 0,0,1, which puts the centre at 0,1,1.
    EXPECT_THAT(Find("Wall")->Get<engine::Collider>()->bounds().center, IsAt(Vec3(0, 1, 1)));
    const Object& ferry = *Find("_Moving/Ferry");
    EXPECT_TRUE(ferry.childCount() == 0 && !built);

    RunFrames();
    EXPECT_EQ(built, "0,0,0|0@0,0,-5|1");
    EXPECT_EQ(std::pair(ferry.child(0).tag, ferry.child(0).childCount()), std::pair(std::string("moving"), 5));
    EXPECT_EQ(std::pair(ferry.child(1).tag, ferry.child(1).childCount()), std::pair(std::string("road"), 2));
    // A record's place counts in the world, not from its parent: the ferry stands at 4,1,0 and the
    // block still at 5,0,0.
    EXPECT_THAT(ferry.child(0).position(), IsAt(Vec3(5, 0, 0)));
    // The sign names uid 3, which comes after it in the text.
    EXPECT_EQ(StageRun::Near<SignTeleport>({})->exit.get(), &ferry.child(0));
    // The name counts from 1 and idx from 0, so the second path point is _RP_002 with idx 1.
    EXPECT_EQ(Find("_Track/_RP_002")->Get<SignRoadPathTrigger>()->idx, 1);
}

// The rule passes over coins: the coin of uid 3 goes, and with it the shadow whose parent is 3.
// The shadow with parent 4 stays, under the random box. The tutorial sign is left out too, and
// without a path there is no path trigger.
TEST_F(Builder, LeavesOutWhatTheRulesPassOverWithItsShadow) {
    Game.gameRule->passCoinItem = true;
    Build(
        "n:1:3|PF_Shadow06_50_1|0|0@n:2:4|PF_Shadow06_50_2|0|0@n:9|PF_Shadow06_50_3|0|0@f:3|PI_Coin|0|0@"
        "p:4|PI_ItemRandomBox|0|0|4@m:5|P_Sign_30_TutoTrigger|0|0|GT,1");
    RunFrames();
    // The build has finished, with an empty path because the text has no '#'.
    EXPECT_EQ(built, "");
    EXPECT_THAT(NamesBelow("_Item"), ElementsAre("PI_ItemRandomBox"));
    EXPECT_THAT(NamesBelow("PI_ItemRandomBox"), Contains("PF_Shadow06_50_2"));
    EXPECT_EQ(StageRun::Near<FieldItemRandomBox>({})->randomType, TYPE_RANDOM_ITEM::magnet);
    EXPECT_FALSE(Find("_Tutorial") || Find("_RP_001"));
}

TEST_F(Builder, HandsObstaclesAndTheirSignsTheirSettings) {
    for (const char* kind : {"TurnCross", "Pause", "JumpTrans", "JumpTransRand", "JumpTransEnd"}) {
        PutContent(fmt::format("templates/GameKit/Gizmos/G_NpcSign{}.yaml", kind),
                   fmt::format("components: {{NpcSign{}: }}", kind));
    }
    Build(
        "j:1|PO_Test|0|0|0,1,CatmullRom,3,Incremental,4|1,0,0|2,0,0|3,0,0@j:2|PO_Test|0|0|0,2,0.1,3,4,1,5,0.6,7,8,9@"
        "l:3|G_NpcSignTurnCross|0|0|TC,1,0,0,1@l:4|G_NpcSignPause|0|0|P,1.5,0,3,1,0.5@l:5|G_NpcSignJumpTrans|0|0|JS,8@"
        "l:6|G_NpcSignJumpTransRand|0|0|JR,7,8@l:7|G_NpcSignJumpTransEnd|7,0,0|0|@l:8|G_NpcSignJumpTransEnd|8,0,0|0|");
    RunFrames();
    const WaypointPath& path = *StageRun::Near<WaypointPath>({});
    // The path went to the child that has the Obstacle, not to the root.
    EXPECT_EQ(path.object().name, "Body");
    EXPECT_EQ(std::tuple(path.isRelative, path.isClosed, path.pathType, path.loopCount, path.loopType, path.duration),
              std::tuple(false, true, engine::Path::Kind::catmullRom, 3, engine::Loop::incremental, 4));
    EXPECT_EQ(path.points.size(), 3u);
    // The tail's eleven values all differ, so a setting read from the wrong field shows:
    // berserkDuration is the fifth, lazyDistance the seventh and lazyDelay the last.
    const ObstacleMovingFollow& chaser = *StageRun::Near<ObstacleMovingFollow>({});
    EXPECT_EQ(std::tuple(chaser.useBerserk, chaser.berserkDuration, chaser.lazyDistance, chaser.lazyDelay),
              std::tuple(false, 4, 5, 9));

    const NpcSignTurnCross& crossing = *StageRun::Near<NpcSignTurnCross>({});
    EXPECT_TRUE(crossing.xPlus && !crossing.xMinus && !crossing.zPlus && crossing.zMinus);
    const NpcSignPause& stop = *StageRun::Near<NpcSignPause>({});
    EXPECT_EQ(std::tuple(stop.waitTime, stop.useRandomPosition, stop.radius, stop.randomP),
              std::tuple(1.5, false, 3, 0.5));
    // The x of the two end signs equals their uid, so 8 proves which one was found.
    EXPECT_EQ(StageRun::Near<NpcSignJumpTrans>({})->jumpTo->object().position().x, 8);
    EXPECT_EQ(StageRun::Near<NpcSignJumpTransRand>({})->jumpTo.size(), 2u);
}

// The first record makes no road although it names one. After it come 30 records a frame: the
// first batch is the coin, the block inside the cloud, the cloud and 27 roads; 30 and 30 more make
// 57 and 87, and the last 11 complete the 98.
TEST_F(Builder, ALobbyMapComesInBatchesAndKeepsToItsOwnKinds) {
    std::string text = "b:first|P_Road_Test|0|0|1|@f:c|PI_Coin|0|0@2:s:h|P_Road_Test|0|0|1,12@z:h|Cloud|0|0";
    for (int block = 0; block < 98; ++block) text += fmt::format("@b:{}|P_Road_Test|{},0,0|0|1|", block, block);
    BuilderChapterMap& builder = *Object::Create("Builder")->Add<BuilderChapterMap>();
    Ref<Object> root;
    builder.onCompleteBuild = [&](Ref<Object> map) { root = map; };
    builder.OnLoadMapData(text);

    std::vector<int> roads;
    for (; !root && roads.size() < 9; RunFrames()) roads.push_back(Find("_Road")->childCount());
    EXPECT_THAT(roads, ElementsAre(27, 57, 87));
    EXPECT_EQ(Find("_Road")->childCount(), 98);
    // There is no _Item here, so the coin has been passed over.
    EXPECT_THAT(NamesBelow("_Track"), ElementsAre("_Moving", "_Sign", "_Road"));
    // The tail 1,12 leaves out the third number, which reads as 0.
    EXPECT_EQ(Find("Cloud")->GetBelow<ItemStageMapBlock>()->ToString(), "1,12,0");
    EXPECT_THAT(Find("Cloud")->GetAll<Component>(), testing::IsEmpty());

    root = nullptr;
    TakeComplaints();
    // Records count from 0, which makes the damaged one, behind x, record 1. The failed build does
    // not report, so root stays empty.
    builder.OnLoadMapData("x@2:1|k|0|0|1,twelve");
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("record 1 (2:1|k|0|0|1,twelve)")));
    RunFrames(2);
    EXPECT_FALSE(root);
}

TEST_F(Builder, ALobbyMapHasOneContainerThatMovesToTheLastRecord) {
    const Ref<Object> map = Object::Create("Map");
    BuilderUtil::Uids uids;
    // Both records get the same container: the second moves and turns it, and both uids lead to
    // it.
    const Ref<Object> container = BuilderUtil::CreateContainer("3:first|1,0,0|0", *map, &uids);
    EXPECT_EQ(BuilderUtil::CreateContainer("3:last|4,0,0|1", *map, &uids), container);
    EXPECT_THAT(container->position(), IsAt(Vec3(4, 0, 0)));
    EXPECT_THAT(container->forward(), IsAt(engine::Right));
    EXPECT_TRUE(uids.at("first") == container && uids.at("last") == container);
}

// Two records name the same absent template, yet the log gets one complaint. Find returns the
// object of the first.
TEST_F(Builder, WhatTheKeysListAndNobodyHasMadeStandsThereAsAParcel) {
    TakeComplaints();
    Build("e:1|PF_NTree014|1,2,3|0@e:2|PF_NTree014|4,5,6|0");
    EXPECT_THAT(Find("PF_NTree014")->position(), IsAt(Vec3(1, 2, 3)));
    EXPECT_TRUE(Find("PF_NTree014")->GetBelow<engine::MeshRenderer>());
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("no template 'AreaKit/Trees/PF_NTree014'")));
}

// Two templates of area2 give one entry. The container's name adds no bundle in spite of its a03,
// and the lobby's list has no gamekit/game1 for the minion.
TEST_F(Builder, NamesEachBundleThatAMapNeedsOnce) {
    const auto records = BuilderUtil::ParseMapData(
        "0|s|0|1|||-1@1@e:1|P_a02_grass02|0|0@e:2|P_a02_house_03|0|0@f:3|PI_Coin|0|0@j:4|PO_Boss_Minion_C01|0|0@"
        "z:5|P_a03_fountain|0|0|1,0,0|0");
    EXPECT_THAT(BuilderUtil::GetStageMapBundles(records), ElementsAre("areakit/area2", "gamekit/game1"));
    EXPECT_THAT(BuilderUtil::GetLobbyMapBundles(records), ElementsAre("areakit/area2"));
}

TEST(DamagedMaps, AreNamedInTheLogAndLeadBackToTheTitle) {
    // The header, the 1 and a road block are records 0 to 2, so the first case complains about
    // record 3.
    const std::string head = "0|s|0|1|||-1@1@b:1|P_Road_01_C01|0|0|1|@", start = "m:0|P_Sign_00_StartPoint|0|0|S@";
    const std::pair<std::string, const char*> cases[] = {
        {head + "e:2|P_a01_Nothing|0|0", "record 3 (e:2|P_a01_Nothing|0|0): no template"},  // at the door
        {head + "m:2|P_Sign_05_Pause|0|0|JS,1", "(m:2|P_Sign_05_Pause|0|0|JS,1): 'P_Sign_05_Pause' is no SignTeleport"},
        {head + "p:2|PI_ItemRandomBox|0|0|99", "(p:2|PI_ItemRandomBox|0|0|99): '99' is none"},
        {head, "no start sign"},
        {head + start + "m:2|P_Sign_14_Attack2|0|0|AS,", "'P_Sign_14_Attack2' has no boss to attack"},
        {head + start + "e:2|P_Sign_14_Attack|0|0", "'P_Sign_14_Attack' has no boss to attack"},
        {head + start + "q:2|GM_C01_001_Birds|0|0@m:3:2|P_Sign_00_EndPoint|0|0|-", "would vanish with 'GM_C01_001"},
    };
    for (const auto& [text, complaint] : cases) {
        RestartSession();
        // With None the constructor does not wait for a start event, which would throw on these
        // maps.
        StageRun run(text, {}, Event::None);
        EXPECT_TRUE(run.Until([] { return engine::Scene::Name() == "Title"; }, 5)) << text;
        EXPECT_THAT(TakeComplaints(), Contains(HasSubstr(complaint)));
    }
}

TEST(Decorations, FollowTheGraphicsQuality) {
    PutContent("templates/AreaKit/Trees/PF_NTreeTest.yaml", R"(
components:
  HeavyDeco: {effects: [Heavy]}
  ObjectLevelControl: {objectsHigh: [High], objectsNormal: [Normal], objectsLow: [Low], objectsVeryLow: [VeryLow]}
children: {Heavy: {}, High: {}, Normal: {}, Low: {}, VeryLow: {}, Shadow: {tag: objectShadow}})");
    StageRun run(SmallMap().Put({'e', "PF_NTreeTest"}).Road(3).Finish(), {.stage = 2}, Event::GAME_READY);

    // The levels are out of order on purpose of the check: 0.333 after 0 shows that a hidden part
    // comes back. Just under 1, at 0.995, the shadow alone is dropped.
    const std::pair<float, std::string> levels[] = {
        {1, "Heavy Normal Low VeryLow Shadow "},
        {0.995f, "Heavy Normal Low VeryLow "},
        {0.66f, "Low VeryLow "},
        {0, ""},
        {0.333f, "VeryLow "},
    };
    for (const auto& [level, expected] : levels) {
        G.DispatchEvent(EventCreator::ChangeGameQuality(level));
        std::string shown;
        for (const auto& part : Find("PF_NTreeTest")->children()) shown += part->activeSelf() ? part->name + " " : "";
        EXPECT_EQ(shown, expected) << level;
    }
}

// The spot moves out of the car to the manager and follows the car from there. That is why it can
// still be read after the car is destroyed, at the place where it last was.
TEST(ShadowManager, KeepsOneShadowUnderEachTargetAndSwellsItForAGiant) {
    const Ref<Object> car = Object::Create("Car"), spot = Object::Create("Spot", car);
    spot->SetLocalPosition({0, 2, 0});
    const Ref<ShadowProjector> projector = spot->Add<ShadowProjector>();
    InGameShadowManager::PlimboProjectorData giant(InGameShadowManager::AddPlimboShadow(projector, car));
    EXPECT_FALSE(InGameShadowManager::AddPetShadow(projector, car));
    EXPECT_EQ(spot->path(), "InGameShadowManager/PlimboShadow");

    car->SetPosition({3, 0, 0});
    giant.ChangeIntoGiant();
    RunFrames();
    EXPECT_THAT(spot->position(), IsAt(Vec3(3, 11.54f, 0)));
    EXPECT_GT(projector->orthographicSize, 0.4f);

    giant.Restore();
    RunFrames();
    car->DestroyNow();
    RunFrames();
    EXPECT_THAT(spot->position(), IsAt(Vec3(3, 2, 0)));
    EXPECT_EQ(projector->orthographicSize, 0.25f);
}

}  // namespace
