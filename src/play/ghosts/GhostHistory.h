// One record of a ghost text (GhostRecorder.h), read for the ghost car that replays it. Recordings are downloaded, so
// every number is checked before a car drives by it.
#pragma once

#include "Common.h"
#include "constants/GhostAction.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct GhostHistory {
    /// The car's numbers, from the record that begins a replay.
    struct StartParam {
        float gravity = 0, groundFriction = 0;
        int energyMax = 0;
        float speedMax = 0, acc = 0;
        std::vector<float> gearAccList;
        float feverSpeedMax = 0, feverAcc = 0;
        std::vector<float> actionPenaltySpeed;
        float gravityBase = 0;
        int jumpCountMax = 0;
        std::vector<float> slopeDecList;
    };

    struct JumpParamC {
        float downSpeed = 0, forwardSpeed = 0;  // in multiples of a plain jump's
    };
    struct JumpParamP {
        float forwardSpeed = 0, downSpeed = 0, downSpeedMax = 0;
    };
    struct PauseParam {
        bool pause = false;
    };
    struct TurnParam {
        float speed = 0;
        int dirIdx = 0;
        int amount = 0;  // quarter turns, whichever way
        int comboCount = 0;
    };
    struct TeleportParam {
        Vec3 from{0}, to{0}, toRot{0};
    };
    struct ReviveParam {
        Vec3 pos{0};
        Quat rot;
        float spd = 0;
        int pathIdx = 0;
    };
    struct AlignParam {
        Vec3 car{0}, sign{0};
        int to = 0;
        float signHalf = 0;
    };
    struct SpeedEnergyParam {
        float speed = 0;
    };
    struct TimeFeverParam {
        bool isActiveFever = false;
    };
    struct TimeGiantParam {
        bool on = false;
    };
    struct TimeSpeedMaxParam {
        float speedMax = 0;
    };
    struct TimeAccParam {
        float acc = 0;
    };
    struct TimeGravityParam {
        float gravityBase = 0;
    };
    struct TimeJumpParam {
        int jumpCountMax = 0;
    };
    struct HitObsEnvOnceEnter {
        float speed = 0;
    };
    struct HitObsEnvStayEnter {
        Vec3 pushClampOffset{0}, pushOffset{0};
    };
    /// Stays 0 where the record has none.
    struct MoveParam {
        float speed = 0, speedFinal = 0, lockSpeed = 0, comboSpeed = 0;
        int gearIdx = 0;
        float gearAcc = 0, acc = 0;
    };

    /// None when the text is damaged.
    static std::optional<GhostHistory> Read(std::string_view record);
    /// What a ghost car replays. None when any record is damaged, or the first does not hold the car's numbers.
    static std::optional<std::vector<GhostHistory>> ReadAll(const std::vector<std::string>& records);

    TYPE_GHOST_ACTION actionType{};
    float actionTime = 0;  // of the lap
    Vec3 actionPos{0};     // the two records of the start have none

    // What the record's kind of action has.
    std::optional<StartParam> startParam;
    std::optional<JumpParamC> jumpParamC;
    std::optional<JumpParamP> jumpParamP;
    std::optional<PauseParam> pauseParam;
    std::optional<TurnParam> turnParam;
    std::optional<ReviveParam> reviveParam;
    std::optional<MoveParam> moveParam;
    std::optional<TeleportParam> teleportParam;
    std::optional<AlignParam> alignParam;
    std::optional<SpeedEnergyParam> speedEnergyParam;
    std::optional<TimeFeverParam> timeFeverParam;
    std::optional<TimeGiantParam> timeGiantParam;
    std::optional<TimeSpeedMaxParam> timeSpeedMax;
    std::optional<TimeAccParam> timeAccParam;
    std::optional<TimeGravityParam> timeGravityParam;
    std::optional<TimeJumpParam> timeJumpParam;
    std::optional<HitObsEnvOnceEnter> hitObsEnvOnceEnter;
    std::optional<HitObsEnvStayEnter> hitObsEnvStayEnter;
};
