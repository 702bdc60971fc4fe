// Helpers for anything with positions: vectors, arrays, spans and `List`. An absent list is an empty one.
// Draws come from `engine::Random::Global()` unless a generator is handed in. Bad positions throw `std::out_of_range`.
#pragma once

#include "core/numbers/MathUtil.h"
#include "engine/base/Errors.h"
#include "engine/base/Value.h"
#include "engine/math/Random.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>
#include <vector>

namespace Zelkin::ListExtension {

template <class T>
concept Sequence = std::ranges::random_access_range<T>;

template <class Items>
using ItemOf = std::ranges::range_value_t<Items>;

template <Sequence Items>
int Count(const Items& list) {
    return static_cast<int>(std::ranges::size(list));
}

bool IsNullOrEmpty(const Sequence auto& list) {
    return Count(list) == 0;
}

template <Sequence Items>
bool Has(const Items& list, const ItemOf<Items>& item) {
    return std::ranges::find(list, item) != std::ranges::end(list);
}

/// The index wraps around: −1 is the last item. It wraps only once backwards.
template <Sequence Items>
ItemOf<Items> Get(const Items& list, int index) {
    int count = Count(list);
    if (count == 0 || index < -count) throw std::out_of_range("the index lies outside the list");
    return list[index < 0 ? index + count : index % count];
}

/// At most `count` items from `offset` on.
template <Sequence Items>
std::vector<ItemOf<Items>> Splice(const Items& list, int offset, int count) {
    offset = std::clamp(offset, 0, Count(list));
    auto first = std::ranges::begin(list) + offset;
    return {first, first + std::clamp(count, 0, Count(list) - offset)};
}

/// An empty list gives the item type's default.
template <Sequence Items>
ItemOf<Items> Choice(const Items& list, engine::Random& rnd = engine::Random::Global()) {
    return IsNullOrEmpty(list) ? ItemOf<Items>() : list[rnd.Int(0, Count(list))];
}

/// Does nothing when an index lies outside.
void Swap(Sequence auto& list, int srcIndex, int dstIndex) {
    if (std::min(srcIndex, dstIndex) < 0 || std::max(srcIndex, dstIndex) >= Count(list)) return;
    std::iter_swap(std::ranges::begin(list) + srcIndex, std::ranges::begin(list) + dstIndex);
}

template <Sequence Items>
Items& Shuffle(Items& list, engine::Random& rnd = engine::Random::Global()) {
    for (int i = 0, count = Count(list); i < count - 1; ++i) Swap(list, i, rnd.Int(i, count));
    return list;
}

/// The action may add and remove items; it is handed a copy for that reason.
template <Sequence Items>
void ForEach(const Items& list, auto action) {
    for (int i = 0; i < Count(list); ++i) action(ItemOf<Items>(list[i]));
}

/// A list of pointers whose targets copy themselves with `Clone()`.
template <class Pointer>
std::vector<Pointer> Clone(const std::vector<Pointer>& list) {
    std::vector<Pointer> copies;
    for (const Pointer& item : list) copies.push_back(item ? item->Clone() : nullptr);
    return copies;
}

namespace internal {

template <class Result>
std::vector<Result> ReadEach(const Sequence auto& list, Result (engine::Value::*read)() const,
                             bool emptyIsZero = false) {
    std::vector<Result> results;
    for (engine::Value item : list) {
        if (item.isNull()) throw engine::FormatError("the list holds an absent item");
        results.push_back(emptyIsZero && item == "" ? Result() : (item.*read)());
    }
    return results;
}

}  // namespace internal

// These go by the items' text forms and throw `FormatError`. An empty text counts as 0.

std::vector<int> ToIntArray(const Sequence auto& list) {
    return internal::ReadEach(list, &engine::Value::AsInt, true);
}

std::vector<float> ToFloatArray(const Sequence auto& list) {
    return internal::ReadEach(list, &engine::Value::AsFloat, true);
}

std::vector<std::string> ToStringArray(const Sequence auto& list) {
    return internal::ReadEach(list, &engine::Value::AsText);
}

using MathUtil::Mean, MathUtil::Median, MathUtil::StdDev, MathUtil::Variance;

}  // namespace Zelkin::ListExtension

/// The game's twin is stricter in three places.
namespace ListExtensions {

using namespace Zelkin::ListExtension;

/// Throws for an empty list.
auto Choice(const Sequence auto& list) {
    return Get(list, engine::Random::Global().Int(0, Count(list)));
}

/// An empty text is an error.
std::vector<int> ToIntArray(const Sequence auto& list) {
    return internal::ReadEach(list, &engine::Value::AsInt);
}

std::vector<float> ToFloatArray(const Sequence auto& list) {
    return internal::ReadEach(list, &engine::Value::AsFloat);
}

}  // namespace ListExtensions
