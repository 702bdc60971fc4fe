// Fetches pages of leaderboards, one at a time, and keeps the first of each board for the rest of the run.
#pragma once

#include "services/social/SocialControl.h"

namespace Zelkin::SocialRanks {

/// No page while signed out. A request for a board that is waiting already is dropped, with its callback.
void Fetch(const std::string& id, int from, int count, SocialControl::OnPage onFetched);

}  // namespace Zelkin::SocialRanks
