// The settings of this build of the game, from content/settings/VQSettings.yaml: its version, targets, servers, movies
// and the rules of play.
#pragma once

#include "engine/platform/Device.h"
#include "enginekit/objects/SingletonSO.h"
#include "model/settings/BuildTargetSpecificConfig.h"
#include "model/settings/GameRuleInfo.h"

#include <string>
#include <vector>

struct VQSettings : SingletonSO<VQSettings> {
    // The selected ones. These throw, naming the file, when there is no such one.
    static BuildTargetSpecificConfig& config();
    /// The target's own entry of that name, if it has one.
    static const ServerInfo& server();
    static bool isLiveServer() { return server().name == ServerTargetNameKeys::SERVER_LIVE; }

    /// None for a mode without a rule.
    static CheckedPtr<GameRuleItemInfo> GetGameRule(TYPE_GAME_MODE mode) { return instance().rule.Item(mode); }

    // The target's movie where it overrides ours; without a file name of its own it takes ours.
    static MovieInfo chosenIntroMovie();
    static MovieInfo chosenCutSceneMovie();

    // For tools.
    static void SetServer(int index);
    static void SetConfig(int index);
    static bool IsDefinedSymbol() { return true; }
    static void SettingsChanged() {}

    static void Describe(auto& d) {
        d.Field("definedSymbols", &VQSettings::definedSymbols);
        d.Field("optionalDefinedSymbols", &VQSettings::optionalDefinedSymbols);
        d.Field("targets", &VQSettings::targets);
        d.Field("selectedConfigIdx", &VQSettings::selectedConfigIdx);
        d.Field("rule", &VQSettings::rule);
        d.Field("selectedServerIdx", &VQSettings::selectedServerIdx);
        d.Field("servers", &VQSettings::servers);
        d.Field("introMovie", &VQSettings::introMovie);
        d.Field("cutSceneMovie", &VQSettings::cutSceneMovie);
        d.Field("version", &VQSettings::version);
        d.Field("bundleNo", &VQSettings::bundleNo);
    }

    std::string definedSymbols, optionalDefinedSymbols;  // the game does not read these two
    std::vector<BuildTargetSpecificConfig> targets;
    int selectedConfigIdx = 0;
    GameRuleInfo rule;
    std::vector<ServerInfo> servers;
    int selectedServerIdx = 0;
    MovieInfo introMovie, cutSceneMovie;
    std::string version = engine::Device::Get().program.version;
    std::string bundleNo = "0";

    std::string versionString;  // as the title has put it together
};
