/*
 * Races the player against scripted ghosts on a short track and checks places, result, report and
 * the way out. The player needs about 4.5 s and one tap at the corner, so the seconds given to
 * Rival decide who is ahead. RaceRun returns after the countdown; a test then taps, harms or
 * pauses the car and runs the clock until the event it expects.
 */
#include "engine/object/Layers.h"
#include "engine/platform/Device.h"
#include "engine/time/Time.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/stage/LapManager.h"
#include "races/RaceRun.h"
#include "scenes/looks/shadows/ShadowProjector.h"
#include "server/requests/RequestRaceClear.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"
#include "ui/ingame/hud/PanelGameUiRace.h"
#include "ui/ingame/racers/WidPvpRank.h"

using enum PlimboEventType;
using testing::Contains;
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
    // The finish time goes both into the text and into the Recording's own time, so the two agree.
    // The car number is written twice.
    const std::string start = "9.8|0.91|6|2.7|1.5|1,1,1,1,1|3|5|0.25,0,0|1.78|2|1.06,1.08,1.12,1.19|";
    return {fmt::format("0|{0}|{0}|x|0@1|{1}|0@e|0,0,-5|2.7|1|1|0|2.7,2.7,0,0,3,1,1|0,0,0|2@2|-6.7,0,-5|{2}@", car,
                        start, seconds),
            seconds};
}

// Ranks count from 1, so rank 3 fills index 2. The tag with its frame on is the player's. A place
// that no active tag claims stays an empty string, so a doubled rank shows up as a gap, and at()
// throws for a rank beyond the number of cars.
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
    // With the player in at about 4.5 s, the ghosts of 3 and 3.5 s are ahead and those of 9 and 30
    // s are still driving. That makes rank 3 of five.
    RaceRun run(map, {Rival(3), Rival(3.5f), Rival(9), Rival(30)});
    run.TapAt(corner);
    ASSERT_TRUE(run.Until(INGAME_CLEAR));
    EXPECT_NEAR(run.mode().mgrLap->time(), 4.5f, 0.5f);

    EXPECT_EQ(Game.result->rank, 3);
    EXPECT_THAT(Places(run), ElementsAre("ghost", "ghost", "me", "ghost", "ghost"));
    const std::vector<std::string> order = engine::Split(RequestRace5Clear::GetRankResult_race5(), "|");
    ASSERT_EQ(order.size(), 5);
    // The entries follow the places: the first is the 3 s ghost, marked 1 with its time, and the
    // fourth is the 9 s ghost, marked 0 because it is not in yet.
    EXPECT_THAT(order[0], HasSubstr(",1,3."));
    EXPECT_THAT(order[2], testing::StartsWith(G.ME->uid + ",1,"));
    EXPECT_THAT(order[3], HasSubstr(",0,"));
    EXPECT_THAT(Game.result->ghost, testing::MatchesRegex("0\\|1\\|1\\|.*@2\\|[^@]*@"));
}

TEST(Race, WhoDoesNotArriveIsLastAndLeavesNoRecording) {
    Vec3 corner;
    const SmallMap map = ShortTrack(&corner);
    RaceRun run(map, {Rival(20), Rival(21), Rival(22)});
    run.TapAt(corner);
    // The last of its energy takes it just over the line.
    EnergyParam& energy = *run.car().ctlParam->energy;
    // Taking away exactly what remains leaves zero. The lap end is dispatched before another frame
    // runs, so the car is at the line with nothing left.
    energy.Incr(-energy.remains);
    G.DispatchEvent(EventCreator::LapEndEvent(run.carPosition()));
    EXPECT_THAT(Places(run), ElementsAre("ghost", "ghost", "ghost", "me")) << "though it was the first at the line";
    RunSeconds(1);

    // One second is enough for either outcome to be announced. Exactly one event may come, and it
    // must be the failure.
    EXPECT_EQ(run.Only({INGAME_CLEAR, INGAME_FAIL}), std::vector{INGAME_FAIL});
    EXPECT_EQ(Game.result->rank, 4);
    EXPECT_THAT(Game.result->ghost, IsEmpty());
}

TEST(Race, NoDeathIsAVictoryHoweverFewTheGhosts) {
    Vec3 corner;
    const SmallMap map = ShortTrack(&corner);
    RaceRun run(map, {Rival(20)});
    run.car().ProcDead(TYPE_GAMEOVER::exit);
    // Two cars are in this race, yet the rank is 4: a rank counted from the cars present would be
    // 2 and could pass for a good place.
    EXPECT_EQ(Game.result->rank, 4);
    // The bar before the uid separates entries, so this also proves that the player is not first
    // in the report.
    EXPECT_THAT(RequestRace5Clear::GetRankResult_race5(), HasSubstr("|" + G.ME->uid + ",1,"));
}

TEST(Race, ADamagedRecordingCostsOneGhostAndOneLine) {
    Vec3 corner;
    const SmallMap map = ShortTrack(&corner);
    Recording lost = Rival(5);
    // Three different kinds of damage follow: a direction that does not exist, a first section cut
    // out up to the next one, and a car number that is unknown. Each has to cost its own ghost and
    // one complaint, and leave the sound 3 s ghost racing.
    lost.ghost.replace(lost.ghost.find("|1|1|0|"), 7, "|7|1|0|");  // there is no such direction
    Recording headless = Rival(5);
    headless.ghost.erase(headless.ghost.find("@1|"), headless.ghost.find("@e|") - headless.ghost.find("@1|"));
    const Recording unheardOf = Rival(5, 12345);
    RaceRun run(map, {Rival(3, 2), lost, headless, unheardOf});
    EXPECT_THAT(TakeComplaints(), Contains(HasSubstr("its recording is damaged")).Times(3));
    EXPECT_EQ(run.manager().ghosts.size(), 1);
    // The stage's ghost count must shrink along with the list. The player then comes second,
    // behind the one ghost that is left.
    EXPECT_EQ(G.LOBBY_RAC->stage->ghostMax, 1);
    run.TapAt(corner);
    ASSERT_TRUE(run.Until(INGAME_CLEAR));
    EXPECT_EQ(Game.result->rank, 2);
}

TEST(Race, AGhostFadesInThePlayersWayAndHasItsOwnPlaceAndLayer) {
    Vec3 corner;
    const SmallMap map = ShortTrack(&corner);
    RaceRun run(map, {Rival(8), Rival(9)});
    // The player's car is held at the start, so the ghost begins on top of it and the gap grows by
    // the ghost's driving alone.
    run.car().ctlParam->ProcPause(true);
    const CarGhost& ghost = run.ghost();
    RunSeconds(0.3);
    EXPECT_LT(ghost.currentAlpha, 0.5f);
    EXPECT_FALSE(ghost.shadow->object().activeSelf());
    ASSERT_TRUE(run.Until([&] { return glm::distance(ghost.pos(), run.carPosition()) > 1.6f; }));
    EXPECT_EQ(ghost.currentAlpha, 1);
    EXPECT_TRUE(ghost.shadow->object().activeSelf());
    // Ghosts are indexed from 0 here, but their own number starts at 1, and the layer name carries
    // that number.
    EXPECT_EQ(run.ghost(1).ghostIdx, 2);
    EXPECT_EQ(run.ghost(1).object().layer, engine::Layers::Index("CarGhost2"));
}

TEST(Race, AnOfflinePlayerMaySendTheResultLaterOrGiveUp) {
    Vec3 corner;
    const SmallMap map = ShortTrack(&corner);
    RaceRun run(map, {Rival(20)});
    run.TapAt(corner);
    engine::Device::Get().isOnline = false;
    ASSERT_TRUE(run.Until(INGAME_CLEAR));
    // The device stays offline, so trying again fails and the question must be back for the second
    // round. Only the refusal there leads to the title.
    for (const bool triesAgain : {true, false}) {
        RunSeconds(1);
        ASSERT_TRUE(PopupControl::GetTopErrorPopup());
        const Ref<CommonErrorPanel> question = PopupControl::GetTopErrorPopup();
        triesAgain ? question->OnClick_Yes() : question->OnClick_No();
        RunSeconds(0.5);
    }
    EXPECT_TRUE(run.Until([] { return bool(engine::Scene::Find("Title")); }));
}

TEST(Race, AReplayEndsWhenEveryGhostIsIn) {
    Vec3 corner;
    const SmallMap map = ShortTrack(&corner);
    RaceRun run(map, {Rival(3), Rival(5)}, 60, RaceRun::Kind::replay);
    // A replay has no car of the player's, so the two ghosts are all the cars there are.
    EXPECT_FALSE(run.mode().ctlCar);
    EXPECT_EQ(run.manager().userCars.size(), 2);
    EXPECT_NE(run.ghost(0).startTransform, nullptr);
    const double start = engine::Time::Now();
    Game.SetTimeScale(2);
    run.Until([&] { return run.manager().finished() == 1; });
    EXPECT_NEAR(run.mode().mgrLap->time(), 3, 0.05f);
    ASSERT_TRUE(run.Until([] { return bool(engine::Scene::Find("Lobby")); }));
    // The last ghost is in after 5 s of race time, which at double speed is 2.5 s on this clock.
    // The lap time above still counts race seconds.
    EXPECT_NEAR(engine::Time::Now() - start, 2.5, 0.3);
}

TEST(Race, TheStartingGridWaitsForTheRivalWhoHasYetToDrive) {
    Vec3 corner;
    const SmallMap map = ShortTrack(&corner);
    RaceRun run(map, {Rival(20)}, 60, RaceRun::Kind::challenge);
    // RaceRun empties the first rival's recording for a challenge, so no ghost drives and the
    // player is first of one.
    EXPECT_THAT(run.manager().ghosts, IsEmpty());
    run.TapAt(corner);
    ASSERT_TRUE(run.Until(INGAME_CLEAR));
    EXPECT_EQ(Game.result->rank, 1);
}
