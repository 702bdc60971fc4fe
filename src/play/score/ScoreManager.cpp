/*
 * Prices the run's events and keeps the points in five shares, whose sum is the score. The
 * handlers for turns, combos and items work out the points and pass them to `Award`, which adds
 * them to a share, shows them at the car and announces the new total. Coins are kept apart, with
 * the skill's fractions in a counter of their own. The messages and the car come from `ctlGame`,
 * so its car must exist before the first event arrives.
 */
#include "play/score/ScoreManager.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "play/score/Coins.h"

#include <cmath>

ScoreManager::ScoreManager(Ref<GameModeBase> ctlGame) : ctlGame(ctlGame) {
    using enum PlimboEventType;
    EventDispatcher& events = *G.ED;
    events.AddEventListener(TURN, this, &ScoreManager::OnEvent_ActionTurn);
    events.AddEventListener(COMBO, this, &ScoreManager::OnEvent_ActionCombo);
    events.AddEventListener(SCORE, this, &ScoreManager::OnEvent_GetScore);
    events.AddEventListener(BIG_SCORE, this, &ScoreManager::OnEvent_GetScore);
    events.AddEventListener(COIN, this, &ScoreManager::OnEvent_GetCoin);
    events.AddEventListener(BIG_COIN, this, &ScoreManager::OnEvent_GetCoin);
    events.AddEventListener(BATTERY, this, &ScoreManager::OnEvent_GetBattery);
    events.AddEventListener(FIELD_ITEM, this, &ScoreManager::OnEvent_GetItem);
    events.AddEventListener(PRESS_OBSTACLE, this, &ScoreManager::OnEvent_PressObstacle);
    events.AddEventListener(FIRE_SIGN_RESULT, this, &ScoreManager::OnFireSignResult);
}

void ScoreManager::Init() {
    baseScoreF = actionScoreF = comboScoreF = itemScoreF = bonusScoreF = coinF = comboF = comboMaxF = Zelkin::SafeInt();
    coinBonusF.Reset(0);
}

void ScoreManager::IncrScore(int points, bool isBig) {
    // Only gains are doubled. A loss stops at what the share holds: with 30 in it, -50 takes 30,
    // and with 0 it takes nothing.
    points = points > 0 ? Doubled(points) : std::max(points, -baseScoreF.Get());
    Award(baseScoreF, points, isBig ? &GameModeBase::SpawnBigScoreMessage : &GameModeBase::SpawnNormalScoreMessage);
}

int ScoreManager::score() const {
    return baseScoreF.Get() + actionScoreF.Get() + comboScoreF.Get() + itemScoreF.Get() + bonusScoreF.Get();
}

int ScoreManager::coin() const {
    // Fractions wait until they make a whole coin: 3 coins with 0.75 of bonus count as 3.
    return coinF.Get() + static_cast<int>(std::floor(coinBonusF.Get()));
}

void ScoreManager::OnEvent_ActionTurn(const EActionEvent& e) {
    const TYPE_SCORE kind = e.result == ACTION_RESULT::great  ? TYPE_SCORE::turn3
                            : e.result == ACTION_RESULT::good ? TYPE_SCORE::turn2
                                                              : TYPE_SCORE::turn1;
    // `result10` is added as it comes and just the price is doubled: 5 with a price of 100 gives
    // 205 when `doubleScore` is on.
    const int points = e.result10 + Doubled(Game.ScoreOf(kind));
    if (points > 0) Award(actionScoreF, points, &GameModeBase::SpawnNormalScoreMessage);
}

void ScoreManager::OnEvent_ActionCombo(const EActionEvent& e) {
    ctlGame->SpawnComboMessage(e.combo);
    comboF.Reset(e.combo);
    comboMaxF.Reset(std::max(comboMaxF.Get(), e.combo));
    // The limit applies before the doubling: at a price of 10 and a limit of 50, combo 7 gives 50,
    // or 100 doubled. Combo 0 gives no points.
    const int points =
        Doubled(std::min(Game.ScoreOf(TYPE_SCORE::combo) * std::max(e.combo, 0), Game.ScoreOf(TYPE_SCORE::comboLimit)));
    if (points > 0) Award(comboScoreF, points, &GameModeBase::SpawnComboScoreMessage);
}

void ScoreManager::OnEvent_GetScore(const EHitItemEvent& e) {
    const int points = Game.ScoreOf(e.isBig ? TYPE_SCORE::itemScore2 : TYPE_SCORE::itemScore1);
    Award(itemScoreF, Doubled(points), &GameModeBase::SpawnNormalScoreMessage);
}

void ScoreManager::OnEvent_GetCoin(const EHitItemEvent& e) {
    OnEvent_GetScore(e);
    // Taken before both counters change, so that the event tells the whole coins gained with the
    // bonus. At a scale of 0.25, the fourth small coin takes the sum from 3 to 5 and reports 2.
    const int before = coin(), amount = CoinsIn(e);
    coinF.Incr(amount);
    const float scale = ctlGame->ctlCarParam().setting->coinGetScale;
    if (scale > 0) coinBonusF.Incr(scale * static_cast<float>(amount));
    G.DispatchEvent(EventCreator::CoinEvent(carPos(), coin(), coin() - before));
}

// A big heart fills the car up, and is worth two where one would do. What does not fit in becomes points.
void ScoreManager::OnEvent_GetBattery(const EHitItemEvent& e) {
    constexpr int Heart = EnergyParam::HEART_ONE;
    ParamControl& car = ctlGame->ctlCarParam();
    const int missing = car.setting->energyMax - car.energy->remains;
    // With three hearts missing, a big one gives three; with one or none missing it gives two, so
    // at least one is left over for points.
    int amount = !e.isBig ? Heart : missing > Heart ? missing : 2 * Heart;
    if (car.setting->IsDoubleEnergy()) amount *= 2;

    const int added = car.energy->Incr(amount);
    G.DispatchEvent(EventCreator::BatteryChargeEvent(added));
    // Whole hearts count here: the integer division drops a part of one.
    const int points = Doubled(Game.ScoreOf(TYPE_SCORE::heart) * ((amount - added) / Heart));
    if (points > 0) Award(itemScoreF, points, &GameModeBase::SpawnBigScoreMessage);
}

void ScoreManager::OnEvent_GetItem(const EHitItemEvent& e) {
    if (e.itemType != TYPE_ITEM::none) ctlGame->ShowItemAlert(e.itemType, e.effDuration);
    Award(itemScoreF, Doubled(Game.ScoreOf(TYPE_SCORE::itemRandom)), &GameModeBase::SpawnNormalScoreMessage);
}

void ScoreManager::OnEvent_PressObstacle(const EHitObstacleEvent&) {
    Award(bonusScoreF, Doubled(Game.ScoreOf(TYPE_SCORE::npcPress)), &GameModeBase::SpawnNormalScoreMessage);
}

void ScoreManager::OnFireSignResult(const EGameEvent& e) {
    const int points = Game.ScoreOf(TYPE_SCORE::turnFinal);
    // The price is not doubled, and a `BonusScoreEvent` goes out in place of the message and the
    // `ScoreEvent` of `Award`.
    G.DispatchEvent(EventCreator::BonusScoreEvent(bonusScoreF.Incr(points), points, e.isFirst, e.isFinal));
}

void ScoreManager::Award(Zelkin::SafeInt& share, int points, Text text) {
    // The share grows first, as `score()` below has to include the new points.
    share.Incr(points);
    (*ctlGame.*text)(points, carPos());
    G.DispatchEvent(EventCreator::ScoreEvent(carPos(), score(), points));
}

Vec3 ScoreManager::carPos() const {
    return ctlGame->ctlCar->pos();
}
