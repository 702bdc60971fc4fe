// A zone on the road that does something to the player's car: as soon as the car enters, or at the tap for which it
// then waits as `Game.triggeredSign`. Ghosts, and a car that heads the wrong way, pass unnoticed.
#pragma once

#include "Common.h"
#include "engine/physics/TriggerListener.h"
#include "model/enums/Play.h"

#include <vector>

class CarActor;
struct EUIEvent;

class SignBase : public Component, public engine::TriggerListener {
public:
    // The looks of `ChangeActionState`, besides those of the results.
    static constexpr int STATE_NORMAL = -1;
    static constexpr int STATE_PRESS = 0;

    void OnCreated() override;
    virtual bool GetCheckDirection() const { return checkDirection; }
    virtual bool IsCorrectDirection(int carDir) const { return carDir == dirIdx; }
    /// When the car enters, before anything else.
    virtual void Reset(CarActor&) {}
    /// Makes a sign that has been used look and count like new.
    virtual void ClearActionState() {}
    virtual void OnSignAction(CarActor&) { ++touchCount; }
    virtual void OnSignActionStay(CarActor&) {}
    virtual void OnSignActionEnd(CarActor&) {}

    Vec3 pos() const { return object().position(); }
    /// How far from the centre `target` is along its way: 0 on the centre, 1 from half a block on.
    float GetTouchScore(const Object& target, bool useXAxis) const;
    void ChangeActionState(int state);
    void ChangeActionState(ACTION_RESULT result) { ChangeActionState(static_cast<int>(result)); }
    /// After the sign has been turned.
    void UpdateDirection();
    /// Forgets that the car is inside.
    void TriggerCancel();
    bool IsMovable() const { return false; }
    void SetParticlesActive(float quality);

    void OnTriggerEnter(engine::Collider& other) final;
    void OnTriggerExit(engine::Collider& other) final;

    static void Describe(auto& d) {
        d.Field("distGreat", &SignBase::distGreat);
        d.Field("distGood", &SignBase::distGood);
        d.Field("checkDirection", &SignBase::checkDirection);
        d.Field("stateNormal", &SignBase::stateNormal);
        d.Field("statePress", &SignBase::statePress);
        d.Field("stateGreat", &SignBase::stateGreat);
        d.Field("stateGood", &SignBase::stateGood);
        d.Field("stateBad", &SignBase::stateBad);
    }

    // Touch scores below these are great and good.
    float distGreat = 0.3f;
    float distGood = 0.75f;
    bool checkDirection = true;
    Ref<Object> stateNormal, statePress, stateGreat, stateGood, stateBad;

    int dirIdx = 0;
    int touchCount = 0;
    bool useTriggerEnter = false;  // acts when the car enters, without a tap
    bool useTriggerExit = false;   // hears of it leaving
    bool triggerEntered = false;   // the car is inside, and was accepted

protected:
    /// Stays cost a call a frame for everything in the zone, so only a kind that needs them passes them on to this.
    void ReportStay(engine::Collider& other);
    float GetTouchScore(const CarActor& car) const;
    /// A score on a bound gets the worse result.
    static ACTION_RESULT Judge(float score, float great, float good);
    /// Of a tap, by the bounds that no car widens.
    ACTION_RESULT JudgeByFixedBounds(const CarActor& car) const;
    bool IsOnAxis(int carDir) const { return carDir % 2 == dirIdx % 2; }
    void LookUnused();

private:
    void OnChangeGameQuality(const EUIEvent& event);

    std::vector<Ref<Object>> particles;
};
