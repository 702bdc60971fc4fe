/*
 * Answers from the pages kept for the session and queues a fetch for a board it does not hold.
 * `StartFetch` works the queue off in order, calling itself after each answer.
 */
#include "services/social/SocialRanks.h"

#include "engine/base/Session.h"

#include <deque>

namespace Zelkin::SocialRanks {
namespace {

using Page = std::optional<SocialControl::UserRanks>;

struct LeaderboardInfo {
    std::string id;
    int from, count;
    SocialControl::OnPage onFetched;
};

struct Boards {
    std::map<std::string, Page> data;
    std::deque<LeaderboardInfo> queue;
    bool isRunning = false;
};

void StartFetch() {
    Boards& boards = engine::PerSession<Boards>();
    if (boards.isRunning || boards.queue.empty()) return;
    boards.isRunning = true;
    const LeaderboardInfo request = boards.queue.front();
    boards.queue.pop_front();
    SocialControl::LoadScores(request.id, request.from, request.count, [&boards, request](const Page& page) {
        boards.data[request.id] = page;
        engine::Guarded(request.onFetched, page);
        // Lowered only now, so a `Fetch` from inside `onFetched` just queues; the call below then
        // picks it up.
        boards.isRunning = false;
        StartFetch();
    });
}

}  // namespace

void Fetch(const std::string& id, int from, int count, SocialControl::OnPage onFetched) {
    Boards& boards = engine::PerSession<Boards>();
    // The board alone is the key: later calls get the kept page whatever range they ask for, and
    // an answer of none is kept as well.
    if (boards.data.contains(id)) return onFetched(boards.data[id]);
    if (!SocialControl::canUse() || id.empty()) return onFetched(std::nullopt);
    if (std::ranges::count(boards.queue, id, &LeaderboardInfo::id) == 0)
        boards.queue.push_back({id, from, count, onFetched});
    StartFetch();
}

}  // namespace Zelkin::SocialRanks
