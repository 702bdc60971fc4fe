// The bank of the effects that every run has, whatever the car.
#pragma once

#include "scenes/sound/SoundRepositoryBase.h"

class InGameSfxRepositoryBase : public SoundRepositoryBase {
public:
    /// Replaces the last one.
    static Ref<InGameSfxRepositoryBase> Create();
    static Ref<InGameSfxRepositoryBase> instance();

    /// Combos count from 1; those beyond the list sound like its last. None when the list is empty.
    Ref<Object> GetComboSfxTemplate(int comboNum) const;

    static void Describe(auto& d) {
        for (const auto& slot : Slots()) d.Field(slot.name, slot.field);
        d.Field("comboList", &Bank::comboList);
    }

private:
    using Bank = InGameSfxRepositoryBase;

    static std::span<const Slot<Templates Bank::*>> Slots();
    void InitAllPool() override;

    Templates jump, doubleJump, feverStart, feverHit, teleport, obstacleHit, breakableHit, stageClear,
        stageFailOilEmpty, stageFailFall, stageFailCrash, checkPoint, checkPointLeftOn, checkPointRightOn, signBest,
        signBestNotFirst, signNormal, signNormalNotFirst, signBad, signBadNotFirst, signJump, signPause, gettingBigCoin,
        gettingCoin, gettingScoreItem, gettingHeart, gettingBigScoreItem, gettingFieldItem, gettingMagnet,
        gettingScore2X, gettingGiant, gettingShield, outOfGas, gettingMissionItem, checkPointApper, scenePortal,
        signResult, signResultFanfare, startFlyingByObstacle, energyOneRemain, usingShield, usingGiant, usingScore2x,
        usingMagnet, usingFever, ignoreObstacle, obstacleToItem;
    Templates comboList;
};
