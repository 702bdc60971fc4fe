/*
 * Applies one ability to the car's setting: `target` selects the field and, in all but two cases,
 * p1 is added to it. Nothing here takes a change back, so abilities with the same target add up,
 * and a second Execute counts again.
 */
#include "track/items/abilities/ABChangeParam.h"

#include "play/car/CarControl.h"
#include "play/car/params/ParamControl.h"

#include <cmath>

void ABChangeParam::Execute() {
    using engine::FloorToInt;
    using enum TYPE_ABILITY_PARAM;
    // By reference, since a copy would take the change and lose it.
    CarSetting& setting = *car().ctlParam->setting;
    // There is no default: a target without a case changes nothing, and the compiler can warn of
    // an enumerator that was left out.
    switch (target) {
        case magnet: setting.colliderScaleIncr += p1; break;
        case comboSpeed: setting.comboSpeedScale += p1; break;
        // Counts take whole numbers, rounded down: 1.9 adds 1, and −0.5 takes 1 away.
        case jumpCount: setting.jumpCountMax += FloorToInt(p1); break;
        case obsIgnore: setting.obstacleIgnoreProb += p1; break;
        case actionPenalty: setting.actionPenaltySpeedScale += p1; break;
        case actionScale: setting.actionScale += p1; break;
        case actionPerfect: setting.actionPerfectProb += p1; break;
        case finalScore: setting.finalScoreScaleIncr += p1; break;
        case energyScore: setting.energyScoreScaleIncr += p1; break;
        case incrEnergy: setting.incrEnergyProb += p1; break;
        case reviveCount: setting.reviveCountMax += FloorToInt(p1); break;
        case reviveEnergy: setting.reviveEnergy += FloorToInt(p1); break;
        case speed: setting.speedMaxIncr += p1; break;
        case jump: setting.jumpDownSpeedScale += p1; break;
        case comboCancelIgnoreProb: setting.comboCancelIgnoreProb += p1; break;
        case incrEnergyStart: setting.incrStartEnergyAmount += FloorToInt(p1); break;
        // A flag, so p1 plays no part and repeating it makes no difference.
        case feverCancelIgnore: setting.feverCancelIgnore = true; break;
        case reviveProb: setting.reviveProb += p1; break;
        case energyScoreIncr: setting.energyScoreIncr += FloorToInt(p1); break;
        case incrEnergyStartProb: setting.incrStartEnergyAmountProb += p1; break;
        case incrCoinGet: setting.coinGetScale += p1; break;
        case comboCancelIgnore: setting.comboCancelIgnoreCount += FloorToInt(p1); break;
        case incrSlopeAcc: setting.slopeAccScale += p1; break;
        case incrSlopeDec: setting.slopeDecScale += p1; break;
        case incrFeverTime: setting.feverTimeScaleIncr += p1; break;
        // Here p2 is the key, rounded down as well, and only that entry changes.
        case obsEffect: setting.obstacleEffectScale[FloorToInt(p2)] += p1; break;
        case obsCrash: setting.obstacleCrashProb[FloorToInt(p2)] += p1; break;
        case incrItemTime: setting.itemTimeScaleIncr += p1; break;
        case incrFeverSpeed: setting.feverSpeedScaleIncr += p1; break;
        case incrGravity: setting.gravityIncr += p1; break;
        case incrLevelBoosterEnergy: setting.boosterEnergyIncr += FloorToInt(p1); break;
        case incrLevelBoosterFever: setting.boosterFeverDuration += p1; break;
        case incrLevelBoosterCombo: setting.boosterComboIncr += FloorToInt(p1); break;
        // Replaces the earlier value instead of adding to it. p1 is the number behind a TYPE_ITEM,
        // so renumbering that enum would change what it selects.
        case randomItemResult: setting.randomItemResult = static_cast<TYPE_ITEM>(FloorToInt(p1)); break;
        // The random box reads this as its chance to be empty when it draws; 0.1 and then 0.2
        // raise it by 0.3.
        case randomItemFailProb: setting.randomItemFailProb += p1; break;
    }
}
