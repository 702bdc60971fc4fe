// What a reply says of the league's last week goes into `G`, for the panels that tell the player.
#pragma once

#include "Common.h"

/// From a reply's "rewardLeague". Its "rac" has to be in `G.LOBBY_RAC` already. Each panel is due once a week, and only
/// for a player who has taken part.
void ReadLeagueNews(const Dict& league);
