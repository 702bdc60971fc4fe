// Two buttons for trying the ad network out.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

/// Opens the network's own test suite. It hides itself; a developer switches it on.
class ButtonAdTestSuite : public Component {
public:
    void OnCreated() override;

    static void Describe(auto& d) { d.Field("btnOpen", &ButtonAdTestSuite::btnOpen); }

    Ref<engine::Button> btnOpen;
};

/// Runs a rewarded video, and keeps a log of it.
class ButtonTestAdReward : public Component {
public:
    void OnFirstFrame() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("btnTestAdReward", &ButtonTestAdReward::btnTestAdReward);
        d.Field("lblStatus", &ButtonTestAdReward::lblStatus);
        d.Field("lblLogs", &ButtonTestAdReward::lblLogs);
    }

    Ref<engine::Button> btnTestAdReward;
    Ref<engine::Label> lblStatus, lblLogs;

private:
    void RunVideo();
    void AddLog(const std::string& line);

    // As they were in the frame before.
    bool available_ = false;
    bool isFailedRequest_ = false;
};
