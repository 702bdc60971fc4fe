/*
 * Runs the boss as a state machine. ChangeState plays the state's clip and sets its timer; the
 * next change comes from the clip's end, from a countdown in OnFrame or from a hit. The entrance
 * leads to idle, where the boss stays until LazyStart, and from then on ready and attack
 * alternate. An attack spawns minions, which either start at once or are thrown and woken after
 * landing. Hits from OnCrash and OnShot meet in Suffer, which also calls for the finale when the
 * health is gone.
 */
#include "track/obstacles/boss/BossControl.h"

#include "core/collections/ListExtensions.h"
#include "core/numbers/MathUtil.h"
#include "core/space/TransformExtensions.h"
#include "engine/animation/Tweens.h"
#include "engine/audio/AudioSource.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/car/CarActor.h"
#include "play/modes/GameModeBase.h"
#include "scenes/animation/CTSAnimation.h"
#include "scenes/animation/CTSTween.h"
#include "scenes/looks/BrightnessChanger.h"
#include "scenes/looks/MaterialColorManager.h"
#include "scenes/looks/WhiteColorChanger.h"
#include "track/obstacles/Obstacle.h"
#include "track/obstacles/boss/ObstacleSpawnTargets.h"

namespace {

// Shifts a place by up to 0.3 along x and z and keeps its height, so minions sent to the same
// target seldom coincide.
Vec3 Scattered(Vec3 place) {
    place.x += Zelkin::MathUtil::RandomRangeFloat(-0.3f, 0.3f);
    place.z += Zelkin::MathUtil::RandomRangeFloat(-0.3f, 0.3f);
    return place;
}

Quat AnyOrientation() {
    Vec3 angles;
    for (int axis = 0; axis < 3; ++axis) angles[axis] = Zelkin::MathUtil::RandomRangeFloat(360);
    return engine::FromEuler(angles);
}

}  // namespace

void BossControl::OnCreated() {
    obstacle = object().GetBelow<Obstacle>();
    obstacle->letsFlyingCarPass = true;  // the ram lands on its sphere, and counts its hit itself
    obstacle->onShot = {this, &BossControl::OnShot};
    // The health at creation is the full mark for hp(): with 4 at the start, 3 left gives 0.75. It
    // is kept as a float so that the division there isn't a whole-number one.
    healthTotal = static_cast<float>(obstacle->health);
    brightnessChanger_ = object().Add<BrightnessChanger>();
    brightnessChanger_->Init(&object());
    whiteColorChanger_ = object().Add<WhiteColorChanger>();
}

void BossControl::InitPool(Ref<Object> minion) {
    usePool = true;
    projectile = minion;
}

void BossControl::LazyStart() {
    // The list is copied, so the shuffling and erasing done later leave the component's own list
    // alone. Without the component it stays empty and Spawn falls back on the pivot.
    if (Ref<ObstacleSpawnTargets> places = object().Get<ObstacleSpawnTargets>()) targets = places->targets;
    BeReady();
}

void BossControl::RotateTo(Vec3 point) {
    // Only the y angle of the look rotation is used, so a point above or below the boss doesn't
    // tilt it.
    const Quat look = engine::LookRotation(point - obstacle->pos());
    TransformExtensions::SetRotationY(obstacle->object(), engine::ToEuler(look).y);
}

int BossControl::health() const {
    return obstacle->health;
}

float BossControl::hp() const {
    return engine::Clamp01(static_cast<float>(health()) / healthTotal);
}

// The obstacle's own object must carry a SphereCollider. With a centre 1 above the position and a
// radius of 1.5, the top is 2.5 above it.
Vec3 BossControl::top() const {
    const engine::SphereCollider& sphere = *obstacle->object().Get<engine::SphereCollider>();
    return obstacle->pos() + sphere.center() + engine::Up * sphere.radius();
}

// Its states

void BossControl::ChangeState(BossActionState next) {
    state = next;
    anim->SetPauseFree(next == BossActionState::enter);  // the entrance comes before the countdown
    switch (next) {
        case BossActionState::enter: anim->SetSpeed(1); return Play("Intro", {this, &BossControl::OnIntroEnd});
        // Clip names don't follow state names here: idle plays "Ready", and ready plays "Idle".
        case BossActionState::idle: return Play("Ready");
        case BossActionState::ready:
            attackDelay_ = attackDelayMin == attackDelayMax
                               ? attackDelayMin
                               : Zelkin::MathUtil::RandomRangeFloat(attackDelayMin, attackDelayMax);
            return Play("Idle");
        case BossActionState::attack:
            spawnDelay_ = spawnDelayMax;
            // Spawn takes targets by index, so shuffling before each attack gives a volley
            // different targets as long as there are enough of them.
            ListExtensions::Shuffle(targets);
            return Play("Action", {this, &BossControl::BeReady});
        case BossActionState::crash:
            // A hit during an attack drops minions not yet spawned, since Update_Attack no longer
            // runs. Afterwards the boss waits a whole new delay. A dead boss gets no BeReady and
            // so stays in this state, where OnFrame does nothing.
            if (!IsDead()) return Play("Crash", {this, &BossControl::BeReady});
            anim->SetAutoResetState(false);
            return Play("Crash", {this, [this] { anim->Stop(true); }});
    }
}

// The callback is set on every call, even when empty, so that the one belonging to an interrupted
// clip can't answer for the end of the next.
void BossControl::Play(const char* clip, Action onEnd) {
    anim->Stop(true);
    anim->SetEndCallback(std::move(onEnd));
    anim->Play(clip);
}

void BossControl::OnIntroEnd() {
    isEntered = true;
    ChangeState(BossActionState::idle);
}

void BossControl::OnFrame() {
    if (state == BossActionState::ready) return Update_Ready();
    if (state == BossActionState::attack) return Update_Attack();
}

void BossControl::Update_Ready() {
    attackDelay_ -= CTSDeltaTimer::deltaTime();
    // With the limit reached, ready is entered again, which sets a new delay before the next look
    // at the count.
    if (attackDelay_ <= 0) ChangeState(spawnCount < projectileLimit ? BossActionState::attack : BossActionState::ready);
}

void BossControl::Update_Attack() {
    spawnDelay_ -= CTSDeltaTimer::deltaTime();
    if (spawnDelay_ > 0) return;
    // The limit is tested once for the whole volley, not for each minion: with 19 alive, a limit
    // of 20 and an attackCount of 3, there will be 22.
    if (spawnCount < projectileLimit) {
        if (attackEffect) attackEffect->SetActive(true);
        // A positive count is used as it is. For −3 the range is 1 to 3, and for 0 the inner max
        // makes it 1 to 1.
        const int count = attackCount > 0 ? attackCount : Zelkin::MathUtil::RandomRange(1, std::max(1, -attackCount));
        for (int i = 0; i < count; ++i) Spawn(i);
    }
    BeReady();
}

// Its minions

void BossControl::Spawn(int index) {
    // Targets destroyed since the last spawn must go before the modulo, which then wraps around:
    // with three targets, minions 0 to 4 take places 0, 1, 2, 0, 1.
    std::erase_if(targets, [](const Ref<Object>& each) { return !each; });
    const Object& target = targets.empty() ? *pivot : *targets[index % targets.size()];
    switch (attackType) {
        case TypeBossAttack::pivot: return CreateObstacle(pivot->position(), pivot->rotation()).LazyStart();
        case TypeBossAttack::target: return CreateObstacle(Scattered(target.position()), target.rotation()).LazyStart();
        case TypeBossAttack::pivotToTarget:
            const Vec3 landing = Scattered(target.position());
            // Unlike the other two cases this doesn't call LazyStart; Wake does so some time after
            // the landing.
            return Throw(CreateObstacle(pivot->position(), pivot->rotation()), landing, target.rotation());
    }
}

Obstacle& BossControl::CreateObstacle(Vec3 position, Quat rotation) {
    IncrSpawnCount();
    // The minion becomes a sibling of the boss and not its child, so hiding the boss doesn't hide
    // it. The projectile parent set next is what Wake checks to see whether the minion is still
    // this boss's.
    Obstacle& minion = Obstacle::Spawn(projectile, usePool, position, rotation, object().parent());
    minion.SetProjectileParent(this);
    minion.InitMinion();
    return minion;
}

// Builds the arc from separate tweens: x and z run for the whole flight, while y rises to 2 above
// the higher end in the first half and falls in the second. Over 5.4 units at a speed of 2.7 the
// flight takes 2 seconds, so half is 1.
void BossControl::Throw(Obstacle& minion, Vec3 landing, Quat facing) {
    using namespace engine::Tweens;
    Object& body = minion.object();
    MaterialColorManager::ChangeIntoGrey(body);
    const float half = glm::distance(body.position(), landing) / throwSpeed / 2;  // seconds to the peak
    const float peak = std::max(body.position().y, landing.y) + 2;

    engine::Tween flight = Sequence(&minion);
    flight.Insert(0, MoveAxis(body, 0, landing.x, 2 * half));
    flight.Insert(0, MoveAxis(body, 2, landing.z, 2 * half));
    flight.Insert(0, MoveAxis(body, 1, peak, half).SetEase(engine::Ease::outSine));
    flight.Insert(half, MoveAxis(body, 1, landing.y, half).SetEase(engine::Ease::inSine));
    // With half at 1 second, random turns fill 0 to 0.5, 0.5 to 1 and 1 to 1.5, and the last half
    // second turns the minion to its final facing.
    for (float start : {0.f, 0.5f, 1.f}) flight.Insert(start * half, Turn(body, AnyOrientation(), half / 2));
    flight.Insert(1.5f * half, Turn(body, facing, half / 2));

    auto land = [this, thrown = Ref<Obstacle>(&minion)](engine::Tween) {
        if (thrown && thrown->isMoveable) StartRoutine(Wake(thrown));
    };
    CTSTween::Add(flight, {this, land});
}

Routine BossControl::Wake(Ref<Obstacle> minion) {
    auto now = [] { return engine::Time::Now(engine::Clock::game); };
    // Fixed before the first wait, so both delays count from the landing: with 1 and 2 seconds the
    // minion lies still for one second and blinks for the next.
    const double wakeTime = now() + MINION_ACTIVE_DELAY;
    if (minion->anim) minion->anim->SetEnabled(false);
    co_await CTSWaitForSeconds(MINION_BLINK_DELAY);

    // One whose time has run out meanwhile is back in its pool, and must stay asleep there.
    auto isMine = [&] { return minion && minion->projectileParent().get() == this; };
    for (bool shown = false; isMine() && now() < wakeTime; shown = !shown) {
        minion->object().SetActive(shown);
        co_await CTSWaitForSeconds(0.02f);
    }
    if (!minion) co_return;
    // The animation is switched on again even for a minion that is no longer this boss's, or it
    // would still be off in its next life. Showing and starting it are only for one that still
    // belongs here.
    if (minion->anim) minion->anim->SetEnabled(true);
    if (!isMine()) co_return;
    // The blinking may have stopped on a hidden frame.
    minion->object().SetActive(true);
    MaterialColorManager::RevertMaterial(&minion->object());
    minion->LazyStart();
}

// Being hit

void BossControl::OnCrash(CarActor& car, int damage) {
    // The hit is counted first, because Suffer judges by the health that is left.
    obstacle->ProcHit(car, damage);
    G.DispatchEvent(
        EventCreator::ExplosionObstacleEvent(obstacle->pos() + engine::Up * 2.f, obstacle->gid, obstacle->tid));
    Suffer();
}

// A missile gives no warning that it will be the last, so the finishing attack begins and lands at once.
void BossControl::OnShot() {
    if (!IsDead() || isBeaten_) return;
    // The start has to be announced before Suffer announces the crash, since the crash is what
    // ends the slow motion that the start sets off.
    G.DispatchEvent(EventCreator::StartFinishAttackToBoss(&obstacle->ctlGame->ctlCar->object()));
    Suffer();
}

void BossControl::Suffer() {
    if (isBeaten_) return;
    ChangeState(BossActionState::crash);
    // The dying cry needs both a dead boss and a sound set for it; otherwise the ordinary one
    // plays, if there is one.
    if (const auto& cry = IsDead() && sfxDead ? sfxDead : sfxCrash) cry->Play();
    // Set before the event is sent, so that a further hit, even one caused by a listener, can't
    // call for the finale twice.
    isBeaten_ = IsDead();
    if (isBeaten_) G.DispatchEvent(EventCreator::CrashFinishAttackToBoss());
}

Vec3 BossControl::GetPosForFinalClearAct() const {
    return posForFinalClearAct->position();
}

void BossControl::SetBrightness(float from, float to, float duration, engine::Ease easeType, Action onEnd) {
    brightnessChanger_->Apply(from, to, duration, easeType, false, std::move(onEnd));
}

void BossControl::SetWhite() {
    whiteColorChanger_->PlayDirectly();
}

void BossControl::Hide() {
    object().SetActive(false);
}
