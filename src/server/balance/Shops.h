// The shops' catalogues as the client reads them, the gacha's slots and the caps of the daily pots.
// A catalogue is made anew for every caller, who may fill in what depends on the player.
#pragma once

#include "server/Records.h"

#include <array>
#include <map>

namespace Balance {

List PROD_COIN();
Dict PROD_CUBE_FREE();  // for an ad
List PROD_CUBE();
List PROD_GATCHA();

// The packs of the event shop.
Dict PROD_NO_ADS();
Dict PROD_PACK_FREE();
List PROD_PACK_FREE_REWARDS();  // the free pack holds one of these, by the clock
Dict PROD_PACK_BUBE_CAR();
Dict PROD_PACK_BUBE_PET();
List PROD_PACK_CASH();

// Never drawn: the unit that a player starts with, and the one that the first gacha gives.
inline constexpr std::array GIFT_CARS{1, 16};
inline constexpr std::array GIFT_PETS{1, 2};

// The bubes paid for a unit that the player already owns, by grade less one.
inline constexpr std::array GATCHA_CAR_BUBE{125, 250, 500, 1000};
inline constexpr std::array GATCHA_PET_BUBE{50, 75, 100, 200};

/// By kind of gacha. A draw uses the first slot only.
const std::map<int, std::array<int, 3>>& GATCHA_SLOTS();
// By slot, side by side with the slot's rewards in the game table. An amount above 1 is the most that is drawn.
const std::map<int, std::vector<int>>& GATCHA_SLOT_REWARD_WEIGHTS();
const std::map<int, std::vector<int>>& GATCHA_SLOT_REWARD_AMOUNTS();

const std::map<TYPE_REWARD, int>& POT_LIMITS();

}  // namespace Balance
