// The friend list: those whom the platform names, merged with those whom the game's server knows.
#pragma once

#include "model/CheckedPtr.h"
#include "model/records/DUser.h"

struct DFriend {
    using User = CheckedPtr<DUserFriend>;

    /// By uid or by platform id; null for a stranger.
    User GetUser(std::string_view id, bool byUid) const;

    User AddByPlatform(const std::string& pid, std::string name, std::string_view faceUrl, int smsStatus,
                       int pushStatus, int publicStatus, bool isGameFriend);
    /// Adds or updates the user; removes one who is no longer on the friend network.
    void AddByServer(const Dict& json);
    void UpdateInvitedUser(const Dict& json);

    /// Those whose last cleared stage it is.
    std::vector<User> GetUsersInStage(int stageId) const;
    std::vector<User> GetGameUsers() const;
    std::vector<User> GetPlatformUsers() const;

    /// The game friends as requests name them: "17,P99" is uid 17 and platform id 99.
    std::string GetFriendIdList() const;
    /// The same for those whose data is old or incomplete.
    std::string GetFriendIdListForUpdate() const;

    std::vector<User> users;
    bool changed = false;
    float changedAt = 0;
};
