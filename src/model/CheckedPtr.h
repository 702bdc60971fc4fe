// The one way in which records say "none": a shared pointer that throws `MissingObject` when it is used while empty,
// which the engine logs and survives. Copies share their record.
#pragma once

#include "engine/base/Errors.h"
#include "engine/base/Text.h"

#include <memory>

template <class T>
class CheckedPtr {
public:
    constexpr CheckedPtr() = default;
    constexpr CheckedPtr(std::nullptr_t) {}
    template <class U>
    requires std::convertible_to<U*, T*> CheckedPtr(std::shared_ptr<U> record) : record_(std::move(record)) {}
    template <class U>
    requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) CheckedPtr(const CheckedPtr<U>& other)
        : record_(other.record_) {}

    explicit operator bool() const { return record_ != nullptr; }
    T* get() const { return record_.get(); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!record_) throw engine::MissingObject("a " + engine::ClassName(typeid(T)) + " is used while there is none");
        return *record_;
    }

    bool operator==(const CheckedPtr&) const = default;

private:
    template <class>
    friend class CheckedPtr;

    std::shared_ptr<T> record_;
};

template <class T, class... Arguments>
CheckedPtr<T> MakeChecked(Arguments&&... arguments) {
    return std::make_shared<T>(std::forward<Arguments>(arguments)...);
}
