// Chooses the language of the game's texts, remembers it, and gives the interface that language's fonts, as listed in
// content/settings/LanguageSettings.yaml.
#pragma once

#include "Common.h"
#include "enginekit/objects/SingletonSO.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Font;
}

class LanguageSettings : public SingletonSO<LanguageSettings> {
public:
    static constexpr char LanguageKey[] = "Setting.language";

    using FontPtr = std::shared_ptr<engine::Font>;
    /// Is called before the operation returns, with none for a font that cannot be had.
    using OnFont = Delegate<void(FontPtr)>;

    struct BundleInfo {
        static void Describe(auto& d) {
            d.Field("fontName", &BundleInfo::fontName);
            d.Field("bundleName", &BundleInfo::bundleName);
        }

        std::string fontName;
        std::string bundleName;  // its folder
    };

    struct FontInfo {
        static void Describe(auto& d) {
            d.Field("languageName", &FontInfo::languageName);
            d.Field("headerFontName", &FontInfo::headerFontName);
            d.Field("normalFontName", &FontInfo::normalFontName);
        }

        std::string languageName;  // "en"
        std::string headerFontName, normalFontName;
    };

    /// Notes the interface's present fonts as those to fall back on.
    static void Init();

    static std::vector<std::string> GetAllLanguageCodes();
    /// Those of them that this build offers, in its order.
    static std::vector<std::string> GetAvailableLanguageCodes();

    /// The stored one. While there is none, the build's or the device's is put to use, but not stored.
    static std::string GetCurLanguage();
    /// One that the texts lack becomes "en".
    static void SetCurLanguage(std::string lang);

    /// Those of the language in use; then tells the scene of the change.
    static void SetFonts();
    /// `type` is "head" or "norm". The font that has last failed to load for that type is not tried again.
    static void GetFont(const std::string& type, const std::string& fontName, const OnFont& callback);
    static FontPtr FindFontInCurFonts(const std::string& fontName);
    static void LoadFont(const std::string& fontName, const OnFont& callback);

    static void Describe(auto& d) {
        d.Field("embededFontNames", &LanguageSettings::embededFontNames);
        d.Field("bundleFontNames", &LanguageSettings::bundleFontNames);
        d.Field("fontInfos", &LanguageSettings::fontInfos);
    }

    std::vector<std::string> embededFontNames;  // the fonts that lie in no folder
    std::vector<BundleInfo> bundleFontNames;
    std::vector<FontInfo> fontInfos;

private:
    FontPtr originHeaderFont_, originNormalFont_;
};
