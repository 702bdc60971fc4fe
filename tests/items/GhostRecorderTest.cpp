/*
 * Checks the text a GhostRecorder makes of a run. Records are closed by '@' and their fields
 * parted by '|', with the key of the action first and the time last. One test formats single
 * records; the other drives a run, takes its text apart and then works Start, Pause and ClearData
 * by hand.
 */
#include "engine/base/Text.h"
#include "items/ItemRun.h"
#include "model/settings/VQSettings.h"
#include "play/car/looks/AnimationManager.h"
#include "play/ghosts/GhostRecorder.h"

namespace {

using enum TYPE_GHOST_ACTION;

TEST(GhostRecorder, WritesEachFormOfRecord) {
    using Record = GhostRecorder::RecordInfo;
    // Positions and times keep at most five decimals, so 12.345678 becomes 12.34568 and 2 stays 2.
    // The extra text goes before the time and may hold '|' itself, so the number of fields varies.
    const std::pair<Record, const char*> rows[] = {
        {{.type = Record::Type::Data, .actionType = gameInit, .data = "3|5|abc"}, "0|3|5|abc|0@"},
        {{.type = Record::Type::Pos, .actionType = actJump1, .time = 12.345678f, .pos = {1.234567f, 0, -3}},
         "a|1.23457,0,-3|12.34568@"},
        {{.type = Record::Type::Extra, .actionType = actPause, .time = 2, .pos = {0, 1, 0}, .extra = "0|1.5"},
         "d|0,1,0|0|1.5|2@"},
    };
    for (const auto& [record, text] : rows) EXPECT_EQ(record.Get(), text);
}

TEST(GhostRecorder, RecordsARunFromItsStartUntilItIsStopped) {
    SmallMap map;
    const Vec3 corner = map.Road(4).here();
    const auto askForAGhost = [] {
        for (auto& rule : VQSettings::instance().rule.rules) rule.useGhostRecorder = true;
    };
    ItemRun run(map.Right().Road(14).Finish(), {.onReply = askForAGhost});
    GhostRecorder& recorder = *run.car().ghostRec;
    run.TapAt(corner);
    RunSeconds(0.5);
    run.Tap();
    run.car().UseItem(TYPE_ITEM::giant, 0.5f);
    run.car().mgrAnimation->CreateTween_Reverse(0.8f);
    RunSeconds(1);
    recorder.Stop();
    // Comes after Stop, so it must add no ninth key below.
    run.Tap();

    const std::string text = recorder.GetGhostData();
    ASSERT_TRUE(text.ends_with('@'));
    const std::vector<std::string> records = engine::Split(text.substr(0, text.size() - 1), "@");
    std::string keys;
    std::vector<float> times;
    for (const std::string& record : records) {
        const std::vector<std::string> fields = engine::Split(record, "|");
        keys += fields.front();
        times.push_back(engine::ParseFloat(fields.back()).value());
    }
    ASSERT_EQ(keys, "01eaCWCX");
    EXPECT_THAT(records[5], testing::HasSubstr("|4|0.8|0|0|"));
    EXPECT_NEAR(engine::ParseFloat(engine::Split(records[6], "|").at(3)).value(), 0.5, 0.03);  // the giant's time
    EXPECT_EQ(times.front(), 0);
    EXPECT_TRUE(std::ranges::is_sorted(times));
    // The jump and the reverse tween start together, so the last record lies the tween's 0.8 s
    // after the fourth, the jump.
    EXPECT_NEAR(times.back() - times.at(3), 0.8, 0.04);

    recorder.ClearData();
    EXPECT_EQ(recorder.GetGhostData(), "");

    recorder.Start();
    // The jump added during the pause is dropped; actJumpX, keyed b, is the single record after
    // the second Start.
    recorder.Pause();
    recorder.AddAction(actJump1, Vec3(0));
    recorder.Start();
    recorder.AddAction(actJumpX, Vec3(0));
    EXPECT_THAT(recorder.GetGhostData(), testing::MatchesRegex("b[^@]*@"));
}

}  // namespace
