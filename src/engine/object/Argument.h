// What an operation that is called by name receives: plain data, converted to the type of its parameter, or any other
// thing, which must be of exactly that type.
#pragma once

#include "engine/base/Describe.h"

#include <any>

namespace engine {

class Argument {
public:
    Argument() = default;
    template <class T>
    Argument(T thing) {
        if constexpr (std::convertible_to<T, Value>) {
            plain_ = std::move(thing);
        } else {
            other_ = std::move(thing);
        }
    }

    /// Throws `FormatError` when the argument is no T.
    template <class T>
    T As() const {
        if (const T* thing = std::any_cast<T>(&other_)) return *thing;
        if constexpr (PlainData<T> && !Described<T> && !IsA<T, std::vector>) {
            if (!other_.has_value()) return FromValue<T>(plain_);
        }
        throw FormatError("an operation was sent an argument of another type than it takes");
    }

private:
    Value plain_;
    std::any other_;
};

}  // namespace engine
