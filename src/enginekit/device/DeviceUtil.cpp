#include "enginekit/device/DeviceUtil.h"

#include "core/ciphers/ConvertUtil.h"
#include "engine/base/Session.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/WebForm.h"

#include <fmt/core.h>

#include <random>

namespace Zelkin::DeviceUtil {
namespace {

using engine::Device;
namespace Preferences = engine::Preferences;

constexpr std::string_view gdprCountryCodes =
    "AD AI AL AN AO AT AW AZ BA BE BF BG BI BJ BL BM BQ BW CD CF CG CH CI CM CV CW CY CZ DE DJ DK DZ EE ER ES ET "
    "FI FK FO FR GA GB GE GF GG GH GI GL GM GN GP GR GS GW GY HR HT HU IE IM IO IS IT JE KE KM KY LI LR LS LT LU "
    "LV MA MC MD ME MF MG MK ML MQ MR MS MT MU MW MZ NA NC NE NG NL NO PF PL PM PN PT RE RO RS RW SB SC SE SH SI "
    "SJ SK SL SM SN SO SR ST SX SZ TC TD TF TG TL TN TZ UG VA VG WF YT ZM ZR ZW";

constexpr std::string_view SimplifiedChinese =
    "zh zh-rcn zh-hans zh-hans-cn zh-hans-hk zh-hans-mo zh-hans-sg zh-cn zh-sg";
constexpr std::string_view TraditionalChinese = "zh-ttw zh-hant zh-hant-hk zh-hant-tw zh-hant-mo zh-hk zh-tw zh-mo";

constexpr std::pair<engine::Platform, int> PlatformCodes[] = {
    {engine::Platform::editor, 0},        {engine::Platform::iosPlayer, 1}, {engine::Platform::android, 2},
    {engine::Platform::windowsPlayer, 4}, {engine::Platform::macPlayer, 6}, {engine::Platform::linuxPlayer, 8},
    {engine::Platform::playStation4, 11}, {engine::Platform::xboxOne, 12},  {engine::Platform::nintendoSwitch, 13},
    {engine::Platform::browser, 14},      {engine::Platform::appleTv, 15},  {engine::Platform::windowsStore, 16},
};

struct Codes {
    std::string countryCode, languageCode, currencyCode, timeZoneId;
};

bool IsAmong(std::string_view word, std::string_view words) {
    return fmt::format(" {} ", words).find(fmt::format(" {} ", word)) != std::string::npos;
}

std::string FoldLanguage(std::string language, const std::string& country) {
    for (char& each : language) each = each == '_' ? '-' : char(std::tolower(std::uint8_t(each)));
    if (language == "in") return "id";
    if ((language == "zh" && country == "TW") || IsAmong(language, TraditionalChinese)) return "zh-tw";
    return IsAmong(language, SimplifiedChinese) ? "zh-cn" : language;
}

std::string LocaleCode(std::string Codes::*code, bool recheck) {
    Codes& codes = engine::PerSession<Codes>();
    if (recheck || (codes.*code).empty()) {
        const Device& device = Device::Get();
        codes.countryCode = device.country;
        for (char& each : codes.countryCode) each = char(std::toupper(std::uint8_t(each)));
        codes.languageCode = FoldLanguage(device.language, codes.countryCode);
        codes.timeZoneId = device.timeZone;
    }
    return codes.*code;
}

std::string NewGuid(std::random_device& chance) {
    std::string guid = fmt::format("{:08x}{:08x}{:08x}{:08x}", chance(), chance(), chance(), chance());
    for (size_t place : {8, 13, 18, 23}) guid.insert(place, "-");
    return guid;
}

/// Not from the session's generator: installations started with one seed must differ, and a first start must leave the
/// game the same draws as a later one.
std::string NewIdentifier() {
    std::random_device chance;
    std::string text;
    for (int i = 0; i < 16; ++i) text += fmt::format("{:02X}", chance() % 255);
    return ConvertUtil::MD5(text + NewGuid(chance) + Device::Get().model + Device::Get().name);
}

}  // namespace

bool CanUseInternet() {
    return Device::Get().IsNetworkReachable();
}

std::string GetUniqueIdentifier() {
    if (!Preferences::Has(UniqueIdentifierKey)) Preferences::SetString(UniqueIdentifierKey, NewIdentifier());
    return Preferences::GetString(UniqueIdentifierKey);
}

std::string GetAdvertisingIdentifier() {
    return Preferences::GetString(AdvertisingIdentifierKey);
}

void RequestAdvertisingIdentifier(Delegate<void(const std::string&)> callback, bool forceRequest) {
    if (!forceRequest && Preferences::Has(AdvertisingIdentifierKey)) return callback(GetAdvertisingIdentifier());
    auto onAnswer = [callback](const std::string& id, bool allowsTracking) {
        Preferences::SetString(AdvertisingIdentifierKey, allowsTracking ? id : GetUniqueIdentifier());
        callback(GetAdvertisingIdentifier());
    };
    if (!Device::Get().RequestAdvertisingId(onAnswer)) onAnswer("", false);
}

std::string GetDeviceType() {
    for (auto [platform, code] : PlatformCodes) {
        if (platform == Device::Get().platform) return std::to_string(code);
    }
    return "99";
}

std::string GetCountryCode(bool recheck) {
    return LocaleCode(&Codes::countryCode, recheck);
}

std::string GetLanguageCode(bool recheck) {
    return LocaleCode(&Codes::languageCode, recheck);
}

std::string GetTimeZoneId(bool recheck) {
    return LocaleCode(&Codes::timeZoneId, recheck);
}

std::string GetCurrencyCode(bool) {
    return engine::PerSession<Codes>().currencyCode;
}

void SetCurrencyCode(const std::string& code) {
    engine::PerSession<Codes>().currencyCode = code;
}

bool IsChina() {
    return IsAmong(GetCountryCode(), "CN CHN");
}

bool IsGDPRCountry() {
    return IsAmong(GetCountryCode(), gdprCountryCodes);
}

void OpenUrl(const std::string& url) {
    if (!url.empty()) Device::Get().OpenUrl(url);
}

std::string GetMarketURL(const std::string& packageId) {
    return "market://details?id=" + engine::EscapeUrl(packageId);
}

std::string GetMarketReviewURL(const std::string& packageId) {
    return GetMarketURL(packageId);
}

void OpenMarket(const std::string& packageId) {
    OpenUrl(GetMarketURL(packageId));
}

void OpenMarket() {
    OpenMarket(GetPackageName());
}

void OpenMarketForReview(const std::string& packageId) {
    OpenUrl(GetMarketReviewURL(packageId.empty() ? GetPackageName() : packageId));
}

std::string GetApplicationID() {
    return GetPackageName();
}

std::string GetPackageName() {
    return Device::Get().program.packageName;
}

std::string GetApplicationName() {
    return Device::Get().program.label;
}

std::string GetApplicationVersion() {
    return Device::Get().program.version;
}

bool IsInstalled(const std::string& packageId) {
    return Device::Get().IsInstalled(packageId);
}

void SetClipboard(const std::string& text) {
    Device::Get().SetClipboard(text);
}

}  // namespace Zelkin::DeviceUtil
