// The vocabulary of one run: its mode, what scores, what is picked up and how it ends.
#pragma once

#include "engine/base/Enum.h"

/// The rules that a run is played by.
NAMED_ENUM(TYPE_GAME_MODE, tutorial, adventure = 11, adventureBoss, crazy = 21, race = 31, raceReplay,
           jRallyPractice = 111, jRallyTournament = 131);

/// The server sends `vs5` for a league race and `revenge` for a tournament race.
NAMED_ENUM(TYPE_PVP, vs5 = 1, challenge, revenge);

/// What the goal of an adventure stage measures.
NAMED_ENUM(TYPE_ADVENTURE_MISSION, none, timeTotal, coinItem, heartRemain, feverUse, comboMax);

/// The rows of a run's score table.
NAMED_ENUM(TYPE_SCORE, none, turn1, turn2, turn3, turnAccuracy, turnFinal, combo, comboLimit, itemScore1, itemScore2,
           itemRandom, npcPress, heart, bossAttack);

/// What lies on the road or comes out of an item box.
NAMED_ENUM(TYPE_ITEM, none, fever, shield, score2x, magnet, giant, feverGhost, randomBooster = 101, randomEnergy,
           score = 201, battery, coin, scoreBig = 251, batteryBig, coinBig, startBoost = 301);

/// How well a sign was timed.
NAMED_ENUM(ACTION_RESULT, bad = 1, good, great);

/// The effect shown when an obstacle is hit.
NAMED_ENUM(TYPE_OBSTACLE_GFX, none, commonHit, commonDeath);

/// Why a run ended before the finish.
NAMED_ENUM(TYPE_GAMEOVER, none, exit, wrongRoad, falling, emptyEnergy, hitWall, instanceDeath);

/// What a tutorial sign asks of the run.
NAMED_ENUM(TYPE_GAME_TUTORIAL_ACTION, none, clickAction, clickFever, chargeFever, resetJump);
