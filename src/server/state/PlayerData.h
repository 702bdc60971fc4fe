// All that the server knows of the player: one record for each of the four state files.
#pragma once

#include "server/state/StageResults.h"
#include "server/state/UAccountData.h"
#include "server/state/UQuestData.h"

struct PlayerData {
    UAccountData uAccountData;
    UAdvStageData uAdvStageData;
    UCraStageData uCraStageData;
    UQuestData uQuestData;
};
