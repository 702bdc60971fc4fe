/*
 * Registers with the engine the component classes of the play interface: the HUDs with their
 * gauges, the pause, loading and result panels, the tags of a race, the missions and the tutorial.
 * The calls are grouped by subject, and none uses a result of another. A further component takes
 * two edits here, its header among the includes and its name in one of the lists.
 */
#include "Rooms.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Session.h"
#include "engine/object/ComponentClasses.h"
#include "engine/ui/Toggle.h"
#include "enginekit/sound/SoundPlayBase.h"
#include "play/controls/BtnJump.h"
#include "play/controls/BtnSkill.h"
#include "scenes/looks/Base3DView.h"
#include "ui/ingame/GameResultBgmPlayer.h"
#include "ui/ingame/LoadingTutorial.h"
#include "ui/ingame/coach/FocusMarks.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/coach/InGameTutorialFocusPosControl.h"
#include "ui/ingame/coach/PanelGameTutorial.h"
#include "ui/ingame/coach/PanelTutorialInGameAction.h"
#include "ui/ingame/coach/PanelTutorialInGameMessage.h"
#include "ui/ingame/coach/TutorialArrow.h"
#include "ui/ingame/coach/TutorialPosStages.h"
#include "ui/ingame/counters/CounterBase.h"
#include "ui/ingame/ending/PanelGameClearShow.h"
#include "ui/ingame/ending/PanelGameExitConfirm.h"
#include "ui/ingame/hud/PanelGameUiCrazy.h"
#include "ui/ingame/hud/PanelGameUiRace.h"
#include "ui/ingame/hud/PanelGameUiRaceReplay.h"
#include "ui/ingame/hud/PanelGameUiStage.h"
#include "ui/ingame/hud/PanelGameUiStage10.h"
#include "ui/ingame/hud/PanelGameUiTutorial.h"
#include "ui/ingame/hud/widgets/WidAbilityFeverParticle.h"
#include "ui/ingame/hud/widgets/WidAbilityRecharge.h"
#include "ui/ingame/hud/widgets/WidBossEnergy.h"
#include "ui/ingame/hud/widgets/WidEnergyGauge.h"
#include "ui/ingame/hud/widgets/WidLapTime.h"
#include "ui/ingame/hud/widgets/WidMoveDistance.h"
#include "ui/ingame/hud/widgets/WidScoreStatus.h"
#include "ui/ingame/hud/widgets/WidSpeedMeter.h"
#include "ui/ingame/loading/PanelGameLoadingCrazy.h"
#include "ui/ingame/loading/PanelGameLoadingRace.h"
#include "ui/ingame/loading/PanelGameLoadingStage.h"
#include "ui/ingame/mission/MissionViewAdv.h"
#include "ui/ingame/mission/MissionViewAdvItem.h"
#include "ui/ingame/mission/WidMission.h"
#include "ui/ingame/pause/PanelGamePause.h"
#include "ui/ingame/racers/ItemGhostUserTag.h"
#include "ui/ingame/racers/WidPvpRank.h"
#include "ui/ingame/revive/PanelGameRollbackBuyConfirm.h"
#include "ui/widgets/LabelStyleBuyable.h"
#include "ui/widgets/ResultStarGauge.h"
#include "ui/widgets/settings/SettingBar.h"

void Rooms::Hud() {
    using engine::RegisterComponents;
    RegisterComponents<PanelGameUiTutorial, PanelGameUiStage, PanelGameUiStage10, PanelGameUiCrazy, PanelGameUiRace,
                       PanelGameUiRaceReplay>();
    // WidCoinStatus has no include of its own name, because one of the other headers declares it.
    // The same goes for several classes below, such as StartCounter and WidAbilityRechargeCount,
    // so an include that looks unneeded may still be the one that declares a listed class.
    RegisterComponents<WidEnergyGauge, WidLapTime, WidScoreStatus, WidCoinStatus, WidBossEnergy, WidMoveDistance,
                       WidSpeedMeter>();
    RegisterComponents<WidAbilityFeverParticle, WidAbilityRecharge, WidAbilityRechargeCount, WidAbilityRechargeTime,
                       WidAbilityRechargeComboMax, WidAbilityRechargeComboCount>();
    RegisterComponents<StartCounter, ResumeCounter, GameResultBgmPlayer>();
    RegisterComponents<PanelGamePauseStage, PanelGamePauseCrazy, PanelGamePauseRace, PanelGameRollbackBuyConfirm>();
    RegisterComponents<PanelGameLoadingStage, PanelGameLoadingStage10, PanelGameLoadingCrazy, PanelGameLoadingTutorial,
                       PanelGameClearShow, PanelGameExitConfirm>();
    RegisterComponents<PanelGameLoadingRace, PanelGameLoadingRaceReplay, PanelBgmPlayer>();
    RegisterComponents<WidPvpRank, ItemGhostUserRankTag, ItemGhostUserTag, WidPvpReadyUserTag>();
    RegisterComponents<MissionViewAdv, MissionViewAdvItem, WidMissionAdv, WidMissionCrazy, ItemMission>();

    // PanelGameTutorial is the class from the coach folder, as that is the header included above.
    // ui/ingame has another class of the same name; including both headers here would define the
    // class twice and stop the build.
    RegisterComponents<LoadingTutorial, PanelGameTutorial, PanelTutorialInGameAction, PanelTutorialInGameMessage>();
    RegisterComponents<TutorialArrow, TutorialArrowAniEventListener, TutorialFocus, Tutorial2DFocus>();
    // Each number is a class of its own, so a further stage needs its class added to this list.
    RegisterComponents<TutorialPosStage_0001, TutorialPosStage_0002, TutorialPosStage_0003, TutorialPosStage_0004,
                       TutorialPosStage_0005, TutorialPosStage_0006, TutorialPosStage_0007, TutorialPosStage_0008,
                       TutorialPosFlow_0023>();

    // Passes the static member itself and not what a call returns, so that the engine can put it
    // back when the session ends and no control is carried over into the next one.
    engine::RestoreAtSessionEnd(InGameTutorialFocusPosControl::instance);
}
