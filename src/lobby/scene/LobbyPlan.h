// What the lobby does on the way in. The scene before it leaves notes, and `PlanLobbyStart` makes a list of steps of
// them; `LobbyStartUp` carries that out.
#pragma once

#include "constants/PopupType.h"
#include "engine/base/Enum.h"

#include <optional>
#include <vector>

/// How the lobby was entered, and where the player stood last.
struct LobbyEntry {
    /// Reads the notes and clears them, so that they serve one visit. A reward stays until it has been shown.
    static LobbyEntry Take();

    /// The panel to come back to after a race or a crazy run, or none.
    TYPE_POPUP GetReadyPopupType() const;

    bool fromTitle = false;

    bool isNewAdvChapterOpen = false;
    bool isNewAdvStageOpen = false;
    bool isAdvRetry = false;
    bool isAdvNextStage = false;
    bool openStageReadyPopup = false;
    bool hasAdvClearReward = false;

    bool openCrazyReadyPopup = false;
    bool isCrazyContinued = false;
    std::optional<int> failedCrazyID;  // a stage
    std::optional<int> completedCrazyChapterID;

    bool openReadyPopupRace2 = false;
    bool openReadyPopupRace5 = false;
    bool openRaceReplay = false;

    int chapterId = 1;
    int lastEnteredChapterId = 1;
    int lastPlacedStageId = 1;
    int crazyChapterID = 0;
    int lastPlacedCrazyChapterID = 0;
};

// clang-format off
NAMED_ENUM(LobbyStep,
           RequestChapters, StageMap, CrazyMap, CompleteCrazyMap, SceneManagers, SceneChanger, MarkFailedCrazyStage,
           CloseLoading, AnnounceInit,
           ClearYesterdayNoticeIDs, OpenMonthlyReward, OpenAttend, OpenNotice, OpenLeagueReward, OpenLeagueRestart,
           AdvClearReward, AdvClearRewardBeforeNextChapter, CheckTutorials, ChapterTutorial,
           PlayAdvReadyAct, PlayNewAdvStageOpenAct, PlayAdvChapterClearAct,
           PlayCrazyCompleteAct, PlayCrazyFailAct, OpenCrazyReady, PlayGameReadyAct, OpenRaceRank);
// clang-format on

struct LobbyPlan {
    bool operator==(const LobbyPlan&) const = default;

    /// For a player who has chosen to go somewhere else.
    void LeaveOutReadyPanels();

    int advChapterID = 0;
    int crazyChapterID = 0;
    int stageID = 0;         // where the car stands at first
    int targetStageID = 0;   // where an act takes it
    bool gameReady = false;  // the act ends in its ready panel
    TYPE_POPUP readyPopupType = TYPE_POPUP::none;
    bool crazyCarWalksOn = false;  // so it begins one stage back
    int failedCrazyID = -1;
    std::vector<LobbyStep> steps;
};

LobbyPlan PlanLobbyStart(const LobbyEntry& entry);

/// The stage itself when it lies in the chapter, else the chapter's first.
int ConvertToValidStageID(int stageID, int chapterID);
