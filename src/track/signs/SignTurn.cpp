#include "track/signs/SignTurn.h"

#include "core/numbers/MathUtil.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"

namespace {

bool MakesAnyTapGreat(const ParamControl& car) {
    const float chance = car.setting->actionPerfectProb;
    return car.fever->active || chance >= 1 || (chance > 0 && Zelkin::MathUtil::Random() <= chance);
}

}  // namespace

bool SignTurn::IsCorrectDirection(int carDir) const {
    switch (TYPE_TURN{turn}) {
        case TYPE_TURN::absolute: return true;
        case TYPE_TURN::left:
        case TYPE_TURN::right:
        case TYPE_TURN::back: return (carDir + turn + 4) % 4 == dirIdx;
    }
    return false;
}

void SignTurn::OnSignAction(CarActor& car) {
    ++touchCount;
    const float score = GetTouchScore(car);
    const float widening = 1 + car.ctlParam->setting->actionScale;
    const ACTION_RESULT measured = Judge(score, distGreat * widening, distGood * widening);
    const bool isRaised = measured != ACTION_RESULT::great && MakesAnyTapGreat(*car.ctlParam);
    const ACTION_RESULT shown = isRaised ? ACTION_RESULT::great : measured;
    const int accuracy = std::min(100, engine::RoundToInt(score * 10) * Game.ScoreOf(TYPE_SCORE::turnAccuracy));

    ChangeActionState(shown);
    car.OnSign_Turn(*this, shown, accuracy, isRaised);
    if (shown == ACTION_RESULT::bad && hasDamage) car.OnEffect_Damage(1);
}
