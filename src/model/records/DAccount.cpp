/*
 * Turns account entries in JSON into records and tells which of them belong to this device. Parse
 * builds a list, while UpdateByJson fills one account and the platforms linked to it. An expiry is
 * kept as seconds plus the clock reading of that moment, so the time left can be worked out later.
 */
#include "model/records/DAccount.h"

#include "model/DRequestDefaultParam.h"
#include "model/records/Countdown.h"
#include "model/records/Reading.h"

using namespace Reading;

namespace {

constexpr int ExpiryMargin = 3;  // seconds, so that the server agrees when the countdown ends

// A deletion time goes before a ban time, which is looked at only while `expire` is still 0. A new
// account with status "N", a `del_t` of 0 and a `ban_t` of 60 ends up with status "B" and an
// `expire` of 63.
void ReadExpiry(const Dict& json, DAccount& account) {
    if (account.expire == 0) Read(json, "del_t", account.expire);
    if (account.expire == 0 && Read(json, "ban_t", account.expire)) {
        bool sanctioned = account.status == "P" || account.status == "E";
        if (account.expire > 0 && !sanctioned) account.status = "B";
    }
    // Zero means that the state does not end; a margin would turn it into a three-second
    // countdown.
    if (account.expire > 0) account.expire += ExpiryMargin;
    account.updated = Countdown::Stamp();
}

}  // namespace

// `this->pt`, because the parameter has been moved from by then. The member is ready in time since
// it is declared before `socialType`.
DAccountPlatform::DAccountPlatform(int uid, std::string pt, std::string pid)
    : uid(uid), pt(std::move(pt)), pid(std::move(pid)), socialType(SocialControlBridge::GetSocialType(this->pt)) {}

DAccountPlatform::DAccountPlatform(int uid, const Dict& json)
    : DAccountPlatform(uid, json["pt"].AsText(), json["pid"].AsText()) {
    Read(json, "active", isActive);
}

std::string DAccountPlatform::ToString() const {
    return fmt::format("[DAccountPlatform] uid:{}, socialType:{}, pt:{}, pid:{}, isActive:{}", uid,
                       engine::EnumName(socialType), pt, pid, Value(isActive).AsText());
}

std::vector<DAccount> DAccount::Parse(const List& list) {
    std::vector<DAccount> accounts;
    Take(list, accounts);
    return accounts;
}

void DAccount::UpdateByJson(const Dict& json) {
    Read(json, "active", active);
    Read(json, "uid", uid);
    Read(json, "log_t", lastLogin);
    Read(json, "status", status);
    // Has to follow the status, which it checks and may replace with "B".
    ReadExpiry(json, *this);
    // Without `pf` the known platforms stay. Otherwise they are rebuilt with the `uid` read above,
    // and the later of two entries with the same social type wins.
    if (json.Has("pf")) {
        platforms.clear();
        for (const Value& each : ListOf(json["pf"])) {
            DAccountPlatform platform(uid, DictOf(each));
            platforms.insert_or_assign(platform.socialType, platform);
        }
    }
    Read(json, "pt", pt);
    Read(json, "pid", pid);
    Read(json, "nick", nick);
    Read(json, "face", face);
    Read(json, "stage", stage);
    Read(json, "coin", coin);
    Read(json, "cube", cube);
}

bool DAccount::isConnected() const {
    using Device = DRequestDefaultParam;
    if (pt.empty()) return false;  // it would match any identity that the device lacks
    return (pt == Device::PF_FRIEND_TYPE && pid == Device::PF_FRIEND_ID) ||
           (pt == Device::PF_GAME_TYPE && pid == Device::PF_GAME_ID) ||
           (pt == Device::PF_DEVICE_TYPE && pid == Device::PF_DEVICE_ID);
}

std::string DAccount::ToString() const {
    return fmt::format("[DAccount] uid:{}, active:{}, pt:{}, pid:{}, nick:{}, lastLogin:{}, status:{}, expire:{}", uid,
                       Value(active).AsText(), pt, pid, nick, lastLogin, status, expire);
}
