// Finds the colliders near a place. Tracks are flat, so the cells are upright columns. A collider that moves is only
// marked; it is measured again when somebody next asks.
#pragma once

#include "engine/base/Session.h"
#include "engine/physics/Collider.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace engine {

class ColliderGrid {
public:
    struct Entry {
        Bounds bounds;
        Collider* collider = nullptr;  // none in a free entry
        Volume volume;
    };

    static ColliderGrid& Get() { return PerSession<ColliderGrid>(); }

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void MarkStale(Collider& collider);

    /// Those whose bounds meet `area`, each once. The list holds until the grid is next called.
    const std::vector<const Entry*>& Near(const Bounds& area);

    /// Those that were added, moved or reshaped since the last call. The list holds until the next.
    const std::vector<Collider*>& TakeChanged();

private:
    /// A rectangle of cells, both corners included; empty at first.
    struct Span {
        glm::ivec2 min{0}, max{-1};

        static Span Of(const Bounds& bounds);
        std::int64_t count() const { return std::int64_t{max.x - min.x + 1} * (max.y - min.y + 1); }
        bool isWide() const { return count() > 64; }
        bool operator==(const Span&) const = default;
    };

    struct Slot : Entry {
        Span span;
        bool stale = false;
        bool changed = false;
    };

    void Refresh();
    void File(int slot, Span span);

    std::vector<Slot> slots_;
    std::unordered_map<std::int64_t, std::vector<int>> cells_;
    std::vector<int> wide_;  // too large for cells
    std::vector<int> free_, stale_, changed_;
    std::vector<const Entry*> found_;
    std::vector<Collider*> taken_;
};

}  // namespace engine
