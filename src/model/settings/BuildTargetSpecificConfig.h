// What differs between the builds of the game: scenes, switches, languages, panels, links and movies.
#pragma once

#include "model/settings/SceneInfo.h"
#include "model/settings/TargetInfo.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

class BuildTargetSpecificConfig {
public:
    /// Makes the table that the next two look in.
    void Init();
    bool HasSpecificPanel(TYPE_POPUP type) const { return cache_.contains(type); }
    std::optional<std::string> GetSpecificPanel(TYPE_POPUP type) const;

    static void Describe(auto& d) {
        d.Field("target", &BuildTargetSpecificConfig::target);
        d.Field("definedSymbols", &BuildTargetSpecificConfig::definedSymbols);
        d.Field("disableIntroMovie", &BuildTargetSpecificConfig::disableIntroMovie);
        d.Field("disableCutSceneMovie", &BuildTargetSpecificConfig::disableCutSceneMovie);
        d.Field("disableCrossPromotion", &BuildTargetSpecificConfig::disableCrossPromotion);
        d.Field("disableFlowTutorial", &BuildTargetSpecificConfig::disableFlowTutorial);
        d.Field("disableStageTutorial", &BuildTargetSpecificConfig::disableStageTutorial);
        d.Field("disableWarnGuestPay", &BuildTargetSpecificConfig::disableWarnGuestPay);
        d.Field("scenes", &BuildTargetSpecificConfig::scenes);
        d.Field("panels", &BuildTargetSpecificConfig::panels);
        d.Field("aosBundleId", &BuildTargetSpecificConfig::aosBundleId);
        d.Field("iosBundleId", &BuildTargetSpecificConfig::iosBundleId);
        d.Field("guestTypeId", &BuildTargetSpecificConfig::guestTypeId);
        d.Field("language", &BuildTargetSpecificConfig::language);
        d.Field("availableLanguages", &BuildTargetSpecificConfig::availableLanguages);
        d.Field("excludeBundles", &BuildTargetSpecificConfig::excludeBundles);
        d.Field("topics", &BuildTargetSpecificConfig::topics);
        d.Field("review", &BuildTargetSpecificConfig::review);
        d.Field("policy", &BuildTargetSpecificConfig::policy);
        d.Field("lobbyMapEmbedRule", &BuildTargetSpecificConfig::lobbyMapEmbedRule);
        d.Field("stageMapEmbedRule", &BuildTargetSpecificConfig::stageMapEmbedRule);
        d.Field("servers", &BuildTargetSpecificConfig::servers);
        d.Field("introMovie", &BuildTargetSpecificConfig::introMovie);
        d.Field("cutSceneMovie", &BuildTargetSpecificConfig::cutSceneMovie);
    }

    SceneInfo scenes;
    // Such movies are neither downloaded nor played.
    bool disableIntroMovie = false;
    bool disableCutSceneMovie = false;
    // Such tutorials are only marked as seen.
    bool disableFlowTutorial = false;
    bool disableStageTutorial = false;
    std::string language;            // only until the start has stored the device's; empty: that one
    std::string availableLanguages;  // "en,ko"
    ReviewInductionInfo review;
    PolicyInfo policy;

    // In place of the usual ones.
    std::vector<PanelInfo> panels;
    std::vector<ServerInfo> servers;
    MovieInfo introMovie, cutSceneMovie;

    // For those who make the builds; the game does not read these.
    std::string target, definedSymbols, aosBundleId, iosBundleId, excludeBundles, topics;
    std::string lobbyMapEmbedRule, stageMapEmbedRule;
    bool disableCrossPromotion = false;
    bool disableWarnGuestPay = false;
    int guestTypeId = 0;

private:
    std::map<TYPE_POPUP, std::string> cache_;
};
