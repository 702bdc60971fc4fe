// A clock that the player cannot set: it asks public time servers, one at a time, and runs on from the first good
// answer. Servers that have answered before are asked first. Nothing is sent until somebody calls `Fetch`.
#pragma once

#include "core/time/DateText.h"
#include "enginekit/objects/SingletonMB.h"

#include <deque>
#include <map>

namespace Zelkin {

class NTPService : public SingletonMB<NTPService> {
public:
    static constexpr char NTP_SERVER_SCORE[] = "_NTP_SERVER_SCORE";  // a preference
    static constexpr int BASE_SCORE = 100, INCR_SCORE = 11, DECR_SCORE = 7, MAX_SCORE = 9999;

    struct NTPServer {
        std::string host;
        int score = 0;
        int order = 0;  // its place in the settings
    };

    using OnFetched = Delegate<void(DateTime)>;

    void Init();
    /// Calls back at once when the time is known and not forced, and else when it is, however long that takes. It
    /// takes the place of a fetch under way.
    void Fetch(OnFetched onFetched, bool forceFetch = false);
    /// Stops asking.
    void Clear();

    bool isFetched() const { return ntpDateTime_.has_value(); }
    /// The device's own time until a server has answered.
    DateTime now() const;

    // The steps of the above.
    void LoadScores();
    void SaveScores() const;
    void MakeServerList();
    void TryRequest();
    void ClearRequestThread();

    void OnCreated() override;

    static void Describe(auto& d) { d.Field("timeout", &NTPService::timeout); }

    int timeout = 3;                    // real seconds: for an answer, and between two looks at how things stand
    std::map<std::string, int> scores;  // of every host that has ever been listed
    std::deque<NTPServer> servers;      // still to be asked, the best first
    std::string host;                   // the latest to be asked

private:
    Routine KeepAsking();
    Routine Request();
    void Score(int points);

    OnFetched onFetched_;
    engine::RoutineHandle fetchRoutine_, responseRoutine_;
    std::optional<DateTime> ntpDateTime_;
    double receivedTime_ = 0;  // on the real clock, when it was `ntpDateTime_`
};

}  // namespace Zelkin
