// What differs between the builds of the game. So far their tutorials, languages and panels.
#pragma once

#include "constants/PopupType.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

struct PanelInfo {
    static void Describe(auto& d) {
        d.Field("type", &PanelInfo::type);
        d.Field("path", &PanelInfo::path);
    }

    TYPE_POPUP type = TYPE_POPUP::none;
    std::string path;  // of the template's file: "content/templates/Scene/Panels/PanelCredit.yaml"
};

class BuildTargetSpecificConfig {
public:
    /// Makes the table that the next two look in.
    void Init();
    bool HasSpecificPanel(TYPE_POPUP type) const { return cache_.contains(type); }
    std::optional<std::string> GetSpecificPanel(TYPE_POPUP type) const;

    static void Describe(auto& d) {
        d.Field("target", &BuildTargetSpecificConfig::target);
        d.Field("disableFlowTutorial", &BuildTargetSpecificConfig::disableFlowTutorial);
        d.Field("disableStageTutorial", &BuildTargetSpecificConfig::disableStageTutorial);
        d.Field("panels", &BuildTargetSpecificConfig::panels);
        d.Field("language", &BuildTargetSpecificConfig::language);
        d.Field("availableLanguages", &BuildTargetSpecificConfig::availableLanguages);
    }

    std::string target;
    // Such tutorials are only marked as seen.
    bool disableFlowTutorial = false;
    bool disableStageTutorial = false;
    std::vector<PanelInfo> panels;   // in place of the usual templates
    std::string language;            // until the player has one; empty: the device's
    std::string availableLanguages;  // "en,ko"

private:
    std::map<TYPE_POPUP, std::string> cache_;
};
