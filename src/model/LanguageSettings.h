// The language that the game speaks. So far it is only passed to the localisation, and not remembered.
#pragma once

#include "StandIn.h"
#include "engine/ui/Localization.h"

#include <string>

struct LanguageSettings {
    static std::string GetCurLanguage() {
        StandIn("LanguageSettings.GetCurLanguage");
        return engine::Localization::language();
    }

    static void SetCurLanguage(const std::string& lang) {
        StandIn("LanguageSettings.SetCurLanguage");
        engine::Localization::SetLanguage(lang);
    }
};
