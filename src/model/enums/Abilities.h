// The skills of cars and pets, as the server describes them to the play: by number or by member name.
#pragma once

#include "engine/base/Enum.h"

/// When a skill acts: once at the start, whenever it is charged, or at the press of its button.
NAMED_ENUM(TYPE_ABILITY_USE, start, auto_, click);

/// What charges it again.
NAMED_ENUM(TYPE_ABILITY_RECHARGE, none, count, time, comboCount, comboMax, heartRemain, heartUse, comboFail);

/// What it does.
NAMED_ENUM(TYPE_ABILITY_ACTION, none, changeParam, instantItem, convertObsToItem, obsIgnore, actionPerfect);

/// The car setting that a `changeParam` skill changes.
NAMED_ENUM(TYPE_ABILITY_PARAM, magnet = 1, comboSpeed, jumpCount, obsIgnore, actionPenalty, actionScale, actionPerfect,
           finalScore, energyScore, incrEnergy, reviveCount, reviveEnergy, speed, jump, comboCancelIgnoreProb,
           incrEnergyStart, feverCancelIgnore, reviveProb, energyScoreIncr, incrEnergyStartProb, incrCoinGet,
           comboCancelIgnore, incrSlopeAcc, incrSlopeDec, incrFeverTime, obsEffect, obsCrash, incrItemTime,
           incrFeverSpeed, incrGravity, incrLevelBoosterEnergy, incrLevelBoosterFever, incrLevelBoosterCombo,
           randomItemResult, randomItemFailProb);
