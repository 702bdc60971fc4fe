/*
 * Announces each new projectile by an event and supplies the ageing and flying that its kinds call
 * every frame. Init has to come before the first Age, which would otherwise find a duration of 0
 * and destroy the projectile.
 */
#include "track/obstacles/projectiles/BulletControlBase.h"

#include "core/space/TransformExtensions.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"

void BulletControlBase::OnCreated() {
    // Fetched before the event, so that listeners can already ask for the collider.
    coll = object().Get<engine::Collider>();
    G.DispatchEvent(EventCreator::CreateBulletControl(this));
}

void BulletControlBase::Init(float y, float flightSpeed) {
    TransformExtensions::SetPositionY(object(), y);
    speed = flightSpeed;
    duration = 4;
    elapsedTime = 0;
}

void BulletControlBase::DestroyAll() {
    object().Destroy();
}

bool BulletControlBase::Age() {
    elapsedTime += Game.deltaTime();
    if (elapsedTime < duration) return true;
    DestroyAll();
    return false;
}

void BulletControlBase::Fly() {
    object().SetPosition(object().position() - object().forward() * speed * Game.deltaTime());
}
