#include "lobby/stagemap/actors/MapActors.h"

#include "lobby/scene/SceneLobby.h"
#include "scenes/looks/shadows/ShadowProjector.h"
#include "storage/ResourceAssetProvider.h"

namespace MapActors {

Ref<Object> CreateUnit(Ref<Object> parent, const std::string& model, const std::string& kit, float shadowSize) {
    const Ref<Object> unit = Zelkin::ResourceAssetProvider::CreateSceneObject(parent, model, kit);
    if (!unit) return {};
    unit->SetLocalScale(SceneLobby::CHARACTER_SCALE);
    if (const auto box = unit->Get<engine::BoxCollider>()) box->DestroyNow();

    const Ref<Object> shadow = Zelkin::ResourceAssetProvider::Load("Game/PlimboShadowProjector")->Instantiate(unit);
    shadow->Get<ShadowProjector>()->orthographicSize = shadowSize;
    return unit;
}

Quat Facing(Vec3 way, Vec3 up) {
    return engine::LookRotation(-(way - up * glm::dot(way, up)), up);
}

void TurnTowards(Object& model, Vec3 point) {
    const Vec3 way = engine::Normalized(Level(point - model.position()));
    if (way != Vec3(0)) model.SetRotation(Facing(way));
}

std::optional<engine::RayHit> GroundAt(Vec3 point) {
    return engine::Physics::Raycast({point + engine::Up, -engine::Up}, 2);
}

}  // namespace MapActors
