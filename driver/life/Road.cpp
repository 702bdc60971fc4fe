// Everything that is driven.
#include "driver/life/Errands.h"
#include "driver/life/Purse.h"
#include "engine/math/Math.h"
#include "engine/object/Scene.h"
#include "flow/tutorial/TG.h"
#include "lobby/parts/LobbyCrazyMgr.h"
#include "lobby/stagemap/map/StageMapHolderManager.h"
#include "model/G.h"
#include "model/PlimboUtil.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DUserMe.h"
#include "panels/modes/world/list/ChapterList.h"
#include "play/Game.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "server/balance/Basics.h"

namespace {

// Heard when a run begins to load; from there on Drive has to take over.
const std::string Loading = "scene GameLoading";

// Drawn at each look and each second of driving: sixty draws come to 1 - (599/600)^60, close to
// 10%.
constexpr float Unlucky = 1 / 600.f;  // about every tenth run ends with a flat battery

/// Who fails again and again pays more attention.
Driver Concentrating(int failures) {
    // Casual for 0 or 1 failures, keen for 2 or 3, ace from the fourth on.
    return failures < 2 ? Drivers::Casual : failures < 4 ? Drivers::Keen : Drivers::Ace;
}

bool Drive(Life& me, const Driver& driver, const Life::Buttons& revives = {}) {
    const std::string map = Game.map->id;  // the coach may have led into a race
    const bool hasArrived = me.Drive(driver, revives);
    fmt::print(" {}{}", map, hasArrived ? "" : "x");
    return hasArrived;
}

/// In the list that this button opens.
void ChooseTheChapter(Life& me, const char* button, const char* panel, int chapter) {
    me.Open(button, panel);
    // Looked for only now, as the list belongs to the panel just opened.
    const Ref<ChapterList> list = engine::Scene::FindComponent<ChapterList>();
    while (list->curFocusChapterID != chapter) {
        // One chapter a tap, with a rest for the list to settle: from 3 to 5 takes btnNext twice.
        // A missing button would leave the loop without an end, hence the throw.
        if (!me.TapOneOf({list->curFocusChapterID < chapter ? "btnNext" : "btnPrev"}))
            throw Life::Stuck(fmt::format("no way to chapter {}", chapter));
        me.Rest(1);
    }
    // A fixed point on the screen, which hits the right card only because the loop has brought the
    // chapter into focus.
    me.Take("touch 270 520");  // the card in the middle
    me.Until(std::string("closed ") + panel);
    me.Rest(1);
}

// The adventure.

int NextStage() {
    // Needs a logged-in player. After the last stage it gives LAST_STAGE + 1, which callers use to
    // tell that the stages are done.
    return G.ME->finalClearedStageId + 1;
}

// One step nearer to the stage for each call: to the stage map, then to the right chapter, then
// onto the stage. GoOnUntil calls it again at every look in the open lobby until the stage has
// been reached.
void TapTheStage(Life& me, int stage) {
    if (me.TapOneOf({"SceneNav/BtnStage"})) return;
    if (const int chapter = PlimboUtil::GetChapterID(stage); chapter != G.chapterId)
        return ChooseTheChapter(me, "BtnStageWorld", "stageWorld", chapter);
    const std::vector<Ref<Object>> holders = StageMapHolderManager::GetHolderList();
    // Stages count from 1 and holders from 0: stage 1 is holder 0, and so is stage
    // STAGES_PER_CHAPTER + 1 in the next chapter.
    me.TapAt(holders.at((stage - 1) % Balance::STAGES_PER_CHAPTER)->position());
}

void SetOff(Life& me) {
    Life::Buttons onwards = {"btnNextStage", "btnRetry"};
    // With nothing wanted, the usual ways out are tried, and there the closing buttons come before
    // btnNextStage.
    if (me.Feels(0.3f)) onwards.clear();  // by the map
    // The run may load without the panel for getting ready, and then there is nothing left to
    // choose.
    if (me.GoOnUntil({"opened gameReadyStage", Loading}, onwards, [&me] { TapTheStage(me, NextStage()); }) == Loading)
        return;
    me.Rest(1);
    for (const char* booster : {"Booster1", "Booster2", "Booster3"}) {
        // Each booster has its own chance of 20%. TapOneOf lets one pass that cannot be tapped
        // now.
        if (me.Feels(0.2f)) me.TapOneOf({booster});
    }
    if (me.Feels(0.1f)) me.TapOneOf({"btnVideo"});
    me.GoOnUntil({Loading}, {"btnStart"});
}

/// Has a look at the pause of a stage where the coach has nothing more to say, and gives up.
void GiveUpAStage(Life& me) {
    // The last cleared stage, so giving up costs no progress. This run bypasses Drive and is in
    // none of its counts.
    me.GoOnUntil({Loading}, {"btnStart"}, [&me] { TapTheStage(me, NextStage() - 1); });
    me.Until("go", 60);
    me.Rest(1);
    me.GoOnUntil({"opened gamePauseStage"}, {"btnPause"});
    me.GoOnUntil({"closed gamePauseStage"}, {"btnResume"});
    // The pause has just been closed, so btnPause opens it again and btnExit, preferred, then
    // leads out.
    me.GoOnUntil({"opened gameExitConfirm"}, {"btnExit", "btnPause"});
    // Wanted buttons come before the ways out; without btnYes the question would be answered by
    // btnNo.
    me.GoToTheLobby({"btnYes"});
}

/// The first that still lack a star. Who has seen the last stage has time for more of them.
void ImproveStages(Life& me) {
    Errands::GoTo(me, "Stage");
    // Counts stages driven, not stars won: each stage gets a single try, and those with three
    // stars are passed over for free.
    int left = NextStage() > Balance::LAST_STAGE ? 15 : 3;
    for (int stage = 1; stage < NextStage() && left > 0; ++stage) {
        if (G.LOBBY_ADV->GetStageStar(stage) == 3) continue;
        me.GoOnUntil({Loading}, {"btnStart"}, [&] { TapTheStage(me, stage); });
        Drive(me, Drivers::Ace);
        me.GoToTheLobby();
        --left;
    }
}

// The crazy mode.

/// The first chapter that is open and not done.
void ChooseTheCrazyChapter(Life& me) {
    const auto& chapters = G.LOBBY_CRA->states;
    const auto next = std::ranges::find(chapters, CrazyChapterState::Play, [](auto& each) { return each.second; });
    // Nothing to choose when no chapter is in play or the lobby already shows the right one.
    if (next == chapters.end() || next->first == G.LOBBY_CRA->id) return;
    ChooseTheChapter(me, "BtnCrazyWorld", "crazyWorld", next->first);
}

void DriveCrazily(Life& me) {
    Errands::GoTo(me, "Crazy");
    ChooseTheCrazyChapter(me);
    me.Tap("BtnCrazyReward");
    me.Until("opened crazyRewardPreview");
    me.GoToTheLobby();
    const auto tapTheCar = [&me] {
        // The car may not be there yet; a later look then tries again. The tap goes a little above
        // its position.
        if (const Ref<Object> car = LobbyCrazyMgr::GetCharacter()) me.TapAt(car->position() + engine::Up * 0.7f);
    };
    Life::Buttons onwards = {"btnStart", "btnNextStage", "btnClear"};
    // Decided once for the whole errand. Drive gets no revives here, so offers during the run are
    // turned down.
    if (me.Feels(0.5f))
        onwards.insert(onwards.end(), {"freeRoot", "widAdValid", "noFreeRoot"});  // to go on after a fall
    // Only failures in a row count. Too many lead to another car, while an empty battery or the
    // list of chapters ends the errand before that.
    for (int failures = 0; failures < Errands::Patience;) {
        if (me.GoOnUntil({Loading, "opened batteryCrazy", "opened crazyWorld"}, onwards, tapTheCar) != Loading)
            return me.GoToTheLobby();
        failures = Drive(me, me.rival) ? 0 : failures + 1;
    }
    Errands::TakeTheFirstCar(me);
}

// The races, for as long as there are keys.

void Race(Life& me, const char* door, const Life::Buttons& onwards) {
    Errands::GoTo(me, "Race");
    bool buysKeys = me.Feels(0.3f);
    for (;;) {
        if (me.GoOnUntil({Loading, "opened batteryRace"}, onwards, [&] { me.Tap(door); }) == Loading) {
            me.Drive(me.rival);
            // The rank, where the stages print their map.
            fmt::print(" {}", Game.result->rank);
        } else if (std::exchange(buysKeys, false)) {
            me.GoOnUntil({"closed keyPurchaseConfirm"}, {"btnAD", "Buttons/btnBuy", "btnBuy"});
        } else {
            return me.GoToTheLobby();
        }
    }
}

void RaceInTheLeague(Life& me) {
    Race(me, "BtnPvp5", {"btnRetry", "btnJoin", "Front/btnStart", "btnStart"});
    fmt::print(", {} points in the {}", G.ME->racScore, GSApi::local().GetLeagueTitle());
}

void RaceInTheTournament(Life& me) {
    Race(me, "BtnPvp2", {"btnRetry", "btnAd", "btnStart"});
}

// After the name come the stage that must have been cleared and how many visits lie between two
// times. A 4 means visits 4, 8 and 12; a 1 means each visit. They run in this order.
constexpr Errand All[] = {
    {"races in the tournament", TG::openRace, 4, RaceInTheTournament},
    {"races in the league", TG::openRace, 1, RaceInTheLeague},
    {"goes crazy", TG::openCrazy, 1, DriveCrazily},
    {"gives up a stage", TG::openHome + 1, 12, GiveUpAStage},
    {"improves stages", TG::openChapter + 1, 2, ImproveStages},
};

/// From the title. True when that leads straight into the first stage, as it does until it has been cleared.
bool EnterTheGame(Life& me, const Purse& before) {
    // On the way into the first stage there is no purse to compare, so this returns before looking
    // at one.
    if (me.GoOnUntil({"lobby shown", Loading}, {"btnStart"}) == Loading) return true;
    if (const std::string lost = Purse::Now().Lost(before); !lost.empty())
        me.Complain("gone with the battery: " + lost);
    return false;
}

}  // namespace

std::span<const Errand> Errands::OnTheRoad() {
    return All;
}

void Errands::FinishStages(Life& me, int count) {
    Purse before;
    // Before the login G.ME is null, and NextStage must not be asked. The loop also ends when no
    // stage is left, whatever the count.
    for (int finished = 0, failures = 0; finished < count && (!G.ME || NextStage() <= Balance::LAST_STAGE);) {
        if (failures > 0 && failures % Patience == 0) TakeTheFirstCar(me);
        try {
            const bool isUnderWay = !G.ME && EnterTheGame(me, before);
            // Raised only after the game has been entered, and back to 0 at the end of each round,
            // so that the battery can go flat only inside this try.
            me.misfortune = Unlucky;
            if (!isUnderWay) SetOff(me);
            const Life::Buttons revives = me.Feels(0.5f) ? Life::Buttons{"freeRoot", "widAdValid"} : Life::Buttons();
            Drive(me, Concentrating(failures), revives) ? (++finished, failures = 0) : ++failures;
        } catch (const Life::BatteryIsFlat&) {
            fmt::print(" (flat battery)");
            // Read before the restart ends the session that holds these numbers; EnterTheGame
            // compares them afterwards.
            before = Purse::Now();
            // StartAgain taps its way to the title, and a second flat battery thrown in this
            // handler would leave the function.
            me.misfortune = 0;
            me.StartAgain();
        }
        me.misfortune = 0;
    }
}
