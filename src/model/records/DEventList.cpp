/*
 * Reads the event and its steps, and keeps the moment of reading for the countdown. Steps are
 * numbered from 1 in the order sent.
 */
#include "model/records/DEventList.h"

#include "model/records/Countdown.h"
#include "model/records/Reading.h"

using namespace Reading;

void DEvent::Init(const Dict& json) {
    DReward::Init(json);
    Read(json, "cond", cond);
}

void DAttend::Init(const Dict& json) {
    DReward::Init(json);
    Require(json, "order", order);
    Require(json, "get", earned);
}

void DEventList::UpdateByJson(const Dict& json) {
    if (json.empty()) return;
    updated = Countdown::Stamp();
    // 60 is kept as 59; an event without the field gets 0.
    remain = json.Has("remain") ? json["remain"].AsInt() - 1 : 0;
    infos.clear();
    Read(json, "et", eventType);
    Read(json, "st", scoreType);
    Read(json, "step", step);
    Read(json, "score", score);
    if (!json.Has("items")) return;

    std::vector<int> newSteps;
    Require(json, "new", newSteps);
    int number = 0;
    for (const Value& item : ListOf(json["items"])) {
        ++number;
        // With step 2 and "new" holding 2, items 1 and 2 are earned and only item 2 is new.
        infos.emplace_back(DictOf(item), number <= step, std::ranges::count(newSteps, number) > 0);
    }
}

int DEventList::remainTime() const {
    return Countdown::Left(remain, updated);
}
