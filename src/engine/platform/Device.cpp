/*
 * Answers questions about the machine from plain fields, and passes an address on only after
 * checking how it begins. Each session has one device, made by the first `Get` unless `Use` came
 * before. A later `Use` destroys the device it replaces, and references from `Get` end with it.
 */
#include "engine/platform/Device.h"

#include "engine/assets/Settings.h"
#include "engine/base/EventLog.h"
#include "engine/base/Log.h"
#include "engine/base/Session.h"
#include "engine/platform/ExampleHosts.h"

#include <strings.h>

namespace engine {
namespace {

struct ChosenDevice {
    std::unique_ptr<Device> device;
};

bool MayBeOpened(const std::string& url) {
    constexpr std::string_view beginnings[] = {"https://", "http://", "market://"};
    return std::ranges::any_of(beginnings, [&](std::string_view beginning) {
        return strncasecmp(url.c_str(), beginning.data(), beginning.size()) == 0;
    });
}

}  // namespace

Device::Device() {
    ReadSettings("Program", program);
}

Device& Device::Get() {
    std::unique_ptr<Device>& device = PerSession<ChosenDevice>().device;
    if (!device) device = std::make_unique<Device>();
    return *device;
}

void Device::Use(std::unique_ptr<Device> device) {
    PerSession<ChosenDevice>().device = std::move(device);
}

bool Device::IsInstalled(const std::string& packageName) const {
    return packageName == program.packageName || otherPackages.contains(packageName);
}

void Device::OpenUrl(const std::string& url) {
    if (!MayBeOpened(url)) return Log::Warn("'{}' is no web or store address: not opened", url);
    EventLog::Note("open " + url);
    const bool leadsNowhere = ExampleHosts::Own(url) || url.starts_with("market://");
    leadsNowhere ? showInstead(url) : Launch(url);
}

bool Device::RequestAdvertisingId(Delegate<void(const std::string&, bool)> onAnswer) {
    if (advertisingId.empty()) return false;
    // The identifier is read when the answer comes, so the device must still exist then. A refusal
    // hands over an empty one.
    advertising.Answer([this, onAnswer](Outcome outcome) {
        bool isGiven = outcome == Outcome::done;
        onAnswer(isGiven ? advertisingId : "", isGiven);
    });
    return true;
}

}  // namespace engine
