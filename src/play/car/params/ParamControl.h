// The hub of one car's numbers: its setting and the records that say how it moves just now. It works out the car's
// velocity and rotation, and carries out what signs, buttons and ghost records ask for.
#pragma once

#include "Common.h"
#include "model/CheckedPtr.h"
#include "model/records/DGameResult.h"
#include "play/car/params/AlignParam.h"
#include "play/car/params/EnergyParam.h"
#include "play/car/params/FeverParam.h"
#include "play/car/params/JumpParam.h"
#include "play/car/params/MoveParam.h"
#include "play/car/params/ReviveParam.h"
#include "play/car/params/ShieldParam.h"
#include "play/car/params/SlopeParam.h"
#include "play/car/params/StatusParam.h"
#include "play/car/params/TeleportParam.h"
#include "play/car/params/TurnParam.h"
#include "play/car/records/CarSetting.h"

class BossControl;
class CarControl;
class ComboParam;
class EffectEnvironment;
struct WorldEnvironment;

class ParamControl {
public:
    explicit ParamControl(Ref<CarControl> ctlCar) : ctlCar(ctlCar) {}

    // Either makes all the records, and throws when a value is missing or no number.
    /// From the start reply in `Game`.
    void InitActor();
    /// From a ghost's whole start record; an empty one leaves the defaults.
    void InitGhost(const std::string& params);
    /// What `InitGhost` reads, without the record's key and time.
    std::string ToString() const;
    std::string ToSyncParam() const;

    // Every frame, in this order.
    void UpdateStatus();
    void UpdateSpeed();
    /// In blocks a second. The flags tell what the last move ran into.
    Vec3 CalcVelocity(bool forwardHit, bool groundHit);
    /// `slipped`: an obstacle is posing the body.
    void CalcRotation(Object& car, Object& carBody, bool slipped);
    void CalcAlign(Object& car);
    /// Ten times a second.
    void CheckStatus(Object& car, bool isGrounded);

    void ProcPause(bool b);
    /// `amount` is in quarter turns; 0 faces the way that the sign does. `resultIdx`: bad 0, good 1, great 2.
    void ProcTurn(Object& car, const Object& sign, int amount, int resultIdx, bool isFirstTouch);
    /// False when the car has no such jump left.
    bool ProcJump(bool isMulti);
    void ProcJumpPress();
    void ProcJumpCustom(float downSpeed, float forwardSpeed);
    void ProcTeleport(Object& car, Vec3 toPos, Vec3 toRot);
    void ProcAttack(Object& car, const Object& to, BossControl& target, int damage);
    /// Takes as long as one block does.
    void ProcAlign(Vec3 car, Vec3 sign, int to, float sizeHalf);
    void ProcAlign(Vec3 car, Vec3 sign, int to, float sizeHalf, float duration);
    void ProcHold(bool b);
    static bool IsFinishAttack(const BossControl& boss, int damage);

    void SetReviveData(Vec3 position, Quat rotation, int pathIdx);
    /// At the stored point.
    void Revive(Object& car, TYPE_REVIVE reviveType);
    void Revive(Object& car, TYPE_REVIVE reviveType, Vec3 pos, Quat rot, int pathIdx);

    FinalGameScore CalcFinalScore(int inGameScore, int timeScore, int greatSignCount) const;
    /// Whole hearts, three at most.
    int GetRemainHeartNum() const;

    Ref<CarControl> ctlCar;
    bool isActor = false;
    bool isLoaded = false;

    CheckedPtr<WorldEnvironment> world;
    CheckedPtr<CarSetting> setting;
    CheckedPtr<EnergyParam> energy;
    CheckedPtr<FeverParam> fever;
    CheckedPtr<ShieldParam> shield;
    CheckedPtr<MoveParam> move;
    CheckedPtr<SlopeParam> slope;
    CheckedPtr<TurnParam> turn;
    CheckedPtr<JumpParam> jump;
    CheckedPtr<TeleportParam> teleport;
    CheckedPtr<AlignParam> align;
    CheckedPtr<ComboParam> combo;
    CheckedPtr<ReviveParam> revive;
    CheckedPtr<StatusParam> status;
    CheckedPtr<EffectEnvironment> effect;

    bool isGiantMode = false;
    bool isHold = false;  // doubles the acceleration

private:
    void BeginInit(bool forActor);
    void CreateAbilities();
    void EndInit();
    void BeginAction();
    void BeginFlight(Object& car);
};
