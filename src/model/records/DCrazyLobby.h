// The crazy mode, whose chapters are cleared in one run of several stages: the state of every chapter, the run through
// the current one, and how the last play ended.
#pragma once

#include "model/CheckedPtr.h"
#include "model/records/DMap.h"
#include "model/records/DReward.h"

#include <map>

enum class CrazyChapterState { None = -1, Lock, Play, Clear };

struct DCrazyStage {
    explicit DCrazyStage(int id) : id(id) {}
    explicit DCrazyStage(const Dict& json) { UpdateByJson(json); }

    void UpdateByJson(const Dict& json);

    int id = 0;
    int heart = 0;
    CheckedPtr<DMap> map;
};

/// A chapter just completed, kept until the lobby has shown its reward.
struct DCrazyCompleteInfo {
    int chapterID = 0;
    int stageID = 0;
    DReward reward;
};

struct DCrazyLobby {
    // What the game scene leaves for the lobby.
    static inline CheckedPtr<DCrazyCompleteInfo> completeInfo;
    static inline bool IsCrazyFailed = false;  // and no continue has been bought yet
    static inline bool Continue = false;       // one has
    static inline int FailedCrazyID = 0;       // a stage id
    static bool IsCrazyComplete() { return bool(completeInfo); }

    /// Either the list of chapters with the current one under "curr", or the current one alone.
    void UpdateByJson(const Dict& json);
    void UpdateCurrent(const Dict& json);
    /// Reads the chapter's name from the database.
    void UpdateInfo();

    CrazyChapterState GetState(int chapterId) const;
    bool IsComplete(int chapterId) const { return GetState(chapterId) == CrazyChapterState::Clear; }
    bool IsComplete() const { return IsComplete(id); }
    bool hasNextStage() const { return stageToClear < stageLimit; }

    std::vector<int> crazyList;  // chapter ids
    std::map<int, CrazyChapterState> states;

    // The current chapter
    int id = 0;  // 0: none
    std::string name;
    int stageLimit = 0;
    int stageToClear = 0;     // stages cleared in this run, and so the index of the next
    int lastFailedStage = 0;  // where a bought continue resumes
    CheckedPtr<DReward> reward;
    CheckedPtr<DMap> map;
    CheckedPtr<DCrazyStage> stage;  // the next to play
};
