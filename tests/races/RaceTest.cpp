#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/stage/LapManager.h"
#include "races/RaceRun.h"
#include "server/requests/RequestRaceClear.h"
#include "ui/PopupControl.h"
#include "ui/ingame/hud/PanelGameUiRace.h"
#include "ui/ingame/racers/WidPvpRank.h"

using enum PlimboEventType;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// One corner, and the finish.
SmallMap ShortTrack(Vec3* corner) {
    SmallMap map;
    *corner = map.Road(5).here();
    return map.Right().Road(6).Finish();
}

/// Of the track above: a ghost that turns at 2 s and is in at `seconds`.
Recording Rival(float seconds, int car = 1) {
    const std::string start = "9.8|0.91|6|2.7|1.5|1,1,1,1,1|3|5|0.25,0,0|1.78|2|1.06,1.08,1.12,1.19|";
    return {fmt::format("0|{0}|{0}|x|0@1|{1}|0@e|0,0,-5|2.7|1|1|0|2.7,2.7,0,0,3,1,1|0,0,0|2@2|-6.7,0,-5|{2}@", car,
                        start, seconds),
            seconds};
}

std::vector<std::string> Places(const RaceRun& run) {
    std::vector<std::string> places(run.manager().userCars.size());
    for (const auto& tag : run.mode().ctlBaseUI.As<PanelGameUiRace>()->pvpRank->sprUsers) {
        if (tag->object().activeSelf()) places.at(tag->rank - 1) = tag->sprFrame->activeSelf() ? "me" : "ghost";
    }
    return places;
}

}  // namespace

TEST(Race, TheListTheResultAndTheReportAgreeOnThePlace) {
    Vec3 corner;
    const SmallMap map = ShortTrack(&corner);
    RaceRun run(map, {Rival(3), Rival(3.5f), Rival(9), Rival(30)});
    run.TapAt(corner);
    ASSERT_TRUE(run.Until(INGAME_CLEAR));
    EXPECT_NEAR(run.mode().mgrLap->time(), 4.5f, 0.5f);

    EXPECT_EQ(Game.result->rank, 3);
    EXPECT_THAT(Places(run), ElementsAre("ghost", "ghost", "me", "ghost", "ghost"));
    const std::vector<std::string> order = engine::Split(RequestRace5Clear::GetRankResult_race5(), "|");
    ASSERT_EQ(order.size(), 5);
    EXPECT_THAT(order[0], HasSubstr(",1,3."));
    EXPECT_THAT(order[2], testing::StartsWith(G.ME->uid + ",1,"));
    EXPECT_THAT(order[3], HasSubstr(",0,"));
    EXPECT_THAT(Game.result->ghost, testing::MatchesRegex("0\\|1\\|1\\|.*@2\\|[^@]*@"));
}
