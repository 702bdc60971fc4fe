// The parts of a reply that bring the records in `G` up to date, whichever server has sent it.
#pragma once

#include "Common.h"

namespace ReplyKeys {

/// The time, prices, badges, achievements, capacities of keys, the wheel's prizes and the events. A record that the
/// title has not made yet is passed over.
void ApplyCommon(const Dict& reply);

/// The player's record, notice settings, wallet, keys, tickets and wheel. Nothing while nobody is signed in.
void ApplyAccount(const Dict& account);

}  // namespace ReplyKeys
