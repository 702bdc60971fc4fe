// Questions about the device and the installed game, and opening addresses and store pages.
#pragma once

#include "Common.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Zelkin::DeviceUtil {

// Plain preferences.
inline constexpr std::string_view UniqueIdentifierKey = "_ZQ_";
inline constexpr std::string_view AdvertisingIdentifierKey = "_ADID_";

bool CanUseInternet();

/// 32 lower-case hexadecimal digits that stand for this installation, made and stored at first use.
std::string GetUniqueIdentifier();
/// "" until it has been requested.
std::string GetAdvertisingIdentifier();
/// Calls back at once or later. Where the device gives none, the unique identifier takes its place.
void RequestAdvertisingIdentifier(Delegate<void(const std::string&)> callback, bool forceRequest = false);

/// The platform code that requests carry: "8" on Linux.
std::string GetDeviceType();

// These three are read together, and kept until a recheck.
/// In upper case: "KR".
std::string GetCountryCode(bool recheck = false);
/// In lower case: "ko", "pt-br". Chinese is "zh-cn" or "zh-tw".
std::string GetLanguageCode(bool recheck = false);
std::string GetTimeZoneId(bool recheck = false);

/// What the store has set; "" before that.
std::string GetCurrencyCode(bool recheck = false);
void SetCurrencyCode(const std::string& code);

bool IsChina();
/// Whether the European data-protection rules apply.
bool IsGDPRCountry();

/// Nothing for an empty address.
void OpenUrl(const std::string& url);
std::string GetMarketURL(const std::string& packageId);
std::string GetMarketReviewURL(const std::string& packageId);
void OpenMarket(const std::string& packageId);
void OpenMarket();
/// Of the game itself when the id is empty.
void OpenMarketForReview(const std::string& packageId = "");

std::string GetApplicationID();
std::string GetPackageName();
std::string GetApplicationName();
std::string GetApplicationVersion();
bool IsInstalled(const std::string& packageId);
void SetClipboard(const std::string& text);

/// With the keys "class", "method", "file" and "line".
using StackFrame = std::map<std::string, std::string>;
/// Reads lines like "Foo.Bar (int) (at src/Foo.cpp:42)". The first line decides whether files are looked for.
std::vector<StackFrame> ParseStackTrace(const std::string& stackTrace);
/// "<Foo.cpp, L42> Foo:: Bar", a line for each frame.
std::string ParseStackTraceToString(const std::string& stackTrace);

}  // namespace Zelkin::DeviceUtil

/// A log that says nothing.
namespace Zelkin::WebPlayerDebug {

inline void Log(const Value&) {}
inline void LogWarning(const Value&) {}
inline void LogError(const Value&) {}

}  // namespace Zelkin::WebPlayerDebug
