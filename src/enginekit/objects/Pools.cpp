#include "enginekit/objects/Pools.h"

#include <map>

// Making, placing and switching a copy all run game code, which may call the pools in turn. So the books are settled
// before that, and no place in them is held across it.

using engine::Id;
using engine::Keep;

namespace {

Ref<Object> TakeLiving(std::deque<Ref<Object>>& waiting) {
    Ref<Object> copy;
    for (; !copy && !waiting.empty(); waiting.pop_front()) copy = waiting.front();
    return copy;
}

// Under an inactive parent a copy would not be created, and whoever spawns it counts on that.
Ref<Object> MakeCopy(const Object& original, const Ref<Object>& parent) {
    if (!parent || parent->activeInHierarchy()) return original.Instantiate(parent);
    Ref<Object> copy = original.Instantiate();
    copy->SetParent(parent, Keep::localPose);
    return copy;
}

void SetLocalPose(Object& copy, const Placement& placement) {
    copy.SetLocalPosition(placement.position);
    copy.SetLocalRotation(placement.rotation);
}

}  // namespace

void Pools::Create(const Object& original, int size) {
    if (!pooled_.try_emplace(original.id()).second) return;
    for (int i = 0; i < size; ++i) {
        Ref<Object> copy = original.Instantiate(&keeper_.object());
        copy->SetActive(false);
        pooled_[original.id()].push_back(copy);
    }
}

Ref<Object> Pools::Spawn(const Object& original, const Placement& placement) {
    auto pool = pooled_.find(original.id());
    bool hasPool = pool != pooled_.end();
    if (Ref<Object> copy = hasPool ? TakeLiving(pool->second) : nullptr) {
        RecordSpawn(copy, original.id());
        copy->SetParent(placement.parent, Keep::localPose);
        SetLocalPose(*copy, placement);
        copy->SetActive(true);
        return copy;
    }
    Ref<Object> copy = MakeCopy(original, placement.parent);
    SetLocalPose(*copy, placement);
    if (hasPool) RecordSpawn(copy, original.id());
    return copy;
}

void Pools::Recycle(Object& copy) {
    auto record = records_.find(copy.id());
    if (record == records_.end() || !record->second.spawn) return copy.SetActive(false);
    Id original = record->second.original;
    if (!pooled_.contains(original)) return;

    record->second.spawn = 0;
    // Off first: a copy from under an inactive parent must not wake up on its way home.
    copy.SetActive(false);
    copy.SetParent(&keeper_.object(), Keep::localPose);
    // Only now may it be spawned again, not by one of its own components while they are being switched off.
    if (auto pool = pooled_.find(original); pool != pooled_.end()) pool->second.push_back(&copy);
}

void Pools::RecycleEach(const std::vector<Ref<Object>>& copies) {
    for (const Ref<Object>& copy : copies) {
        if (copy) Recycle(*copy);
    }
}

void Pools::Clear(Id original, bool atOnce) {
    std::vector<Ref<Object>> copies = Pooled(original);
    pooled_.erase(original);
    for (const Ref<Object>& copy : copies) {
        if (copy) atOnce ? copy->DestroyNow() : copy->Destroy();
    }
}

void Pools::ClearAll() {
    while (!pooled_.empty()) Clear(pooled_.begin()->first, false);
    DropDeadRecords();
}

bool Pools::IsSpawned(Id copy) const {
    auto record = records_.find(copy);
    return record != records_.end() && record->second.spawn && record->second.copy;
}

int Pools::CountPooled(Id original) const {
    auto pool = pooled_.find(original);
    return pool == pooled_.end() ? 0 : static_cast<int>(pool->second.size());
}

int Pools::CountAllPooled() const {
    size_t count = 0;
    for (const auto& [original, waiting] : pooled_) count += waiting.size();
    return static_cast<int>(count);
}

std::vector<Ref<Object>> Pools::Pooled(Id original) const {
    std::vector<Ref<Object>> copies;
    if (auto pool = pooled_.find(original); pool != pooled_.end()) {
        std::ranges::copy_if(pool->second, std::back_inserter(copies), &Ref<Object>::operator bool);
    }
    return copies;
}

std::vector<Ref<Object>> Pools::Spawned(std::optional<Id> original) const {
    std::map<std::uint64_t, Ref<Object>> inOrder;
    for (const auto& [id, record] : records_) {
        if (record.spawn && record.copy && (!original || original == record.original))
            inOrder[record.spawn] = record.copy;
    }
    std::vector<Ref<Object>> copies;
    for (const auto& [spawn, copy] : inOrder) copies.push_back(copy);
    return copies;
}

void Pools::RecordSpawn(const Ref<Object>& copy, Id original) {
    records_[copy.id()] = {copy, original, ++spawns_};
    if (records_.size() > 2 * recordsAtLastDrop_) DropDeadRecords();
}

void Pools::DropDeadRecords() {
    std::erase_if(records_, [](const auto& entry) { return !entry.second.copy; });
    recordsAtLastDrop_ = records_.size();
}
