// The bookkeeping behind `ObjectPool`: for each template the inactive copies that wait, and for each copy that is out
// the template it came from. ObjectPool.h explains the operations.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

#include <deque>
#include <unordered_map>

/// Where a spawned copy goes: under a parent or among the roots, at a pose that is local to that. A parent that has
/// been destroyed is no parent.
struct Placement {
    Placement(Ref<Object> parent = {}, Vec3 position = {}, Quat rotation = {})
        : parent(parent.get()), position(position), rotation(rotation) {}
    Placement(Ref<Object> parent, Vec3 position, Vec3 angles)
        : Placement(parent, position, engine::FromEuler(angles)) {}
    Placement(Vec3 position, Quat rotation = {}) : Placement(nullptr, position, rotation) {}
    Placement(Vec3 position, Vec3 angles) : Placement(nullptr, position, angles) {}

    Ref<Object> parent;
    Vec3 position;
    Quat rotation;
};

class Pools {
public:
    /// Waiting copies are children of the keeper's object.
    explicit Pools(const Component& keeper) : keeper_(keeper) {}

    void Create(const Object& original, int size);
    Ref<Object> Spawn(const Object& original, const Placement& placement);
    void Recycle(Object& copy);
    void RecycleEach(const std::vector<Ref<Object>>& copies);

    /// Forgets the pool and destroys its waiting copies, at once or at the end of the frame.
    void Clear(engine::Id original, bool atOnce);
    void ClearAll();

    bool IsSpawned(engine::Id copy) const;
    int CountPooled(engine::Id original) const;
    int CountAllPooled() const;
    // Living copies only, oldest first.
    std::vector<Ref<Object>> Pooled(engine::Id original) const;
    std::vector<Ref<Object>> Spawned(std::optional<engine::Id> original = {}) const;

private:
    // It stays while its copy waits, so that spawning and recycling allocate nothing.
    struct Record {
        Ref<Object> copy;
        engine::Id original = 0;
        std::uint64_t spawn = 0;  // its number among all spawns; 0 while the copy waits
    };

    void RecordSpawn(const Ref<Object>& copy, engine::Id original);
    void DropDeadRecords();

    const Component& keeper_;
    std::unordered_map<engine::Id, std::deque<Ref<Object>>> pooled_;  // by template
    std::unordered_map<engine::Id, Record> records_;                  // by copy
    std::uint64_t spawns_ = 0;
    size_t recordsAtLastDrop_ = 0;
};
