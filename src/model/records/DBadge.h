// The little numbers on the lobby's buttons.
#pragma once

#include "model/records/Reading.h"

struct DBadge {
    void UpdateByJson(const Dict& json) {
        Reading::Read(json, "gift", gift);
        Reading::Read(json, "vs", vs);
        Reading::Read(json, "quest", quest);
    }

    int gift = 0;   // unread gifts and mails
    int vs = 0;     // race challenges waiting
    int quest = 0;  // quests whose reward can be claimed
    // Collections whose reward can be claimed; `DUserMe` counts them.
    int carCollection = 0;
    int petCollection = 0;
};
