/*
 * Times one spawn and recycle from a pool, for a bare object and for one with a collider and a
 * child, while 100 other roots stand in the scene.
 */
#include "Bench.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "enginekit/objects/ObjectPool.h"

namespace {

double MicrosecondsPerUse(const Ref<Object>& original) {
    constexpr int uses = 1000;
    ObjectPool::CreatePool(original, 32);
    double seconds = SecondsPerCall([&] {
        // Each object goes back before the next is taken, so one of the 32 is in use at a time.
        for (int i = 0; i < uses; ++i) ObjectPool::Recycle(ObjectPool::Spawn(original, Vec3(i, 0, 0)));
    });
    return seconds / uses * 1e6;
}

}  // namespace

void BenchPool() {
    for (int i = 0; i < 100; ++i) Object::Create("Scenery");
    Report("spawning and recycling a plain object (pool of 32, 100 roots)",
           MicrosecondsPerUse(Object::CreateTemplate("Plain")), "µs", "below 0.2");

    Ref<Object> coin = Object::CreateTemplate("Coin");
    coin->Add<engine::SphereCollider>()->SetTrigger(true);
    // Made below the template, and before its pool, so that the pooled copies have the model too.
    Object::Create("Model", coin)->Add<engine::MeshRenderer>();
    Report("the same with a trigger and a model below it", MicrosecondsPerUse(coin), "µs");
}
