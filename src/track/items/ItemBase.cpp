/*
 * Takes an item from the pick-up to its return to the pool. OnTriggerEnter passes the player's car
 * to ProcTriggerEnter, whose overrides lead to DoGet; that switches the collider off and starts
 * Fly, a coroutine that moves the item over several frames and then calls ProcDestroy. By default
 * this plays the bounce clip, whose end calls DestroyAll. What the pick-up has changed is put back
 * partly there and partly in OnEnabled, so a new change to the item's state needs its counterpart
 * in one of them.
 */
#include "track/items/ItemBase.h"

#include "core/numbers/EasingUtil.h"
#include "engine/object/Scene.h"
#include "engine/render/ParticleSystem.h"
#include "enginekit/objects/ObjectPool.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ActionLogger.h"
#include "play/score/MissionManager.h"
#include "scenes/animation/AnimationCull.h"
#include "track/build/IdentityQuery.h"
#include "track/items/RandomBoxItemRepository.h"

using engine::Among;

void ItemBase::DoGet(Ref<Object> target) {
    TurnOffAnimationCull();
    DestroyShadows();
    coll->SetEnabled(false);
    following = target;
    // A second call replaces the flight under way; otherwise two routines would move the same
    // item.
    flight.Stop();
    flight = StartRoutine(Fly());
}

void ItemBase::SetColliderScale(float size) {
    // Measured from the size stored in OnCreated, so calls do not multiply: a radius of 0.5
    // becomes 1 at size 2, and then 1.5, not 3, at size 3.
    if (colliderRadius > 0) {
        collSphere->SetRadius(colliderRadius * size);
    } else if (colliderSize != Vec3(0)) {
        collBox->SetSize(colliderSize * size);
    }
}

void ItemBase::InitShadows() {
    shadows = object().children();
    std::erase_if(shadows, [](const Ref<Object>& child) { return child->name.find("PF_Shadow") == std::string::npos; });
}

void ItemBase::DestroyShadows() {
    for (const Ref<Object>& shadow : shadows) {
        if (shadow) ObjectPool::Recycle(shadow);
    }
    shadows.clear();
}

void ItemBase::PlayParticles() {
    // Rewinds and clears first, so that a reused item does not go on from where its particles had
    // stopped.
    PauseParticles();
    for (const auto& particles : particleList) particles->Play();
}

void ItemBase::PauseParticles() {
    for (const auto& particles : particleList) {
        particles->Pause();
        particles->SetTime(0);
        particles->Clear();
    }
}

void ItemBase::TurnOffAnimationCull() {
    if (aniCull) aniCull->SetEnabled(false);
    anim->TurnOn();
}

void ItemBase::DoBouncingAndDestroy() {
    object().SetParent(nullptr);
    anim->SetPauseFree(true);  // like the flight, so that none is left hanging where the run has ended
    anim->Play("Ani_ItemGet");
    anim->SetEndCallback({this, &ItemBase::DestroyAll});
}

void ItemBase::DestroyAll() {
    // DoGet has switched it off, and OnEnabled does not switch it on, so without this a reused
    // item could not be picked up.
    coll->SetEnabled(true);
    DestroyShadows();
    anim->object().SetLocalScale(Vec3(1));
    // RestoreItem recycles the object itself when it returns true, so it must not be recycled here
    // a second time.
    if (!RandomBoxItemRepository::instance().RestoreItem(*this)) ObjectPool::Recycle(object());
}

void ItemBase::SetObjectId() {
    SetObjectId(*engine::Scene::Find("_GamePlayCore")->GetBelow<GameModeBase>()->mgrMission);
}

void ItemBase::SetObjectId(MissionManager& mgrMission) {
    mgrMission.TrackObject(tid);
}

void ItemBase::SetObjectId(CarControl& car) {
    SetObjectId(*car.ctlGame->mgrMission);
}

void ItemBase::OnCreated() {
    coll = object().Get<engine::Collider>();
    // A shape that the item lacks leaves its stored size at 0, and SetColliderScale chooses
    // between sphere and box by that.
    if ((collSphere = object().Get<engine::SphereCollider>())) colliderRadius = collSphere->radius();
    if ((collBox = object().Get<engine::BoxCollider>())) colliderSize = collBox->size();
    anim = object().GetBelow<CTSAnimation>(Among::all);
    aniCull = object().GetBelow<AnimationCull>(Among::all);
    particleList = object().GetAllBelow<engine::ParticleSystem>(Among::all);
}

// One that comes back from a pool turns again by itself: that is its model's default clip.
void ItemBase::OnEnabled() {
    if (aniCull) aniCull->SetEnabled(true);
    anim->SetPauseFree(false);
}

// Each begins a little later than its neighbour, so that a row turns in a wave.
void ItemBase::OnFirstFrame() {
    constexpr float SecondsPerBlock = 0.12f;
    if (!coll->enabled()) return;  // taken already
    engine::ClipState* turning = anim->Play("Ani_RotateCW");
    // At x 10 and z 5 this makes 1.8 seconds, which starts a clip of 1 second at 0.8.
    if (turning) turning->time = engine::Repeat((pos().x + pos().z) * SecondsPerBlock, turning->length());
}

void ItemBase::OnTriggerEnter(engine::Collider& other) {
    IdentityQuery& who = IdentityQuery::instance();
    if (!who.IsCarActor(other)) return;
    CarActor& car = *who.GetCarActor();
    ProcTriggerEnter(car);
    SetObjectId(car);
}

void ItemBase::ProcDestroy() {
    DoBouncingAndDestroy();
}

void ItemBase::Give(CarActor& car, TYPE_ITEM type) {
    // Returns as soon as the flight has begun, so the car is told of the item while it is still in
    // the air.
    DoGet(&car.object());
    Report(car, type);
}

void ItemBase::Report(CarActor& car, TYPE_ITEM type) const {
    car.ctlLogger->AddFieldItem(car.pos(), type);
    car.OnHit_FieldItem(tid, type);
}

Routine ItemBase::Fly() {
    constexpr float SecondsPerUnit = 0.6f;
    const Vec3 fromPos = pos();
    const float duration = glm::distance(fromPos, following->position()) * SecondsPerUnit;

    // The time ends it too: past its end the curve swings back, and a car that is fast, or a frame that is long, would
    // never let the item come near again.
    for (float time = 0; time < duration;) {
        co_await engine::NextFrame();
        // The car may have gone while the routine was suspended; the flight then ends without
        // ProcDestroy.
        if (!following) co_return;
        time = std::min(time + Game.deltaTime(), duration);
        const Vec3 car = following->position();
        if (glm::distance(pos(), car) <= minDist) break;
        // The start is fixed but the end is the car's present place, so the item follows a moving
        // car. At half the time it has covered about 0.71 of the way.
        object().SetPosition(glm::mix(fromPos, car, Zelkin::EasingUtil::SineOut(time, 0, 1, duration)));
    }
    following = nullptr;
    ProcDestroy();
}
