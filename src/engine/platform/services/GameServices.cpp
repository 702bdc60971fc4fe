/*
 * Answers the game's questions about scores, achievements and profiles from maps held in memory.
 * Those questions go through `Serve`, which also requires the player to be signed in. Signing in
 * merges the cloud's records into the maps, and an accepted change writes both maps back as one
 * file. The two screen methods bypass `Serve` and need no sign-in.
 */
#include "engine/platform/services/GameServices.h"

#include "engine/base/EventLog.h"
#include "engine/base/Json.h"
#include "engine/platform/services/Cloud.h"

namespace engine {
namespace {

constexpr const char* RecordsFile = "records.json";

}  // namespace

GameServices& GameServices::Get() {
    return PerSession<GameServices>();
}

void GameServices::Start(Action onReady) const {
    starting.Answer([onReady](Outcome outcome) {
        // Any other outcome is silent: `onReady` is then not called at all.
        if (outcome == Outcome::done) onReady();
    });
}

void GameServices::SignIn(OnDone onDone) {
    signingIn.Answer([this, onDone](Outcome outcome) {
        // A refused or failed attempt also signs out a player who was signed in before.
        isSignedIn_ = outcome == Outcome::done;
        // The records are read before `onDone`, so the callback already sees them. Trouble in
        // reading them does not undo the sign-in.
        if (isSignedIn_) Guarded(&GameServices::TakeFromCloud, this);
        onDone(isSignedIn_);
    });
}

void GameServices::SubmitScore(const std::string& board, std::int64_t score, OnDone onDone) {
    Serve([=, this](bool isServed) {
        // The `contains` test lets a first score in even when it is zero or negative. Without it,
        // a first score of -5 would lose to the 0 that the map creates.
        if (isServed && (!bestScores.contains(board) || score > bestScores[board])) {
            bestScores[board] = score;
            Guarded(&GameServices::KeepInCloud, this);
        }
        // True means that the question was served: a score below the best, or one that could not
        // be written to the cloud, also ends in true.
        onDone(isServed);
    });
}

void GameServices::LoadScores(const std::string& board, Delegate<void(const std::vector<Score>&)> onLoaded) {
    Serve([=, this](bool isServed) {
        std::vector<Score> scores;
        if (isServed && bestScores.contains(board)) scores.push_back({player.id, 1, bestScores[board]});
        onLoaded(scores);
    });
}

void GameServices::AdvanceAchievement(const std::string& id, double progress, double goal, OnDone onDone) {
    Serve([=, this](bool isServed) {
        if (isServed) {
            // With a goal of 4, progress 3 gives 0.75, a later 1 leaves it at 0.75, and 5 gives 1.
            // Comparing before dividing means that progress 0 towards goal 0 counts as complete
            // instead of dividing by zero.
            achievements[id] = std::max(achievements[id], progress >= goal ? 1 : progress / goal);
            Guarded(&GameServices::KeepInCloud, this);
        }
        onDone(isServed);
    });
}

void GameServices::LoadProfiles(std::vector<std::string> ids, Delegate<void(const std::vector<Profile>&)> onLoaded) {
    Serve([this, ids = std::move(ids), onLoaded](bool isServed) {
        std::vector<Profile> profiles;
        // Unknown ids are left out without an error, and an id asked for twice still yields one
        // profile.
        if (isServed && std::ranges::count(ids, player.id) > 0) profiles.push_back(player);
        onLoaded(profiles);
    });
}

void GameServices::ShowLeaderboard(const std::string& board) const {
    EventLog::Note(board.empty() ? "leaderboards" : "leaderboard " + board);
    leaderboardScreen();
}

void GameServices::ShowAchievements() const {
    EventLog::Note("achievements");
    achievementsScreen();
}

void GameServices::TakeFromCloud() {
    const std::string json = Cloud::Read(RecordsFile);
    if (json.empty()) return;
    const Dict records = ParseJson(json).AsDict();
    // The cloud's value replaces the one held for the same board, while boards that the file lacks
    // keep theirs. Achievements follow the same rule.
    for (const auto& [board, score] : records["scores"].AsDict()) bestScores[board] = score.AsInt64();
    for (const auto& [id, share] : records["achievements"].AsDict()) achievements[id] = share.AsDouble();
}

void GameServices::KeepInCloud() const {
    Dict scores, shares;
    for (const auto& [board, score] : bestScores) scores.Set(board, score);
    for (const auto& [id, share] : achievements) shares.Set(id, share);
    Cloud::Write(RecordsFile, ToJson(Dict{{"scores", scores}, {"achievements", shares}}));
}

void GameServices::Serve(OnDone onAnswer) const {
    // The sign-in is checked when the answer comes, so signing out during the wait makes the
    // question fail.
    serving.Answer([this, onAnswer](Outcome outcome) { onAnswer(outcome == Outcome::done && isSignedIn_); });
}

}  // namespace engine
