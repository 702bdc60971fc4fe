/*
 * Keeps tables from collider ids to their owners and fills them from game events. The handlers add
 * entries as cars, ghosts, obstacles and bullets announce themselves, and the getters look a
 * touched collider up in the matching table. Init has to run before those events, since an owner
 * announced earlier would not be entered.
 */
#include "track/build/IdentityQuery.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "play/car/CarActor.h"
#include "track/obstacles/Obstacle.h"
#include "track/obstacles/projectiles/BulletControlBase.h"

namespace {

// Answers none for an unknown collider and leaves the table unchanged, which `operator[]` would
// not.
template <class T>
Ref<T> OwnerOf(const engine::Collider& collider, const std::unordered_map<engine::Id, Ref<T>>& owners) {
    const auto found = owners.find(collider.id());
    return found == owners.end() ? nullptr : found->second;
}

}  // namespace

void IdentityQuery::Init() {
    using enum PlimboEventType;
    G.ED->AddEventListener(CAR_INIT, this, &IdentityQuery::OnCarInit);
    G.ED->AddEventListener(INIT_OBSTACLE, this, &IdentityQuery::OnInitObstacle);
    G.ED->AddEventListener(CREATE_BULLET_CONTROL, this, &IdentityQuery::OnCreateBulletControl);
    G.ED->AddEventListener(GHOST_INIT, this, &IdentityQuery::OnGhostInit);
}

void IdentityQuery::AddObstacle(Ref<Obstacle> obstacle, const engine::Collider& collider) {
    obstacles.try_emplace(collider.id(), obstacle);
}

Ref<Obstacle> IdentityQuery::GetObstacle(const engine::Collider& collider) const {
    return OwnerOf(collider, obstacles);
}

Ref<BulletControlBase> IdentityQuery::GetBullet(const engine::Collider& collider) const {
    return OwnerOf(collider, bulletControls);
}

Ref<CarControl> IdentityQuery::GetCarControl(const engine::Collider& collider) const {
    return OwnerOf(collider, cars);
}

void IdentityQuery::OnCarInit(const EGameEvent& event) {
    carActor = event.carActor->object().Get<CarActor>();
    carActorCollider = carActor->GetCollider().id();
    // The player's car is also entered among the cars, so GetCarControl finds it as well as the
    // ghosts. A second such event replaces `carActor` and its collider id.
    cars.try_emplace(carActorCollider, carActor);
}

void IdentityQuery::OnGhostInit(const EGameEvent& event) {
    cars.try_emplace(event.carControl->GetCollider().id(), event.carControl);
}

void IdentityQuery::OnInitObstacle(const EGameEvent& event) {
    // An obstacle without a collider is not entered here; AddObstacle can enter one with a
    // collider given by the caller.
    if (event.obstacle->coll) AddObstacle(event.obstacle, *event.obstacle->coll);
}

void IdentityQuery::OnCreateBulletControl(const EGameEvent& event) {
    bulletControls.try_emplace(event.bulletControl->coll.id(), event.bulletControl);
}
