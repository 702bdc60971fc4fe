// Named texts that the player keeps in the cloud. The latest save wins.
#pragma once

#include "engine/platform/services/Responder.h"

#include <map>
#include <string>
#include <vector>

namespace engine {

class CloudSave {
public:
    static CloudSave& Get();

    /// Replaces `variables` with the cloud's. Reports those that changed, if any did, and then the end.
    void Load();
    /// Sends `variables` as they are now.
    void Save();

    std::map<std::string, std::string> variables;

    Listeners<const std::vector<std::string>&> onNewValues;
    Listeners<bool> onLoadComplete;
    Listeners<bool> onSaveComplete;

    Responder loading;
    Responder saving;

private:
    void TakeFromCloud();
};

}  // namespace engine
