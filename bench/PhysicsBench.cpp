/*
 * Times a character controller, two rays and a trigger pass on a road of 25 by 200 blocks. The
 * coins are added last, so that they don't weigh on the figures for the bare road.
 */
#include "Bench.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Triggers.h"

using namespace engine;

namespace {

constexpr int Lanes = 25, Rows = 200;

struct Coin : Component, TriggerListener {};

void ForEachBlock(Vec3 offset, auto furnish) {
    for (int block = 0; block < Lanes * Rows; ++block) {
        Ref<Object> object = Object::Create("Block");
        // Blocks stand one unit apart and fill row after row: block 30 gets x = 5 and z = 1,
        // before the offset.
        object->SetPosition(Vec3(block % Lanes, 0, block / Lanes) + offset);
        furnish(*object);
    }
}

}  // namespace

void BenchPhysics() {
    ForEachBlock(Up * -0.5f, [](Object& block) { block.Add<BoxCollider>(); });
    Ref<Object> car = Object::Create("Car");
    Ref<CharacterController> controller = car->Add<CharacterController>();
    auto drive = [&] {
        // Puts the car back at the start before it runs off the last row. From z = 1 to 198, at
        // 0.1 a move, that is about once in 1970 moves.
        if (float z = car->position().z; z < 1 || z > Rows - 2) car->SetPosition({Lanes / 2, 0.26f, 1});
        controller->Move({0, -0.00017f, 0.1f});
    };
    Report("a move of the character controller among 5,000 colliders", SecondsPerCall(drive) * 1e6, "µs", "below 1");

    auto probe = [] { Physics::Raycast({{12, 0.1f, 100}, -Up}, 0.3f); };
    Report("a short ray down", SecondsPerCall(probe) * 1e6, "µs");
    auto tap = [] { Physics::Raycast({{0, 20, 0}, Normalized({1, -2, 5})}); };
    Report("a slanted ray of unlimited length", SecondsPerCall(tap) * 1e6, "µs");

    ForEachBlock(Up * 0.4f, [](Object& coin) {
        coin.Add<SphereCollider>()->SetTrigger(true);
        coin.Add<Coin>();
    });
    auto frame = [&] {
        drive();
        Triggers::Get().RunPass();
    };
    // These untimed passes keep the first meeting with the new coins out of the figure.
    frame();
    frame();
    Report("a move and a trigger pass, with 5,000 coins that touch the road", SecondsPerCall(frame) * 1e6, "µs");
}
