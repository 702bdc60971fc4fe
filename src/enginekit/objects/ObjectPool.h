// Reusable copies of templates, for what comes and goes all the time: coins, effects, sounds. Wherever an object is
// asked for, one of its components will do, and then components of that class come back.
//
//     ObjectPool::CreatePool(puff, 8);
//     Ref<Object> copy = ObjectPool::Spawn(puff, wheel, Vec3(0, -0.2f, 0));  // the forms of `Placement`
//     ObjectPool::Recycle(copy);
//
// A copy keeps its local scale wherever it goes, so it grows and shrinks with its parent as any child does.
#pragma once

#include "enginekit/objects/ObjectOf.h"
#include "enginekit/objects/Pools.h"
#include "enginekit/objects/SingletonMB.h"

/// One template's pool, which hands out each copy's component of class T and searches for it only once.
template <class T, class Pool>
class BasicObjectPoolInstance {
public:
    /// Throws `MissingObject` unless the template has a T.
    explicit BasicObjectPoolInstance(ObjectOf original) : template_(&original->Get<T>()->object()) {
        for (const Ref<Object>& copy : Pool::GetPooled(template_)) components_[copy.id()] = copy->Get<T>();
    }

    Ref<T> Spawn(const auto&... placement) {
        Ref<Object> copy = Pool::Spawn(template_, placement...);
        Ref<T>& component = components_[copy.id()];
        if (!component) component = copy->Get<T>();
        return component;
    }

private:
    Ref<Object> template_;
    std::unordered_map<engine::Id, Ref<T>> components_;  // by copy
};

template <class Self>
class BasicObjectPool : public SingletonMB<Self> {
public:
    NESTED_NAMED_ENUM(StartupPoolMode, WhenCreated, BeforeFirstFrame, CallManually);

    struct StartupPool {
        int size = 0;
        Ref<Object> template_;

        static void Describe(auto& d) {
            d.Field("size", &StartupPool::size);
            d.Field("template", &StartupPool::template_);
        }
    };

    /// Only the first call counts.
    static void CreateStartupPools() {
        BasicObjectPool& self = Self::instance();
        if (std::exchange(self.startupPoolsCreated_, true)) return;
        for (const StartupPool& pool : self.startupPools) CreatePool(pool.template_, pool.size);
    }

    /// Nothing for an absent template, or for one that has a pool already.
    static void CreatePool(ObjectOf original, int initialPoolSize = 0) {
        if (original) pools().Create(*original, initialPoolSize);
    }
    /// The template must be there. Its clip was loaded with it, so the first play has nothing to wait for.
    static void CreatePool_Sound(ObjectOf original, int initialPoolSize) { pools().Create(*original, initialPoolSize); }
    template <class T>
    static BasicObjectPoolInstance<T, Self> CreateObjectPoolInstance(ObjectOf original, int initialPoolSize) {
        CreatePool(original, initialPoolSize);
        return BasicObjectPoolInstance<T, Self>(original);
    }

    /// The copy that has waited longest, or a new one. A template without a pool gives one that is not recorded.
    template <class T>
    static Ref<T> Spawn(const Ref<T>& original, const auto&... placement) {
        return As<T>(pools().Spawn(*ObjectOf(original), Placement(placement...)));
    }

    /// What was not spawned from a pool is only deactivated. A copy whose pool has been cleared is left as it is.
    static void Recycle(ObjectOf copy) { pools().Recycle(*copy); }
    static void RecycleAll(ObjectOf original) { pools().RecycleEach(pools().Spawned(original.id())); }
    static void RecycleAll() { pools().RecycleEach(pools().Spawned()); }
    /// Forgets every pool and destroys the waiting copies. Those that are out stay recorded.
    static void AllClear() { pools().ClearAll(); }

    static bool IsSpawned(ObjectOf copy) { return pools().IsSpawned(copy.id()); }
    static int CountPooled(ObjectOf original) { return pools().CountPooled(original.id()); }
    static int CountAllPooled() { return pools().CountAllPooled(); }
    static int CountSpawned(ObjectOf original) { return static_cast<int>(pools().Spawned(original.id()).size()); }

    // Oldest first; after what the list holds already when `append` is set.
    template <class T>
    static std::vector<Ref<T>> GetPooled(const Ref<T>& original, std::vector<Ref<T>> list = {}, bool append = false) {
        return Fill(std::move(list), append, pools().Pooled(ObjectOf(original).id()));
    }
    template <class T>
    static std::vector<Ref<T>> GetSpawned(const Ref<T>& original, std::vector<Ref<T>> list = {}, bool append = false) {
        return Fill(std::move(list), append, pools().Spawned(ObjectOf(original).id()));
    }

    void OnCreated() override {
        if (startupPoolMode == StartupPoolMode::WhenCreated) CreateStartupPools();
    }
    void OnFirstFrame() override {
        if (startupPoolMode == StartupPoolMode::BeforeFirstFrame) CreateStartupPools();
    }

    static void Describe(auto& d) {
        d.Field("startupPoolMode", &BasicObjectPool::startupPoolMode);
        d.Field("startupPools", &BasicObjectPool::startupPools);
    }

    StartupPoolMode startupPoolMode = StartupPoolMode::WhenCreated;
    std::vector<StartupPool> startupPools;

protected:
    static Pools& pools() { return Self::instance().pools_; }

private:
    template <class T>
    static Ref<T> As(const Ref<Object>& copy) {
        if constexpr (std::same_as<T, Object>) {
            return copy;
        } else {
            return copy->Get<T>();
        }
    }

    template <class T>
    static std::vector<Ref<T>> Fill(std::vector<Ref<T>> list, bool append, const std::vector<Ref<Object>>& copies) {
        if (!append) list.clear();
        for (const Ref<Object>& copy : copies) list.push_back(As<T>(copy));
        return list;
    }

    Pools pools_{*this};
    bool startupPoolsCreated_ = false;
};

class ObjectPool : public BasicObjectPool<ObjectPool> {};

using ObjectPoolExtensions = ObjectPool;
template <class T>
using ObjectPoolInstance = BasicObjectPoolInstance<T, ObjectPool>;

namespace Zelkin {

/// Pools of its own, apart from the game's.
class ObjectPool : public BasicObjectPool<ObjectPool> {
public:
    /// Recycles the template's copies and destroys them all: at once with `unload`, else at the end of the frame.
    static void ClearPool(ObjectOf original, bool unload) {
        RecycleAll(original);
        pools().Clear(original.id(), unload);
    }
    static int CountAllSpawned() { return static_cast<int>(pools().Spawned().size()); }
};

using ObjectPoolExtensions = ObjectPool;
template <class T>
using ObjectPoolInstance = BasicObjectPoolInstance<T, ObjectPool>;

}  // namespace Zelkin
