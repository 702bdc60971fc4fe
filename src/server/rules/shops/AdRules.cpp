/*
 * Turns a watched ad into what its scene is worth. Grant picks the scene's helper, and a helper
 * that finds no ticket, offer or valid kind of key returns false, which refuses the whole request.
 * Only after a grant are the quests looked at, so the news in the reply comes after the reward.
 */
#include "server/rules/shops/AdRules.h"

#include "server/balance/Basics.h"
#include "server/balance/Shops.h"
#include "server/rules/CrazyRules.h"
#include "server/rules/KeyRules.h"
#include "server/rules/QuestRules.h"
#include "server/rules/RewardRules.h"
#include "server/rules/races/TournamentRules.h"

namespace AdRules {
namespace {

constexpr int GameEndCoins = 20;

bool GrantKey(ServerRequest& request, int kind) {
    // Kinds count from 1 and the table from 0, so anything outside its size is refused before it
    // is used as an index.
    if (kind < 1 || kind > std::ssize(Balance::TYPE_REWARD_KEYS)) return false;
    KeyRules::IncrGameKey(request, Balance::TYPE_REWARD_KEYS[kind - 1], 1);
    return true;
}

bool TradeTicket(ServerRequest& request, TYPE_REWARD adTicket, TYPE_REWARD freeTicket) {
    // The ad ticket is the claim: without one nothing is given, and with one it is used up before
    // the free ticket is added. The wheel and the free box then take that free ticket.
    if (!KeyRules::UseTicket(request, adTicket)) return false;
    KeyRules::IncrItemKey(request, freeTicket, 1);
    return true;
}

bool GrantCubes(ServerRequest& request) {
    if (!KeyRules::UseTicket(request, TYPE_REWARD::cube4H)) return false;
    RewardRules::AddReward(request, {TYPE_REWARD::cube, 0, Balance::PROD_CUBE_FREE()["amount"].AsInt()});
    return true;
}

/// The offer goes in the same save as what it has granted, or a restart would bring it back.
bool GrantLuckyRewards(ServerRequest& request) {
    // Taken out of the account before it is granted, so a second report of the same offer finds it
    // empty and is refused.
    const std::vector<CReward> offer = std::exchange(request.account().luckyRewards, {});
    for (const CReward& reward : offer) RewardRules::AddReward(request, reward);
    return !offer.empty();
}

/// False when the player has no claim to it.
bool Grant(ServerRequest& request, TYPE_AD_SCENE scene, int pcode) {
    using enum TYPE_AD_SCENE;
    // A case that breaks ends in the true below and has no claim to check; one that returns leaves
    // the decision to its helper.
    switch (scene) {
        case battery: return GrantKey(request, pcode);
        case revive: break;  // the client sees to it
        case gameEnd: request.account().IncrMoney(GameEndCoins, 0, 0); break;
        case eventShop: return TradeTicket(request, TYPE_REWARD::tbox4H, TYPE_REWARD::tbox1D);
        case spin: return TradeTicket(request, TYPE_REWARD::spin4H, TYPE_REWARD::spin1D);
        case retryCrazy: return CrazyRules::Resume(request, pcode);
        case cubeShop: return GrantCubes(request);
        // Ends the wait, and the next look at the tournament makes a new bracket.
        case tournament: TournamentRules::Reset(request.account()); break;
        case gameReady:
        case advClear:
        case advFail:
        case craClear:
        case rac2Clear:
        case rac2Fail:
        case rac5Clear:
        case rac5Fail: return GrantLuckyRewards(request);
    }
    return true;
}

}  // namespace

Reply ReportWatchAd(ServerRequest& request, TYPE_AD_SCENE scene, int pcode) {
    if (!Grant(request, scene, pcode)) return Refused;
    return QuestRules::WithQuestNews(request, {});
}

}  // namespace AdRules
