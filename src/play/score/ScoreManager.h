// The points and coins of one run. It hears the run's events, prices them by `Game.scores`, and shows and announces
// every change.
#pragma once

#include "Common.h"
#include "model/enums/Play.h"
#include "storage/SafeValues.h"

class GameModeBase;
struct EActionEvent;
struct EGameEvent;
struct EHitItemEvent;
struct EHitObstacleEvent;

class ScoreManager : public engine::Tracked {
public:
    explicit ScoreManager(Ref<GameModeBase> ctlGame);

    /// Everything is 0 again.
    void Init();
    /// Points that no event brings. Negative ones take away only what came this way.
    void IncrScore(int points, bool isBig);

    int score() const;
    int coin() const;
    int combo() const { return comboF.Get(); }
    /// The best of the run.
    int comboMax() const { return comboMaxF.Get(); }

    bool doubleScore = false;

private:
    using Text = void (GameModeBase::*)(int score, Vec3 pos);

    void OnEvent_ActionTurn(const EActionEvent& e);
    void OnEvent_ActionCombo(const EActionEvent& e);
    void OnEvent_GetScore(const EHitItemEvent& e);
    void OnEvent_GetCoin(const EHitItemEvent& e);
    void OnEvent_GetBattery(const EHitItemEvent& e);
    void OnEvent_GetItem(const EHitItemEvent& e);
    void OnEvent_PressObstacle(const EHitObstacleEvent& e);
    void OnFireSignResult(const EGameEvent& e);

    int Doubled(int points) const { return doubleScore ? points * 2 : points; }
    void Award(Zelkin::SafeInt& share, int points, Text text);
    Vec3 carPos() const;

    Ref<GameModeBase> ctlGame;
    Zelkin::SafeInt baseScoreF, actionScoreF, comboScoreF, itemScoreF, bonusScoreF;
    Zelkin::SafeInt coinF;
    Zelkin::SafeFloat coinBonusF;  // what the car's skill adds, in fractions of a coin
    Zelkin::SafeInt comboF, comboMaxF;
};
