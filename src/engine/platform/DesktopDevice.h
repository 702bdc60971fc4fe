// The device that a person plays on: it reads the machine, and opens addresses in the desktop's browser.
#pragma once

#include "engine/platform/Device.h"

namespace engine {

class DesktopDevice : public Device {
public:
    DesktopDevice();

    /// Whether a connection other than the loopback is up, unless the program is always online. Nothing is sent to find
    /// out.
    bool IsNetworkReachable() override;
    /// Needs the window.
    void SetClipboard(const std::string& text) override;

private:
    void Launch(const std::string& url) override;
    void ReadLocale();
};

}  // namespace engine
