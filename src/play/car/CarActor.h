// The player's car. It rides out of the start door, drives, notices that it is lost, and comes back to life when it
// can: for a heart, for free, or for a price.
#pragma once

#include "play/car/CarActionRecevier.h"
#include "play/car/params/ReviveParam.h"

struct EBatteryEvent;
struct EFeverEvent;
struct EParamEvent;

class CarActor : public CarActionRecevier {
public:
    void OnCreated() override;
    void Init(Ref<GameModeBase> ctlGame, Ref<Object> start, CheckedPtr<DUser> info) override;
    void OnParamInit() override;
    void StartRace(const std::string& roadPath, TYPE_GAME_MODE gameMode) override;
    void StartCheckingGameOver() { startCheckingGameOver = true; }

    void OnFrame() override;
    void Update_BeforeStart();
    void Update_InGame();
    bool CanUpdatingMove() const override;

    void UseAbility() override;
    // From the pet, unless `fromCar` or there is none.
    void FireGun(int type, bool fromCar);
    void FireMissile(int type, bool fromCar, float dist);

    void OnEnterSignStart(SignStart& sign) override;
    void OnEnterSignEnd(SignEnd& sign) override;
    void OnExitSignEnd(SignEnd& sign) override;
    void OnEnterSignCheck(SignCheck& sign) override;
    void OnEndLap(const Object& sign);

    /// Whether it has fallen or run dry.
    TYPE_GAMEOVER CheckGameOver();
    /// Ends the run unless a revive catches the death.
    void ProcDead(TYPE_GAMEOVER type) override;
    /// Back to the last flag.
    void Revive(TYPE_REVIVE reviveType);
    // The answers to the offer of a revive.
    void ProcRollback(TYPE_REVIVE reviveType);
    void OnCancelRollbackBuy();
    void OnGameOver(bool isClear) override;

    Ref<PetControl> GetPet() const { return ctlPet; }
    /// The car's object, and the pet's.
    void Destroy();

    bool blockTouch = false;  // a sign keeps the buttons from acting
    bool startCheckingGameOver = false;
    std::string raceInitData, raceStartData;  // the first two records of its ghost
    TYPE_GAMEOVER gameoverTypeCache = TYPE_GAMEOVER::none;

private:
    void CreatePet();
    void SetSeen(bool seen);
    void SetRevivePointAhead(const Object& place);
    void Launch(const std::string& path, bool fromCar) const;

    Routine WatchForGameOver();
    bool IsOutOfEnergy() const;
    void CheckStuck();
    void DropEverything(TYPE_GAMEOVER type);
    bool CheckBatteryRevive(TYPE_GAMEOVER type);
    bool CheckItemRevive();
    void EndRun(TYPE_GAMEOVER type);

    void OnEvent_ActionFever(const EFeverEvent& event);
    void OnEvent_BatteryDecr(const EBatteryEvent& event);
    void OnEvent_ParamChange(const EParamEvent& event);

    void (CarActor::*Update_Internal)() = nullptr;  // the frame step
};
