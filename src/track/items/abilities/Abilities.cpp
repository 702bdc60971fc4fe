/*
 * Carries out four skills on the owner's car or its track, then spends a charge through `ars`,
 * even when the draw of luck has failed. An effect with a set duration first starts a cool-down of
 * the same length, so the skill can't be ready again while it runs.
 */
#include "track/items/abilities/Abilities.h"

#include "core/numbers/MathUtil.h"
#include "play/car/CarControl.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "track/build/TrackManager.h"
#include "track/items/recharge/AbilityRechargeStrategy.h"

void ABFever::Execute() {
    ars->SetCooltime(car().ctlParam->fever->Use());
    ars->Use();
}

void ABConvertObsToItem::Execute() {
    car().ctlGame->mgrTrack->ReplaceObs2Item(car().pos(), dist, itemType);
    ars->Use();
}

void ABObstacleIgnore::Execute() {
    if (Zelkin::MathUtil::RandomBool(prob)) {
        car().ctlParam->status->SetMomentaryShield(duration);
        ars->SetCooltime(duration);
    }
    ars->Use();
}

void ABPerfectAction::Execute() {
    if (Zelkin::MathUtil::RandomBool(prob)) {
        float& chance = car().ctlParam->setting->actionPerfectProb;
        // During its own effect, when the button fires it again, or during another's, the chance is not the car's own.
        if (chance < 1) probOrig = std::exchange(chance, 1);
        ars->SetCooltime(duration);
    }
    ars->Use();
}

void ABPerfectAction::OnEndCooltime() {
    // Emptying `probOrig` here leaves the chance alone at the end of a cool-down that raised
    // nothing.
    if (probOrig) car().ctlParam->setting->actionPerfectProb = *std::exchange(probOrig, std::nullopt);
}
