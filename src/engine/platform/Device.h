// The machine and the installed program. This class itself gives fixed answers, which a test may change, and touches
// nothing; the program chooses `DesktopDevice` when a person plays.
#pragma once

#include "engine/base/Enum.h"
#include "engine/platform/services/Responder.h"

#include <memory>
#include <set>
#include <string>

namespace engine {

NAMED_ENUM(Platform, editor, iosPlayer, android, windowsPlayer, macPlayer, linuxPlayer, playStation4, xboxOne,
           nintendoSwitch, browser, appleTv, windowsStore, other);

class Device {
public:
    /// From content/settings/Program.yaml.
    struct Program {
        static void Describe(auto& d) {
            d.Field("packageName", &Program::packageName);
            d.Field("label", &Program::label);
            d.Field("version", &Program::version);
            d.Field("installer", &Program::installer);
            d.Field("installMode", &Program::installMode);
            d.Field("sandbox", &Program::sandbox);
            d.Field("isAlwaysOnline", &Program::isAlwaysOnline);
        }

        std::string packageName, label, version;
        std::string installer, installMode, sandbox;  // for reports: how it came onto the machine, and what confines it
        bool isAlwaysOnline = false;                  // whatever connections the machine has
    };

    Device();
    virtual ~Device() = default;

    static Device& Get();
    static void Use(std::unique_ptr<Device> device);

    virtual bool IsNetworkReachable() { return isOnline; }
    bool IsInstalled(const std::string& packageName) const;

    /// Hands a web or store address to the system. Addresses come from notices too, so any other kind, a file
    /// above all, is refused with a warning. What no desktop can open goes to `showInstead`.
    void OpenUrl(const std::string& url);
    virtual void SetClipboard(const std::string& text) { clipboard = text; }

    /// False, and no answer, on a device that has no such identifier.
    bool RequestAdvertisingId(Delegate<void(const std::string& id, bool allowsTracking)> onAnswer);

    Program program;
    Platform platform = Platform::linuxPlayer;
    std::string model = "Virtual";
    std::string name = "virtual";
    std::string system = "Linux";

    // As the system spells them.
    std::string country = "US";
    std::string language = "en";
    std::string timeZone = "UTC";

    bool isOnline = true;
    std::set<std::string> otherPackages;
    std::string clipboard;
    /// For store pages and the `ExampleHosts`.
    Delegate<void(const std::string& url)> showInstead;

    std::string advertisingId = "00000000-0000-4000-8000-000000000001";
    Responder advertising;  // a refusal is a player who allows no tracking

private:
    virtual void Launch(const std::string&) {}
};

}  // namespace engine
