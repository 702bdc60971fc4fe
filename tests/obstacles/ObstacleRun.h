// A run for the tests of obstacles, and an obstacle that a test writes for itself.
#pragma once

#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ScoreManager.h"
#include "support/run/StageRun.h"
#include "track/obstacles/Obstacle.h"

/// Lays a template of a known name over the package: a low trigger box with these fields of `Obstacle`, and a hidden
/// child "Spark". Gives the name.
inline std::string OwnObstacle(const std::string& fields, const std::string& name = "PO_T1_002_Stand") {
    PutContent(fmt::format("templates/GameKit/Obstacle/{}.yaml", name), fmt::format(R"(
tag: obstacle
components:
  BoxCollider: {{isTrigger: true, size: [0.6, 0.2, 0.5], center: [0, 0.1, 0]}}
  Obstacle: {{{}}}
children:
  model: {{base: Obstacles/Parts/Pole}}
  Spark: {{active: false}}
)",
                                                                                    fields));
    return name;
}

class ObstacleRun : public StageRun {
public:
    static constexpr Vec3 Spot{0, 0, -3};

    using StageRun::StageRun;

    /// A straight road with that obstacle on `Spot`.
    static SmallMap Meeting(const std::string& name, int turn = 0) {
        SmallMap map;
        map.Road(3).Put({.code = 'j', .name = name, .turn = turn}).Road(12).Finish();
        return map;
    }
    static Ref<Obstacle> obstacle(Vec3 place = Spot) { return Near<Obstacle>(place); }

    ParamControl& param() const { return *car().ctlParam; }
    int energyLost() const { return Game.heart - param().energy->remains; }
    int score() const { return mode().mgrScore->score(); }
    /// The car stands while the track goes on.
    void Park() const { param().move->Pause(); }
    void DrivePastSpot() { DriveTo(Spot + Vec3(0, 0, -1)); }
};

MATCHER_P2(IsNear, wanted, tolerance, "") {
    *result_listener << fmt::format("it is {}, {}, {}, not {}, {}, {}", arg.x, arg.y, arg.z, wanted.x, wanted.y,
                                    wanted.z);
    return glm::distance(arg, wanted) <= tolerance;
}
