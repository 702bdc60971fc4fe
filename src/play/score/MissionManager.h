// Follows the mission of an adventure stage through one run, and says at its end whether it was met.
#pragma once

#include "Common.h"
#include "model/records/DAdventureStage.h"
#include "storage/SafeValues.h"

#include <string>
#include <vector>

struct EActionEvent;
struct EFeverEvent;
struct EHitItemEvent;

/// What a report does to a mission's score: add to it, replace it, replace it if that is more, or set it to 0.
NAMED_ENUM(METHOD_MISSION_SCORE, none, incr, reset, resetGT, clear);

class MissionTracker {
public:
    explicit MissionTracker(CheckedPtr<DAdventureMission> info) : info(std::move(info)) {}

    /// Ignores what another type of mission measures.
    void SetScore(TYPE_ADVENTURE_MISSION type, METHOD_MISSION_SCORE method, int value);

    int score() const { return scoreF.Get(); }
    bool isSuccess() const { return info->isGT ? score() >= info->limit : score() <= info->limit; }
    std::string ToString() const;

    CheckedPtr<DAdventureMission> info;

private:
    Zelkin::SafeInt scoreF;
};

class MissionManager : public engine::Tracked {
public:
    MissionManager();

    void Init(CheckedPtr<DAdventureMission> mission = {});

    void TrackMissionScore(TYPE_ADVENTURE_MISSION type, METHOD_MISSION_SCORE method, int value);
    /// Items and obstacles report their type here, but no mission counts them.
    void TrackObject(int /*tid*/) {}

    // None when there is no such mission.
    CheckedPtr<MissionTracker> GetMissionTracker(TYPE_ADVENTURE_MISSION type) const;
    /// From 1.
    CheckedPtr<MissionTracker> GetMissionTracker(int id) const;

    bool isEnabled() const { return !missionTrackers.empty(); }
    /// Also without a mission.
    bool isMissionSuccess() const;
    /// A "1" or a "0" for each mission.
    std::string result() const;

    std::vector<CheckedPtr<MissionTracker>> missionTrackers;

private:
    void OnEvent_ActionFever(const EFeverEvent& e);
    void OnEvent_ActionCombo(const EActionEvent& e);
    void OnEvent_GetCoin(const EHitItemEvent& e);
};
