/*
 * Fills the inherited fields once, in the constructor, from `uname` and the environment, so a zone
 * or language changed later goes unnoticed. The overrides ask the live system instead: the
 * interface list for the connection, SDL for the clipboard and for opening addresses. When SDL
 * refuses, the log gets a warning and the caller hears nothing.
 */
#include "engine/platform/DesktopDevice.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

#include <SDL_clipboard.h>
#include <SDL_error.h>
#include <SDL_misc.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

#include <cstdlib>
#include <filesystem>

namespace engine {
namespace {

std::string FirstSet(std::initializer_list<const char*> variables) {
    for (const char* variable : variables) {
        // A variable that is set but empty counts as unset, so the next one in the list gets its
        // turn.
        if (const char* value = std::getenv(variable); value && *value) return value;
    }
    return "";
}

/// "Europe/Berlin", whether the machine says ":Europe/Berlin" or "/usr/share/zoneinfo/Europe/Berlin".
std::string ReadTimeZone() {
    std::string zone = FirstSet({"TZ"});
    if (zone.starts_with(':')) zone.erase(0, 1);
    if (zone.empty()) zone = "/etc/localtime";
    if (!zone.starts_with('/')) return zone;
    std::error_code noLink;
    // A path under /usr/ already holds the zone's name; any other, such as /etc/localtime, is
    // taken for a link whose target holds it.
    if (!zone.starts_with("/usr/")) zone = std::filesystem::read_symlink(zone, noLink);
    return Split(zone, "zoneinfo/").back();
}

}  // namespace

DesktopDevice::DesktopDevice() {
    utsname machine{};
    uname(&machine);
    model = machine.machine;
    name = machine.nodename;
    system = fmt::format("{} {}", machine.sysname, machine.release);
    timeZone = ReadTimeZone();
    // Drops the fixed identifier of the base class, which makes `RequestAdvertisingId` return
    // false here.
    advertisingId.clear();
    ReadLocale();
}

bool DesktopDevice::IsNetworkReachable() {
    // `isOnline` set to false wins over both the interfaces and `isAlwaysOnline`.
    if (!isOnline || program.isAlwaysOnline) return isOnline;
    ifaddrs* list = nullptr;
    if (getifaddrs(&list) != 0) return true;  // not knowing is no reason not to try
    bool isConnected = false;
    for (const ifaddrs* each = list; each; each = each->ifa_next) {
        if ((each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK)) isConnected = true;
    }
    freeifaddrs(list);
    return isConnected;
}

void DesktopDevice::SetClipboard(const std::string& text) {
    Device::SetClipboard(text);
    if (SDL_SetClipboardText(text.c_str()) != 0) Log::Warn("cannot use the clipboard: {}", SDL_GetError());
}

void DesktopDevice::Launch(const std::string& url) {
    // The address becomes one argument of the desktop's opener; no shell reads it.
    if (SDL_OpenURL(url.c_str()) != 0) Log::Warn("cannot open '{}': {}", url, SDL_GetError());
}

/// From a name like "pt_BR.UTF-8@euro". "C" and "POSIX" say nothing about the player.
void DesktopDevice::ReadLocale() {
    std::string locale = FirstSet({"LC_ALL", "LC_MESSAGES", "LANG"});
    // "pt_BR.UTF-8@euro" is cut at the dot and leaves "pt_BR"; without either sign, `npos` keeps
    // the whole name.
    locale = locale.substr(0, locale.find_first_of(".@"));
    // Returning here keeps the defaults "en" and "US". A language without a country, such as "eo",
    // goes on and empties `country`.
    if (locale.empty() || locale == "C" || locale == "POSIX") return;
    std::vector<std::string> parts = Split(locale, "_");
    language = parts[0];
    country = parts.size() > 1 ? parts[1] : "";
}

}  // namespace engine
