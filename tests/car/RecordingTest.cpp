/*
 * Checks the text that a drive is recorded in and how a ghost's setting is read back from it. One
 * test acts through a whole run and compares the outline of its records, in order. The other gives
 * start records to the ParamControl of a second car and compares what it writes out again, so that
 * writing and reading must agree.
 */
#include "car/CarRun.h"
#include "engine/base/Text.h"
#include "engine/object/ComponentClasses.h"
#include "model/settings/VQSettings.h"
#include "play/ghosts/GhostRecorder.h"
#include "storage/ResourceAssetProvider.h"

using enum PlimboEventType;
using testing::ElementsAre;

namespace {

void RecordEveryMode() {
    for (GameRuleItemInfo& rule : VQSettings::instance().rule.rules) rule.useGhostRecorder = true;
}

/// Each record's key and how many fields follow it, with the time.
std::vector<std::string> Outline(const std::string& ghost) {
    std::vector<std::string> outline;
    for (const std::string& record : engine::Split(ghost, "@")) {
        // The first character is the key and the bars are counted: "114" below is key 1 followed
        // by 14 fields, and "22" is key 2 with two.
        if (!record.empty()) outline.push_back(fmt::format("{}{}", record[0], std::ranges::count(record, '|')));
    }
    return outline;
}

/// A car that nobody drives, as a ghost's begins.
CarControl& BareCar(const CarRun& run) {
    // The class must be registered before Add can attach it to the new object.
    engine::RegisterComponents<CarControl>();
    CarControl& car = *Zelkin::ResourceAssetProvider::CreateSceneObject("Game/Car")->Add<CarControl>();
    car.Init(&run.mode(), run.car().startTransform, nullptr);
    return car;
}

}  // namespace

TEST(Recording, HoldsAllThatTheCarDid) {
    SmallMap map;
    const Vec3 first = map.Road(5).here();
    const Vec3 second = map.Right().Road(3).here();
    CarRun run(map.Left().Road(7).Finish(), {.onReply = RecordEveryMode});
    run.Tap();
    run.Tap();
    run.TapAt(first);
    run.TapAt(second);
    run.car().OnSign_Pause(true);
    run.car().OnSign_Pause(false);
    run.car().OnSign_Fever(0.1f);
    ASSERT_TRUE(run.Until(FEVER_END));
    run.car().JumpCustom(2, 1);
    run.car().JumpPress();
    run.car().DoAction_Center();
    run.car().Revive(TYPE_REVIVE::none);
    run.car().OnGameOver(true);
    run.car().JumpPress();

    EXPECT_THAT(Outline(run.car().ghostRec->GetGhostData()),
                ElementsAre("04", "114", "a2", "b2", "e8", "e6", "d3", "d5", "B3", "B4", "c4", "i4", "h5", "g6", "22"));
}

TEST(Recording, AGhostTakesTheSettingOfItsStartRecord) {
    CarRun run(StraightRoad(12));
    ParamControl& ghost = *BareCar(run).ctlParam;

    ghost.InitGhost("");
    EXPECT_EQ(ghost.ToString(), "9.8|0.91|6|2.3|1.5|1,1,1,1,1|3|5|0.25,0,0|1.78|2|1.06,1.08,1.12,1.19|");
    const std::string other = "9|0.8|8|3.1|1.2|5,4,3,2,1|4|6|0.5,0.1,0|2|3|1,2,3,4|";
    ghost.InitGhost("1|" + other + "|0");
    // What was read is written out again unchanged, so the order of the fields must be the same
    // both ways.
    EXPECT_EQ(ghost.ToString(), other);
    // The ghost has its own energy and must not write it into the shared Game, which belongs to
    // the car that is driven.
    EXPECT_EQ(Game.carEnergy, 6);

    ghost.InitGhost("1|9|0.8|8|3.1|1.2|5,4|4|6|0.5|2|3|1,2,3,4,5||0");  // lists of the wrong length
    // A list that is too short or too long is replaced as a whole by its default, while the single
    // numbers around it are kept.
    EXPECT_THAT(ghost.ToString(), testing::EndsWith("|3.1|1.2|1,1,1,1,1|4|6|0.25,0,0|2|3|1.06,1.08,1.12,1.19|"));

    ghost.move->Sync(run.param().move->ToSyncParam());
    ghost.jump->Sync(run.param().jump->ToSyncParam());
    EXPECT_EQ(ghost.ToSyncParam(), run.param().ToSyncParam());

    // Unlike such a list, a record with missing fields or with a word in place of a number is
    // refused.
    EXPECT_ANY_THROW(ghost.InitGhost("1|9.8|0.91|6"));
    EXPECT_ANY_THROW(ghost.InitGhost("1|9|0.8|8|fast|1.2|5,4,3,2,1|4|6|0.5,0.1,0|2|3|1,2,3,4||0"));
}
