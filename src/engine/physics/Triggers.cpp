#include "engine/physics/Triggers.h"

#include "engine/physics/ColliderGrid.h"
#include "engine/physics/Physics.h"

namespace engine {
namespace {

bool Has(const std::vector<Collider*>& colliders, const Collider* collider) {
    return std::ranges::find(colliders, collider) != colliders.end();
}

void FindOverlapping(const Collider& collider, std::vector<Collider*>& found) {
    Volume volume = collider.volume();
    LayerMask layers = Physics::LayersMetBy(collider.object().layer);
    found.clear();
    for (const ColliderGrid::Entry* entry : ColliderGrid::Get().Near(volume.bounds())) {
        Collider& other = *entry->collider;
        if (!collider.isTrigger() && !other.isTrigger()) continue;
        if (&other.object() == &collider.object() || !(layers & Layers::Mask(other.object().layer))) continue;
        if (Overlap(volume, entry->volume)) found.push_back(&other);
    }
}

}  // namespace

void Triggers::RunPass() {
    Pairs entered, left;
    for (Collider* collider : ColliderGrid::Get().TakeChanged()) Compare(*collider, entered, left);

    // From here on the game runs, and any report may undo a pair that still waits for its own.
    for (const auto& [key, pair] : left) {
        if (pair.first && pair.first->isRunning() && pair.second && pair.second->isRunning()) {
            Report(pair, &TriggerListener::OnTriggerExit);
        }
    }
    for (const auto& [key, pair] : Pairs(staying_)) {
        if (AreTouching(pair) && !Report(pair, &TriggerListener::OnTriggerStay)) staying_.erase(key);
    }
    for (const auto& [key, pair] : entered) {
        if (AreTouching(pair) && Report(pair, &TriggerListener::OnTriggerEnter) && AreTouching(pair)) {
            staying_.emplace(key, pair);
        }
    }
}

void Triggers::Forget(Collider& collider) {
    while (!collider.touching_.empty()) Part(collider, *collider.touching_.back());
}

Triggers::Pairs::value_type Triggers::PairOf(Collider& a, Collider& b) {
    if (b.id() < a.id()) return PairOf(b, a);
    return {{a.id(), b.id()}, {&a, &b}};
}

bool Triggers::AreTouching(const Pair& pair) {
    return pair.first && pair.second && Has(pair.first->touching_, pair.second.get());
}

// Both sides hear, even when the first switches itself off: the car must learn of the coin that it has just taken.
bool Triggers::Report(const Pair& pair, Hook hook) {
    bool wantsStays = false;
    for (const auto& [own, other] : {pair, Pair(pair.second, pair.first)}) {
        if (!own) continue;
        for (const Ref<Component>& component : own->object().GetAll<Component>()) {
            auto* listener = dynamic_cast<TriggerListener*>(component.get());
            if (!listener) continue;
            if (other && component->isRunning()) Guarded(hook, listener, *other);
            wantsStays |= listener->wantsStays_;
        }
    }
    return wantsStays;
}

void Triggers::Compare(Collider& collider, Pairs& entered, Pairs& left) {
    FindOverlapping(collider, now_);
    before_ = collider.touching_;
    for (Collider* other : before_) {
        if (Has(now_, other)) continue;
        Part(collider, *other);
        left.insert(PairOf(collider, *other));
    }
    for (Collider* other : now_) {
        if (Has(collider.touching_, other)) continue;
        collider.touching_.push_back(other);
        other->touching_.push_back(&collider);
        entered.insert(PairOf(collider, *other));
    }
}

void Triggers::Part(Collider& a, Collider& b) {
    std::erase(a.touching_, &b);
    std::erase(b.touching_, &a);
    staying_.erase(PairOf(a, b).first);
}

}  // namespace engine
