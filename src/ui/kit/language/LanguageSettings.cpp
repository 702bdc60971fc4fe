/*
 * Keeps one language code in EncryptedPrefs and turns it into fonts and texts. Init and
 * SetLanguageCode lead to Apply, which looks the code up in the settings that the constructor
 * read. Apply stores nothing, so a code that falls back to other fonts or texts stays stored as it
 * is.
 */
#include "ui/kit/language/LanguageSettings.h"

#include "core/collections/ListExtensions.h"
#include "engine/assets/Settings.h"
#include "engine/render/Font.h"
#include "engine/ui/Localization.h"
#include "enginekit/device/DeviceUtil.h"
#include "storage/EncryptedPrefs.h"

namespace Zelkin {

LanguageSettings::LanguageSettings() {
    engine::ReadSettings("Zelkin.LanguageSettings", *this);
}

void LanguageSettings::Init() {
    const std::string stored = GetLanguageCode();
    stored.empty() ? SetLanguageCode(DeviceUtil::GetLanguageCode()) : Apply(stored);
}

std::string LanguageSettings::GetLanguageCode() {
    return EncryptedPrefs::GetString(PF_KEY_LANGUAGE);
}

void LanguageSettings::SetLanguageCode(const std::string& language) {
    // An equal code returns before Apply too, so this cannot load the current language's fonts
    // again.
    if (language == GetLanguageCode()) return;
    EncryptedPrefs::SetString(PF_KEY_LANGUAGE, language);
    Apply(language);
}

void LanguageSettings::Apply(const std::string& language) {
    const LanguageSettings& self = instance();
    // The lookup is null for a code without a setting; at(0) throws when there are no settings at
    // all.
    const LanguageSetting& setting = self[language] ? *self[language] : self.settings.at(0);
    engine::UiFonts::Set(self.fontHeader, engine::Font::Load(setting.fontHeader));
    engine::UiFonts::Set(self.fontNormal, engine::Font::Load(setting.fontNormal));
    engine::UiFonts::Set(self.fontNumber, engine::Font::Load(setting.fontNumber));

    const std::vector<std::string> known = engine::Localization::knownLanguages();
    // With "en" and "fr" known, "de" becomes "en"; with none known, the localization is left
    // alone.
    if (!known.empty()) engine::Localization::SetLanguage(ListExtensions::Has(known, language) ? language : known[0]);
}

std::vector<std::string> LanguageSettings::GetLanguageCodes() {
    std::vector<std::string> codes;
    for (const LanguageSetting& setting : instance().settings) codes.push_back(setting.language);
    return codes;
}

const LanguageSetting* LanguageSettings::operator[](std::string_view language) const {
    const auto found = std::ranges::find(settings, language, &LanguageSetting::language);
    return found == settings.end() ? nullptr : &*found;
}

}  // namespace Zelkin
