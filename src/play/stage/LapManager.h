// Counts the laps and the seconds of a run, and ends it after the last lap.
#pragma once

#include "Common.h"

class GameModeBase;
struct EGameEvent;

class LapManager : public engine::Tracked {
public:
    explicit LapManager(Ref<GameModeBase> ctlGame);

    void Init(int lapCount);
    /// The mode calls this only while the car drives, so counts, pauses and revives take no time.
    void IncrTime(float seconds) { passedTime += seconds; }

    /// From 1.
    int currentLap() const { return lapCurrent + 1; }
    int totalLap() const { return lapTotal; }
    bool hasNextLap() const { return lapCurrent < lapTotal; }
    float time() const { return passedTime; }
    /// Speed earns no points.
    int bonusScore() const { return 0; }

    Ref<GameModeBase> ctlGame;
    int lapTotal = 0;
    int lapCurrent = 0;    // completed
    float passedTime = 0;  // seconds

private:
    void OnEvent_LapEnd(const EGameEvent& e);
};
