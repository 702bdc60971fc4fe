#include "Rooms.h"
#include "engine/base/Session.h"
#include "engine/object/Object.h"
#include "play/Game.h"
#include "play/controls/BtnJump.h"
#include "play/controls/BtnSkill.h"
#include "play/ghosts/CarGhost.h"
#include "play/ghosts/GhostManager.h"
#include "play/modes/GameModeCrazy.h"
#include "play/modes/GameModeRace.h"
#include "play/modes/GameModeRaceReplay.h"
#include "play/modes/GameModeStage.h"
#include "play/modes/GameModeStage10.h"
#include "play/modes/GameModeTutorial.h"
#include "play/pet/PetControl.h"
#include "play/score/PerfectClearChecker.h"
#include "play/stage/Nightfall.h"
#include "play/stage/StageSetting.h"

void Rooms::Play() {
    engine::RegisterComponents<GameModeStage, GameModeStage10, GameModeTutorial, GameModeCrazy>();
    engine::RegisterComponents<GameModeRace, GameModeRaceReplay, GhostManager, CarGhost>();
    engine::RegisterComponents<PerfectClearChecker, StageSetting, Nightfall, PetControl>();
    engine::RegisterComponents<BtnJump, BtnSkill>();
    engine::RestoreAtSessionEnd(Game);
}
