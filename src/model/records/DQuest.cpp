/*
 * Reads a quest, merges newer progress into it and recomputes the share reached after each change.
 */
#include "model/records/DQuest.h"

#include "model/records/Reading.h"

using namespace Reading;

void DQuest::Init(const Dict& json) {
    Require(json, "id", id);
    Read(json, "score", score);
    Read(json, "limit", limit);
    Read(json, "status", status);
    UpdateProgress();
}

void DQuest::UpdateProgress() {
    // An open quest at 3 of 12 gives 0.25; any other status counts as full.
    progress = status == TYPE_QUEST_STATUS::open ? static_cast<float>(score) / static_cast<float>(limit) : 1;
}

void DQuest::CopyFrom(const DQuest& other) {
    // -1 means not sent, so the known value stays.
    if (other.score >= 0) score = other.score;
    if (other.limit >= 0) limit = other.limit;
    status = other.status;
    UpdateProgress();
}
