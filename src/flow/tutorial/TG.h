// The tutorial gates: which parts of the game are open to the player, and which tutorial is due. Everything is worked
// out afresh from `G.ME`; the tutorials that have been seen are kept in `UserStorage::Game::tutorial`.
#pragma once

#include "Common.h"

enum class LOCK_NAV { Adventure, Home, Crazy, Race, RaceBronze, RaceSilver, RaceGold };
NAMED_ENUM(TYPE_BOOST, None = -1, Booster1 = 21, Booster2, Booster3);

namespace TG {

/// The tutorials that point at something in the lobby. The three "Played" are only markers.
enum class TUTO_FLOW {
    guideStageReadyStart = 1,
    guideGatcha,
    guideGatchaOpen,
    guideMyPlimbo,
    guideBooster1,
    guideGatchaPet,
    guideGatchaPetOpen,
    guideMyPet,
    guideBooster2,
    guideBooster3,
    guideRaceModeSelect,
    guideRaceReadyStart,
    guideCrazyReadyStart,
    guideRace5Played,
    guideRace2Played,
    guideCrazyPlayed,
    guideStageReadyStart2,
    guideGatchaResultClose,
    guideAdv4AfterGatcha,
    guideStageReadyStart3,
    guidePlimboCollection,
    guidePlimpetCollection,
    guideAdv7AfterGatcha,
};

/// The adventure stage whose clearing opens a feature.
enum TUTO_POS : int {
    openAdventure = 1,
    clearAdv2 = 2,
    openHome = 3,
    openBooster1 = 4,
    openReviewInduction = 4,
    openPetTicket = 6,
    openBooster2 = 8,
    openChapter = 10,
    openBooster3 = 14,
    openRace = 15,
    openBoosterAd = 17,
    openRaceSilver = 20,
    openCrazy = 25,
    openRaceGold = 30,
};

void SetTutorialFlag_Flow(int n);
void SetTutorialFlag_Stage(int n);
void SetTutorialFlag_Game(int n);
bool HasTutorialFlag_Flow(int n);
bool HasTutorialFlag_Stage(int n);
bool HasTutorialFlag_Game(int n);

/// `G.stageId` is a stage with guidance on the road.
bool IsInGameTutorial();

bool IsOpen(LOCK_NAV part);
bool IsOpen(TYPE_BOOST booster);
/// The same, despite the name: true when the thing is OPEN.
bool IsLocked(auto thing) {
    return IsOpen(thing);
}

// Whether the lobby shows its marks for new things there.
bool IsOpenedHome();
bool IsOpenedRace();

/// Opens it if this is its moment and it has not been seen.
void OpenFlowTutorial(TUTO_FLOW kind);
/// The same at any moment.
void OpenFlowTutorial_Internal(TUTO_FLOW kind);
/// True when an unseen tutorial belongs to that stage. `onEnd` runs in any case: after the tutorial, or at once.
bool OpenStageTutorial(int stageNo, Action onEnd = {});

}  // namespace TG
