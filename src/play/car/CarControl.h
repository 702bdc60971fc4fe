// What every car of a run is, the player's or a ghost: it owns the car's helpers, moves it by the velocity that its
// `ParamControl` works out, and keeps its smoke, shadow and trails. Subclasses decide when it moves, and why it dies.
#pragma once

#include "Common.h"
#include "constants/GhostAction.h"
#include "engine/object/Object.h"
#include "model/CheckedPtr.h"
#include "model/enums/Play.h"
#include "play/car/records/CarHitStatus.h"
#include "services/device/VibrationControl.h"

class AbilityManager;
class AnimationManager;
class CarBodyAnimation;
class CarBounds;
class CarHelper;
class CTSAnimation;
class DUser;
class GameModeBase;
class GhostRecorder;
class ItemActionManager;
class ParamControl;
class PetControl;
class PlimboSfxRepository;
class RoadPathChecker;
class ShadowProjector;
class SignCheck;
class SignEnd;
class SignStart;
struct EHitObstacleEvent;
struct EUIEvent;

namespace engine {
class CharacterController;
class Collider;
}  // namespace engine

class CarControl : public Component {
public:
    static constexpr float SHADOW_SIZE_GIANT = 0.4f;

    // Set-up, in this order.
    void OnCreated() override;
    virtual void Init(Ref<GameModeBase> ctlGame, Ref<Object> start, CheckedPtr<DUser> info);
    /// The hub's call, once it has made its records.
    virtual void OnParamInit() {}
    void CreateRoadPathManager(const std::string& roadPath);
    virtual void StartRace(const std::string& roadPath, TYPE_GAME_MODE gameMode);
    void StartCheckStatus() { startStatusChecker = true; }

    // A subclass's frame step calls the two updates, in this order.
    bool cancelUpdate() const;
    void UpdateParams();
    /// False while a sign has the car in the air. It lands with some of its speed gone.
    bool UpdateFlight();
    void UpdateMovement();
    void ProcMove();
    /// Whether the checks that come ten times a second may look at the car.
    virtual bool CanUpdatingMove() const { return true; }
    /// The moving block takes the car, and its lane, along.
    void Carry(Vec3 by);

    Vec3 pos() const { return object().position(); }
    bool isGrounded() const;
    bool jumpAvailable() const;
    bool feverAvailable() const;
    /// Also just after the car has rolled off an edge.
    bool OnGrounded() const;
    /// Above the block below it; 0 on the ground and over nothing.
    float CalcJumpHeight() const;
    virtual bool HasSkill(int /*idx*/) const { return false; }
    virtual float GetAbilityCooltime(int /*idx*/) const { return 0; }
    Ref<engine::Collider> GetCollider() const { return coll; }
    Ref<PlimboSfxRepository> sfxRepository() const { return sfxRepository_; }

    /// Ask before putting a record's text together.
    bool canRecordGhost() const;
    /// At the car's position. Nothing unless it can record.
    void RecordGhost(TYPE_GHOST_ACTION action) const;
    void RecordGhost(TYPE_GHOST_ACTION action, std::string extra) const;
    /// Only the player's car is felt.
    void Vibrate(Zelkin::VibrationStyle style) const;

    void JumpSingle();
    void JumpMulti();
    /// The bounce off what was stomped.
    void JumpPress();
    /// Both are multiples of a plain jump's.
    void JumpCustom(float downSpeed, float forwardSpeed);
    /// Gives the seconds that its effect lasts. A `duration` of 0 asks for the item's usual one; `param` is the top
    /// speed of a Fever with a duration of its own.
    float UseItem(TYPE_ITEM type, float duration = 0, float param = 0);
    void UseRandomItem();
    void DestroyShield();
    virtual void UseAbility() {}

    // For the events of clips.
    void DoAction_Fall();
    void DoAction_Sound() {}
    /// Glides to the middle of the lane.
    void DoAction_Center();

    /// The model and the pet.
    virtual void Show();
    virtual void Hide();
    // The balloon says that the car is stuck at a wall.
    void ShowBalloon();
    void HideBalloon();
    void CheckHideBalloon();
    /// Stays off at the lowest quality.
    void SetShadowActive(bool active);
    void SetShadowSize_Giant();
    void SetShadowSize_Origin();

    void AddGfxTrail_Fever(float timeLimit);
    void AddGfxTrail_FeverGhost(float timeLimit);
    void RemoveGfxTrail_FeverGhost();
    void AddGfxTrail_Giant(float timeLimit);
    /// In place of the item trail that is shown.
    void AddGfxTrail(TYPE_ITEM type, float timeLimit);
    void RemoveGfxTrail(TYPE_ITEM type);

    // The signs call these on the car that touches them.
    virtual void OnEnterSignStart(SignStart&) {}
    virtual void OnExitSignStart(SignStart&) {}
    virtual void OnEnterSignEnd(SignEnd&) {}
    virtual void OnExitSignEnd(SignEnd&) {}
    virtual void OnEnterSignCheck(SignCheck&) {}

    virtual void OnChangeGameQuality(const EUIEvent& event);
    /// The event names no car, so every car flinches at every hit.
    void OnEvent_HitObstacle(const EHitObstacleEvent& event);

    /// After `duration` seconds of the game clock, unless another death comes first.
    void ProcTimedDead(TYPE_GAMEOVER type, float duration);
    virtual void ProcDead(TYPE_GAMEOVER type);
    virtual void OnGameOver(bool isClear);
    void Explosion() { Hide(); }
    void ExplosionAndRevive() { Hide(); }

    static void Describe(auto& d) {
        d.Field("bodyAnimationSpeed", &CarControl::bodyAnimationSpeed);
        d.Operation("DoAction_Fall", &CarControl::DoAction_Fall);
        d.Operation("DoAction_Sound", &CarControl::DoAction_Sound);
        d.Operation("DoAction_Center", &CarControl::DoAction_Center);
    }

    float bodyAnimationSpeed = 1;  // of the body's clips, for each block a second

    Ref<GameModeBase> ctlGame;
    bool isActor = false;  // the player's car
    CheckedPtr<DUser> userInfo;
    bool isLoaded = false;

    CheckedPtr<ParamControl> ctlParam;
    CheckedPtr<AbilityManager> mgrAbility;
    CheckedPtr<ItemActionManager> mgrAction;
    CheckedPtr<AnimationManager> mgrAnimation;

    Ref<engine::CharacterController> ctlCharacter;
    Ref<engine::Collider> coll;
    Ref<Object> compTransform;   // the car's own object
    Ref<Object> modelTransform;  // all that is seen of it
    Ref<CTSAnimation> modelAnim;
    Ref<Object> bodyTransform;
    Ref<CarBodyAnimation> bodyAnim;
    CheckedPtr<CarBounds> bodyBounds;

    CarHitStatus hitStatus;
    CheckedPtr<RoadPathChecker> roadPathChecker;
    CheckedPtr<GhostRecorder> ghostRec;  // only where the run's rule asks for one
    CheckedPtr<CarHelper> helper;
    Ref<Object> trailBase;
    Ref<PetControl> ctlPet;

    bool isReady = false;      // from the start of the race to its end
    bool controlable = false;  // from the start of the race to the end sign
    bool isFinish = false;
    float lapTime = 0;  // seconds, once it has finished
    bool isDead = false;
    Ref<Object> startTransform;

    Ref<Object> vfxSmoke;
    Ref<Object> gfxBalloon;
    bool isHideBalloon = true;
    bool startStatusChecker = false;
    Ref<ShadowProjector> shadow;
    float shadowSizeOrigin = 0;
    TYPE_ITEM gfxTrailType = TYPE_ITEM::none;

protected:
    static constexpr float CheckInterval = 0.1f;  // seconds of engine time

    void RecordAlign(Vec3 target, int to) const;
    bool isOfLowestQuality() const;

    float _gameQuality = -1;
    engine::RoutineHandle timedDeath_;

private:
    Routine CheckStatus();
    void KeepInLane();
    float StartItemEffect(TYPE_ITEM type, float duration, float param);
    void RestBody();

    Ref<PlimboSfxRepository> sfxRepository_;
};
