// The paths of a build target's twelve scenes.
#pragma once

#include <string>
#include <vector>

struct SceneInfo {
    /// What follows the last "/".
    static std::string GetSceneName(const std::string& path) { return path.substr(path.rfind('/') + 1); }

    /// The paths that are given, in the order of the fields.
    std::vector<std::string> ToList() const {
        std::vector paths{splash,   introAfterSplash, title,         introAfterTitle,   tutorial,
                          lobby,    gameLoading,      gameAdventure, gameAdventureBoss, gameCrazy,
                          gameRace, gameRaceReplay};
        std::erase(paths, "");
        return paths;
    }

    static void Describe(auto& d) {
        d.Field("splash", &SceneInfo::splash);
        d.Field("introAfterSplash", &SceneInfo::introAfterSplash);
        d.Field("title", &SceneInfo::title);
        d.Field("introAfterTitle", &SceneInfo::introAfterTitle);
        d.Field("tutorial", &SceneInfo::tutorial);
        d.Field("lobby", &SceneInfo::lobby);
        d.Field("gameLoading", &SceneInfo::gameLoading);
        d.Field("gameAdventure", &SceneInfo::gameAdventure);
        d.Field("gameAdventureBoss", &SceneInfo::gameAdventureBoss);
        d.Field("gameCrazy", &SceneInfo::gameCrazy);
        d.Field("gameRace", &SceneInfo::gameRace);
        d.Field("gameRaceReplay", &SceneInfo::gameRaceReplay);
    }

    std::string splash;
    std::string introAfterSplash;  // a movie
    std::string title;
    std::string introAfterTitle;  // another
    std::string tutorial;
    std::string lobby;
    std::string gameLoading;
    std::string gameAdventure, gameAdventureBoss, gameCrazy, gameRace, gameRaceReplay;
};
