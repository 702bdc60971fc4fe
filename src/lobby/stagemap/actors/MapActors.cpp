/*
 * Builds the models of the map and sets their pose: which clip plays, which way they look and
 * where the ground carries them. A caller that follows slopes asks FootingAt for a point and its
 * normal, then passes the normal to Facing.
 */
#include "lobby/stagemap/actors/MapActors.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/physics/Physics.h"
#include "lobby/scene/SceneLobby.h"
#include "scenes/looks/shadows/ShadowProjector.h"
#include "storage/ResourceAssetProvider.h"

namespace MapActors {

Ref<Object> CreateUnit(Ref<Object> parent, const std::string& model, const std::string& kit, float shadowSize) {
    const Ref<Object> unit = Zelkin::ResourceAssetProvider::CreateSceneObject(parent, model, kit);
    if (!unit) return {};
    unit->SetLocalScale(SceneLobby::CHARACTER_SCALE);
    if (const auto box = unit->Get<engine::BoxCollider>()) box->DestroyNow();
    if (const auto player = unit->Get<engine::ClipPlayer>()) {
        player->playOnEnable = true;
        player->Play();
    }

    const Ref<Object> shadow = Zelkin::ResourceAssetProvider::Load("Game/PlimboShadowProjector")->Instantiate(unit);
    shadow->Get<ShadowProjector>()->orthographicSize = shadowSize;
    return unit;
}

void SetRunning(Object& unit, bool isRunning, float pace) {
    const auto player = unit.Get<engine::ClipPlayer>();
    // The pet calls this from its OnFrame, and without the early return the cross-fade would start
    // over each time. A new pace for a unit that already runs is ignored as well.
    if (!player || player->IsPlaying("Run") == isRunning) return;
    player->state("Run").speed = pace;
    player->CrossFade(isRunning ? "Run" : player->defaultClip(), 0.15f);
}

Quat Facing(Vec3 way, Vec3 up) {
    // This height puts the way into the plane of the ground, at right angles to `up`. With up (0,
    // 0.8, 0.6) and way (0, 0, 1) it is -0.6 / 0.8 = -0.75, which is downhill.
    const Vec3 alongGround = engine::WithY(way, -glm::dot(Level(way), up) / up.y);
    return engine::LookRotation(-alongGround, up);
}

void TurnTowards(Object& model, Vec3 point) {
    const Vec3 way = engine::Normalized(Level(point - model.position()));
    if (way != Vec3(0)) model.SetRotation(Facing(way));
}

Footing FootingAt(Vec3 point) {
    // The box of a slope ends in a steep face, which is no ground. A ray meets it where it juts out under the level
    // road, and exactly on the seam between two slopes.
    constexpr float SteepestGround = 0.65f;
    constexpr Vec3 OffTheSeam{0.001f, 0, 0.001f};

    // From height 4 to 2 for a point at 3. Only the ray is shifted; the result keeps the point's
    // own x and z.
    const engine::Ray down{point + engine::Up + OffTheSeam, -engine::Up};
    const auto hit = engine::Physics::Raycast(down, 2, engine::Layers::Mask("RoadAndCollider"));
    if (!hit || hit->normal.y < SteepestGround) return {point, engine::Up};
    return {engine::WithY(point, hit->point.y), hit->normal};
}

}  // namespace MapActors
