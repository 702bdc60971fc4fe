/*
 * Runs an obstacle from its making to its recycling. Touches come in through the trigger methods,
 * and `OnCarEnter` chooses between passing, ignoring, stomping and hitting. A hit runs the
 * effects, then `ProcHit` takes health; once `crashed` is set, `OnFrame` plays the crash. The
 * collider is off before a moving obstacle starts, during the wait after a hit and once it is
 * beaten. A pooled one goes back through `DestroyAll` and is made ready again by `UsePool`.
 */
#include "track/obstacles/Obstacle.h"

#include "core/space/QuaternionExtensions.h"
#include "core/text/Format.h"
#include "engine/object/Scene.h"
#include "enginekit/objects/ObjectPool.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/ghosts/GhostRecorder.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ActionLogger.h"
#include "play/score/MissionManager.h"
#include "scenes/animation/CTSAnimation.h"
#include "scenes/looks/shadows/ShadowProjector.h"
#include "services/device/VibrationControl.h"
#include "track/Quality.h"
#include "track/build/IdentityQuery.h"
#include "track/build/TrackManager.h"
#include "track/obstacles/projectiles/BulletControlBase.h"

namespace {

constexpr float StompClearance = 0.0031f;  // by which a car must be above an obstacle's origin
constexpr float StompAfterTakeOff = 0.2f;  // seconds in which a rising car stomps too

void PlayNamedOrDefault(const Ref<CTSAnimation>& animation, const std::string& clip) {
    if (!animation) return;
    if (clip.empty()) return animation->Play();
    animation->Play(clip);
}

}  // namespace

int Obstacle::dirIdx() const {
    return QuaternionExtensions::ToDirIndex(object().rotation());
}

bool Obstacle::hasDamageBehaviour() const {
    return HasEffect(TYPE_OBSTACLE_EFFECT::damage) || HasEffect(TYPE_OBSTACLE_EFFECT::death);
}

bool Obstacle::HasEffect(TYPE_OBSTACLE_EFFECT kind) const {
    return std::ranges::any_of(behaviourImpls,
                               [&](const auto& each) { return each->active && each->effectType == kind; });
}

// Its life

void Obstacle::OnCreated() {
    for (const ObstacleBehaviourParams& record : behaviours) {
        if (auto effect = record.GetImpl()) behaviourImpls.push_back(std::move(effect));
    }
    anim = object().GetBelow<engine::ClipPlayer>();
    uid = OBS_COUNT++;
    if (Ref<Object> core = engine::Scene::Find("_GamePlayCore")) ctlGame = core->GetBelow<GameModeBase>();
    coll = object().Get<engine::Collider>();
    crash_.RegistCrashMethods();
    InitShadow();
    // Needs the game and the collider found above, and comes before the effects' `Init`, which
    // thus find the movement in place.
    if (isMoveable) {
        InitMoving();
        OfferAsTarget();
    }
    for (const auto& effect : behaviourImpls) effect->Init();
    Announce();
}

void Obstacle::InitMinion() {
    // After `OnCreated` this does nothing, as the obstacle has been announced already.
    if (!init_) Announce();
}

void Obstacle::Announce() {
    init_ = true;
    G.DispatchEvent(EventCreator::InitObstacle(this, std::vector{sfxEffectStart, sfxEffectHit, sfxEffectPress}));
}

void Obstacle::OfferAsTarget() {
    if (ctlGame && ctlGame->mgrTrack) ctlGame->mgrTrack->AddObsTarget(this);
}

void Obstacle::OnFrame() {
    if ((movement || crashed) && IsPlayRunning()) {
        if (movement && !(crashed && movingDestroyAfterHit)) movement->UpdateMoving(Game.deltaTime());
        if (crashed) crash_.ProcCrash();
    }
    // Zero or less sets no limit to its life; otherwise it ages just in frames that pass these
    // checks.
    if (autoDestroyAfterSecond <= 0 || Game.isPaused() || !isRunning()) return;
    autoDestroyTime_ += Game.deltaTime();
    if (autoDestroyTime_ < autoDestroyAfterSecond) return;
    object().SetParent(nullptr);
    crashed = false;
    DestroyAll();
}

bool Obstacle::IsPlayRunning() const {
    if (Game.isPaused() || !ctlGame || !ctlGame->ready() || !ctlGame->isActorReady()) return false;
    const Ref<CarActor>& car = ctlGame->ctlCar;
    return car && !car->isFinish && !car->isDead;
}

void Obstacle::DestroyAll() {
    // Emptying the parent as it is read lets the spawner's count fall just once, even if this runs
    // twice.
    if (Ref<IProjectileParent> spawner = std::exchange(projectileParent_, nullptr)) spawner->DecrSpawnCount();
    if (ctlGame && ctlGame->mgrTrack) ctlGame->mgrTrack->RemoveObsTarget(this);
    // Otherwise the wait after a hit could switch the collider on again in an obstacle already put
    // away.
    StopActiveAfterSecond();
    coll->SetEnabled(false);
    if (usePool_) {
        // Done before recycling, since a later spawn may take this same object.
        crash_.RevertMaterial();
        ObjectPool::Recycle(object());
    } else {
        SetTextureShadowsActive(false);
        object().SetActive(false);
    }
}

Obstacle& Obstacle::Spawn(Ref<Object> original, bool pooled, Vec3 position, Quat rotation, Ref<Object> parent) {
    Ref<Object> copy =
        pooled ? ObjectPool::Spawn(original, position, rotation) : original->Instantiate(position, rotation);
    Obstacle& obstacle = *copy->Get<Obstacle>();
    // Must come at each pooled spawn and before any hit: the first call notes the values that
    // later ones restore.
    if (pooled) obstacle.UsePool();
    copy->SetParent(parent);
    return obstacle;
}

void Obstacle::UsePool() {
    usePool_ = true;
    // Nothing is worn at the first use, so it just notes the starting values. If the obstacle has
    // 3 health and is beaten to 0, the next use gives it 3 again.
    if (!so_) {
        so_ = {health, movingAutoStart};
        return OfferAsTarget();
    }
    triggerEntered = crashed = false;
    autoDestroyTime_ = 0;
    health = so_->health;
    movingAutoStart = so_->movingAutoStart;
    crash_.RestoreCrash();
    crash_.RegistCrashMethods();
    for (const auto& effect : behaviourImpls) {
        if (effect->active) effect->Reset();
    }
    if (hitAnimation) hitAnimation->Stop(true);
    PlayNamedOrDefault(idleAnimation, idleAnimationName);
    // A still obstacle can be touched at once; a moving one waits for `LazyStart` with its
    // collider off.
    if (!isMoveable) return coll->SetEnabled(true);
    InitMoving();
    OfferAsTarget();
}

void Obstacle::OnDestroyed() {
    crash_.RevertMaterial();
}

// Moving

void Obstacle::InitMoving() {
    movement = ObstacleMovement::RegistMovingMethods(*this);
    coll->SetEnabled(false);
}

void Obstacle::LazyStart() {
    // A trigger sign may come again after the obstacle has been beaten.
    if (!isMoveable || crash_.hasBegun()) return;
    // Switched on before the delay, so the obstacle can be touched while it still waits to move.
    coll->SetEnabled(true);
    if (!movement) return;
    if (movingStartDelay <= 0) return movement->LazyStartMoving();
    After(CTSWaitForSeconds(movingStartDelay), {movement.get(), &ObstacleMovement::LazyStartMoving});
}

void Obstacle::OnSignTriggerEnter(TYPE_OBSTACLE_SIGN signType, NpcSignBase& sign) {
    if (movement) movement->OnSignTriggerEnter(signType, sign);
}

void Obstacle::OnHitActor() {
    if (movement) movement->OnHitActor();
}

// Being touched

void Obstacle::OnTriggerEnter(engine::Collider& other) {
    if (Ref<BulletControlBase> bullet = IdentityQuery::instance().GetBullet(other)) return OnBulletEnter(*bullet);
    if (Ref<CarActor> car = IdentityQuery::instance().GetCarActor(other); car && !car->cancelUpdate()) OnCarEnter(*car);
}

void Obstacle::OnTriggerStay(engine::Collider& other) {
    // `ProcTriggerEnter` leaves the flag set just when an active effect works by staying, so after
    // any other touch neither `DoStay` nor `DoExit` runs.
    if (!triggerEntered) return;
    if (Ref<CarActor> car = IdentityQuery::instance().GetCarActor(other); car && !car->cancelUpdate())
        RunEffects(&ObstacleBehaviour::DoStay, *car);
}

void Obstacle::OnTriggerExit(engine::Collider& other) {
    Ref<CarActor> car = IdentityQuery::instance().GetCarActor(other);
    if (car && std::exchange(triggerEntered, false)) RunEffects(&ObstacleBehaviour::DoExit, *car);
}

void Obstacle::OnBulletEnter(BulletControlBase& bullet) {
    if (!isBulletTarget) return;
    SetObjectId();
    G.DispatchEvent(EventCreator::ExplosionObstacleEvent(pos(), gid, tid));
    bullet.DestroyAll();
    if (!ctlGame) return;
    // No car touched it, but `ProcHit` needs one, so the game's own is given. The contact effects
    // don't run, and a shot takes one health like a car's hit.
    ProcHit(*ctlGame->ctlCar, 1);
    onShot();
}

void Obstacle::OnCarEnter(CarActor& car) {
    ParamControl& param = *car.ctlParam;
    // The order decides the outcome. The momentary shield is asked before the stomp, so a car
    // under it doesn't press the obstacle; an ignored obstacle keeps its health.
    if (letsFlyingCarPass && param.teleport->active) return;
    if (param.status->isMomentaryShield()) return OnHitActor();
    if (param.setting->IsPossibleIgnoreObstacle(gid, tid)) return ProcTriggerIgnore(car);
    if (IsPressedBy(car)) return ProcHitPress(car);
    triggerEntered = true;
    ProcTriggerEnter(car);
    // Also runs after the car has smashed its way through, so that too costs the obstacle health.
    ProcHit(car, 1);
}

bool Obstacle::IsPressedBy(CarActor& car) const {
    // An obstacle at height 1 needs a car above 1.0031. The car must then have a negative
    // `downSpeed`, or have pressed jump less than 0.2 seconds ago by the real clock.
    if (!pressable || car.pos().y <= pos().y + StompClearance) return false;
    const JumpParam& jump = *car.ctlParam->jump;
    return jump.downSpeed < 0 || engine::Time::Now(engine::Clock::real) - jump.pressTime < StompAfterTakeOff;
}

void Obstacle::ProcTriggerIgnore(CarActor& car) {
    SetObjectId();
    RunEffects(&ObstacleBehaviour::DoIgnore, car);
    G.DispatchEvent(EventCreator::IgnoreObstacleEvent(car.pos(), gid, tid));
}

void Obstacle::ProcHitPress(CarActor& car) {
    if (car.isGrounded()) car.ctlParam->jump->count = 0;
    SetObjectId();
    // Health is not asked here: one stomp beats the obstacle outright, and with the collider off
    // it can't be touched again.
    crash_.UsePress();
    coll->SetEnabled(false);
    crashed = true;
    car.ctlLogger->AddNpc(car.pos(), false, true);
    G.DispatchEvent(EventCreator::PressObstacleEvent(pos(), gid, tid, sfxEffectPress));
    car.JumpPress();
    if (ctlGame) crash_.PrepareCrash(car);
}

void Obstacle::ProcTriggerEnter(CarActor& car) {
    SetObjectId();
    // Asking may cost the car its shield, so it must be done just once for a touch.
    if (CheckCrashable(car)) {
        triggerEntered = false;  // what has not begun must not go on while the car stays
        car.ctlLogger->AddObstacle(car.pos(), false, tid);
        Zelkin::VibrationControl::Vibrate(Zelkin::VibrationStyle::FAILURE);
        return OnHitActor();
    }
    car.ctlLogger->AddObstacle(pos(), true, tid);
    RunEffects(&ObstacleBehaviour::DoEnter, car);

    const bool hasDamage = hasDamageBehaviour();
    if (useCameraShake && hasDamage && ctlGame) ctlGame->ShakeCamera(0.3f, true);
    // Comes after `DoEnter`, so the ghost gets speed and energy as they stand once the effects
    // have had their turn.
    if (car.canRecordGhost()) RecordHit(car);
    triggerEntered = std::ranges::any_of(
        behaviourImpls, [](const auto& each) { return each->active && each->triggerType == TYPE_TRIGGER::stay; });
    G.DispatchEvent(EventCreator::HitObstacleEvent(pos(), gid, tid, hasDamage, gfxHit));
}

bool Obstacle::CheckCrashable(CarActor& car) {
    ParamControl& param = *car.ctlParam;
    // Giant size and fever are asked first and the shield last, so a shield is spent only when
    // nothing else carries the car through.
    if ((isGiantTarget && param.isGiantMode) || (isFeverTarget && param.fever->active)) {
        G.DispatchEvent(EventCreator::CrashObstacleEvent(pos(), gid, tid, true));
        return true;
    }
    if (param.setting->IsCrashableObstacle(gid, tid)) return true;
    if (!isShieldTarget || !param.shield->active()) return false;
    car.DestroyShield();
    return true;
}

void Obstacle::RecordHit(CarActor& car) const {
    if (hasDamageBehaviour() || HasEffect(TYPE_OBSTACLE_EFFECT::speed)) {
        car.ghostRec->AddAction(TYPE_GHOST_ACTION::paramSpeedEnergy, car.pos(),
                                Format("{0}|{1}", car.ctlParam->move->speed, car.ctlParam->energy->remains));
    }
    if (HasEffect(TYPE_OBSTACLE_EFFECT::death)) car.ghostRec->AddAction(TYPE_GHOST_ACTION::hitObsDeath, car.pos());
}

void Obstacle::RunEffects(void (ObstacleBehaviour::*step)(const ObstacleContact&), CarActor& car) {
    const ObstacleContact contact{*this, car, *car.ctlParam};
    for (const auto& effect : behaviourImpls) {
        // Asked right before each step, so an effect that an earlier one in the list has switched
        // off is left out.
        if (effect->active) std::invoke(step, *effect, contact);
    }
}

void Obstacle::SetObjectId() {
    if (!ctlGame || !ctlGame->mgrMission) return;
    ctlGame->mgrMission->TrackObject(tid);
    ctlGame->mgrMission->TrackObject(gid);
}

void Obstacle::ProcHit(CarActor& car, int damage) {
    // Must begin before the health is taken: the hit that beats the obstacle stops this wait
    // again, and in the other order a beaten one would come back.
    if (autoActiveTime > 0) StartActiveAfterSecond();
    PlayNamedOrDefault(hitAnimation, hitAnimationName);
    if (crashType != TYPE_OBSTACLE_CRASH::none && health > 0) {
        // With 2 health, the first hit of 1 leaves 1 and the second starts the crash. At 0, later
        // hits don't prepare it again.
        health = std::max(0, health - damage);
        if (health == 0) {
            StopActiveAfterSecond();
            coll->SetEnabled(false);
            crashed = true;
            if (ctlGame) crash_.PrepareCrash(car);
        }
    }
    if (!isMoveable) return;
    // A moving obstacle counts as crashed after a single hit, whatever health it has left.
    crashed = true;
    if (movement) movement->OnHit();
    if (movingDestroyAfterHit) DestroyAll();
}

void Obstacle::StartActiveAfterSecond() {
    // At most one wait runs, so an older one can't switch the collider on too early.
    StopActiveAfterSecond();
    coll->SetEnabled(false);
    activeAfterSecondRoutine_ = After(CTSWaitForSeconds(autoActiveTime), [this] {
        coll->SetEnabled(true);
        PlayNamedOrDefault(idleAnimation, idleAnimationName);
    });
}

void Obstacle::StopActiveAfterSecond() {
    activeAfterSecondRoutine_.Stop();
}

// Shadows

void Obstacle::InitShadow() {
    projectors_.clear();
    for (const auto& projector : object().GetAllBelow<ShadowProjector>(engine::Among::all)) {
        projectors_.push_back(&projector->object());
    }
    SetShadowActive(G.gameQuality);
    shadows_ = object().children();
    std::erase_if(shadows_, [](const Ref<Object>& child) { return !Quality::IsTextureShadow(*child); });
}

void Obstacle::SetShadowActive(float quality) {
    // A moving obstacle's shadow needs the high level, so at normal quality just the still ones
    // show theirs.
    Quality::Show(projectors_, isMoveable ? Quality::IsHigh(quality) : Quality::IsAtLeastNormal(quality));
}

void Obstacle::SetTextureShadowsActive(bool active) {
    Quality::Show(shadows_, active);
}
