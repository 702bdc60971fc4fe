// Weak references that know when their target has gone. Objects and components are `Tracked`; so is any other class
// that wants to be pointed at safely or to own listeners. Main thread only.
#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <type_traits>

namespace engine {

using Id = std::uint64_t;  // never reused, so it is the key for maps; 0 is nobody's

class Tracked {
public:
    Tracked();
    Tracked(const Tracked&) : Tracked() {}  // a copy is somebody else
    Tracked& operator=(const Tracked&) { return *this; }
    virtual ~Tracked();

    Id id() const { return id_; }
    bool isAlive() const { return *slot_ == id_; }

protected:
    /// From now on every reference tests as none, although the memory is still there.
    void Expire() { *slot_ = 0; }

private:
    template <class>
    friend class Ref;

    Id id_;
    Id* slot_;  // holds our id while we live; outlives us and is handed on
};

namespace internal {
[[noreturn]] void ThrowMissingObject(bool wasDestroyed);
}

/// Tests false when empty or when the target is gone; using it then throws `MissingObject`.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target_(target) {
        if (!target) return;
        const Tracked& tracked = *target;
        slot_ = tracked.slot_;
        id_ = tracked.id_;
    }
    template <class U>
    requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Ref(const Ref<U>& other)
        : target_(other.get()), slot_(other.slot_), id_(other.id_) {}

    explicit operator bool() const { return slot_ && *slot_ == id_; }
    T* get() const { return *this ? target_ : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) [[unlikely]]
            internal::ThrowMissingObject(slot_ != nullptr);
        return *target_;
    }

    /// The same target as a derived class, or none.
    template <class U>
    Ref<U> As() const {
        return dynamic_cast<U*>(get());
    }

    /// The id of the target, also after it has gone.
    Id id() const { return id_; }

    friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }

private:
    template <class>
    friend class Ref;

    T* target_ = nullptr;
    const Id* slot_ = nullptr;
    Id id_ = 0;
};

}  // namespace engine
