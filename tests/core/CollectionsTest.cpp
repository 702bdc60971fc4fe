/*
 * Checks helpers for lists, dictionaries, arrays and grids, mostly on their edges: negative
 * indexes, empty input, zero steps and ranges that run too far. Several helpers exist twice, once
 * under `Zelkin` and once outside it, and the two differ in how they take bad input. The tests
 * build their own small containers, and complaints are collected through `TakeComplaints`.
 */
#include "core/collections/ArrayExtensions.h"
#include "core/collections/DictionaryExtensions.h"
#include "core/collections/ListUtil.h"
#include "support/Testing.h"

namespace {

using engine::Dict;
using engine::List;
using testing::ElementsAre;
using testing::IsEmpty;
using Ints = std::vector<int>;

TEST(Lists, IndexesWrapAndRangesClamp) {
    using namespace Zelkin::ListExtension;
    Ints list{0, 1, 2, 3, 4};
    // An index past the end wraps, 7 to 2 in a list of five. A negative one counts from the end,
    // but -6 lies before the first item and throws.
    for (auto [index, item] : {std::pair{7, 2}, {5, 0}, {-1, 4}, {-5, 0}}) EXPECT_EQ(Get(list, index), item);
    EXPECT_THROW(Get(list, -6), std::out_of_range);
    // The start is clamped to 0 and the count stays 2. `Splice` leaves the list itself as it was,
    // which the swaps below depend on.
    EXPECT_THAT(Splice(list, -2, 2), ElementsAre(0, 1));
    EXPECT_THAT(Splice(list, 3, 9), ElementsAre(3, 4));
    EXPECT_THAT(Splice(list, 9, 1), IsEmpty());
    // Unlike `Get`, `Swap` does not wrap: an index outside the list makes it do nothing.
    Swap(list, -1, 2);
    Swap(list, 0, 5);
    Swap(list, 0, 4);
    EXPECT_THAT(list, ElementsAre(4, 1, 2, 3, 0));
}

TEST(Lists, AShuffleReachesEveryOrderAndFollowsItsGenerator) {
    auto shuffled = [](int seed) {
        Ints list{1, 2, 3};
        engine::Random random(seed);
        return ListExtensions::Shuffle(list, random);
    };
    std::set<Ints> orders;
    for (int seed = 0; seed < 60; ++seed) {
        EXPECT_EQ(shuffled(seed), shuffled(seed));
        orders.insert(shuffled(seed));
    }
    // Three items have 3! = 6 orders.
    EXPECT_EQ(orders.size(), 6u);
}

TEST(Lists, TheGamesTwinIsStricter) {
    // On an empty list one twin gives the default value and the other throws; an empty text among
    // numbers splits them likewise, into 0 and an error.
    EXPECT_EQ(Zelkin::ArrayExtension::Choice(Ints()), 0);
    EXPECT_THROW(ArrayExtensions::Choice(Ints()), std::out_of_range);
    EXPECT_THAT(Zelkin::ListExtension::ToIntArray(List{"12", "", 3.0}), ElementsAre(12, 0, 3));
    EXPECT_THROW(ListExtensions::ToIntArray(List{"12", ""}), engine::FormatError);
    EXPECT_THAT(ListExtensions::ToFloatArray(List{"1.5", 2}), ElementsAre(1.5f, 2));
    EXPECT_THROW(ListExtensions::ToStringArray(List{1, nullptr}), engine::FormatError);
}

TEST(Lists, ForEachSeesWhatItsActionAdds) {
    Ints list{1}, seen;
    ListExtensions::ForEach(list, [&](const int& item) {
        if (item < 3) list.push_back(item + 1);
        // `item` is read after `push_back` may have moved the list's storage, so `ForEach` has to
        // pass a copy, not the element. It must also look at the size again on each step.
        seen.push_back(item);
    });
    EXPECT_THAT(seen, ElementsAre(1, 2, 3));
}

TEST(Lists, Builders) {
    using namespace Zelkin::ListUtil;
    // 10 over 4 is 2 with 2 left over, which go to the first two parts. -7 over 3 starts from -3
    // in the same way.
    EXPECT_THAT(SplitValues(4, 10), ElementsAre(3, 3, 2, 2));
    EXPECT_THAT(SplitValues(3, -7), ElementsAre(-2, -2, -3));
    // The run is 10, 12, 14, 16, 18, less the two listed values.
    EXPECT_THAT(NumericArray(5, 10, 2, Ints{12, 16}), ElementsAre(10, 14, 18));
    EXPECT_THAT(NumericArray(2, 7, 0), ElementsAre(7, 7));
    // Passing a list of exceptions, even an empty one, also removes repeats.
    EXPECT_THAT(NumericArray(2, 7, 0, Ints()), ElementsAre(7));
    EXPECT_THROW(Populate(-1, 0), std::length_error);
}

TEST(Dictionaries, OnlyNullAndTheEmptyTextAreMissing) {
    using namespace DictionaryExtensions;
    std::map<int, engine::Value> values{{0, nullptr}, {1, ""}, {2, 0}, {3, false}, {4, List()}};
    // Zero, false and an empty list count as present.
    for (int key = 0; key <= 5; ++key) EXPECT_EQ(Has(values, key), key >= 2 && key <= 4) << key;
    EXPECT_FALSE(Has(std::map<int, std::string>{{1, ""}}, 1));
    EXPECT_FALSE(Has(std::map<int, std::shared_ptr<int>>{{1, nullptr}}, 1));
    EXPECT_TRUE(Has(std::map<int, int>{{1, 0}}, 1));
    EXPECT_FALSE(Has(std::optional<Dict>(), "a"));
    // `Get` falls back only when the key is absent, so a stored empty text comes back although
    // `Has` denies it.
    EXPECT_EQ(Get(Dict{{"a", ""}}, "a", 5), "");
    EXPECT_EQ(Get(values, 9, 5), 5);
}

TEST(Arrays, SearchesStayInsideTheirRange) {
    using namespace Zelkin::ArrayExtension;
    const Ints list{5, 6, 7, 6};
    EXPECT_EQ(IndexOf(list, 6), 1);
    // From index 2 a count of 1 sees only the 7. A start equal to the size is allowed and finds
    // nothing.
    EXPECT_EQ(IndexOf(list, 6, 2, 1), -1);
    EXPECT_EQ(IndexOf(list, 6, 4), -1);
    EXPECT_THROW(IndexOf(list, 6, 5), std::out_of_range);
    EXPECT_THROW(IndexOf(list, 6, 3, 2), std::out_of_range);
    EXPECT_EQ(LastIndexOf(list, 6), -1);
    EXPECT_EQ(LastIndexOf(list, 6, 2), 1);
    // The search runs backwards over indexes 2 and 1, so it never reaches the 5 at index 0.
    EXPECT_EQ(LastIndexOf(list, 5, 2, 2), -1);
    EXPECT_THROW(LastIndexOf(list, 6, 1, 3), std::out_of_range);
    // Order and repeats do not matter, but each side must contain the other's values.
    EXPECT_TRUE(SimilarTo(Ints{1, 1, 2}, Ints{2, 1}));
    EXPECT_FALSE(SimilarTo(Ints{1, 2}, Add(Ints{1, 2}, 3)));
    EXPECT_EQ(Join(std::array{1.5f, 2.f}, ", "), "1.5, 2");
    EXPECT_EQ(Join(std::vector<std::string>{"", "b"}, ","), ",b");
}

TEST(Arrays, GridsTurnAndMirror) {
    using namespace Zelkin::ArrayExtension;
    using Cells = Grid<int>;
    const Cells grid{{1, 2}, {3, 4}};
    // 450 degrees is one full turn and a quarter clockwise.
    EXPECT_EQ(Rotate(grid, 450), (Cells{{3, 1}, {4, 2}}));
    EXPECT_EQ(Rotate180(grid), FlipH(FlipV(grid)));
    EXPECT_EQ(Rotate(grid, -90), (Cells{{2, 4}, {1, 3}}));
    EXPECT_EQ(Rotate(grid, -90), Rotate270(grid));
    // An angle that is no multiple of 90 returns the grid unchanged and leaves a complaint.
    EXPECT_EQ(Rotate(grid, 45), grid);
    EXPECT_THAT(TakeComplaints(), ElementsAre(testing::HasSubstr("`deg=45`")));
    EXPECT_EQ(FlipH(Cells{{1, 2, 3}}), (Cells{{3, 2, 1}}));
    // A quarter turn needs a square grid, while mirroring does not.
    EXPECT_THROW(Rotate90(Cells{{1, 2, 3}}), std::out_of_range);
}

}  // namespace
