// The service status of a game that runs on the device alone.
#pragma once

#include "flow/login/GSStatus.h"

class GSStatusLocal : public GSStatusImpl {
public:
    /// Sets the game's download addresses, and clears its notices and its exit promotion. `cdnHost` ends with "/".
    GSStatusLocal(const std::string& apiHost, const std::string& cdnHost, int db, int l10n);

    std::string GetFaqUrl(const std::string& uid, const std::string& name) override;
};
