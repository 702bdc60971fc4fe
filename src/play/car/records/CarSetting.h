// Every number by which one car differs from another. The start reply or a ghost's first record overwrites the
// defaults; skills then change the scales and bonuses. Speeds are in blocks a second, times in seconds, and a "Prob" is
// a chance from 0 to 1.
#pragma once

#include "model/enums/Kits.h"
#include "model/enums/Play.h"

#include <array>
#include <map>
#include <string>
#include <vector>

class ParamControl;

class CarSetting {
public:
    /// Takes the items' times from the run.
    explicit CarSetting(bool isActor);

    /// Once, after the skills have set their bonuses: works them and the boosters in.
    void CalcSkillEffect(ParamControl& ctlParam);

    // Each of these five is a new draw.
    bool IsDoubleEnergy() const;
    bool IsPossibleIgnoreComboCancel() const;
    bool IsPossibleIgnoreObstacle(int groupId, int typeId) const;
    bool IsCrashableObstacle(int groupId, int typeId) const;
    TYPE_ITEM DrawRandomItem() const;

    float GetObstacleEffectScale(int groupId, int typeId) const;

    /// Its share of a ghost's start record.
    std::string ToString() const;

    float gravity() const { return gravityBase + gravityIncr; }
    float colliderScale() const { return colliderScaleBase + colliderScaleIncr; }
    float finalScoreScale() const { return finalScoreScaleBase + finalScoreScaleIncr; }
    float energyScoreScale() const { return energyScoreScaleBase + energyScoreScaleIncr; }
    float feverTimeScale() const { return feverTimeScaleBase + feverTimeScaleIncr; }
    float feverSpeedScale() const { return feverSpeedScaleBase + feverSpeedScaleIncr; }
    float itemTimeScale() const { return itemTimeScaleBase + itemTimeScaleIncr; }

    bool isActor;

    // Driving
    float speedMax = 2.3f;   // without a combo
    float speedMaxIncr = 0;  // a share of it
    float speedMin = 0.02f;
    float acc = 1.5f;
    float dec = 0.8f;  // with no energy
    std::vector<float> gearAccList{1, 1, 1, 1, 1};
    std::vector<float> comboSpeedList;  // added to the top speed, by combo
    float comboSpeedScale = 0;

    // Signs
    std::vector<float> actionPenaltySpeed{0.25f, 0, 0};  // the share of the speed lost by a bad, good and great turn
    float actionPenaltySpeedScale = 0;
    float actionScale = 0;  // widens the windows of good and great
    float actionPerfectProb = 0;
    float turnDurationMin = 0.1f;  // at full speed
    float turnDurationMax = 0.5f;  // at a standstill
    float teleportDuration = 1.2f;
    int comboCancelIgnoreCount = 0;  // broken combos that are forgiven
    float comboCancelIgnoreProb = 0;

    // Jumps
    float gravityBase = 1.78f, gravityIncr = 0;  // times the world's
    int jumpCountMax = 2;
    std::array<float, 2> jumpSpeedMax{5.18f, 5.6f};          // upwards: any jump; a third of what `Fall` drops at
    std::array<float, 2> jumpForwardSpeedRange{1.7f, 2.5f};  // between these speeds, a jump's is divided by
    std::array<float, 2> jumpDownSpeedRange{1, 1.5f};        // these: the first at the top, the second at the bottom
    float jumpForwardSpeedScale = 0;
    float jumpDownSpeedScale = 0;

    // Slopes, by steepness
    std::vector<float> slopeAccList{1.12f, 1.16f, 1.24f, 1.38f};
    float slopeAccScale = 0;
    std::vector<float> slopeDecList{1.06f, 1.08f, 1.12f, 1.19f};
    float slopeDecScale = 0;
    float slopeMotionDuration = 0.18f;  // to pitch by 45°

    // Fever
    float feverSpeedMax = 3;
    float feverAcc = 5;
    float feverDuration = 2.5f;
    float feverTimeScaleBase = 1, feverTimeScaleIncr = 0;
    float feverSpeedScaleBase = 1, feverSpeedScaleIncr = 0;
    bool feverCancelIgnore = false;
    float skillRechargeScale = 1;

    // Energy
    int energyMax = 6;
    int incrStartEnergyAmount = 0;
    float incrStartEnergyAmountProb = 0;  // of one more heart at the start
    float incrEnergyProb = 0;             // that a heart counts twice
    int incrEnergyAmount = 0;

    // Revives
    float reviveProb = 0;    // of one more free one
    int reviveCountMax = 0;  // free ones
    int reviveEnergy = 2;
    float reviveEnergyProb = 0;  // that it comes back with
    int reviveEnergyIncr = 0;    // so much more

    // Score
    float coinGetScale = 0;
    float finalScoreScaleBase = 1, finalScoreScaleIncr = 0;
    float energyScoreScaleBase = 1, energyScoreScaleIncr = 0;
    int energyScoreIncr = 0;  // points for each heart left

    // Items
    float colliderScaleBase = 1, colliderScaleIncr = 0;  // of their reach
    std::map<TYPE_ITEM, float> itemTime{
        {TYPE_ITEM::fever, 2.5f}, {TYPE_ITEM::score2x, 12}, {TYPE_ITEM::magnet, 12}, {TYPE_ITEM::giant, 4}};
    float itemTimeScaleBase = 1, itemTimeScaleIncr = 0;
    TYPE_ITEM randomItemResult = TYPE_ITEM::none;  // what every box holds
    float randomItemFailProb = 0;

    // Obstacles, by the id of their group or their type
    float obstacleIgnoreProb = 0;
    std::map<int, float> obstacleEffectScale;
    std::map<int, float> obstacleCrashProb;

    // Weather: the shares that it takes
    std::map<TYPE_WEATHER, float> weatherEffectAcc{{TYPE_WEATHER::rain, 0.1f}};
    std::map<TYPE_WEATHER, float> weatherEffectSpeed{{TYPE_WEATHER::snow, 0.05f}};
    std::map<TYPE_WEATHER, bool> weatherIgnore;
    std::map<std::string, float> weatherEffectedParamOrig;  // "acc" and "speedMax" before it took them

    // What skills add to the boosters
    int boosterEnergyIncr = 0;
    float boosterFeverDuration = 0;  // of the next Fever only
    int boosterComboIncr = 0;
};
