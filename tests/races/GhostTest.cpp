#include "constants/Constants.h"
#include "engine/object/ComponentClasses.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/stage/LapManager.h"
#include "races/RaceRun.h"

using enum PlimboEventType;
using testing::IsEmpty;

namespace {

using enum TYPE_GHOST_ACTION;

/// Where the player's car was in each frame of the lap.
class Diary : public engine::Component {
public:
    void OnLateFrame() override {
        const CarActor& car = *object().Get<CarActor>();
        if (!car.cancelUpdate()) places.emplace_back(car.ctlGame->mgrLap->time(), car.pos());
    }

    static inline std::vector<std::pair<float, Vec3>> places;
};

/// From the nearest place where the driver was within a twentieth of a second.
float DistanceFromDriver(float time, Vec3 place) {
    float nearest = 999;
    for (const auto& [then, there] : Diary::places) {
        if (std::abs(then - time) <= 0.055f) nearest = std::min(nearest, glm::distance(place, there));
    }
    return nearest;
}

struct Drive {
    const char* name;
    SmallMap map;
    std::function<void(RaceRun&)> drive;
};

/// In the snow, which the recording does not mention.
Drive Clean() {
    SmallMap map;
    map.weather = static_cast<int>(TYPE_WEATHER::snow);
    std::vector<Vec3> taps{map.Road(6).here()};
    taps.push_back(map.Right().Road(4).here());
    taps.push_back(map.Left().Road(4).here());
    taps.push_back(map.Gap(1).Road(5).here());
    taps.push_back(map.Left().Road(2).Slope(2, 2).Road(4).here());
    taps.push_back(map.Right().Road(3).Slope(2, -2).Road(3).here());
    map.Left().Road(4);
    const Vec3 edge = map.here();
    map.Gap(2).Road(5).Finish();
    return {"clean", map, [=](RaceRun& run) {
                for (const Vec3& tap : taps) run.TapAt(tap);
                run.TapAt(edge);
                RunSeconds(0.28);
                run.Tap();
            }};
}

/// Every turn but the first is bad, and one is missed.
Drive Careless() {
    SmallMap map;
    const Vec3 first = map.Road(5).here();
    const Vec3 early = map.Right().Road(5).here();
    const Vec3 late = map.Left().Road(5).here();
    const Vec3 missed = map.Left().Road(2).Flag().Road(5).here();
    map.Right().Road(8).Finish();
    const auto& ways = Constants::DIRECTIONS;
    return {"careless", map, [=](RaceRun& run) {
                run.TapAt(first);
                run.TapAt(early - ways[1] * 0.6f);
                run.TapAt(late + ways[0] * 0.6f);
                run.DriveTo(missed);
                ASSERT_TRUE(run.Until(GAME_RESUME));
                run.TapAt(missed);
            }};
}

/// A warp, a stop, a Fever and a giant.
Drive Signs() {
    SmallMap map;
    const Vec3 corner = map.Road(5).here();
    const Vec3 warp = map.Right().Road(4).here();
    map.Gap(4).Rise(1).Road(1).Put({'m', "P_Sign_04_TransportTarget", "-"});
    map.Put({.code = 'm', .name = "P_Sign_04_Transport", .tail = "JS," + map.lastUid(), .offset = {0, -1, -5}});
    const Vec3 stop = map.Road(4).Sign("P_Sign_05_Pause").here();
    const Vec3 last = map.Road(8).here();
    map.Left().Road(8).Finish();
    return {"signs", map, [=](RaceRun& run) {
                run.TapAt(corner);
                run.TapAt(warp);
                run.TapAt(stop);
                RunSeconds(0.7);
                run.Tap();
                run.car().OnSign_Fever(1);
                run.car().UseItem(TYPE_ITEM::giant, 0.8f);
                run.TapAt(last);
            }};
}

}  // namespace

TEST(Ghost, ReadsEveryRecord) {
    const auto jump = GhostHistory::Read("a|1.5,0,-2|3.25").value();
    EXPECT_EQ(jump.actionType, actJump1);
    EXPECT_EQ(jump.actionTime, 3.25f);
    EXPECT_EQ(jump.actionPos, Vec3(1.5f, 0, -2));

    const auto turn = GhostHistory::Read("e|0,0,1|1.2|3|-1|4|7.5").value();
    EXPECT_EQ(turn.turnParam->amount, 1);
    EXPECT_EQ(turn.turnParam->dirIdx, 3);
    EXPECT_EQ(turn.turnParam->comboCount, 4);
    EXPECT_EQ(turn.moveParam->speed, 0);
    EXPECT_FALSE(turn.jumpParamP);
    const auto first = GhostHistory::Read("e|0,0,1|1.2|3|1|0|1,2,3,4,2,6,7|1,2,3|7.5").value();
    EXPECT_EQ(first.moveParam->gearIdx, 2);
    EXPECT_EQ(first.jumpParamP->downSpeedMax, 3);

    EXPECT_TRUE(GhostHistory::Read("d|0,0,1|1|2").value().pauseParam->pause);
    EXPECT_EQ(GhostHistory::Read("d|0,0,1|0|0.8|1,2,3,4,0,6,7|2").value().moveParam->acc, 7);
    EXPECT_EQ(GhostHistory::Read("D|0,0,1|0|2.5|3.1|9").value().timeSpeedMax->speedMax, 2.5f);
    EXPECT_EQ(GhostHistory::Read("a|2|1").value().actionPos, Vec3(0, 180, 0));
}

TEST(Ghost, ADamagedRecordIsNoRecord) {
    for (const char* record :
         {"", "?|0,0,0|1", "a|0,0,0|soon", "a|0,0|1", "a|nan,0,0|1", "a|0,0,0|inf", "e|0,0,0|1|4|1|0|1",
          "e|0,0,0|1|-1|1|0|1", "e|0,0,0|1", "e|0,0,0|1|3|1|0|1,2,3,4,9,6,7|1,2,3|1", "z|0,0,0|1E+30|2|1",
          "g|0,0,0|0,0,0|0,0,0|1|-5|2", "1|9.8|0.91|6|fast|1.5|1,1,1,1,1|3|5|0.25,0,0|1.78|2|1,1,1,1||0",
          "1|9.8|0.91|6|2.7|1.5|1,1,1,1,1|-1|5|0.25,0,0|1.78|2|1,1,1,1||0", "1|9.8|0"}) {
        EXPECT_FALSE(GhostHistory::Read(record)) << record;
    }
}

TEST(Ghost, DrivesAsItsDriverDidAtAnyFrameRate) {
    engine::RegisterComponents<Diary>();
    for (const Drive& each : {Clean(), Careless(), Signs()}) {
        SCOPED_TRACE(each.name);
        RestartSession();
        Recording recording;
        {
            RaceRun run(each.map, {});
            Diary::places.clear();
            run.car().object().Add<Diary>();
            each.drive(run);
            ASSERT_TRUE(run.Until(INGAME_CLEAR));
            recording = LastRecording();
        }
        for (const int rate : {20, 30, 60, 144}) {
            SCOPED_TRACE(rate);
            RestartSession();
            RaceRun run(each.map, {recording}, rate);
            run.car().ctlParam->ProcPause(true);  // the player only watches
            const CarGhost& ghost = run.ghost();
            float farthest = 0;
            ASSERT_TRUE(run.Until(
                [&] {
                    const float time = run.mode().mgrLap->time();
                    if (ghost.isPassedFirstAction) farthest = std::max(farthest, DistanceFromDriver(time, ghost.pos()));
                    return ghost.isFinish;
                },
                60));
            EXPECT_NEAR(ghost.lapTime, recording.seconds, 0.1f);
            EXPECT_LT(farthest, 0.15f);
            EXPECT_THAT(run.vibrations, IsEmpty());
        }
    }
}
