// A player as lists, rankings and races show them, and the three kinds that know a little more.
#pragma once

#include "Common.h"

#include <string>
#include <vector>

class DUser {
public:
    explicit DUser(std::string uid = "");
    DUser(std::string pid, std::string name, std::string_view faceUrl, int smsStatus, int pushStatus, int publicStatus);
    DUser(std::string uid, std::string pid, std::string name, std::string_view faceUrl, int smsStatus, int pushStatus,
          int publicStatus);
    virtual ~DUser() = default;

    static DUser FromJson(const Dict& json);

    /// An empty uid keeps the present one.
    void ResetBaseInfo(std::string uid, std::string pid, std::string name, std::string_view faceUrl, int smsStatus,
                       int pushStatus, int publicStatus);
    void SetFaceUrl(std::string_view url);
    /// All that is declared here except `country`.
    void CopyTo(DUser& other) const;

    virtual void UpdateByJson(const Dict& json);
    void UpdateByJson(std::string_view jsonText);
    void UpdateRank(const Dict& json);

    bool enabledNotification() const { return enabledSms() || enabledPush(); }
    bool enabledSms() const { return smsStatus != 0; }
    bool enabledPush() const { return pushStatus != 0; }
    bool enabledPublic() const { return publicStatus != 0; }
    /// Old enough to be asked for again.
    bool needUpdate() const;

    std::string uid;
    std::string country;
    std::string pt;             // platform type code
    std::string pid;            // the user's id on that platform
    bool isGameFriend = false;  // the game's server knows them, not only the platform
    std::string name;
    int smsStatus = 0, pushStatus = 0, publicStatus = 0;
    int carMid = 0, petMid = 0;  // the models shown for them
    int carCount = 0, petCount = 0;
    std::string faceRemoteUrl, faceCachePath;
    int finalClearedStageId = 0;
    int totalStar = 0;
    float changedAt = 0;
    int racRank = 0, racScore = 0;  // in the league
    int advRank = 0, advScore = 0;
};

/// A friend, with whom keys can be exchanged now and then.
class DUserFriend : public DUser {
public:
    using DUser::DUser;
    using DUser::UpdateByJson;
    void UpdateByJson(const Dict& json) override;

    int batterySendRemain() const;
    int batteryRequestRemain() const;
    bool batterySendable() const { return enabledNotification() && batterySendRemain() == 0; }
    bool batteryRequestable() const { return batteryRequestRemain() == 0; }

    bool invited = false;
    float updated = 0;
    // Seconds from `updated` until a key may be sent, or asked for, again.
    int batterySended = 0;
    int batteryRequested = 0;
};

/// An opponent whose recorded run is replayed.
class DUserGhost : public DUser {
public:
    using DUser::DUser;
    using DUser::UpdateByJson;
    /// Throws `FormatError` for a recording that does not begin with its car and pet.
    void UpdateByJson(const Dict& json) override;

    void SetFinish(float time);
    /// The order of a race: who has finished comes first, then the shorter time.
    bool IsAheadOf(const DUserGhost& other) const;

    std::vector<std::string> ghostData;  // the records of the run's actions
    std::string filename;
    float time = 0;  // seconds
    bool finished = false;

private:
    void ReadRecording(std::string_view text);
};

/// A row of a league table, or the sender of a race challenge.
class DUserPvp : public DUser {
public:
    using DUser::DUser;
    using DUser::UpdateByJson;
    void UpdateByJson(const Dict& json) override;

    std::string msgId;
    int turn = 0;
    int msgCreated = 0;
    std::string msgBody;
    int map = 0;
};
