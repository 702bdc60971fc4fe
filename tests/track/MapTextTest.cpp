/*
 * Feeds track and lobby text to the parser and compares what comes out. Records are parted by '@'
 * and their fields by '|', and the road path follows '#'. The first tests hand well-formed text to
 * the decoders piece by piece. The last one gives whole texts to CheckTrackText and
 * CheckLobbyText: a few that must pass, then a table of damaged ones whose FormatError must name
 * the trouble. Head brings records 0 and 1, so a record appended to it is record 2.
 */
#include "constants/Constants.h"
#include "engine/base/Text.h"
#include "support/Testing.h"
#include "track/signs/tutorial/GameTutorialInfo.h"
#include "track/text/BuilderUtil.h"
#include "track/text/MapCheck.h"
#include "track/text/MapObjects.h"

namespace {

using testing::ElementsAre;

const std::string Head = "0|s|rain|2|bgm||-1@1|PO_BG_Land_C01|0,0,0@";

// Each storey is the child of the one before.
std::string Tower(int storeys) {
    // Tower(3) gives e:0, e:1:0 and e:2:1. Parents come first, because an e record is refused when
    // its parent is not built before it.
    std::string records = "e:0|k|0|0";
    for (int storey = 1; storey < storeys; ++storey) records += fmt::format("@e:{}:{}|k|0|0", storey, storey - 1);
    return records;
}

TEST(MapText, FallsIntoRecordsAndARoadPath) {
    // The blank piece between two separators yields no record, and the line break after the last
    // record is trimmed. In the path, the empty middle of "0,,5" reads as 0, and what follows the
    // second '#' is ignored.
    const std::string text = Head + " \n @b:1|k|0,0,0|0|1|\n@#0,0,0|0@\n0,,5|1\n#a remark";
    const std::vector<std::string> records = BuilderUtil::ParseMapData(text);
    ASSERT_THAT(records, ElementsAre("0|s|rain|2|bgm||-1", "1|PO_BG_Land_C01|0,0,0", "b:1|k|0,0,0|0|1|"));
    EXPECT_TRUE(BuilderUtil::IsRoad(records[2]) && BuilderUtil::IsLobbyBlock(records[2]));

    const MapHeader header = MapHeader::Decode(records[0]);
    EXPECT_EQ(std::tuple(header.weather, header.laps, header.bgm, header.ambientSound),
              std::tuple(TYPE_WEATHER::rain, 2, "bgm", -1));
    // A background with a single field decodes to nothing instead of throwing.
    EXPECT_FALSE(MapBackground::Decode("1"));

    const std::vector<RoadPoint> path = RoadPoint::DecodePath(BuilderUtil::GetRoadPath(text));
    ASSERT_EQ(path.size(), 2u);
    EXPECT_EQ(std::pair(path[1].pos, path[1].direction), std::pair(Vec3(0, 0, 5), 1));
    EXPECT_EQ(BuilderUtil::GetRoadPath(Head), "");
}

TEST(MapText, EachKindReadsItsOwnTail) {
    // A lone 1 as rotation is one quarter turn, so 90 degrees about y. The face key 9 unfolds into
    // five flags, 01001, which is 9 in binary. The name k is looked up in the key table, while
    // P_Own below is kept as it stands.
    const auto ground = MapObjBlockGround::Decode("a:7|k|1,2,3|1|1|9");
    EXPECT_EQ(std::tuple(ground.uid, ground.name, ground.pos, ground.rot, ground.useCollider, ground.faces),
              std::tuple("7", Constants::TEMPLATE_KEY_TO_NAME().at("k"), Vec3(1, 2, 3), Vec3(0, 90, 0), true, "01001"));

    // A lone number counts as quarter turns even in the place of the position, so 2 becomes (0,
    // 180, 0); the short 0 used in other records is still the origin. The word "true" does not
    // switch the collider on, as 1 does.
    const auto road = MapObjBlockRoad::Decode("b:9:4|P_Own|2||true|");
    EXPECT_EQ(std::tuple(road.parentUid, road.name, road.pos, road.useCollider, road.faces),
              std::tuple("4", "P_Own", Vec3(0, 180, 0), false, ""));

    // After the three flags comes the number of routes, then one field for each. The second
    // argument of Decode decides whether they are read: with false the list stays empty although
    // the record holds two.
    constexpr char Holder[] = "z:h1|holder|0,0,0|0|1,0,1|2|0,1,0,0,2,0|0.5,1,3,1,0,0";
    const auto holder = MapObjBlockMovingHolder::Decode(Holder, true);
    EXPECT_TRUE(holder.isPlatform && !holder.yoyoInverse && holder.playOnce);
    EXPECT_EQ(MovingBlockParam::Encode(holder.routes.at(1)), "0.5,1,3,1,0,0");
    EXPECT_TRUE(MapObjBlockMovingHolder::Decode(Holder, false).routes.empty());

    // The six parameters share one field; each field after it is a way point.
    const auto obstacle = MapObjObstacle::Decode("j:1|k|0|0|1,0,CatmullRom,1,Yoyo,4|0|1,0,0");
    EXPECT_EQ(obstacle.wpParam.size(), 6u);
    EXPECT_THAT(obstacle.wpPoints, ElementsAre(Vec3(0), Vec3(1, 0, 0)));
    EXPECT_EQ(MapObjCollider::Decode("o:1|k|0|0|0,1,0|2,2,2").size, Vec3(2));
    EXPECT_EQ(MapObjLobbyContainer::Decode("3:1|4,0,0|3").rot, Vec3(0, 270, 0));
    EXPECT_EQ(BuilderUtil::DecodeRotation("0,90,0"), Vec3(0, 90, 0));
}

TEST(MapText, ALessonHasStepsAndPerhapsAnArrow) {
    const std::string steps = "AT,0,1,1,4,2,I,10,5,ONE,15,2,1,0,1.5,0.25,1,0.5,3,1,I,0,0,TWO,0,0,0,1,1,0,0,0,0,0";
    const TutorialLesson lesson = TutorialLesson::Decode(engine::Split(steps + ",A,3,1,2,3,1", ","));
    EXPECT_TRUE(!lesson.gamePause && lesson.deactive && lesson.cancelBlockTouch);
    EXPECT_EQ(std::pair(lesson.group, lesson.endAction), std::pair(4, TYPE_GAME_TUTORIAL_ACTION::clickFever));
    EXPECT_EQ(std::tuple(lesson.arrowType, lesson.arrowPos, lesson.arrowRot),
              std::tuple(TYPE_TUTORIAL_ARROW::jump1, Vec3(1, 2, 3), Vec3(0, 90, 0)));

    using enum TYPE_GAME_TUTORIAL_POS;
    const GameTutorialInfo& step = lesson.infos.at(0);
    EXPECT_EQ(std::tuple(step.focusPos, step.textPos, step.pointerPos), std::tuple(tabPad, middleCenter, tabFever));
    EXPECT_EQ(std::tuple(step.animSpeed, step.repeatDelay, step.waitTime), std::tuple(1.5f, 0.25f, 0.5f));
    EXPECT_EQ(step.startAction, TYPE_GAME_TUTORIAL_ACTION::chargeFever);
    EXPECT_EQ(lesson.infos.at(1).message, "@TWO");

    // Kind 0 means no arrow, so reading stops there and the words after it do no harm.
    EXPECT_EQ(TutorialLesson::Decode(engine::Split(steps + ",A,0,never read", ",")).infos.size(), 2u);
}

TEST(MapText, WhatIsDamagedIsRefusedWithItsRecord) {
    // Gives PO_Own a template, so that the second text can name it without a key.
    PutContent("templates/GameKit/Obstacle/PO_Own.yaml", "tag: obstacle");
    CheckTrackText(Head + "m:3:2|k|0|0|AS,@m:1|k|0|0|SS,once,2,2,3@j:2|k|0|0|1,2,3,4,5,6,7@l:4|k|0|0|@p:5|k|0|0");
    // Some kinds may name a parent that comes later: n:1 hangs on j:2, and j:2 on z:3. The next
    // text even has two holders that are each other's parent. The name of a holder is not looked
    // up.
    CheckTrackText(Head + "n:1:2|k|0|0@j:2:3|PO_Own|0|0@z:3|any name|0|0|1,0,0|0");
    CheckTrackText(Head + Tower(9) + "@z:a:b|k|0|0|1,0,0|0@z:b:a|k|0|0|1,0,0|0");
    CheckLobbyText("anything@3:1|0|0@2:2|k|0|0|1,7@z:3|k|0|0");

    // The second half of a pair is a fragment of the message, not the whole. For parents, the
    // order of the text is not enough: e:3 comes after b:2 but is refused, because b:2 hangs on a
    // holder and so is not built yet. Of two records with the same uid, the later one is blamed. A
    // holder that claims 2000000000 routes fails at the first one missing.
    const std::pair<std::string, const char*> cases[] = {
        {"", "no record 0"},
        {"<html>Not found</html>", "record 0"},
        {"0|s|hail|1|||-1@1", "'hail' is none of the known kinds"},
        {"0|s|0|1|||-1@1|bg", "record 1"},
        {Head + "b:1|k|0|0|1", "record 2 (b:1|k|0|0|1): a field is missing"},
        {Head + "a:1|k|0|0|1|", "not a face key"},
        {Head + "e|k|0|0", "a field is missing"},
        {Head + "e:1|k|1,2|0", "record 2"},
        {Head + "e:1|k|NaN,0,0|0", "record 2"},
        {Head + "b:1|k|0,-2e9,0|0|1|", "'0,-2e9,0' is out of range"},
        {Head + "z:1|k|0|0|1,0,0|1|0,1,0,3e38,0,0", "'3e38' is out of range"},
        {Head + Tower(40), "it lies too deep"},
        {Head + "e:1|../../Scenes/Title|0|0", "not the name of a template"},
        {"0|s|0|1|../BGM||-1@1", "not the name of a tune"},
        {"0|s|0|1|||-1@1|PO_BG_Moon|0", "no template is called 'PO_BG_Moon'"},
        {Head + "j:1|PO_Unheard|0|0", "no template is called 'PO_Unheard'"},
        {Head + "e:1:2|k|0|0@e:2|k|0|0", "record 2 (e:1:2|k|0|0): '2' is not built before it"},
        {Head + "e:1:1|k|0|0", "'1' is not built before it"},
        {Head + "z:1|k|0|0|1,0,0|0@b:2:1|k|0|0|1|@e:3:2|k|0|0", "'2' is not built before it"},
        {Head + "o:1|k|0|0|0|0@m:2|k|0|0|JS,1", "'1' is not built before it"},
        {Head + "m:1|k|0|0|AT,1,1,0,0,0,I,0,5,KEY", "a field is missing"},
        {Head + "m:1|k|0|0|AT,1,1,0,0,0,X", "'X' is neither a step nor an arrow"},
        {Head + "m:1|k|0|0|AT,1,1,0,0,0,A,77,0,0,0,0", "'77' is none of the known kinds"},
        {Head + "e:1|k|0|0@e:1|k|0|0", "record 3 (e:1|k|0|0): its uid is taken"},
        {Head + "e:1:9|k|0|0", "no uid is '9'"},
        {Head + "m:1|k|0|0|ST,1,,8", "no uid is '8'"},
        {Head + "m:1|k|0|0|MT,1,2,KEY,soon", "'soon' is not a number"},
        {Head + "l:1|k|0|0|JR", "a field is missing"},
        {Head + "j:1|k|0|0|1,0,1,many,1,4", "'many' is not a whole number"},
        {Head + "z:1|k|0|0|1,0,0|2000000000|0,1,0,0,0,0", "a field is missing"},
        {Head + "#0,0,0|4", "the road path: '4' is not a direction"},
    };
    for (const auto& damage : cases) {
        // An exception of an unrelated type fails the case just as silence does, so a stray
        // library error cannot pass for a refusal.
        EXPECT_THAT([&] { CheckTrackText(damage.first); },
                    testing::ThrowsMessage<engine::FormatError>(testing::HasSubstr(damage.second)))
            << damage.first;
    }
}

}  // namespace
