#include "Rewards.h"
#include "core/text/Format.h"
#include "engine/physics/Collider.h"
#include "lobby/parts/LobbyCounters.h"
#include "panels/rewards/pots/SkillRewardItems.h"
#include "server/GSApi.h"

namespace {

class PiggyBank : public testing::Test {
protected:
    void SetUp() override { visit.Restart(24); }
    void TearDown() override { EXPECT_THAT(Visit::Complaints(), testing::IsEmpty()); }

    void Break() {
        visit.GoHome();
        visit.Tap("RewardItemPlace");
    }
    static Wealth WithThePots() {
        Wealth wealth = Owned();
        for (const auto& [type, count] : G.ME->pots) wealth.at(type) += count;
        return wealth;
    }
    template <class Counter>
    static std::string Count() {
        return engine::Scene::FindComponent<Counter>()->plusActor->lblNumber->text();
    }
    void ExpectCountersAtTheBalance() {
        EXPECT_TRUE(visit.ComesToRest());
        RunSeconds(1);
        EXPECT_EQ(Count<LobbyCoin>(), ToText(G.MONEY->coin, "N0"));
        EXPECT_EQ(Count<LobbyPlimstal>(), ToText(G.MONEY->cube, "N0"));
    }

    Visit visit{{.hasAllUnits = true}, Visit::StopAt::title};
};

TEST_F(PiggyBank, GivesWhatItsCardsShowOnce) {
    Wealth expected = Owned();
    const std::string coinsBefore = Count<LobbyCoin>();
    Break();
    ASSERT_TRUE(visit.WaitFor([] { return Shows("btnAllOk"); }));
    EXPECT_EQ(Count<LobbyCoin>(), coinsBefore) << "the coins have yet to fly";

    const auto cards = PopupControl::GetTopPopup()->object().GetAllBelow<ItemInfo>();
    EXPECT_GE(cards.size(), 3);
    for (const Ref<ItemInfo>& card : cards) expected = expected + card->reward;
    for (size_t taps = 0; taps < cards.size(); ++taps) visit.Tap("Buttons/btnClose");
    ExpectCountersAtTheBalance();
    EXPECT_EQ(Owned(), expected);
    EXPECT_FALSE(engine::Scene::Find("RewardItemPlace")->Get<engine::Collider>()->enabled());

    visit.Restart();
    EXPECT_EQ(Owned(), expected);
    EXPECT_TRUE(SkillRewardItems::IsAllEmpty());
}

TEST_F(PiggyBank, NoInputBreaksTheDealing) {
    for (int seed = 0; seed < 4; ++seed, visit.Restart(24)) {
        const Wealth expected = WithThePots();
        Break();
        PesterUntil(visit, "closed skillRewardItem", {{-210, -576}, {210, -576}}, seed);
        ExpectCountersAtTheBalance();
        EXPECT_EQ(Owned(), expected) << seed;
    }
}

TEST_F(PiggyBank, ThatTheServerWillNotOpenLeadsToTheTitle) {
    struct Refusing : GSApiImpl {
        void ClaimPotRewards(OnSuccess, OnError onError) override { onError(TYPE_ERROR_MSG::badRequest); }
        void GetResources(const DRequestParam&, OnSuccess onSuccess, OnError) override { onSuccess({}); }
    };
    const Wealth before = Owned();
    GSApi::Use(std::make_unique<Refusing>());
    Break();
    visit.Until("opened login");
    GSApi::Use(nullptr);
    visit.EnterLobby();
    EXPECT_EQ(Owned(), before);
    EXPECT_FALSE(SkillRewardItems::IsAllEmpty());
}

TEST_F(PiggyBank, SkipsAPotWithoutALookAndFreesBothCountersWithoutCoins) {
    const Ref<Object> place = Object::Create("Place");
    Object::Create("Shadow", place);
    G.ME->pots = {{TYPE_REWARD::coin, 0}, {TYPE_REWARD::retryCrazy, 1}, {TYPE_REWARD::carGatchaTicket, 2}};
    const auto pots = Object::Create("Pots")->Add<SkillRewardItems>();
    pots->Init({place});
    EXPECT_TRUE(place->FindChild("PI_ItemRandomBox"));

    const Overheard coins(PlimboEventType::END_SKILL_REWARD_ACT_COIN), gems(PlimboEventType::END_SKILL_REWARD_ACT_GEM);
    pots->PlayGettingAct();
    visit.Tap("btnAllOk");
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(coins.nums.size() + gems.nums.size(), 2);
}

}  // namespace
