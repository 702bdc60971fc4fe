// The player's progress through the adventure as the lobby shows it, and the stage that is selected there.
#pragma once

#include "model/CheckedPtr.h"
#include "model/records/DAdventureStage.h"

#include <map>

struct RowStageChapter;

struct DAdventureLobby {
    // The server's own numbers replace these when the account is set up.
    static inline int CHAPTER_LIMIT = 10;
    static inline int STAGE_PER_CHAPTER = 10;

    void UpdateByJson(const Dict& json);

    int GetStageStar(int stageId) const;
    bool IsMissionCleared(int stageId) const;
    int GetChapterStar(int chapterNo) const;

    /// Selects the stage, also in `G`.
    void InitStage(int stageId);
    /// The same, but never beyond the last stage; before the first reply that is stage 0.
    void SetStage(int stageId) { InitStage(std::min(stageId, stageLimit)); }

    int openedChapterId = 0;  // one beyond the last chapter once that is finished
    int chapterLimit = 0;
    int stagePerChapter = 0;
    int stageLimit = 0;  // the last stage's id
    int starLimit = 0;
    int chapterStarLimit = 0;
    int totalStarBeforeAdv = 0;
    CheckedPtr<DMap> map;                                // of the chapter on show
    CheckedPtr<DAdventureStage> stage;                   // none until one is selected
    std::map<int, int> stageStarList, stageMissionList;  // by stage id
    std::map<int, int> chapterStarList;

private:
    void ReadResults(const List& results);
};

/// An entry of a list of chapters.
struct DChapter {
    DChapter(const RowStageChapter& row, bool isOpened);

    int chapterId;
    std::string chapterName;
    int star = 0;
    bool isOpened;
    bool isUnlockable = false;
};
