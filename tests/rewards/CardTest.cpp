#include "Rewards.h"
#include "engine/assets/Templates.h"
#include "model/events/EventCreator.h"
#include "model/records/DUnit.h"
#include "model/settings/GameSettings.h"
#include "panels/rewards/card/ItemInfoParts.h"
#include "panels/rewards/card/WidReward.h"
#include "panels/rewards/pots/SkillIconControl.h"

namespace {

using enum TYPE_REWARD;
using testing::ElementsAre;
using testing::IsEmpty;

class RewardCard : public testing::Test {
protected:
    template <class T = ItemInfo>
    Ref<T> Make(const std::string& name = "ItemInfo") {
        return engine::Templates::Load("Scene/Widgets/" + name)->Instantiate(PopupControl::FindRootUI())->Get<T>();
    }

    Visit visit{{}, Visit::StopAt::title};
};

TEST_F(RewardCard, EveryKindHasItsPictureAndWords) {
    const Ref<ItemInfo> card = Make();
    for (const engine::EnumMember& member : engine::EnumMembers<TYPE_REWARD>()) {
        const auto type = TYPE_REWARD(member.value);
        if (type == none) continue;
        card->Init(DReward(type, 1, 1));
        EXPECT_THAT(Visit::TextOf("lblTitle"), testing::Not(testing::AnyOf("", testing::StartsWith("@"))));
        EXPECT_THAT(Visit::Complaints(), IsEmpty()) << member.name;
    }
}

TEST_F(RewardCard, ShowsOnlyWhatBelongsToItsLatestReward) {
    const std::vector<std::string> parts{"itemImg", "plimboImg", "petImg", "lblItemAmount", "btnZoom", "skill01",
                                         "noGrade", "Common",    "Rare",   "Epic",          "Legend"};
    const auto gradeOf = [&](const DUnit& unit) { return parts[6 + unit.grade]; };
    const std::pair<DReward, std::vector<std::string>> cases[] = {
        {{car, 16, 1}, {"plimboImg", "btnZoom", "skill01", gradeOf(DCar(16, true))}},
        {{coin, 0, 1234}, {"itemImg", "lblItemAmount", "noGrade"}},
        {{pet, 2, 1}, {"petImg", "btnZoom", gradeOf(DPet(2, true))}},
        {{booster1, 0, 0}, {"itemImg", "noGrade"}},
        {{carGatcha, 3, 1}, {"itemImg", "Epic"}},  // any car of grade 3, and not car 3
    };
    const Ref<ItemInfo> card = Make();
    for (const auto& [reward, expected] : cases) {
        card->Init(reward);
        std::vector<std::string> shown = parts;
        std::erase_if(shown, [&](const auto& name) { return !card->object().FindBelow(name)->activeInHierarchy(); });
        EXPECT_EQ(shown, expected) << reward.name;
    }

    card->Init(DReward(coin, 0, 1234));
    EXPECT_EQ(Visit::TextOf("lblItemAmount"), "+1,234");
    card->Init(DReward(car, 16, 1));
    EXPECT_EQ(Visit::TextOf("lblTitle"), DCar(16, true).name);
    card->Init(nullptr);
    EXPECT_EQ(Visit::TextOf("lblTitle"), "No Ads");
}

TEST_F(RewardCard, ClosedTwiceItRunsOnlyTheSecondAction) {
    const Ref<ItemInfo> card = Make("PotCard");
    std::vector<int> ran;
    card->Open();
    RunSeconds(1);
    card->Close([&] { ran.push_back(1); });
    card->Close([&] { ran.push_back(2); });
    EXPECT_THAT(ran, IsEmpty());
    RunSeconds(1);
    EXPECT_THAT(ran, ElementsAre(2));
    EXPECT_FALSE(card->object().activeSelf());
}

TEST_F(RewardCard, ItsCoinsFlyInSharesThatAddUp) {
    const std::pair<int, std::vector<int>> cases[] = {{25, {2, 2, 2, 2, 2, 2, 2, 2, 2, 7}}, {3, {1, 1, 1}}, {0, {}}};
    const Ref<ItemInfo> card = Make();
    for (const auto& [amount, shares] : cases) {
        const Overheard added(PlimboEventType::ADD_COIN), ends(PlimboEventType::END_SKILL_REWARD_ACT_COIN);
        card->Init(DReward(coin, 0, amount), Vec3(0, 1, 0));
        card->Open();
        card->Close({});
        EXPECT_TRUE(visit.WaitFor([&] { return !card->object().activeSelf(); }, 3));
        EXPECT_THAT(added.nums, testing::UnorderedElementsAreArray(shares));
        EXPECT_EQ(ends.nums.size(), 1);
    }
}

TEST_F(RewardCard, TheDigitKeyMintsCoinsOnlyWithDebugControls) {
    const Overheard added(PlimboEventType::ADD_COIN);
    Make()->Init(DReward(coin, 0, 5), Vec3(0));
    for (const bool debug : {false, true}) {
        GameSettings::instance().useDebugControls = debug;
        visit.Take("key digit1");
        RunSeconds(2);
        EXPECT_EQ(added.nums.size(), debug ? 10 : 0);
    }
}

TEST_F(RewardCard, InSmallAUnitHasItsPhotographAndNoCount) {
    const auto widget = Make<WidReward>("WidReward");
    widget->Init(DReward(pet, 2, 1));
    EXPECT_TRUE(Shows("WidReward/texIconPet") && widget->texIconPet->texture);
    EXPECT_FALSE(Shows("WidReward/sprIcon") || Shows("WidReward/lblCount"));
    widget->Init(DReward(coin, 0, 300));
    EXPECT_EQ(Visit::TextOf("lblCount"), "×300");
    EXPECT_FALSE(Shows("WidReward/texIconPet"));
}

TEST_F(RewardCard, TheSkillRowFollowsTheChoiceOfUnits) {
    struct Icon : SkillIconBase {
        bool IsEnabled() const override { return !name.empty(); }
        std::string GetIconName() const override { return name; }
        std::string name;
    };
    const auto row = Object::Create("Row", PopupControl::FindRootUI())->Add<SkillIconControl>();
    row->grid = row->object().Add<engine::Grid>();
    const auto icon = Object::Create("Skill", &row->object())->Add<Icon>();
    icon->icon = icon->object().Add<engine::Sprite>();
    row->skillIconList = {icon};

    row->Init();
    EXPECT_FALSE(Shows("Row/Skill"));
    icon->name = "Icon_Skill_Jump";
    G.DispatchEvent(EventCreator::ChangeMyPetOnUI());
    EXPECT_TRUE(Shows("Row/Skill"));
    EXPECT_EQ(icon->icon->spriteName(), "Icon_Skill_Jump");
}

}  // namespace
