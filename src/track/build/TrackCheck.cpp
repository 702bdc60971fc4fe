/*
 * Walks a finished track and throws FormatError at the first thing that would keep it from being
 * played. Bosses, start signs and end signs must not hang below an object that can disappear,
 * attack signs need a boss, and there must be a start sign. It changes nothing, and must run after
 * all objects are linked, since it relies on their parents.
 */
#include "track/build/TrackCheck.h"

#include "track/gimmicks/GimmickBase.h"
#include "track/items/ItemBase.h"
#include "track/obstacles/Obstacle.h"
#include "track/obstacles/boss/BossControl.h"
#include "track/signs/SignAttack.h"
#include "track/signs/SignAttack2.h"
#include "track/signs/stations/SignEnd.h"
#include "track/signs/stations/SignStart.h"

namespace {

bool MayVanish(const Object& object) {
    return object.Get<ItemBase>() || object.Get<GimmickBase>() || object.Get<Obstacle>() || object.Get<SignBase>();
}

void RequireLasting(const Object& needed) {
    // Starts at the parent, because a start or end sign is itself a SignBase and would otherwise
    // always be refused. It climbs to the top, so an indirect parent counts too.
    for (Ref<Object> above = needed.parent(); above; above = above->parent()) {
        if (!MayVanish(*above)) continue;
        throw engine::FormatError(fmt::format("'{}' would vanish with '{}'", needed.name, above->name));
    }
}

}  // namespace

void CheckBuiltTrack(Object& root) {
    const std::vector<Ref<BossControl>> bosses = root.GetAllBelow<BossControl>();
    for (const Ref<BossControl>& boss : bosses) RequireLasting(boss->object());

    bool hasStart = false;
    for (const Ref<SignBase>& sign : root.GetAllBelow<SignBase>()) {
        if (sign.As<SignStart>()) hasStart = true;
        if (sign.As<SignStart>() || sign.As<SignEnd>()) RequireLasting(sign->object());
        // One boss anywhere on the track is enough for all attack signs.
        if (bosses.empty() && (sign.As<SignAttack>() || sign.As<SignAttack2>())) {
            throw engine::FormatError(fmt::format("'{}' has no boss to attack", sign->object().name));
        }
    }
    if (!hasStart) throw engine::FormatError("it has no start sign");
}
