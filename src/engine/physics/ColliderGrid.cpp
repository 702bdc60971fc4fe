/*
 * Files colliders under the flat cells that their bounds cover, so that a search visits only
 * nearby ones. Each collider keeps one slot index from `Add` to `Remove`, and the other lists
 * refer to it by that index. Changes only put the slot on the stale list; `Near` and `TakeChanged`
 * both run `Refresh` first, which measures and refiles what is waiting there.
 */
#include "engine/physics/ColliderGrid.h"

#include <cmath>

namespace engine {
namespace {

constexpr float CellSize = 2;
constexpr float CellOffset = 0.375f;  // keeps the cells' borders off those of the road blocks
constexpr float LastCell = 1 << 24;

// Coordinate 3 gives 1.875 and so cell 1, which runs from 1.25 up to 3.25. The clamp keeps
// infinite bounds within what an int can hold.
int CellOf(float coordinate) {
    float cell = std::floor(coordinate / CellSize + CellOffset);
    return static_cast<int>(cell > -LastCell ? std::min(cell, LastCell) : -LastCell);  // takes NaN too
}

void ForEachCell(const auto& span, auto visit) {
    for (int x = span.min.x; x <= span.max.x; ++x) {
        // With z never beyond 2^24 either way, steps of 2^26 for x give each cell a key of its
        // own. An empty span visits nothing.
        for (int z = span.min.y; z <= span.max.y; ++z) visit(std::int64_t{x} * (1 << 26) + z, glm::ivec2(x, z));
    }
}

}  // namespace

ColliderGrid::Span ColliderGrid::Span::Of(const Bounds& bounds) {
    Vec3 min = bounds.min(), max = bounds.max();
    return {{CellOf(min.x), CellOf(min.z)}, {CellOf(max.x), CellOf(max.z)}};
}

void ColliderGrid::Add(Collider& collider) {
    if (free_.empty()) {
        free_.push_back(static_cast<int>(slots_.size()));
        slots_.emplace_back();
    }
    collider.entry_ = free_.back();
    free_.pop_back();
    slots_[collider.entry_].collider = &collider;
    MarkStale(collider);
}

void ColliderGrid::Remove(Collider& collider) {
    int slot = std::exchange(collider.entry_, -1);
    File(slot, {});
    // The slot may still stand in `stale_` or `changed_`; both readers skip it while it has no
    // collider. Its flags stay set, so a new owner is not listed twice.
    slots_[slot].collider = nullptr;
    free_.push_back(slot);
}

void ColliderGrid::MarkStale(Collider& collider) {
    if (!std::exchange(slots_[collider.entry_].stale, true)) stale_.push_back(collider.entry_);
}

const std::vector<const ColliderGrid::Entry*>& ColliderGrid::Near(const Bounds& area) {
    Refresh();
    found_.clear();
    auto consider = [&](const Slot& slot) {
        if (slot.collider && slot.bounds.Intersects(area)) found_.push_back(&slot);
    };

    Span span = Span::Of(area);
    // An area with more cells than there are slots, such as that of a long ray, is cheaper to
    // answer by walking the slots.
    if (span.count() > std::ssize(slots_)) {
        for (const Slot& slot : slots_) consider(slot);
        return found_;
    }
    for (int slot : wide_) consider(slots_[slot]);
    ForEachCell(span, [&](std::int64_t key, glm::ivec2 place) {
        auto cell = cells_.find(key);
        if (cell == cells_.end()) return;
        for (int slot : cell->second) {
            // A collider may share several cells with the area but is considered in one: if it
            // starts at cell (1, 1) and the area at (0, 2), that is (1, 2).
            bool isFirstSharedCell = glm::max(slots_[slot].span.min, span.min) == place;
            if (isFirstSharedCell) consider(slots_[slot]);
        }
    });
    return found_;
}

const std::vector<Collider*>& ColliderGrid::TakeChanged() {
    Refresh();
    taken_.clear();
    for (int slot : changed_) {
        slots_[slot].changed = false;
        // Copied to a list of its own, as a later `Refresh` may add to `changed_` while the caller
        // still walks the result.
        if (slots_[slot].collider) taken_.push_back(slots_[slot].collider);
    }
    changed_.clear();
    return taken_;
}

void ColliderGrid::Refresh() {
    for (int index : stale_) {
        Slot& slot = slots_[index];
        slot.stale = false;
        if (!slot.collider) continue;
        slot.volume = slot.collider->volume();
        slot.bounds = slot.volume.bounds();
        File(index, Span::Of(slot.bounds));
        if (!std::exchange(slot.changed, true)) changed_.push_back(index);
    }
    stale_.clear();
}

void ColliderGrid::File(int slot, Span span) {
    Span old = std::exchange(slots_[slot].span, span);
    // A move within the same cells ends here, its new bounds already stored by `Refresh`.
    if (old == span) return;

    if (old.isWide()) {
        std::erase(wide_, slot);
    } else {
        ForEachCell(old, [&](std::int64_t key, glm::ivec2) {
            auto cell = cells_.find(key);
            std::erase(cell->second, slot);
            if (cell->second.empty()) cells_.erase(cell);
        });
    }

    if (span.isWide()) {
        wide_.push_back(slot);
    } else {
        ForEachCell(span, [&](std::int64_t key, glm::ivec2) { cells_[key].push_back(slot); });
    }
}

}  // namespace engine
