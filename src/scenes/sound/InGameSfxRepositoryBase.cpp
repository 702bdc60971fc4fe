/*
 * Loads the bank from a resource and ties each sound type to a field of templates through one
 * table. Describe walks that table to name the fields and InitAllPool walks it to build the pools,
 * so a new field needs a row to get either. Combo sounds stand apart: they are chosen by number,
 * so they have no type and no row. The current bank is kept for the session, where Create replaces
 * it and `instance` reads it.
 */
#include "scenes/sound/InGameSfxRepositoryBase.h"

#include "engine/base/Session.h"
#include "storage/ResourceAssetProvider.h"

#include <algorithm>

namespace {

// Being a Ref itself, it lets Create bind a plain Ref<Bank>& to the session's value. Working on a
// copy there would leave the session with the old bank.
struct LatestBank : Ref<InGameSfxRepositoryBase> {};

}  // namespace

Ref<InGameSfxRepositoryBase> InGameSfxRepositoryBase::Create() {
    Ref<Bank>& latest = engine::PerSession<LatestBank>();
    if (latest) latest->object().Destroy();
    Ref<Object> holder = Zelkin::ResourceAssetProvider::CreateSceneObject("Sound/SFX/InGameSfxRepositoryBase");
    // Assigns through the reference, so the session's value changes too. When the resource gives
    // no object, the session is left without a bank.
    return latest = holder ? holder->Get<Bank>() : nullptr;
}

Ref<InGameSfxRepositoryBase> InGameSfxRepositoryBase::instance() {
    const Ref<Bank>& latest = engine::PerSession<LatestBank>();
    return latest;
}

Ref<Object> InGameSfxRepositoryBase::GetComboSfxTemplate(int comboNum) const {
    // Negative numbers must be turned away before the conversion to size_t below, which would make
    // them huge and pick the last sound. An empty list has no last index to fall back on.
    if (comboList.empty() || comboNum < 1) return {};
    // With five sounds, combo 1 takes index 0, while combos 5 and 8 both take index 4.
    return comboList[std::min<size_t>(comboNum, comboList.size()) - 1];
}

// A row holds the sound type, the name that Describe gives the field, the pointer to the member
// and the pool size. Some rows share a size constant, as SignBest and SignBestNotFirst do, so
// changing it alters both pools.
auto InGameSfxRepositoryBase::Slots() -> std::span<const Slot<Templates Bank::*>> {
    using enum SoundType;
    // Static storage keeps the returned span valid after the call.
    static constexpr Slot<Templates Bank::*> slots[] = {
        {Jump, "jump", &Bank::jump, JUMP_SIZE},
        {DoubleJump, "doubleJump", &Bank::doubleJump, DOUBLE_JUMP_SIZE},
        {FeverStart, "feverStart", &Bank::feverStart, FEVER_START_SIZE},
        {FeverHit, "feverHit", &Bank::feverHit, FEVER_HIT_SIZE},
        {Teleport, "teleport", &Bank::teleport, TELEPORT_SIZE},
        {ObstacleHit, "obstacleHit", &Bank::obstacleHit, OBSTACLE_HIT_SIZE},
        {BreakableHit, "breakableHit", &Bank::breakableHit, BREAKABLE_HIT_SIZE},
        {StageClear, "stageClear", &Bank::stageClear, STAGE_CLEAR_SIZE},
        {StageFailOilEmpty, "stageFailOilEmpty", &Bank::stageFailOilEmpty, STAGE_FAIL_OIL_EMPTY_SIZE},
        {StageFailFall, "stageFailFall", &Bank::stageFailFall, STAGE_FAIL_FALL_SIZE},
        {StageFailCrash, "stageFailCrash", &Bank::stageFailCrash, STAGE_FAIL_CRASH_SIZE},
        {CheckPoint, "checkPoint", &Bank::checkPoint, CHECK_POINT_SIZE},
        {CheckPointLeftOn, "checkPointLeftOn", &Bank::checkPointLeftOn, DEFAULT_SIZE},
        {CheckPointRightOn, "checkPointRightOn", &Bank::checkPointRightOn, DEFAULT_SIZE},
        {SignBest, "signBest", &Bank::signBest, SIGN_BEST_SIZE},
        {SignBestNotFirst, "signBestNotFirst", &Bank::signBestNotFirst, SIGN_BEST_SIZE},
        {SignNormal, "signNormal", &Bank::signNormal, SIGN_NORMAL_SIZE},
        {SignNormalNotFirst, "signNormalNotFirst", &Bank::signNormalNotFirst, SIGN_NORMAL_SIZE},
        {SignBad, "signBad", &Bank::signBad, SIGN_BAD_SIZE},
        {SignBadNotFirst, "signBadNotFirst", &Bank::signBadNotFirst, SIGN_BAD_SIZE},
        {SignJump, "signJump", &Bank::signJump, SIGN_JUMP_SIZE},
        {SignPause, "signPause", &Bank::signPause, DEFAULT_SIZE},
        {GettingBigCoin, "gettingBigCoin", &Bank::gettingBigCoin, GETTING_BIG_COIN_SIZE},
        {GettingCoin, "gettingCoin", &Bank::gettingCoin, GETTING_COIN_SIZE},
        {GettingScoreItem, "gettingScoreItem", &Bank::gettingScoreItem, GETTING_SCORE_ITEM_SIZE},
        {GettingHeart, "gettingHeart", &Bank::gettingHeart, DEFAULT_SIZE},
        {GettingBigScoreItem, "gettingBigScoreItem", &Bank::gettingBigScoreItem, GETTING_BIG_SCORE_ITEM_SIZE},
        {GettingFieldItem, "gettingFieldItem", &Bank::gettingFieldItem, GETTING_FIELD_ITEM_SIZE},
        {GettingMagnet, "gettingMagnet", &Bank::gettingMagnet, DEFAULT_SIZE},
        {GettingScore2X, "gettingScore2X", &Bank::gettingScore2X, DEFAULT_SIZE},
        {GettingGiant, "gettingGiant", &Bank::gettingGiant, DEFAULT_SIZE},
        {GettingShield, "gettingShield", &Bank::gettingShield, DEFAULT_SIZE},
        {OutOfGas, "outOfGas", &Bank::outOfGas, OUT_OF_GAS_SIZE},
        {GettingMissionItem, "gettingMissionItem", &Bank::gettingMissionItem, GETTING_MISSION_ITEM_SIZE},
        {CheckPointApper, "checkPointApper", &Bank::checkPointApper, CHECK_POINT_APPER_SIZE},
        {ScenePortal, "scenePortal", &Bank::scenePortal, SCENE_PORTAL_SIZE},
        {SignResult, "signResult", &Bank::signResult, SIGN_RESULT_SIZE},
        {SignResultFanfare, "signResultFanfare", &Bank::signResultFanfare, SIGN_RESULT_FANFARE_SIZE},
        {StartFlyingByObstacle, "startFlyingByObstacle", &Bank::startFlyingByObstacle, DEFAULT_SIZE},
        {EnergyOneRemain, "energyOneRemain", &Bank::energyOneRemain, DEFAULT_SIZE},
        {UsingShield, "usingShield", &Bank::usingShield, DEFAULT_SIZE},
        {UsingGiant, "usingGiant", &Bank::usingGiant, DEFAULT_SIZE},
        {UsingScore2x, "usingScore2x", &Bank::usingScore2x, DEFAULT_SIZE},
        {UsingMagnet, "usingMagnet", &Bank::usingMagnet, DEFAULT_SIZE},
        {UsingFever, "usingFever", &Bank::usingFever, DEFAULT_SIZE},
        {IgnoreObstacle, "ignoreObstacle", &Bank::ignoreObstacle, DEFAULT_SIZE},
        {ObstacleToItem, "obstacleToItem", &Bank::obstacleToItem, 1},
    };
    return slots;
}

void InGameSfxRepositoryBase::InitAllPool() {
    // Starts from an empty list, so a repeated call does not keep the templates of the earlier
    // one.
    soundTemplateList.clear();
    for (const auto& slot : Slots()) AddSound(slot.type, InitPool(this->*slot.field, slot.poolSize));
    // The combo templates need their pool too, but not AddSound, since GetComboSfxTemplate reads
    // the list directly.
    InitPool(comboList);
}
