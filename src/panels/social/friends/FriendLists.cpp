/*
 * Keeps the chosen friends in one vector, looks them up by pid, and gives out their pids or uids
 * in that same order.
 */
#include "panels/social/friends/FriendLists.h"

#include <algorithm>

void FriendSelection::Remove(const DUser& user) {
    const auto found = std::ranges::find(users_, user.pid, &DUser::pid);
    // Only the first match goes, so a friend added twice is still contained after one Remove.
    if (found != users_.end()) users_.erase(found);
}

bool FriendSelection::Contain(const DUser& user) const {
    return std::ranges::count(users_, user.pid, &DUser::pid) > 0;
}

std::vector<std::string> FriendSelection::GetPidList() const {
    std::vector<std::string> pids;
    for (const DUser& user : users_) pids.push_back(user.pid);
    return pids;
}

// Gives an empty string when nobody is chosen.
std::string FriendSelection::GetUidList() const {
    std::vector<std::string> uids;
    for (const DUser& user : users_) uids.push_back(user.uid);
    return fmt::to_string(fmt::join(uids, ","));
}
