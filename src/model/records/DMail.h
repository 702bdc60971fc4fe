// One message in the mailbox.
#pragma once

#include "model/CheckedPtr.h"
#include "model/records/DReward.h"

class DUserFriend;

enum class MsgType { None = -1, KeyRequest, KeyGift, WeeklyRaceReward, Event, Unknown, Count };

struct DMail {
    DMail() = default;
    explicit DMail(const Dict& json) { Init(json); }
    explicit DMail(std::string_view jsonText);

    void Init(const Dict& json);
    static MsgType convertToMessageType(std::string_view code);

    /// Seconds until it expires.
    int RemainTime() const;

    std::string mailId;
    MsgType type{};
    CheckedPtr<DUserFriend> from;
    std::string title;  // ready to be shown
    int created = 0;
    int remain = 0;  // seconds from `updated`
    float updated = 0;
    std::string link;
    CheckedPtr<DReward> reward;
};
