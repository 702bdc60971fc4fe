/*
 * Reads players from replies and keeps what lists, races and rankings show of them. A partial
 * reply leaves the optional fields that it does not name as they were, and each derived kind runs
 * the base's reading first, then adds its own keys. Reading or resetting a user stamps
 * `changedAt`, from which `needUpdate` measures the age. A ghost also unpacks its recorded run.
 */
#include "model/records/DUser.h"

#include "constants/Constants.h"
#include "engine/base/Text.h"
#include "model/records/Countdown.h"
#include "model/records/Reading.h"
#include "storage/transfer/RequestUtil.h"

using namespace Reading;

namespace {

/// The player's own account lists the units; of other users only their number is sent.
void ReadCount(const Dict& json, std::string_view key, int& count) {
    if (!json.Has(key)) return;
    const Value& units = json[key];
    // A list of three units and the plain number 3 both give 3.
    count = units.Is<List>() ? static_cast<int>(units.AsList().size()) : units.AsInt();
}

}  // namespace

DUser::DUser(std::string uid) : uid(std::move(uid)), changedAt(Countdown::Stamp()) {}

DUser::DUser(std::string pid, std::string name, std::string_view faceUrl, int smsStatus, int pushStatus,
             int publicStatus)
    : DUser("", std::move(pid), std::move(name), faceUrl, smsStatus, pushStatus, publicStatus) {}

DUser::DUser(std::string uid, std::string pid, std::string name, std::string_view faceUrl, int smsStatus,
             int pushStatus, int publicStatus) {
    ResetBaseInfo(std::move(uid), std::move(pid), std::move(name), faceUrl, smsStatus, pushStatus, publicStatus);
}

DUser DUser::FromJson(const Dict& json) {
    DUser user(json["uid"].AsText());
    user.UpdateByJson(json);
    return user;
}

void DUser::ResetBaseInfo(std::string uid, std::string pid, std::string name, std::string_view faceUrl, int smsStatus,
                          int pushStatus, int publicStatus) {
    if (!uid.empty()) this->uid = std::move(uid);
    this->pid = std::move(pid);
    this->name = std::move(name);
    this->smsStatus = smsStatus;
    this->pushStatus = pushStatus;
    this->publicStatus = publicStatus;
    SetFaceUrl(engine::Trim(faceUrl));
    changedAt = Countdown::Stamp();
}

void DUser::SetFaceUrl(std::string_view url) {
    faceRemoteUrl = url;
    faceCachePath = RequestUtil::GetCacheFilepath(faceRemoteUrl, "");
}

void DUser::CopyTo(DUser& other) const {
    std::string itsCountry = other.country;
    // Overwrites every field of the base, which is why the other's country is put aside first and
    // given back below.
    other = *this;
    other.country = std::move(itsCountry);
}

void DUser::UpdateByJson(const Dict& json) {
    isGameFriend = true;
    Read(json, "uid", uid);
    Read(json, "country", country);
    Read(json, "pt", pt);
    Read(json, "pid", pid);
    Read(json, "nick", name);
    if (json.Has("face")) SetFaceUrl(engine::Trim(json["face"].AsText()));
    Read(json, "sms", smsStatus);
    Read(json, "push", pushStatus);
    Read(json, "public", publicStatus);
    Read(json, "car", carMid);
    Read(json, "pet", petMid);
    ReadCount(json, "cars", carCount);
    ReadCount(json, "pets", petCount);
    Read(json, "stage", finalClearedStageId);
    Read(json, "stars", totalStar);
    Read(json, "rank", racRank);
    Read(json, "score", racScore);
    // Comes after `rank` and `score`, so `rac_rank` and `rac_score` win when a reply has both.
    UpdateRank(json);
    changedAt = Countdown::Stamp();
}

void DUser::UpdateByJson(std::string_view jsonText) {
    UpdateByJson(ParseDict(jsonText));
}

void DUser::UpdateRank(const Dict& json) {
    Read(json, "adv_rank", advRank);
    Read(json, "adv_score", advScore);
    Read(json, "rac_rank", racRank);
    Read(json, "rac_score", racScore);
}

bool DUser::needUpdate() const {
    // A user that was just built counts as fresh, since construction stamps it too.
    return Countdown::Since(changedAt) > Constants::TIME_LIMIT_UPDATE_USER_INFO;
}

void DUserFriend::UpdateByJson(const Dict& json) {
    DUser::UpdateByJson(json);
    Read(json, "send", batterySended);
    Read(json, "ask", batteryRequested);
    updated = Countdown::Stamp();
}

int DUserFriend::batterySendRemain() const {
    return Countdown::Left(batterySended, updated);
}

int DUserFriend::batteryRequestRemain() const {
    return Countdown::Left(batteryRequested, updated);
}

void DUserGhost::UpdateByJson(const Dict& json) {
    DUser::UpdateByJson(json);
    // Emptied first, so that a reply without a recording leaves nothing of the former run.
    ghostData.clear();
    // Comes after the base, so that the car and pet of the recording replace those of the reply.
    if (json.Has("ghost")) ReadRecording(json["ghost"].AsText());
    Require(json, "file", filename);
    Require(json, "time", time);
    // Milliseconds become seconds: 61500 turns into 61.5. Zero and negative values stay as they
    // are.
    if (time > 0) time /= 1000;
}

void DUserGhost::SetFinish(float time) {
    finished = true;
    this->time = time;
}

bool DUserGhost::IsAheadOf(const DUserGhost& other) const {
    // A ghost that finished in 70 seconds is ahead of an unfinished one at 60. With the same state
    // and time neither is ahead, as a sort needs.
    return finished != other.finished ? finished : time < other.time;
}

// "uid@code|car|pet@action@action@"
void DUserGhost::ReadRecording(std::string_view text) {
    std::vector<std::string> records = engine::Split(text, "@");
    // "7@a|12|3@x@y@" gives the pieces "a", "12" and "3", so car 12 and pet 3; "x" and "y" become
    // the actions. The leading uid is not used.
    List gameInit = records.size() > 1 ? Pieces(records[1], "|") : List();
    // Thrown before car and pet are taken. `DRaceStage::ReadGhosts` catches it and leaves this
    // ghost out.
    if (gameInit.size() < 3) throw engine::FormatError("the recording does not name its car and pet");
    Take(gameInit[1], carMid);
    Take(gameInit[2], petMid);
    // The check above has made sure of at least two records, which `subspan(2)` needs. The closing
    // "@" yields an empty last record, dropped here.
    for (std::string& record : std::span(records).subspan(2)) {
        if (!record.empty()) ghostData.push_back(std::move(record));
    }
}

void DUserPvp::UpdateByJson(const Dict& json) {
    DUser::UpdateByJson(json);
    Read(json, "id", msgId);
    Read(json, "turn", turn);
    // The time of creation is read only together with a map.
    if (Read(json, "map", map)) Read(json, "created", msgCreated);
}
