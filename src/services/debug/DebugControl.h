// For developers: sends log lines and whole reports to the build server. A scene that wants this holds one; without it
// nothing is sent. What fails is logged and not tried again.
#pragma once

#include "Common.h"
#include "engine/platform/WebForm.h"
#include "services/debug/ScreenShotMaker.h"

namespace Zelkin {

class DebugControl : public Component {
public:
    /// Whether the server has said anything. It is not called when the server cannot be reached or refuses.
    using OnReported = Delegate<void(bool)>;

    static inline Ref<DebugControl> instance;  // the last one created

    DebugControl();

    // To the engine's log, and to the server as the types "L", "W" and "E".
    static void Log(const std::string& data);
    static void LogWarning(const std::string& data);
    static void LogError(const std::string& data);
    void Log(const std::string& type, const std::string& data);

    /// With what is known of the device, the program and the player's way through the interface. The picture needs a
    /// capture tool with a camera.
    void Report(const std::string& data, bool withScreen, OnReported callback = {});
    void SetCaptureTool(Ref<ScreenShotMaker> tool) { captureTool = tool; }
    /// Posts any form. It is called off when the object is destroyed.
    void _Report(engine::WebForm form, OnReported callback);

    void OnCreated() override { instance = this; }

    static void Describe(auto& d) {
        d.Field("gameId", &DebugControl::gameId);
        d.Field("url", &DebugControl::url);
        d.Field("captureTool", &DebugControl::captureTool);
    }

    std::string gameId;  // as the server knows the game
    std::string url;
    Ref<ScreenShotMaker> captureTool;

private:
    static void LogAndSend(engine::Log::Level level, const char* type, const std::string& data);
    void AddSender(engine::WebForm& form) const;
};

}  // namespace Zelkin
