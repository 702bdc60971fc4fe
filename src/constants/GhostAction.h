// What a record of a ghost text tells of. `Constants::GHOST_ACTION_TO_KEY` gives the code that the record begins with.
#pragma once

#include "engine/base/Enum.h"

NAMED_ENUM(TYPE_GHOST_ACTION, gameInit = 1, gameStart, gameEnd, actJump1, actJumpX, actJumpC, actJumpP, actTurn,
           actPause, actTeleport, actRevive, actAlign, paramSpeedEnergy, timeParamFever, timeParamGiant,
           timeParamSpeedMax, timeParamAcc, timeParamGravity, timeParamJump, hitObsDeath, hitObsEnvOnceEnter,
           hitObsEnvOnceExit, hitObsEnvStayEnter, hitObsEnvStayExit);
