/*
 * Checks how counts of game actions are added up, saved and turned into unlocked achievements. A
 * count is addressed by category, action and name, whose hashes combine into one key of the
 * counter store, and conditions on those counters decide what unlocks. Counters live in memory and
 * reach the encrypted preferences as text, so the tests compare both sides. The fixture puts small
 * item and achievement lists in place before Init.
 */
#include "services/achievement/AchieveControl.h"
#include "services/achievement/AchieveItems.h"
#include "services/achievement/AchievePropertyKeys.h"
#include "services/achievement/AchieveSettings.h"
#include "services/achievement/AchieveStore.h"
#include "storage/EncryptedPrefs.h"
#include "support/Testing.h"

#include <climits>

namespace {

namespace Achieve = Zelkin::Achievement;
namespace AchieveStore = Achieve::AchieveStore;
using Achieve::AchieveUtil::MakeAchieveItemHash;
using testing::ElementsAre;
using testing::IsEmpty;

struct LocalAchievements : testing::Test {
    LocalAchievements() {
        PutContent("settings/AchieveItems.yaml", R"(items:
  - {id: 1, category: enemy}
  - {id: 2, category: enemy, action: stomp}
  - {id: 3, category: enemy, name: snail}
  - {id: 4, category: enemy, action: stomp, name: snail}
)");
        // Achievement 11 needs two counters at once, 12 has no conditions and so is unlocked from
        // the start, and 13 refers to item 99, which the list above lacks.
        PutContent("settings/AchieveSettings.yaml", R"(items:
  - {id: 10, rewardId: 7, relatedProperties: [{itemId: 1, condition: GreaterOrEquals, target: 3}]}
  - id: 11
    relatedProperties: [{itemId: 2, condition: GreaterOrEquals, target: 2}, {itemId: 3, condition: Equals, target: 2}]
  - {id: 12}
  - {id: 13, relatedProperties: [{itemId: 99, condition: Less, target: 1}]}
)");
        control.Init();
    }

    // Static, so that plain tests of the store can read the saved text without running the
    // fixture's Init.
    static std::string Stored() { return Zelkin::EncryptedPrefs::GetString(AchieveStore::ACHIEVE_STORE); }

    // Bound before the constructor's body runs, so the instance exists before the lists do; Init
    // has to follow both PutContent calls.
    Achieve::AchieveControl& control = Achieve::AchieveControl::instance();
};

}  // namespace

TEST(AchieveHash, IsThePublishedFnv1a) {
    EXPECT_EQ(unsigned(MakeAchieveItemHash("foobar")), 0xbf9cf968);
    // The hashes of the words are joined by XOR, and an action left empty leaves the result
    // unchanged.
    EXPECT_EQ(unsigned(MakeAchieveItemHash("foobar", "", "a")), 0xbf9cf968 ^ 0xe40c292c);
}

TEST(AchieveCounters, KeepWhatCanBeReadOfTheStoredText) {
    Zelkin::EncryptedPrefs::SetString("_ACHIEVE_STORE", "|42:1||-5:3|junk|7:|x:2|8:99999999999|1:2:3|42:7");
    AchieveStore::Flush();  // before any `Load`
    // Pieces that are empty, lack a number on either side, have a third part or overflow an int
    // are dropped. For the repeated key 42 the later 7 replaces the 1.
    EXPECT_EQ(LocalAchievements::Stored(), "|-5:3|42:7");
    // 7 + INT_MAX stops at INT_MAX instead of overflowing. It is not flushed, which is why Load
    // brings back 7 below.
    EXPECT_EQ(AchieveStore::Incr(42, INT_MAX), INT_MAX);

    AchieveStore::Clear();
    EXPECT_EQ(AchieveStore::Get(42), 0);
    EXPECT_FALSE(AchieveStore::Has(42));
    AchieveStore::Load();
    EXPECT_EQ(AchieveStore::Get(42), 7);
    AchieveStore::Clear();
    // After a Clear, Flush writes the emptied state over the saved text and does not read that
    // text in again.
    AchieveStore::Flush();
    EXPECT_EQ(LocalAchievements::Stored(), "");
}

TEST_F(LocalAchievements, ACountReachesTheWiderItemsUnlessAllMustMatch) {
    const auto values = [&] { return std::vector{control.Get(1), control.Get(2), control.Get(3), control.Get(4)}; };
    control.Incr("enemy", "stomp", "snail", false, 1, false);
    control.Incr("enemy", "stomp", "hen", false, 10, false);
    control.Incr("enemy", "", "", false, 100, false);
    // Item 1 takes all three counts, 1 + 10 + 100. Item 2 takes the two stomps, 1 + 10, while
    // items 3 and 4 match only the snail.
    EXPECT_THAT(values(), ElementsAre(111, 11, 1, 1));
    control.Set("enemy", "", "snail", true, 5, false);
    EXPECT_THAT(values(), ElementsAre(111, 11, 5, 1));

    // Items 1 and 2 both match and hold 111 and 11; the answer is the 11 of the closer match.
    EXPECT_EQ(control.Get("enemy", "stomp", "hen", false), 11);
    EXPECT_EQ(control.Get("coin", "", "", false), -1);
    EXPECT_EQ(control.Get("enemy", "stomp", "hen", true), -1);
    EXPECT_THAT(TakeComplaints(), ElementsAre("[ZELKIN::AchieveControl] Get:: hashes.Count=0 , category=enemy , "
                                              "action=stomp , name=hen , matchAll=True"));
}

TEST_F(LocalAchievements, EachIsAnnouncedOnceAndOnlyACheckSaves) {
    EXPECT_THAT(control.unlockedAchieveIds, ElementsAre(12));
    EXPECT_THAT(control.Incr("enemy", "stomp", "snail", false, 1, false), IsEmpty());
    EXPECT_EQ(Stored(), "");
    // Both conditions of 11 stand at 1 of 2.
    EXPECT_FLOAT_EQ(Achieve::AchieveSettings::instance()[11]->progress(), 0.5f);
    EXPECT_FLOAT_EQ(Achieve::AchieveSettings::instance()[12]->progress(), 1);

    // Items 2 and 3 reach 2 here, which completes 11, but item 1 is also at 2 and 10 needs 3.
    EXPECT_THAT(control.Incr("enemy", "stomp", "snail", false, 1, true), ElementsAre(11));
    EXPECT_THAT(control.Set("enemy", "", "", true, 3, true), ElementsAre(10));
    EXPECT_EQ(control.GetReward(10), 7);
    EXPECT_EQ(control.GetReward(99), 0);

    control.Clear();
    control.Init();
    EXPECT_THAT(control.GetNewUnlockedAchieveIds(), IsEmpty());
    // What was unlocked survives Clear and Init because the checks saved it. 13 stays locked
    // although a missing item counts as 0, which is less than its target of 1.
    EXPECT_THAT(Achieve::AchieveSettings::instance().GetLockedAchieveIds(), ElementsAre(13));
    EXPECT_THAT(Achieve::AchieveSettings::instance().ids(), ElementsAre(10, 11, 12, 13));
}

TEST_F(LocalAchievements, ANumberIsWrittenAsItIsButReadAsAnItem) {
    control.Set(1, 5, true);
    EXPECT_EQ(Stored(), "|1:5");
    // Get takes 1 as an item id and looks under the hash of "enemy", whereas Set used 1 itself as
    // the key.
    EXPECT_EQ(control.Get(1), 0);
    EXPECT_EQ(control.GetByHash(1), 5);
}

TEST_F(LocalAchievements, EveryConditionBelowAtAndAboveItsTarget) {
    using enum Achieve::AchieveCondition;
    // The signs stand for the values 4, 5 and 6 against a target of 5.
    const std::pair<Achieve::AchieveCondition, const char*> cases[] = {
        {Greater, "--+"}, {GreaterOrEquals, "-++"}, {Less, "+--"}, {LessOrEquals, "++-"}, {Equals, "-+-"}};
    for (const auto& [condition, expected] : cases) {
        std::string met;
        for (int value : {4, 5, 6}) {
            control.Set("enemy", "", "", true, value, false);
            met += Achieve::AchieveProperty(1, condition, 5).isActive() ? '+' : '-';
        }
        EXPECT_EQ(met, expected);
    }
}

TEST_F(LocalAchievements, AnItemWhoseWordsCancelOutCountsLikeAnyOther) {
    Achieve::AchieveItems::instance().items.emplace_back(5, "jump", "jump");
    // Equal words XOR to 0, so a hash of 0 is a real key and cannot serve as the mark of a missing
    // item.
    ASSERT_EQ(MakeAchieveItemHash("jump", "jump"), 0);
    control.Set("jump", "jump", "", true, 3, false);
    EXPECT_TRUE(Achieve::AchieveProperty(5, Achieve::AchieveCondition::Equals, 3).isActive());
    EXPECT_EQ(Achieve::AchieveProperty(99, Achieve::AchieveCondition::Equals, 3).current(), 0) << "no such item";
}

TEST(AchieveKeys, AreKnownByTheirExactSpelling) {
    PutContent(
        "settings/AchievePropertyKeys.yaml",
        "{categories: [{category: enemy}], actions: [{action: stomp, categories: [enemy]}], names: [{name: hen}]}");
    const auto& keys = Achieve::AchievePropertyKeys::instance();
    EXPECT_TRUE(keys.IsExistsCategory("enemy") && keys.IsExistsAction("stomp") && keys.IsExistsName("hen"));
    EXPECT_FALSE(keys.IsExistsCategory("Enemy") || keys.IsExistsAction("enemy") || keys.IsExistsName(""));
}
