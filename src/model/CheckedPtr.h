// A shared pointer for records that are none until somebody makes them. Using one too early throws `MissingObject`,
// which the engine logs and survives.
#pragma once

#include "engine/base/Errors.h"
#include "engine/base/Text.h"

#include <memory>

template <class T>
class CheckedPtr : public std::shared_ptr<T> {
public:
    using std::shared_ptr<T>::operator=;

    T* operator->() const { return &**this; }

    T& operator*() const {
        if (!*this) throw engine::MissingObject("a " + engine::ClassName(typeid(T)) + " is used while there is none");
        return *this->get();
    }
};
