// What the player owns, as the account's file on the device says.
#pragma once

#include "model/enums/Economy.h"
#include "server/state/UAccountData.h"

#include <map>
#include <string_view>

/// Money, keys and items by their kind; of cars and pets, how many.
using Holdings = std::map<TYPE_REWARD, int>;

Holdings HoldingsOf(const UAccountData& account);
/// Of a state file's content.
UAccountData ReadAccount(std::string_view cipher);
