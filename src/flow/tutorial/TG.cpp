/*
 * Works out from the last cleared stage and a few counts what is open and which tutorial is due,
 * and opens each tutorial panel behind a stored flag. Flow tutorials pass `IsDue`, then
 * `OpenFlowTutorial_Internal`; stage tutorials get their number from `StageTutorialOf`. In both,
 * the flag is written only once the panel exists or when the settings switch that kind off. `G.ME`
 * must be filled before the gates are asked.
 */
#include "flow/tutorial/TG.h"

#include "flow/login/GSStatus.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DBattery.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "model/settings/VQSettings.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/PanelGameTutorial.h"

namespace TG {
namespace {

// The letter keeps the three kinds apart where their numbers overlap: flow 1 is "U:F1", stage 1 is
// "U:S1". Flags already stored are looked up by this exact text, so a new format would make seen
// tutorials unseen.
std::string Flag(char kind, int n) {
    return fmt::format("U:{}{}", kind, n);
}

int LastCleared() {
    return G.ME->finalClearedStageId;
}

// That stage has been cleared last, and the next one is selected in the lobby.
bool StandsBehind(TUTO_POS stage) {
    // With `openBooster1` = 4 this holds while 4 is the last cleared stage and stage 5 is
    // selected. Selecting another stage in the lobby makes it false.
    return LastCleared() == stage && G.LOBBY_ADV->stage->id == stage + 1;
}

// Tells only whether the moment is right; whether the tutorial was seen is checked later, by flag.
// The "Played" markers fall to the default and are never due.
bool IsDue(TUTO_FLOW kind) {
    using enum TUTO_FLOW;
    const DUserMe& me = *G.ME;
    const int cleared = LastCleared();
    switch (kind) {
        // Equality makes the moment pass: due with 1 as the last cleared stage, no longer with 2.
        // The race cases below use `>=` and so stay due at later stages.
        case guideStageReadyStart: return cleared == openAdventure;
        case guideStageReadyStart2: return cleared == clearAdv2;
        case guideGatchaResultClose:
        case guideAdv4AfterGatcha:
        case guideStageReadyStart3: return cleared == openHome;
        case guideGatcha:
            // A ticket alone is not enough: the player must also own exactly one car or have stage
            // 3 as the last one cleared.
            return me.GetItemCount(TYPE_REWARD::carGatchaTicket) > 0 && (me.carCount == 1 || cleared == openHome);
        case guideGatchaOpen:
        case guideMyPlimbo: return me.carCount == 2;
        case guideGatchaPet: return cleared == openPetTicket && me.GetItemCount(TYPE_REWARD::petGatchaTicket) > 0;
        case guideAdv7AfterGatcha: return cleared == openPetTicket;
        case guideGatchaPetOpen:
        case guideMyPet: return me.petCount == 2;
        case guideBooster1: return StandsBehind(openBooster1);
        case guideBooster2: return StandsBehind(openBooster2);
        case guideBooster3: return StandsBehind(openBooster3);
        case guideRaceModeSelect: return cleared >= openRace;
        case guideRaceReadyStart: return cleared >= openRace && G.BATTERY->GetCount(TYPE_BATTERY::race) > 0;
        case guideCrazyReadyStart: return cleared == openCrazy && G.BATTERY->GetCount(TYPE_BATTERY::crazy) > 0;
        case guidePlimboCollection:
        case guidePlimpetCollection: return true;
        default: return false;
    }
}

std::optional<int> StageTutorialOf(int stageNo) {
    constexpr int AboutRaces = 3;  // is made up for at any later stage, ahead of that stage's own
    // Stage 25 without flag 3 gives 3; asked again once that flag is set, it gives 4. Stage 15
    // with the flag set has no case below and gives none.
    if (stageNo >= openRace && !HasTutorialFlag_Stage(AboutRaces)) return AboutRaces;
    switch (stageNo) {
        case openAdventure: return 1;
        case clearAdv2: return 7;
        case openHome: return 2;
        case openPetTicket: return 5;
        case openChapter: return 6;
        case openCrazy: return 4;
        default: return std::nullopt;
    }
}

Ref<BasePanel> CreatePanel(std::string_view family, int number) {
    // The number is padded to four digits: "Flow" and 1 give
    // "Scene/Panels/Tutorial/PanelUITutoFlow_0001".
    std::string path = fmt::format("Scene/Panels/Tutorial/PanelUITuto{}_{:04}", family, number);
    return PopupControl::CreatePopup(TYPE_POPUP::lobbyTutorial, path, false);
}

// They would open over the tutorial.
void CancelReadyPanels() {
    G.openStageReadyPopup = G.openCrazyReadyPopup = G.openReadyPopupRace2 = G.openReadyPopupRace5 = false;
}

// The lobby blocks input while a tutorial may come; a tutorial that does come lifts the block itself.
void GoOnWithoutTutorial(const Action& onEnd = {}) {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    onEnd();
}

}  // namespace

void SetTutorialFlag_Flow(int n) {
    UserStorage::SetKey_Tutorial(Flag('F', n));
}

void SetTutorialFlag_Stage(int n) {
    UserStorage::SetKey_Tutorial(Flag('S', n));
}

void SetTutorialFlag_Game(int n) {
    UserStorage::SetKey_Tutorial(Flag('R', n));
}

bool HasTutorialFlag_Flow(int n) {
    return UserStorage::HasKey_Tutorial(Flag('F', n));
}

bool HasTutorialFlag_Stage(int n) {
    return UserStorage::HasKey_Tutorial(Flag('S', n));
}

bool HasTutorialFlag_Game(int n) {
    return UserStorage::HasKey_Tutorial(Flag('R', n));
}

bool IsInGameTutorial() {
    // The list has gaps: 9, 12, 14 and 16 are not guided, so a range check cannot replace it.
    constexpr int Guided[] = {1, 2, 3, 4, 5, 6, 7, 8, 10, 11, 13, 15, 17};
    return std::ranges::count(Guided, G.stageId) > 0;
}

bool IsOpen(LOCK_NAV part) {
    switch (part) {
        case LOCK_NAV::Adventure: return true;
        // In a review version home stays closed whatever has been cleared. `IsOpenedHome` does not
        // ask for this, but wants a second car instead.
        case LOCK_NAV::Home: return LastCleared() >= openHome && !GSStatus::impl().IsReviewVersion();
        case LOCK_NAV::Crazy: return LastCleared() >= openCrazy;
        case LOCK_NAV::Race:
        case LOCK_NAV::RaceBronze:
        case LOCK_NAV::RaceSilver:
        case LOCK_NAV::RaceGold: return LastCleared() >= openRace;
        default: return false;
    }
}

bool IsOpen(TYPE_BOOST booster) {
    switch (booster) {
        case TYPE_BOOST::Booster1: return LastCleared() >= openBooster1;
        case TYPE_BOOST::Booster2: return LastCleared() >= openBooster2;
        case TYPE_BOOST::Booster3: return LastCleared() >= openBooster3;
        default: return false;
    }
}

bool IsOpenedHome() {
    return LastCleared() >= openHome && G.ME->carCount > 1;
}

bool IsOpenedRace() {
    return LastCleared() >= openRace && G.ME->carCount > 1;
}

void OpenFlowTutorial(TUTO_FLOW kind) {
    if (IsDue(kind)) OpenFlowTutorial_Internal(kind);
}

void OpenFlowTutorial_Internal(TUTO_FLOW kind) {
    const int number = static_cast<int>(kind);
    // Setting the flag first sends the next line down its early exit, so a disabled tutorial
    // counts as seen and no panel is created.
    if (VQSettings::config().disableFlowTutorial) SetTutorialFlag_Flow(number);
    // The order matters: a seen tutorial must not create a panel. If creation fails, the flag
    // stays unset and the tutorial can come another time.
    if (HasTutorialFlag_Flow(number) || !CreatePanel("Flow", number)) return GoOnWithoutTutorial();
    SetTutorialFlag_Flow(number);
    CancelReadyPanels();
}

bool OpenStageTutorial(int stageNo, Action onEnd) {
    const std::optional<int> number = StageTutorialOf(stageNo);
    if (!number) {
        // Without a tutorial for the stage, the block popup is left as it is; the other paths
        // without a panel close it.
        onEnd();
        return false;
    }
    if (HasTutorialFlag_Stage(*number)) {
        GoOnWithoutTutorial(onEnd);
        return false;
    }

    if (VQSettings::config().disableStageTutorial) {
        SetTutorialFlag_Stage(*number);
        GoOnWithoutTutorial(onEnd);
    } else if (auto panel = CreatePanel("Stage", *number).As<PanelGameTutorial>()) {
        // Set only after the panel was created; in the branch below, the flag stays unset and a
        // later call tries again.
        SetTutorialFlag_Stage(*number);
        CancelReadyPanels();
        panel->SetEndCallback(std::move(onEnd));
    } else {
        GoOnWithoutTutorial(onEnd);
    }
    // Reached whenever the flag was unset on entry, so true does not prove that a panel stands: it
    // may be disabled or have failed to open.
    return true;
}

}  // namespace TG
