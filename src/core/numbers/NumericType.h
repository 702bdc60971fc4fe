// Holds a number and compares it with another of its kind. `NumericType<>` learns the kind from a `Value` at run time.
#pragma once

#include "core/text/Format.h"
#include "core/values/ObjectExtension.h"

#include <compare>

namespace Zelkin {

struct NumericTypeExpectedException : std::runtime_error {
    using runtime_error::runtime_error;
};

// Wraps one value that has passed the numeric check. With a concrete type the kind is fixed at
// compile time; with `engine::Value` each `SetValue` may change it, so comparisons find the kinds
// when they run.
template <class T = engine::Value>
class NumericType {
    static constexpr bool IsLoose = std::same_as<T, engine::Value>;
    static_assert(IsLoose || ObjectExtension::IsNumbericType<T>(),
                  "The type inputted into the NumericType generic must be a numeric type.");

public:
    explicit NumericType(T value) { SetValue(std::move(value)); }

    const T& GetValue() const { return value_; }
    engine::Value GetValueAsObject() const { return value_; }
    void SetValue(T newValue) {
        // Checked before the assignment, so a rejected value leaves the old one in place.
        if (!ObjectExtension::IsNumbericType(newValue)) {
            throw NumericTypeExpectedException("The type of object in the NumericType constructor must be numeric.");
        }
        value_ = std::move(newValue);
    }

    /// Equal is what is neither less nor greater. Different kinds throw `InvalidCastException`.
    std::weak_ordering operator<=>(const NumericType& other) const {
        if constexpr (IsLoose) {
            // Visiting both at once needs `Compare` to compile for every pair of kinds, even those
            // that can only throw.
            return std::visit([](const auto& a, const auto& b) { return Compare(a, b); }, value_.data(),
                              other.value_.data());
        } else {
            return Compare(value_, other.value_);
        }
    }
    // Throws for different kinds, as `<=>` does, rather than returning false.
    bool operator==(const NumericType& other) const { return *this <=> other == 0; }
    // Another type is simply unequal; the same type goes through `==` and may throw.
    bool Equals(const auto& other) const {
        if constexpr (std::same_as<decltype(other), const NumericType&>) return *this == other;
        return false;
    }

    size_t GetHashCode() const { return std::hash<std::string>()(ToString()); }
    std::string ToString() const { return ToText(value_); }

private:
    template <class A, class B>
    static std::weak_ordering Compare(const A& a, const B& b) {
        // For 2 and 1 this is true <=> false, hence greater. With a NaN both sides are false,
        // which counts as equal.
        if constexpr (std::same_as<A, B> && std::is_arithmetic_v<A>) return (a > b) <=> (a < b);
        throw InvalidCastException("numbers of different kinds cannot be compared");
    }

    T value_;
};

}  // namespace Zelkin
