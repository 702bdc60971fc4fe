// What the skills and boosters that a car and its pet bring along make of the car that sets out.
#include "car/CarRun.h"
#include "model/enums/Abilities.h"
#include "play/score/ComboParam.h"

namespace {

using enum TYPE_ABILITY_PARAM;

/// The first car, with these changes from the start in place of its own and its pet's skills.
StageEntry Skilled(const std::vector<std::pair<TYPE_ABILITY_PARAM, float>>& changes) {
    // The changes are copied, because the edit runs later, when the list that the caller passed
    // may be gone.
    const auto edit = [changes] {
        // Without this the pet's own skill would add to the sums that the tests expect.
        Game.petInfo->Remove("sab1");
        for (int slot = 0; const auto& [target, amount] : changes) {
            // The first five go to ab1 to ab5 and the next five to sab1 to sab5, so slot 7 becomes
            // sab3. An eleventh change would come back to sab1 and replace the sixth.
            const std::string key = fmt::format("{}{}", slot < 5 ? "ab" : "sab", slot % 5 + 1);
            Game.carInfo->Set(key, Dict{{"ut", "start"}, {"t1", "changeParam"}, {"t2", int(target)}, {"p1", amount}});
            ++slot;
        }
    };
    return {.onReply = edit};
}

/// Of a jump with a second tap a fifth of a second after the first.
float HeightOfTwoTaps(CarRun& run) {
    float height = 0;
    run.Tap();
    RunSeconds(0.2);
    run.Tap();
    run.Until([&] {
        // Takes y as the height, so the car has to drive on a road at level 0.
        height = std::max(height, run.carPosition().y);
        return run.car().isGrounded();
    });
    return height;
}

}  // namespace

TEST(Skills, OfTheStartAddHeartsAndSharesToTheCarsOwn) {
    StageEntry entry = Skilled({{incrEnergyStart, 1},
                                {incrEnergyStartProb, 1},
                                {incrLevelBoosterEnergy, 3},
                                {incrLevelBoosterCombo, 2},
                                {reviveProb, 1},
                                {actionPenalty, -0.5f},
                                {incrSlopeAcc, 0.5f},
                                {incrSlopeDec, -0.5f}});
    // The old edit is copied into the new one before it is replaced, so both run and the skills
    // come first.
    entry.onReply = [skills = entry.onReply] { skills(), Game.useBooster1 = Game.useBooster3 = true; };
    CarRun run(StraightRoad(12), entry);
    const CarSetting& setting = run.setting();
    // The booster's usual 2 grow by 3, and with the other skills the car starts with 14, which is
    // then also its maximum.
    EXPECT_EQ(Game.carEnergy, 6 + 1 + 2 + (2 + 3));
    EXPECT_EQ(setting.energyMax, Game.carEnergy);
    EXPECT_EQ(setting.comboCancelIgnoreCount, 1 + 2);
    EXPECT_EQ(setting.reviveCountMax, 1);
    // Shares multiply the car's own values: 0.3 * 0.5 = 0.15 for the penalty and 1.06 * 0.5 = 0.53
    // for the first slope's loss.
    EXPECT_FLOAT_EQ(setting.actionPenaltySpeed.front(), 0.15f);
    EXPECT_FLOAT_EQ(setting.slopeAccList.front(), 1.68f);
    EXPECT_FLOAT_EQ(setting.slopeDecList.front(), 0.53f);
}

TEST(Skills, ForJumpsAndGravityShowInTheHeightOfASecondTap) {
    CarRun run(StraightRoad(20));
    const float own = HeightOfTwoTaps(run);
    run.setting().jumpDownSpeedScale = 0.2f;
    EXPECT_NEAR(HeightOfTwoTaps(run), own + 0.34f, 0.05f);
    // Taken back first, so that the last height shows gravity alone.
    run.setting().jumpDownSpeedScale = 0;
    // The increase equals the base, so gravity is doubled and the leap about half as high.
    run.setting().gravityIncr = run.setting().gravityBase;
    EXPECT_NEAR(HeightOfTwoTaps(run), own / 2, 0.05f);
}

TEST(Skills, StretchTheSpeedOfCombosAndFeverAndTheWorthOfAHeart) {
    CarRun run(StraightRoad(12));
    CarSetting& setting = run.setting();
    ParamControl& param = run.param();
    param.combo->count = 4;
    const float byCombo = param.move->speedMax() - setting.speedMax;
    setting.comboSpeedScale = 0.5f;
    // The scale stretches only what the combo adds and leaves the car's own top speed as it is.
    EXPECT_FLOAT_EQ(param.move->speedMax() - setting.speedMax, 1.5f * byCombo);

    setting.comboCancelIgnoreProb = 1;
    // With a probability of 1 the forgiveness is certain, so the row goes on from 4 to 5 instead
    // of breaking.
    param.combo->CalcCombo(0, true);
    EXPECT_EQ(param.combo->count, 5);

    setting.feverSpeedScaleIncr = 0.5f;
    param.fever->Use(1, 4);
    // The speed of 4 passed to Use grows by half.
    EXPECT_EQ(param.fever->speedMax, 6);

    param.energy->Reset(1);
    setting.incrEnergyProb = 1;
    run.car().UseItem(TYPE_ITEM::battery);
    // Starting from 1 leaves room for the 4 points; nearer to 6 the limit would hide part of them.
    EXPECT_EQ(param.energy->remains, 5);
}
