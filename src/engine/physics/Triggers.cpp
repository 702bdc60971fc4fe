/*
 * Turns changes in the grid into enter, stay and exit reports. Overlaps live in the colliders'
 * `touching_` lists, which are kept the same on both sides. `RunPass` first compares all changed
 * colliders and collects the pairs, and only then calls listeners, so that no report disturbs the
 * comparison. Pairs whose listeners want stays are kept in `staying_` and visited in every pass,
 * even when nothing moves.
 */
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
    for (const ColliderGrid::Entry* entry : ColliderGrid::Get().Near(volume.bounds())) {
        Collider& other = *entry->collider;
        if (!collider.isTrigger() && !other.isTrigger()) continue;
        // One side's mask is enough, because the layer rules make two layers of a group ignore
        // each other both ways.
        if (&other.object() == &collider.object() || !(layers & Layers::Mask(other.object().layer))) continue;
        if (Overlap(volume, entry->volume)) found.push_back(&other);
    }
}

}  // namespace

void Triggers::RunPass() {
    Scratch<Pair> entered, left;
    for (Collider* collider : ColliderGrid::Get().TakeChanged()) Compare(*collider, entered, left);

    // From here on the game runs, and any report may undo a pair that still waits for its own.
    for (const Pair& pair : left) {
        // These pairs are already parted, so `AreTouching` would refuse them all; it only matters
        // that both sides still exist and run.
        if (pair.first && pair.first->isRunning() && pair.second && pair.second->isRunning()) {
            Report(pair, &TriggerListener::OnTriggerExit);
        }
    }
    // Walks a copy, as a report may switch a collider off and so erase from `staying_`.
    for (const Pair& pair : Scratch<Pair>(staying_)) {
        if (AreTouching(pair) && !Report(pair, &TriggerListener::OnTriggerStay)) std::erase(staying_, pair);
    }
    for (const Pair& pair : entered) {
        // Asked again after the report, since the listener may have ended the overlap itself.
        // Inserted after the stays were sent, the pair gets its first stay in the next pass.
        if (AreTouching(pair) && Report(pair, &TriggerListener::OnTriggerEnter) && AreTouching(pair)) {
            Insert(staying_, pair);
        }
    }
}

// `Part` takes the last entry off this list each time, which ends the loop, and clears the other
// side and `staying_` with it.
void Triggers::Forget(Collider& collider) {
    while (!collider.touching_.empty()) Part(collider, *collider.touching_.back());
}

Triggers::Pair Triggers::PairOf(Collider& a, Collider& b) {
    return a.id() < b.id() ? Pair(&a, &b) : Pair(&b, &a);
}

void Triggers::Insert(Pairs& pairs, const Pair& pair) {
    // Sorted by ids, (3, 7) comes before (3, 9). When both colliders have changed, the pair can
    // turn up from either side, but `PairOf` gives it one order and it is stored once.
    const auto ids = [](const Pair& each) { return std::pair(each.first.id(), each.second.id()); };
    const auto place = std::ranges::lower_bound(pairs, ids(pair), {}, ids);
    if (place == pairs.end() || ids(*place) != ids(pair)) pairs.insert(place, pair);
}

bool Triggers::AreTouching(const Pair& pair) {
    return pair.first && pair.second && Has(pair.first->touching_, pair.second.get());
}

// Both sides hear, even when the first switches itself off: the car must learn of the coin that it has just taken.
bool Triggers::Report(const Pair& pair, Hook hook) {
    bool wantsStays = false;
    for (const auto& [own, other] : {pair, Pair(pair.second, pair.first)}) {
        if (!own) continue;
        // A list of references taken beforehand, so that a listener may add or destroy components
        // while it is walked.
        Scratch<Ref<Component>> components;
        own->object().GetAll(components);
        for (const Ref<Component>& component : components) {
            auto* listener = dynamic_cast<TriggerListener*>(component.get());
            if (!listener) continue;
            if (other && component->isRunning()) Guarded(hook, listener, *other);
            // Read after the call, because the default `OnTriggerStay` clears the flag. An enter
            // thus keeps the pair for at least one stay, and that stay drops it if nobody
            // overrides the method. Listeners that are not running count too, and hear stays once
            // they run again.
            wantsStays |= listener->wantsStays_;
        }
    }
    return wantsStays;
}

void Triggers::Compare(Collider& collider, Pairs& entered, Pairs& left) {
    Scratch<Collider*> now;
    FindOverlapping(collider, now);
    // A copy, since `Part` erases from the list being walked.
    for (Collider* other : Scratch<Collider*>(collider.touching_)) {
        if (Has(now, other)) continue;
        Part(collider, *other);
        Insert(left, PairOf(collider, *other));
    }
    for (Collider* other : now) {
        if (Has(collider.touching_, other)) continue;
        collider.touching_.push_back(other);
        // Entered on both sides at once, so the other collider's own comparison in this pass does
        // not find the pair new again.
        other->touching_.push_back(&collider);
        Insert(entered, PairOf(collider, *other));
    }
}

void Triggers::Part(Collider& a, Collider& b) {
    std::erase(a.touching_, &b);
    std::erase(b.touching_, &a);
    std::erase(staying_, PairOf(a, b));
}

}  // namespace engine
