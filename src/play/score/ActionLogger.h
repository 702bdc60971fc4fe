// The log of a car's actions that goes with the result of a run. Recording is off: the car, the items and the obstacles
// report here, but a saved log has only its headers, and every count is 0.
#pragma once

#include "Common.h"
#include "model/enums/Play.h"

#include <string>
#include <vector>

enum class TYPE_REVIVE;

enum class ActionLogType { Turn, Fever, Special, Dead, Revive, FieldItem, Pickable, Npc, Obstacle };

struct ActionLogInfo {
    ActionLogType type{};
    int param1 = 0, param2 = 0;
    Vec3 pos;
};

class ActionLogger {
public:
    void AddActionTurn(Vec3, ACTION_RESULT) {}
    void AddActionFever(Vec3) {}
    void AddActionSpecial(Vec3, int /*kind*/) {}
    void AddActionDead(Vec3, TYPE_GAMEOVER) {}
    void AddActionRevive(Vec3, TYPE_REVIVE) {}
    void AddFieldItem(Vec3, TYPE_ITEM) {}
    void AddPickable(Vec3) {}
    void AddNpc(Vec3, bool /*damaged*/, bool /*pressed*/) {}
    void AddObstacle(Vec3, bool /*damaged*/, int /*tid*/) {}

    /// "mode[+]stage[+]cleared[+]entries[+]counts", of which the last two begin with the same header.
    std::string Save(bool isClear, const std::string& stageId) const;
    /// Signs, great, good and bad ones, obstacles and revives, between commas.
    std::string GetCountEx() const;

    std::vector<ActionLogInfo> logs;
    int signCount = 0, signBadCount = 0, signGoodCount = 0, signPerfectCount = 0;
    int obstacleCount = 0, reviveCount = 0;
};
