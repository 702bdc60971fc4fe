/*
 * Gives out a sound only by chance: each type has a play rate in percent, and a request that loses
 * the roll gets no template. The table in Slots ties a type to a field that holds both the
 * templates and the rate. InitAllPool copies the rates and builds the pools from it, and until it
 * has run each request comes back empty.
 */
#include "scenes/sound/PlimboSfxRepository.h"

Ref<Object> PlimboSfxRepository::GetSoundTemplate(SoundType soundType) {
    auto rate = soundRates.find(soundType);
    // A rate of 30 loses to a roll of 45 and wins against one of 12, while a rate of 100 is below
    // no roll in the range. The roll is made anew for each call, so asking twice for one type can
    // give different answers; ask once for each sound to be played.
    if (rate == soundRates.end() || rate->second < chance().Float(0, 100)) return {};
    return SoundRepositoryBase::GetSoundTemplate(soundType);
}

// The types listed here are the only ones this bank can answer, since a type without a row never
// gets a rate. The plain, left, right and giant footsteps share one size constant, while each kind
// of ground has its own.
auto PlimboSfxRepository::Slots() -> std::span<const Slot<PlimboSfxInfo Bank::*>> {
    using enum SoundType;
    static constexpr Slot<PlimboSfxInfo Bank::*> slots[] = {
        {Jump, "jump", &Bank::jump, JUMP_SIZE},
        {DoubleJump, "doubleJump", &Bank::doubleJump, DOUBLE_JUMP_SIZE},
        {FeverStart, "feverStart", &Bank::feverStart, FEVER_START_SIZE},
        {Teleport, "teleport", &Bank::teleport, TELEPORT_SIZE},
        {ObstacleHit, "obstacleHit", &Bank::obstacleHit, OBSTACLE_HIT_SIZE},
        {BreakableHit, "breakableHit", &Bank::breakableHit, BREAKABLE_HIT_SIZE},
        {StageClear, "stageClear", &Bank::stageClear, STAGE_CLEAR_SIZE},
        {StageFailOilEmpty, "stageFailOilEmpty", &Bank::stageFailOilEmpty, STAGE_FAIL_OIL_EMPTY_SIZE},
        {StageFailFall, "stageFailFall", &Bank::stageFailFall, STAGE_FAIL_FALL_SIZE},
        {StageFailCrash, "stageFailCrash", &Bank::stageFailCrash, STAGE_FAIL_CRASH_SIZE},
        {CheckPoint, "checkPoint", &Bank::checkPoint, CHECK_POINT_SIZE},
        {SignBest, "signBest", &Bank::signBest, SIGN_BEST_SIZE},
        {SignNormal, "signNormal", &Bank::signNormal, SIGN_NORMAL_SIZE},
        {SignBad, "signBad", &Bank::signBad, SIGN_BAD_SIZE},
        {SignJump, "signJump", &Bank::signJump, SIGN_JUMP_SIZE},
        {GettingCoin, "gettingCoin", &Bank::gettingCoin, GETTING_COIN_SIZE},
        {GettingScoreItem, "gettingScoreItem", &Bank::gettingScoreItem, GETTING_SCORE_ITEM_SIZE},
        {GettingFieldItem, "gettingFieldItem", &Bank::gettingFieldItem, GETTING_FIELD_ITEM_SIZE},
        {OutOfGas, "outOfGas", &Bank::outOfGas, OUT_OF_GAS_SIZE},
        {GettingMissionItem, "gettingMissionItem", &Bank::gettingMissionItem, GETTING_MISSION_ITEM_SIZE},
        {CheckPointApper, "checkPointApper", &Bank::checkPointApper, CHECK_POINT_APPER_SIZE},
        {ScenePortal, "scenePortal", &Bank::scenePortal, SCENE_PORTAL_SIZE},
        {FootStep, "footStep", &Bank::footStep, FOOT_STEP_SIZE},
        {FootStep_L, "footStep_Left", &Bank::footStep_Left, FOOT_STEP_SIZE},
        {FootStep_R, "footStep_Right", &Bank::footStep_Right, FOOT_STEP_SIZE},
        {FootStep_L_Giant, "footStep_Left_Giant", &Bank::footStep_Left_Giant, FOOT_STEP_SIZE},
        {FootStep_R_Giant, "footStep_Right_Giant", &Bank::footStep_Right_Giant, FOOT_STEP_SIZE},
        {FootStep_Desert, "footStep_Desert", &Bank::footStep_Desert, FOOT_STEP_DESERT_SIZE},
        {FootStep_Gravel, "footStep_Gravel", &Bank::footStep_Gravel, FOOT_STEP_GRAVEL_SIZE},
        {FootStep_Snow, "footStep_Snow", &Bank::footStep_Snow, FOOT_STEP_SNOW_SIZE},
        {FootStep_Water, "footStep_Water", &Bank::footStep_Water, FOOT_STEP_WATER_SIZE},
        {Pause, "pause", &Bank::pause, PAUSE_SIZE},
    };
    return slots;
}

void PlimboSfxRepository::InitAllPool() {
    soundTemplateList.clear();
    for (const auto& slot : Slots()) {
        const PlimboSfxInfo& info = this->*slot.field;
        // The rates need no clearing beforehand: the rows are fixed, so a repeated call overwrites
        // each of them.
        soundRates[slot.type] = info.playRate;
        // The pool is built whatever the rate, as the roll comes later, at each request.
        AddSound(slot.type, InitPool(info.sfxList, slot.poolSize));
    }
}
