// Notes down what the player's car does during a run, and writes it as the ghost text from which later cars replay it:
// records that each end with "@", of the action's key, its fields and the lap time, joined by "|".
//
//     0|3|5|abc|0@ … a|1.23457,0,-3|12.34568@
#pragma once

#include "Common.h"
#include "constants/GhostAction.h"

#include <map>
#include <string>
#include <vector>

class LapManager;

class GhostRecorder {
public:
    enum class STATE_RECORD { stop = 1, pause, record };

    struct RecordInfo {
        enum class Type { Data, Pos, Extra };

        /// Its text.
        std::string Get() const;

        Type type = Type::Data;
        TYPE_GHOST_ACTION actionType{};
        std::string data;
        float time = 0;  // of the lap
        Vec3 pos{0};
        std::string extra;
    };

    explicit GhostRecorder(const LapManager& mgrLap);

    void Start();
    void Pause();
    void Stop();

    // Dropped unless it is recording. No text may hold an "@".
    void AddAction(TYPE_GHOST_ACTION actionType, std::string data);
    void AddAction(TYPE_GHOST_ACTION actionType, Vec3 pos);
    void AddAction(TYPE_GHOST_ACTION actionType, Vec3 pos, std::string extra);
    /// Seconds of engine time since the last record of that action; 0 without one.
    float GetElapsedTime(TYPE_GHOST_ACTION actionType) const;

    std::string GetGhostData() const;
    void ClearData() { recordInfos.clear(); }

    bool isAvailable = false;  // the mode's rules ask for a recording

private:
    void Add(RecordInfo record);

    const LapManager& mgrLap;
    STATE_RECORD recState = STATE_RECORD::stop;
    std::map<TYPE_GHOST_ACTION, double> timeCache;  // engine time of each action's last record
    std::vector<RecordInfo> recordInfos;
};
