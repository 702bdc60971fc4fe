// Quests and running events.
#pragma once

#include "engine/base/Enum.h"

/// `clear`: done, with its reward still to be taken. `close`: the reward was taken.
NAMED_ENUM(TYPE_QUEST_STATUS, open, clear, close);

/// What an event rewards.
NAMED_ENUM(TYPE_EVENT, attend = 1, invite, send_key, use_cube, use_bube, use_coin, gatcha_cube, gatcha_coin, use_spin,
           use_key1, use_key2, use_key3, play_rac2, revive, retry_crazy, complete_crazy, win_rac5, star);

/// The unit of an event's score.
NAMED_ENUM(TYPE_EVENT_SCORE, day = 1, count);
