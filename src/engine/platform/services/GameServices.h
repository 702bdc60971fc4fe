// The platform's game services: signing in, leaderboards, achievements and profiles. Each session begins signed out,
// and the player is alone on every board. Scores and achievements are kept in the cloud.
#pragma once

#include "engine/platform/services/Responder.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Texture;

class GameServices {
public:
    struct Profile {
        std::string id;
        std::string name;
        bool isFriend = false;
        std::shared_ptr<Texture> picture;
    };
    struct Score {
        std::string playerId;
        int rank = 0;  // from 1
        std::int64_t value = 0;
    };
    using OnDone = Delegate<void(bool)>;

    static GameServices& Get();

    void Start(Action onReady) const;
    void SignIn(OnDone onDone);
    void SignOut() { isSignedIn_ = false; }
    bool isSignedIn() const { return isSignedIn_; }

    // Signed out, these fail or find nothing.
    /// A board keeps the best score.
    void SubmitScore(const std::string& board, std::int64_t score, OnDone onDone);
    void LoadScores(const std::string& board, Delegate<void(const std::vector<Score>&)> onLoaded);
    /// Progress never goes back.
    void AdvanceAchievement(const std::string& id, double progress, double goal, OnDone onDone);
    void LoadProfiles(std::vector<std::string> ids, Delegate<void(const std::vector<Profile>&)> onLoaded);

    // The platform's own screens; here they are a line in the event log, and whatever the game puts up.
    void ShowLeaderboard(const std::string& board = "") const;
    void ShowAchievements() const;

    Profile player{"local-player", "Player"};
    std::map<std::string, std::int64_t> bestScores;
    std::map<std::string, double> achievements;  // 0 to 1

    Responder starting;
    Responder signingIn;
    Responder serving;  // scores, achievements and profiles

    Action leaderboardScreen, achievementsScreen;

private:
    void TakeFromCloud();
    void KeepInCloud() const;
    void Serve(OnDone onAnswer) const;

    bool isSignedIn_ = false;
};

}  // namespace engine
