// What arrays have on top of the list helpers: searches, joining, and turning and mirroring grids.
#pragma once

#include "core/collections/ListExtensions.h"
#include "core/text/Format.h"
#include "engine/base/Log.h"

namespace Zelkin::ArrayExtension {

using namespace ListExtension;

template <Sequence Items, Sequence More>
std::vector<ItemOf<Items>> Concat(const Items& list, const More& append) {
    std::vector<ItemOf<Items>> both(std::ranges::begin(list), std::ranges::end(list));
    both.insert(both.end(), std::ranges::begin(append), std::ranges::end(append));
    return both;
}

/// A longer copy.
template <Sequence Items>
std::vector<ItemOf<Items>> Add(const Items& list, const ItemOf<Items>& item) {
    return Concat(list, std::span(&item, 1));
}

template <Sequence Items>
void Fill(Items& list, const ItemOf<Items>& value) {
    std::ranges::fill(list, value);
}

template <Sequence Items>
bool Contains(const Items& list, const ItemOf<Items>& item) {
    return Has(list, item);
}

/// The same items, in any order and any number.
bool SimilarTo(const Sequence auto& list1, const Sequence auto& list2) {
    return std::ranges::all_of(list1, [&](const auto& item) { return Has(list2, item); }) &&
           std::ranges::all_of(list2, [&](const auto& item) { return Has(list1, item); });
}

/// Searches `count` positions from `startIndex` on, or to the end; −1 when the item is not there.
template <Sequence Items>
int IndexOf(const Items& list, const ItemOf<Items>& item, int startIndex = 0, int count = -1) {
    if (startIndex < 0 || std::max(count, 0) > Count(list) - startIndex) {
        throw std::out_of_range("the search leaves the array");
    }
    for (int i = startIndex, end = count < 0 ? Count(list) : startIndex + count; i < end; ++i) {
        if (list[i] == item) return i;
    }
    return -1;
}

/// Searches backwards from `startIndex`, so that with the defaults it looks at the first item only.
template <Sequence Items>
int LastIndexOf(const Items& list, const ItemOf<Items>& item, int startIndex = 0, int count = -1) {
    if (IsNullOrEmpty(list) && startIndex == 0) return -1;
    if (startIndex < 0 || startIndex >= Count(list) || count > startIndex + 1) {
        throw std::out_of_range("the search leaves the array");
    }
    for (int i = startIndex, end = count < 0 ? -1 : startIndex - count; i > end; --i) {
        if (list[i] == item) return i;
    }
    return -1;
}

std::string Join(const Sequence auto& list, std::string_view separator) {
    std::string text;
    for (int i = 0; i < Count(list); ++i) text.append(i == 0 ? "" : separator).append(ToText(list[i]));
    return text;
}

/// Rows of equal length, from the top.
template <class T>
using Grid = std::vector<std::vector<T>>;

template <class T>
Grid<T> FlipH(Grid<T> grid) {
    for (auto& row : grid) std::reverse(row.begin(), row.end());
    return grid;
}

template <class T>
Grid<T> FlipV(Grid<T> grid) {
    std::ranges::reverse(grid);
    return grid;
}

/// Clockwise. Only square grids turn; others throw.
template <class T>
Grid<T> Rotate90(const Grid<T>& grid) {
    size_t size = grid.size();
    if (size == 0 || (size == 1 && grid[0].empty())) return grid;
    Grid<T> turned = grid;
    for (size_t row = 0; row < size; ++row) {
        if (grid[row].size() != size) throw std::out_of_range("only a square grid can be turned");
        for (size_t column = 0; column < size; ++column) turned[row][column] = grid[size - 1 - column].at(row);
    }
    return turned;
}

template <class T>
Grid<T> Rotate180(const Grid<T>& grid) {
    return Rotate90(Rotate90(grid));
}

template <class T>
Grid<T> Rotate270(const Grid<T>& grid) {
    return Rotate90(Rotate180(grid));
}

/// An angle that is no multiple of 90 is logged and turns nothing.
template <class T>
Grid<T> Rotate(Grid<T> grid, int deg = 90) {
    auto angle = (deg + std::int64_t{720}) % 360;
    if (angle % 90 != 0) {
        engine::Log::Error("Invalid input `deg={0}`; degrees must be a multiple of 90", angle);
        return grid;
    }
    for (; angle > 0; angle -= 90) grid = Rotate90(grid);
    return grid;
}

}  // namespace Zelkin::ArrayExtension

namespace ArrayExtensions {

using namespace Zelkin::ArrayExtension;
using ListExtensions::Choice;

}  // namespace ArrayExtensions
