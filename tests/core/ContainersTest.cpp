/*
 * Checks small containers and stored values: two least-recently-used caches, a ring buffer, an
 * object pool, ranges read from content, and flags in the preferences. The container tests fill
 * one past its capacity, or hand an item back, and look at what remains. The range tests parse a
 * short text into a node and let `ReadField` fill the record.
 */
#include "core/collections/CircularBuffer.h"
#include "core/collections/ClassPool.h"
#include "core/collections/LRUCache.h"
#include "core/collections/ListWrapper.h"
#include "core/numbers/Ranges.h"
#include "core/values/PrefsExtensions.h"
#include "engine/assets/Fields.h"
#include "support/Testing.h"

namespace {

TEST(LRUCache, OnlyAReadKeepsAKeyYoung) {
    using Cache = Zelkin::LRUCache<std::string, int>;
    auto survivors = [](auto touch) {
        Cache cache(2);
        cache.Add("a", 1);
        cache.Add("b", 2);
        touch(cache);
        EXPECT_EQ(cache.Add("c", 3), 3);
        // A key no longer held reads as 0, so the three digits show who survived: "103" means that
        // `b` made way for `c`.
        return fmt::format("{}{}{}", cache["a"], cache["b"], cache["c"]);
    };
    EXPECT_EQ(survivors([](Cache& cache) { cache.Get("a"); }), "103");
    EXPECT_EQ(survivors([](Cache& cache) { cache.Has("a"); }), "023");
    // Adding an existing key replaces its value but not its age, so `a` is still the first to go.
    EXPECT_EQ(survivors([](Cache& cache) { cache.Add("a", 7); }), "023");
    EXPECT_EQ(survivors([](Cache& cache) { cache.Add("b", 7); }), "073");
    EXPECT_EQ(survivors([](Cache& cache) { cache.Remove("b"); }), "103");
}

TEST(LRUCache, InTheGamesTwinAnEmptyTextIsMissingButTakesOnePlace) {
    LRUCache<int, std::string> cache(2);
    cache.Add(1, "kept");
    cache.Add(2, "");
    // Adding key 2 again must not take a second place, or key 1 would be pushed out.
    cache.Add(2, "");
    EXPECT_TRUE(cache.Has(1));
    EXPECT_FALSE(cache.Has(2));
}

TEST(CircularBuffer, KeepsTheNewestInOrderOfAge) {
    Zelkin::CircularBuffer<std::string> history(3);
    EXPECT_THROW(history[0], std::out_of_range);
    history.Add("a");
    history.Add("b");
    // An index past the two entries held comes round to the first.
    EXPECT_EQ(history[2], "a");
    history.Add("c");
    history.Add("d");
    std::string walked;
    for (const std::string& entry : history) walked += entry;
    EXPECT_EQ(walked, "bcd");
    // The walk goes by age but the text goes by slot: `d` took over the slot of `a`.
    EXPECT_EQ(history.ToString(), "d, b, c");
    history.Clear();
    history.Add("e");
    EXPECT_EQ(history.ToString(), "e");
}

struct Crate : ClassPoolItemBase {
    // The pool relies on this to reset an item between its return and its next use.
    void Clear() override { load = 0; }
    int load = 0;
};

TEST(ClassPool, GrowsWithoutMovingAndHandsBackClearedItems) {
    ClassPool<Crate> pool(1);
    std::vector<Crate*> taken;
    // The addresses are kept while the pool grows from 1 to 100 items, so growth must not move
    // those already handed out.
    for (int i = 0; i < 100; ++i) taken.emplace_back(&pool.Get())->load = i;
    pool.Restore(*taken[1]);
    EXPECT_EQ(&pool.Get(), taken[1]);
    EXPECT_EQ(taken[1]->load, 0);
    EXPECT_EQ(taken[2]->load, 2);
}

TEST(StoredRecords, ComeFromContent) {
    Zelkin::IntRange range;
    engine::ReadField(range, engine::Node::Parse("{min: 3, max: 5}", "test"));
    std::set<int> drawn;
    // Each conversion to int draws anew, and the upper bound 5 is left out.
    for (int i = 0; i < 40; ++i) drawn.insert(range);
    EXPECT_THAT(drawn, testing::ElementsAre(3, 4));

    Zelkin::FloatRange share;
    engine::ReadField(share, engine::Node::Parse("{min: 0.5, max: 0.75}", "test"));
    for (int i = 0; i < 40; ++i) EXPECT_NEAR(share, 0.625, 0.125);

    Zelkin::RangeFloat span;
    engine::ReadField(span, engine::Node::Parse("{start: 2, end: 5}", "test"));
    EXPECT_EQ(span.length(), 3);
    // The start stays and the end moves: 2 - 1 = 1.
    span.SetLength(-1);
    EXPECT_EQ(span.end, 1);

    Zelkin::Vector2List points;
    engine::ReadField(points, engine::Node::Parse("items: [[1, 2]]", "test"));
    EXPECT_EQ(points.items, std::vector{engine::Vec2(1, 2)});
}

TEST(PreferenceFlags, OnlyOneIsTrueAndReadingStoresNothing) {
    EXPECT_TRUE(PrefsExtensions::GetBool("flag", true));
    EXPECT_FALSE(engine::Preferences::Has("flag"));
    engine::Preferences::SetInt("flag", 2);
    // The stored 2 is neither 1 nor absent, so the answer is false and the default is not used.
    EXPECT_FALSE(PrefsExtensions::GetBool("flag", true));
    PrefsExtensions::SetBool("flag", true);
    EXPECT_TRUE(PrefsExtensions::GetBool("flag"));
}

}  // namespace
