// Tells whoever is touched what has touched it: the player's car, a ghost, an obstacle or a bullet. It learns their
// colliders from the events with which they announce themselves; the first to claim a collider keeps it.
#pragma once

#include "engine/physics/Collider.h"
#include "enginekit/objects/SingletonMB.h"

#include <unordered_map>

class BulletControlBase;
class CarActor;
class CarControl;
class Obstacle;
struct EGameEvent;

class IdentityQuery : public SingletonMB2<IdentityQuery> {
public:
    /// When the mode sets up its scene, before anything is built.
    void Init();
    void AddObstacle(Ref<Obstacle> obstacle, const engine::Collider& collider);

    Ref<CarActor> GetCarActor() const { return carActor; }
    bool IsCarActor(const engine::Collider& collider) const { return carActor && collider.id() == carActorCollider; }
    // None for a collider that is somebody else's.
    Ref<CarActor> GetCarActor(const engine::Collider& collider) const {
        return IsCarActor(collider) ? carActor : nullptr;
    }
    Ref<Obstacle> GetObstacle(const engine::Collider& collider) const;
    Ref<BulletControlBase> GetBullet(const engine::Collider& collider) const;
    Ref<CarControl> GetCarControl(const engine::Collider& collider) const;

private:
    void OnCarInit(const EGameEvent& event);
    void OnGhostInit(const EGameEvent& event);
    void OnInitObstacle(const EGameEvent& event);
    void OnCreateBulletControl(const EGameEvent& event);

    Ref<CarActor> carActor;
    engine::Id carActorCollider = 0;
    // By the id of the collider
    std::unordered_map<engine::Id, Ref<Obstacle>> obstacles;
    std::unordered_map<engine::Id, Ref<BulletControlBase>> bulletControls;
    std::unordered_map<engine::Id, Ref<CarControl>> cars;
};
