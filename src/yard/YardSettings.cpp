#include "yard/YardSettings.h"

#include "engine/audio/Sounds.h"
#include "engine/base/EventLog.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Localization.h"

using namespace engine;

namespace {

constexpr std::string_view LanguageKey = "yard.language";
constexpr float MusicVolume = 0.6f;

}  // namespace

void YardSettings::OnFirstFrame() {
    Bind(tglSound_, "SFX", 1);
    Bind(tglMusic_, "BGM", MusicVolume);
    if (Preferences::Has(LanguageKey)) Localization::SetLanguage(Preferences::GetString(LanguageKey));
}

void YardSettings::Bind(Ref<Toggle> toggle, const std::string& category, float volume) {
    const std::string key = "yard." + category;
    toggle->SetValue(Preferences::GetInt(key, 1) != 0);
    Sounds::SetCategoryVolume(category, toggle->value() ? volume : 0);
    toggle->onClick.Add([=] {
        Preferences::SetInt(key, toggle->value());
        Sounds::SetCategoryVolume(category, toggle->value() ? volume : 0);
        Sounds::Play("Click");
        EventLog::Note(fmt::format("{} {}", category, toggle->value() ? "on" : "off"));
    });
}

void YardSettings::OnClick_Language() {
    const std::vector<std::string> known = Localization::knownLanguages();
    const size_t present = std::ranges::find(known, Localization::language()) - known.begin();
    const std::string& next = known.at(present + 1 < known.size() ? present + 1 : 0);
    Localization::SetLanguage(next);
    Preferences::SetString(LanguageKey, next);
    Sounds::Play("Click");
    EventLog::Note("language " + next);
}
