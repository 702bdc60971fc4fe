/*
 * Does the arithmetic on a car's numbers: it works skills and boosters in, answers questions of
 * chance with a fresh draw, and writes some of the values as text. `CalcSkillEffect` also raises
 * the car's energy, so `ctlParam.energy` must exist before it runs.
 */
#include "play/car/records/CarSetting.h"

#include "core/collections/ArrayExtensions.h"
#include "core/numbers/MathUtil.h"
#include "core/text/Format.h"
#include "play/Game.h"
#include "play/car/params/ParamControl.h"

namespace {

void ChangeByShare(std::vector<float>& values, float share) {
    for (float& value : values) value += value * share;
}

/// The group's entry, or else the type's, or else 0.
float EntryOfObstacle(const std::map<int, float>& table, int groupId, int typeId) {
    // A group's entry of 0 still hides the type's.
    auto entry = table.find(groupId);
    if (entry == table.end()) entry = table.find(typeId);
    return entry == table.end() ? 0 : entry->second;
}

}  // namespace

CarSetting::CarSetting(bool isActor) : isActor(isActor) {
    for (auto& [type, seconds] : itemTime) {
        const auto item = std::ranges::find(Game.fieldItems, type, &DFieldItem::type);
        // An item that the run does not list keeps its default time.
        if (item != Game.fieldItems.end()) seconds = static_cast<float>(item->duration);
    }
}

// Shares are added to the present values, so a second call would compound them: with a share of
// 0.1, a top speed of 2.3 becomes 2.53, then 2.783.
void CarSetting::CalcSkillEffect(ParamControl& ctlParam) {
    speedMax += speedMax * speedMaxIncr;
    ChangeByShare(actionPenaltySpeed, actionPenaltySpeedScale);
    ChangeByShare(slopeAccList, slopeAccScale);
    ChangeByShare(slopeDecList, slopeDecScale);

    const auto addEnergy = [&](int points) {
        // The limit goes up first, so the higher one already stands when `Incr` runs.
        energyMax += points;
        ctlParam.energy->Incr(points);
    };
    addEnergy(incrStartEnergyAmount);
    if (Zelkin::MathUtil::RandomBool(incrStartEnergyAmountProb)) addEnergy(EnergyParam::HEART_ONE);
    if (Zelkin::MathUtil::RandomBool(reviveProb)) ++reviveCountMax;
    // A negative bonus counts as 0, so the booster is worth at least its one heart.
    if (Game.useBooster1) addEnergy(EnergyParam::HEART_ONE + std::max(boosterEnergyIncr, 0));
    if (Game.useBooster3) comboCancelIgnoreCount += 1 + std::max(boosterComboIncr, 0);
}

bool CarSetting::IsDoubleEnergy() const {
    return Zelkin::MathUtil::RandomBool(incrEnergyProb);
}

bool CarSetting::IsPossibleIgnoreComboCancel() const {
    return Zelkin::MathUtil::RandomBool(comboCancelIgnoreProb);
}

bool CarSetting::IsPossibleIgnoreObstacle(int, int) const {
    // The ids play no part: one chance holds for all obstacles.
    return Zelkin::MathUtil::RandomBool(obstacleIgnoreProb);
}

bool CarSetting::IsCrashableObstacle(int groupId, int typeId) const {
    // An obstacle with no entry has a chance of 0.
    return Zelkin::MathUtil::RandomBool(EntryOfObstacle(obstacleCrashProb, groupId, typeId));
}

TYPE_ITEM CarSetting::DrawRandomItem() const {
    return randomItemResult != TYPE_ITEM::none ? randomItemResult : Game.GetRandomFieldItem();
}

float CarSetting::GetObstacleEffectScale(int groupId, int typeId) const {
    // An entry of −0.3 gives 0.7, and no entry gives 1.
    return 1 + EntryOfObstacle(obstacleEffectScale, groupId, typeId);
}

std::string CarSetting::ToString() const {
    using Zelkin::ArrayExtension::Join;
    // Gravity goes in as the sum of base and bonus, and the closing bar lets more parts follow
    // directly.
    return Format("{0}|{1}|{2}|{3}|{4}|{5}|{6}|{7}|{8}|{9}|", energyMax, speedMax, acc, Join(gearAccList, ","),
                  feverSpeedMax, feverAcc, Join(actionPenaltySpeed, ","), gravity(), jumpCountMax,
                  Join(slopeDecList, ","));
}
