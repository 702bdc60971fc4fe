// Enumerations as sets of flags and as the index of a table.
#pragma once

#include "engine/base/Enum.h"

#include <type_traits>
#include <vector>

namespace Zelkin {
namespace EnumExtension {

template <class Enum>
constexpr Enum SetFlag(Enum flags, Enum flag) {
    using Bits = std::underlying_type_t<Enum>;
    return static_cast<Enum>(static_cast<Bits>(flags) | static_cast<Bits>(flag));
}

}  // namespace EnumExtension

/// One slot for each member. The members must be numbered from 0 without gaps; others throw `std::out_of_range`.
template <engine::NamedEnum TEnum, class TValue>
class EnumWrapper {
public:
    decltype(auto) operator[](TEnum member) { return data_.at(static_cast<size_t>(member)); }
    decltype(auto) operator[](TEnum member) const { return data_.at(static_cast<size_t>(member)); }

private:
    std::vector<TValue> data_ = std::vector<TValue>(engine::EnumMembers<TEnum>().size());
};

}  // namespace Zelkin
