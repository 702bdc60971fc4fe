// The bank that a car carries: its steps, and what its driver has to say, which need not be said every time.
#pragma once

#include "scenes/sound/SoundRepositoryBase.h"

struct PlimboSfxInfo {
    float playRate = 100;  // percent
    SoundRepositoryBase::Templates sfxList;

    static void Describe(auto& d) {
        d.Field("playRate", &PlimboSfxInfo::playRate);
        d.Field("sfxList", &PlimboSfxInfo::sfxList);
    }
};

class PlimboSfxRepository : public SoundRepositoryBase {
public:
    /// None also when the draw does not pass the type's play rate.
    Ref<Object> GetSoundTemplate(SoundType soundType) override;

    static void Describe(auto& d) {
        for (const auto& slot : Slots()) d.Field(slot.name, slot.field);
    }

private:
    using Bank = PlimboSfxRepository;

    static std::span<const Slot<PlimboSfxInfo Bank::*>> Slots();
    void InitAllPool() override;

    PlimboSfxInfo jump, doubleJump, feverStart, teleport, obstacleHit, breakableHit, stageClear, stageFailOilEmpty,
        stageFailFall, stageFailCrash, checkPoint, signBest, signNormal, signBad, signJump, gettingCoin,
        gettingScoreItem, gettingFieldItem, outOfGas, gettingMissionItem, checkPointApper, scenePortal, footStep,
        footStep_Left, footStep_Right, footStep_Left_Giant, footStep_Right_Giant, footStep_Desert, footStep_Gravel,
        footStep_Snow, footStep_Water, pause;
    std::map<SoundType, float> soundRates;
};
