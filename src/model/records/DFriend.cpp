/*
 * Merges two sources into one friend list and picks groups out of it. The platform's friends are
 * matched by platform id, the server's by platform id and then by uid, so that one person keeps
 * one record. Being on the friend network decides whether a server entry may stay in the list.
 */
#include "model/records/DFriend.h"

#include "model/G.h"
#include "model/records/DUserMe.h"
#include "services/social/SocialControlBridge.h"

namespace {

using Users = std::vector<DFriend::User>;

// The list comes in by value, so the erasing thins out a copy and leaves the friend list whole.
Users Where(Users users, auto wanted) {
    std::erase_if(users, [&](const DFriend::User& user) { return !wanted(*user); });
    return users;
}

// The uid wins when a user has both ids, the "P" marks a platform id, and a user with neither is
// left out.
std::string IdList(const Users& users) {
    std::vector<std::string> ids;
    for (const DFriend::User& user : users) {
        if (!user->uid.empty()) {
            ids.push_back(user->uid);
        } else if (!user->pid.empty()) {
            ids.push_back("P" + user->pid);
        }
    }
    return fmt::to_string(fmt::join(ids, ","));
}

bool IsOnFriendNetwork(const DUser& user) {
    return user.pt == SocialControlBridge::friendSocialType();
}

}  // namespace

DFriend::User DFriend::GetUser(std::string_view id, bool byUid) const {
    // Users may lack one of the ids; an empty one would otherwise match the first such user.
    if (id.empty()) return nullptr;
    auto found = std::ranges::find(users, id, byUid ? &DUser::uid : &DUser::pid);
    return found == users.end() ? nullptr : *found;
}

DFriend::User DFriend::AddByPlatform(const std::string& pid, std::string name, std::string_view faceUrl, int smsStatus,
                                     int pushStatus, int publicStatus, bool isGameFriend) {
    User user = GetUser(pid, false);
    if (!user) user = users.emplace_back(MakeChecked<DUserFriend>());
    user->pt = SocialControlBridge::friendSocialType();
    user->ResetBaseInfo("", pid, std::move(name), faceUrl, smsStatus, pushStatus, publicStatus);
    user->isGameFriend = isGameFriend;
    return user;
}

void DFriend::AddByServer(const Dict& json) {
    auto sent = MakeChecked<DUserFriend>();
    sent->UpdateByJson(json);
    // The player's own entry is not a friend; it can be told only once G.ME is set.
    if (G.ME && sent->uid == G.ME->uid) return;

    User known = GetUser(sent->pid, false);
    if (!known) known = GetUser(sent->uid, true);
    if (known) {
        known->UpdateByJson(json);
        // Judged after the update, since the reply may have changed the user's network.
        if (!IsOnFriendNetwork(*known)) std::erase(users, known);
    } else if (IsOnFriendNetwork(*sent)) {
        users.push_back(sent);
    }
}

void DFriend::UpdateInvitedUser(const Dict& json) {
    if (!json.Has("pid")) return;
    if (User user = GetUser(json["pid"].AsText(), false)) user->invited = true;
}

Users DFriend::GetUsersInStage(int stageId) const {
    return Where(users, [&](const DUser& user) { return user.finalClearedStageId == stageId; });
}

Users DFriend::GetGameUsers() const {
    return Where(users, [](const DUser& user) { return user.isGameFriend && !user.uid.empty(); });
}

Users DFriend::GetPlatformUsers() const {
    return Where(users, [](const DUser& user) { return !user.isGameFriend && !user.pid.empty(); });
}

std::string DFriend::GetFriendIdList() const {
    return IdList(Where(users, [](const DUser& user) { return user.isGameFriend; }));
}

std::string DFriend::GetFriendIdListForUpdate() const {
    // Game friends without a uid are included however fresh their data is; they go out under their
    // platform id.
    return IdList(
        Where(users, [](const DUser& user) { return user.isGameFriend && (user.needUpdate() || user.uid.empty()); }));
}
