// All that the rules see of the world while they serve one request. They touch no file, no clock and nothing of the
// client's; their chance comes from the shared generators.
#pragma once

#include "server/balance/GameTables.h"
#include "server/rules/Outgoing.h"
#include "server/state/PlayerData.h"

#include <optional>

struct ServerRequest {
    UAccountData& account() const { return player.uAccountData; }

    const GameTables& tables;
    PlayerData& player;
    int now;            // UTC seconds
    OfferCache offers;  // what the player saw last in the event shop; kept from request to request, never saved

    std::vector<int> clearedQuestIds;                  // by this request
    std::optional<std::vector<CReward>> luckyRewards;  // a new offer, which the account takes after the save
    Outgoing outgoing;
};

/// What a request is answered with. What a rule has done to the player before it refuses is undone.
using Reply = std::optional<Dict>;
inline constexpr std::nullopt_t Refused = std::nullopt;
