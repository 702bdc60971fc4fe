/*
 * Finds the time with two routines: KeepAsking looks at the state every `timeout` seconds and
 * starts a Request, which questions one host, scores it and keeps the time if there is one. They
 * share the queue of servers, the current host and the known time. The scores are stored after
 * each change, so the order in a later run builds on them.
 */
#include "services/time/NTPService.h"

#include "core/time/TimeUtil.h"
#include "engine/platform/App.h"
#include "engine/platform/system/DatagramTransport.h"
#include "enginekit/device/DeviceUtil.h"
#include "services/time/NTPPacket.h"
#include "services/time/NTPServers.h"
#include "storage/CountsText.h"
#include "storage/EncryptedPrefs.h"

namespace Zelkin {

void NTPService::Init() {
    LoadScores();
    MakeServerList();
}

void NTPService::Fetch(OnFetched onFetched, bool forceFetch) {
    if (isFetched() && !forceFetch) return onFetched(now());
    if (scores.empty()) Init();  // or the stored scores would be written over
    Clear();
    // Dropping the old time makes isFetched false, without which KeepAsking would not ask at all.
    // Until an answer comes, now falls back on the device's clock.
    ntpDateTime_.reset();
    onFetched_ = std::move(onFetched);
    fetchRoutine_ = StartRoutine(KeepAsking());
}

void NTPService::Clear() {
    fetchRoutine_.Stop();
    ClearRequestThread();
}

DateTime NTPService::now() const {
    if (!isFetched()) return TimeUtil::UtcNow();
    const std::chrono::duration<double> since(engine::Time::Now(engine::Clock::real) - receivedTime_);
    return *ntpDateTime_ + std::chrono::round<DateTime::duration>(since);
}

void NTPService::LoadScores() {
    scores = CountsText::Read<std::string>(EncryptedPrefs::GetString(NTP_SERVER_SCORE));
}

void NTPService::SaveScores() const {
    EncryptedPrefs::SetString(NTP_SERVER_SCORE, CountsText::Write(scores));
}

void NTPService::MakeServerList() {
    const NTPServers& settings = NTPServers::instance();
    servers.clear();
    for (const std::string& each : DeviceUtil::IsChina() ? settings.chinaServers : settings.globalServers) {
        // A new host starts at 100; a known one keeps its score.
        scores.try_emplace(each, BASE_SCORE);
        servers.push_back({each, scores[each], int(servers.size())});
    }
    // Being stable, the sort leaves hosts with equal scores in the order of the settings.
    std::ranges::stable_sort(servers, std::greater(), &NTPServer::score);
    SaveScores();
}

void NTPService::TryRequest() {
    ClearRequestThread();
    if (servers.empty()) MakeServerList();
    if (servers.empty()) return;
    host = servers.front().host;
    // Taken off before it is asked, so after a failure the next host has its turn. An emptied
    // queue is rebuilt from the new scores.
    servers.pop_front();
    responseRoutine_ = StartRoutine(Request());
}

void NTPService::ClearRequestThread() {
    responseRoutine_.Stop();  // its socket goes with it
}

void NTPService::OnCreated() {
    engine::App::Get().onQuit.Add({this, &NTPService::Clear});
}

Routine NTPService::KeepAsking() {
    while (!isFetched()) {
        if (!responseRoutine_.isRunning() && DeviceUtil::CanUseInternet()) TryRequest();
        co_await engine::Seconds(timeout, engine::Clock::real);
    }
    // Reached up to `timeout` seconds after the answer; now adds the time that has passed since.
    std::exchange(onFetched_, {})(now());
}

Routine NTPService::Request() {
    using State = engine::DatagramTransport::Exchange::State;
    const auto clock = [] { return engine::Time::Now(engine::Clock::real); };

    const double deadline = clock() + timeout;
    const auto exchange =
        engine::DatagramTransport::Get().Send(host, NTPServers::instance().port, NTPPacket::Question());
    while (exchange->Poll() == State::waiting && clock() < deadline) co_await engine::NextFrame();

    const std::optional<DateTime> time = NTPPacket::ReadTime(exchange->answer);
    // A missing or unusable answer costs points just as a refusal does.
    Score(time ? INCR_SCORE : -DECR_SCORE);
    if (!time) co_return;
    ntpDateTime_ = time;
    receivedTime_ = clock();
}

void NTPService::Score(int points) {
    int& score = scores[host];
    // From 100, a good answer leads to 111 and a failure to 93. The sum is made in 64 bits because
    // a stored score may lie near the limits of int.
    score = int(std::clamp<std::int64_t>(std::int64_t(score) + points, -MAX_SCORE, MAX_SCORE));
    SaveScores();
}

}  // namespace Zelkin
