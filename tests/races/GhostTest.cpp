#include "constants/Constants.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/stage/LapManager.h"
#include "races/RaceRun.h"

using enum PlimboEventType;
using testing::IsEmpty;

namespace {

using enum TYPE_GHOST_ACTION;

/// Turns both ways, a hill, a gap and a double jump.
struct Course {
    Course() {
        Tap(map.Road(6));
        map.Right();
        Tap(map.Road(4));
        map.Left();
        Tap(map.Road(4));
        map.Gap(1).Road(5);
        Tap(map);
        map.Left().Road(2).Slope(2, 2).Road(4);
        Tap(map);
        map.Right().Road(3).Slope(2, -2).Road(3);
        Tap(map);
        map.Left().Road(8).Finish();
    }
    void Tap(const SmallMap& at) { taps.push_back(at.here()); }

    SmallMap map;
    std::vector<Vec3> taps;
};

/// Where the car was at each moment of the lap.
struct Track {
    void Note(float time, Vec3 place) { places.emplace_back(time, place); }
    Vec3 At(float time) const {
        const auto after = std::ranges::lower_bound(places, time, {}, &std::pair<float, Vec3>::first);
        if (after == places.begin() || after == places.end())
            return after == places.end() ? places.back().second : after->second;
        const auto& [t1, p1] = *after;
        const auto& [t0, p0] = *std::prev(after);
        return glm::mix(p0, p1, (time - t0) / (t1 - t0));
    }
    std::vector<std::pair<float, Vec3>> places;
};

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
          "g|0,0,0|0,0,0|0,0,0|1|-5|2", "1|9.8|0.91|6|fast|1.5|1,1,1,1,1|3|5|0.25,0,0|1.78|2|1,1,1,1||0", "1|9.8|0"}) {
        EXPECT_FALSE(GhostHistory::Read(record)) << record;
    }
}

TEST(Ghost, DrivesAsItsDriverDidAtAnyFrameRate) {
    const Course course;
    Recording recording;
    Track driven;
    {
        RaceRun run(course.map, {});
        const auto drive = [&](const std::function<bool()>& until) {
            return run.Until([&] {
                driven.Note(run.mode().mgrLap->time(), run.carPosition());
                return until();
            });
        };
        size_t next = 0;
        Vec3 before = run.carPosition();
        ASSERT_TRUE(drive([&] {
            if (next < course.taps.size()) {
                const Vec3 step = run.carPosition() - std::exchange(before, run.carPosition());
                const Vec3 way = (course.taps[next] - run.carPosition()) * Vec3(1, 0, 1);
                if (glm::length(way) < 0.5f && glm::dot(way, step) <= glm::dot(step, step) / 2) {
                    ++next;
                    Shortcut::PressJump();
                }
            }
            return run.Count(INGAME_CLEAR) > 0;
        }));
        recording = LastRecording();
    }
    ASSERT_FALSE(recording.ghost.empty());

    for (const int rate : {20, 30, 60, 144}) {
        SCOPED_TRACE(rate);
        RestartSession();
        RaceRun run(course.map, {recording}, rate);
        run.car().ctlParam->ProcPause(true);  // the player only watches
        CarGhost& ghost = run.ghost();
        float farthest = 0;
        ASSERT_TRUE(run.Until(
            [&] {
                const Vec3 should = driven.At(run.mode().mgrLap->time());
                if (ghost.isPassedFirstAction) {
                    const float apart = glm::distance(ghost.pos(), should);
                    if (apart > 0.2f) {
                        fmt::print("{} t={:.3f} ghost {:.2f} {:.2f} {:.2f} driver {:.2f} {:.2f} {:.2f}\n", rate,
                                   run.mode().mgrLap->time(), ghost.pos().x, ghost.pos().y, ghost.pos().z, should.x,
                                   should.y, should.z);
                    }
                    farthest = std::max(farthest, apart);
                }
                return ghost.isFinish;
            },
            60));
        EXPECT_TRUE(ghost.isFinish);
        EXPECT_NEAR(ghost.lapTime, recording.seconds, 0.1f);
        EXPECT_LT(farthest, 0.3f);
    }
}
