// What a car does when signs and items act on it: the deed itself, its ghost record, and the events that score, sound
// and HUD follow.
#pragma once

#include "play/car/CarControl.h"

class ActionLogger;
class SignAttack;
class SignAttack2;
class SignTeleport;
class SignTurn;

class CarActionRecevier : public CarControl {
public:
    // A dead car ignores these.
    void OnSign_Turn(SignTurn& sign, ACTION_RESULT result, int score, bool isPerfectAction);
    /// True stops the car, false lets it go on.
    void OnSign_Pause(bool b);
    void OnSign_Teleport(SignTeleport& sign);
    /// The sign's position, and the side of its lane to go to: −1, 1, or 0 for the middle.
    void OnSign_Align(float x, float y, float z, int to);
    /// Rams the boss.
    void OnSign_Attack2(SignAttack2& sign);

    // These act on any car.
    void OnSign_Fever(float duration);
    void OnSign_EnergyCharge(int inc);
    /// Fires a missile at the boss for every combo, and at least one.
    void OnSign_Attack(SignAttack& sign);
    void OnEffect_Damage(int damage);
    void OnHit_FieldItem(int tid, TYPE_ITEM type);
    void OnHit_Pickable(int tid, float x, float y, float z);

    CheckedPtr<ActionLogger> ctlLogger;
    bool isFirstTurn = true;  // until a turn has been recorded

private:
    void RecordTurn(int amount);
};
