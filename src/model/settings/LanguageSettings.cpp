#include "model/settings/LanguageSettings.h"

#include "core/collections/ListExtensions.h"
#include "engine/render/Font.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UiFonts.h"
#include "enginekit/device/DeviceUtil.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/settings/UserStorage.h"
#include "model/settings/VQSettings.h"
#include "storage/EncryptedPrefs.h"

namespace Localization = engine::Localization;
namespace Store = Zelkin::EncryptedPrefs;
namespace UiFonts = engine::UiFonts;
using engine::FontRole;

namespace {

void InstallLoader() {
    if (!Localization::loadFunction()) Localization::SetLoadFunction(G.LoadLocalization);
}

std::string DefaultLanguage() {
    const BuildTargetSpecificConfig& config = VQSettings::config();
    std::string wanted = config.language.empty() ? Zelkin::DeviceUtil::GetLanguageCode() : config.language;
    std::vector<std::string> offered = engine::Split(config.availableLanguages, ",");
    return config.availableLanguages.empty() || ListExtensions::Has(offered, wanted) ? wanted : offered.front();
}

std::string FailedFontKey(const std::string& type) {
    return "_failed_font_" + type;
}

LanguageSettings::FontPtr FontOr(const LanguageSettings::FontPtr& origin, const std::string& type,
                                 const std::string& fontName) {
    LanguageSettings::FontPtr found;
    LanguageSettings::GetFont(type, fontName, [&](LanguageSettings::FontPtr font) { found = std::move(font); });
    Store::SetString(FailedFontKey(type), found ? "" : fontName);
    return found ? found : origin;
}

}  // namespace

void LanguageSettings::Init() {
    instance().originHeaderFont_ = UiFonts::Get(FontRole::header);
    instance().originNormalFont_ = UiFonts::Get(FontRole::normal);
}

std::vector<std::string> LanguageSettings::GetAllLanguageCodes() {
    std::vector<std::string> codes;
    for (const FontInfo& info : instance().fontInfos) codes.push_back(info.languageName);
    return codes;
}

std::vector<std::string> LanguageSettings::GetAvailableLanguageCodes() {
    const std::vector<std::string> all = GetAllLanguageCodes();
    std::vector<std::string> codes = engine::Split(VQSettings::config().availableLanguages, ",");
    std::erase_if(codes, [&](const std::string& code) { return !ListExtensions::Has(all, code); });
    return codes;
}

std::string LanguageSettings::GetCurLanguage() {
    InstallLoader();
    std::string lang = Store::GetString(LanguageKey);
    if (!lang.empty()) return lang;
    lang = DefaultLanguage();
    Localization::SetLanguage(lang);
    return lang;
}

void LanguageSettings::SetCurLanguage(std::string lang) {
    InstallLoader();
    if (!ListExtensions::Has(Localization::knownLanguages(), lang)) lang = "en";
    Localization::SetLanguage(lang);
    Store::SetString(LanguageKey, lang);
    SetFonts();
}

void LanguageSettings::SetFonts() {
    const LanguageSettings& self = instance();
    FontPtr header = self.originHeaderFont_, normal = self.originNormalFont_;
    auto info = std::ranges::find(self.fontInfos, Localization::language(), &FontInfo::languageName);
    if (info != self.fontInfos.end()) {
        header = FontOr(header, "head", info->headerFontName);
        normal = FontOr(normal, "norm", info->normalFontName);
    }
    UiFonts::Set(FontRole::header, header);
    UiFonts::Set(FontRole::normal, normal);
    G.DispatchEvent(EventCreator::ChangeLanguage(UserStorage::Setting::curLanguage()));
}

void LanguageSettings::GetFont(const std::string& type, const std::string& fontName, const OnFont& callback) {
    if (FontPtr font = FindFontInCurFonts(fontName)) {
        Store::SetString(FailedFontKey(type), "");
        return callback(font);
    }
    if (Store::GetString(FailedFontKey(type)) == fontName) return callback(nullptr);
    LoadFont(fontName, callback);
}

LanguageSettings::FontPtr LanguageSettings::FindFontInCurFonts(const std::string& fontName) {
    for (FontRole role : {FontRole::header, FontRole::normal}) {
        const FontPtr& font = UiFonts::Get(role);
        if (font->name() == fontName || font->name().ends_with("/" + fontName)) return font;
    }
    return nullptr;
}

void LanguageSettings::LoadFont(const std::string& fontName, const OnFont& callback) {
    const LanguageSettings& self = instance();
    if (ListExtensions::Has(self.embededFontNames, fontName)) return callback(engine::Font::Find(fontName));
    auto bundle = std::ranges::find(self.bundleFontNames, fontName, &BundleInfo::fontName);
    callback(bundle == self.bundleFontNames.end() ? nullptr : engine::Font::Find(bundle->bundleName + "/" + fontName));
}
