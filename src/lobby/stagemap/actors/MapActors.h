// What the figures on the lobby's maps share. Their models all face -z.
#pragma once

#include "Common.h"
#include "engine/object/Scene.h"

namespace MapActors {

/// Points closer than this count as one.
inline constexpr float SameSpot = 0.01f;

/// A root of the scene that is named after the class; the one before it goes at once.
template <class Actor>
Ref<Actor> CreateSole() {
    const std::string& name = engine::ClassOf<Actor>().name;
    if (const Ref<Object> old = engine::Scene::Find(name)) old->DestroyNow();
    return Object::Create(name)->Add<Actor>();
}

/// A car or a pet from its kit, resting, at the maps' scale, with a shadow and with nothing that stops a tap. None when
/// the kit lacks it.
Ref<Object> CreateUnit(Ref<Object> parent, const std::string& model, const std::string& kit, float shadowSize);

/// Between its clip "Run", at that pace, and the one that it rests in.
void SetRunning(Object& unit, bool isRunning, float pace = 1);

inline Vec3 Level(Vec3 way) {
    return engine::WithY(way, 0);
}

/// The rotation of a model that looks that way, on ground that faces `up`.
Quat Facing(Vec3 way, Vec3 up = engine::Up);
/// Upright. It stays as it is when the point is straight above or below it.
void TurnTowards(Object& model, Vec3 point);

struct Footing {
    Vec3 point, up;
};

/// On the ground within one unit above or below the point. Where there is none, the point itself, and level.
Footing FootingAt(Vec3 point);

}  // namespace MapActors
