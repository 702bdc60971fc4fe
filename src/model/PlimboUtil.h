// Small questions about units, stages, rewards and places that many panels ask.
#pragma once

#include "model/enums/Economy.h"

#include <string>

namespace PlimboUtil {

std::string GetPlimboName(int pid);
std::string GetPetName(int pid);

int GetFirstStageID(int chapterID);
int GetFinalStageID(int chapterID);
int GetChapterID(int stageID);

/// Of a currency, key, booster or revive; empty for any other kind.
std::string GetRewardIconSpriteName(TYPE_REWARD type);

/// A place in a race, from 1 to 5, in the player's language: "1st". Empty for any other.
std::string GetPlaceName(int place);

}  // namespace PlimboUtil
