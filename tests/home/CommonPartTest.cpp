/*
 * Checks what the lobby's common bars show: the coin and gem counters, the ways to panels and the
 * news badges. The tests change G.MONEY or dispatch events, let frames run and read the labels
 * back as text. A reward act in progress parts the counter from the wallet: the label then grows
 * by the AddCoin pieces and not with the balance.
 */
#include "Lobby.h"
#include "core/text/Format.h"
#include "lobby/parts/LobbyCommonMgr.h"
#include "model/records/DMoney.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

namespace {

std::string Coins() {
    return Visit::TextOf("Notch_Container/Coins/Amount");
}

std::string Gems() {
    return Visit::TextOf("Notch_Container/Gems/Amount");
}

TEST(Counters, FollowTheWalletToTheLastDigitAndLeadToTheirShops) {
    Visit visit({.coins = 1'234'567, .gems = 0});
    EXPECT_EQ(Coins(), "1,234,567");
    EXPECT_EQ(Gems(), "0");

    G.MONEY->coin = 98'765'431;
    G.MONEY->cube = 12;
    RunFrames();
    EXPECT_EQ(Coins(), "98,765,431");
    EXPECT_EQ(Gems(), "12");

    for (const auto& [counter, shop] : {std::pair{"Coins", "opened coinShop"}, {"Gems", "opened cubeShop"}}) {
        visit.Tap(std::string("Notch_Container/") + counter);
        visit.Until(shop);
        visit.Escape();
    }
}

// The label goes 500, 600, 800. The wallet jumps from 500 to 800 at once, but during the act only
// the pieces of 100 and 200 are counted on.
TEST(Counters, CountArrivingPiecesOnFromTheLatestBalance) {
    Visit visit({.coins = 100});
    G.MONEY->coin = 500;
    RunFrames();

    G.DispatchEvent(EventCreator::StartSkillRewardAct());
    G.MONEY->coin = 800;
    RunSeconds(1);
    EXPECT_EQ(Coins(), "500");

    G.DispatchEvent(EventCreator::AddCoin(100));
    RunSeconds(1);
    EXPECT_EQ(Coins(), "600");

    G.DispatchEvent(EventCreator::AddCoin(200));
    // The end comes right behind the last piece and must not cut its counting short.
    G.DispatchEvent(EventCreator::EndSkillRewardActCoin());
    RunFrames(2);
    EXPECT_NE(Coins(), "800") << "the last piece is still being counted";
    RunSeconds(1);
    EXPECT_EQ(Coins(), "800");
}

TEST(Counters, BothFollowAgainAfterAClaimOfCoinsAlone) {
    Visit visit({}, Visit::StopAt::title);
    // The edit has to come before the lobby is entered, hence the stop at the title.
    GSApi::local().Edit([](PlayerData& player) { player.uAccountData.potCoin.cnt = 250; });
    visit.EnterLobby();
    visit.GoHome();
    const int before = G.MONEY->coin;

    visit.Tap("RewardItemPlace");
    visit.Until("opened skillRewardItem");
    EXPECT_EQ(G.MONEY->coin, before + 250);
    EXPECT_EQ(Coins(), ToText(before, "N0"));

    RunSeconds(1);
    visit.Tap("Buttons/btnClose");
    ASSERT_TRUE(visit.ComesToRest());
    // No gems were claimed, so a gem counter still waiting for pieces would stay at its old number
    // here.
    G.MONEY->cube = 77;
    RunSeconds(1);
    EXPECT_EQ(Coins(), ToText(before + 250, "N0"));
    EXPECT_EQ(Gems(), "77");
}

TEST(Corners, WhatHasNoButtonYetStillLeadsToItsPanel) {
    Visit visit;
    LobbyCommonMgr& common = *engine::Scene::FindComponent<LobbyCommonMgr>();
    const std::pair<void (LobbyCommonMgr::*)(), const char*> ways[] = {{&LobbyCommonMgr::OnClick_Friends, "friends"},
                                                                       {&LobbyCommonMgr::OnClick_Event, "events"},
                                                                       {&LobbyCommonMgr::OnClick_Notice, "webview"}};
    for (const auto& [click, panel] : ways) {
        (common.*click)();
        visit.Until(std::string("opened ") + panel);
        visit.Escape();
        ASSERT_TRUE(visit.ComesToRest()) << panel;
    }
}

TEST(Badges, TheHomesShowsWhileAnyKindOfNewsIsLeft) {
    const std::string home = "Common/BottomCenter/SceneNav/NewNoticeHome";
    const std::function<void(int)> kinds[] = {
        [](int count) { G.DispatchEvent(EventCreator::ChangeNewAchievementNum(count)); },
        [](int count) { G.DispatchEvent(EventCreator::ChangeNewCompleteCollectionNum(count)); },
        [](int count) { G.DispatchEvent(EventCreator::ChangeLuckySpinNum(count)); },
        [](int count) { G.DispatchEvent(EventCreator::ChangeNewFreeEventShopItemNum(count)); },
    };
    Visit visit({.hasAllUnits = true});
    for (const auto& announce : kinds) announce(1);
    // The badge is checked before each withdrawal: with four, three, two and then one kind left it
    // still shows.
    for (const auto& announce : kinds) {
        EXPECT_TRUE(Lobby::Shows(home));
        announce(0);
    }
    EXPECT_FALSE(Lobby::Shows(home));
}

// Two cleared stages are too few for the home, which opens after 3, and for the race, which opens
// after 15, so their news stays hidden.
TEST(Badges, ALockedPartHasNone) {
    Visit visit({.cleared = 2});
    G.DispatchEvent(EventCreator::ChangeNewAchievementNum(1));
    G.DispatchEvent(EventCreator::ChangeRaceChallengeNum(1));
    EXPECT_FALSE(Lobby::Shows("Common/BottomCenter/SceneNav/NewNoticeHome"));
    EXPECT_FALSE(Lobby::Shows("Common/BottomCenter/SceneNav/NewNoticeRace"));
}

}  // namespace
