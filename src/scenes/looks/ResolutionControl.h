// Tells the display how finely to draw at the player's graphics quality: once from the splash scene, and again at every
// change. A black screen hides the switch.
#pragma once

#include "enginekit/objects/SingletonMB.h"

struct EUIEvent;

class ResolutionControl : public SingletonMB<ResolutionControl> {
public:
    static constexpr int WQHD_WIDTH = 2560;
    static constexpr int FULL_HD_WIDTH = 1920;
    static constexpr int HD_WIDTH = 1280;

    /// In every scene, since each has a dispatcher of its own.
    void Init();

    void SetResolutionByQuality(Action onEnd);
    void SetResolution_Device();
    void SetResolution_OneLowThanDevice();
    void SetResolution(int targetWidth);

    bool IsWQHD() const { return originWidth >= WQHD_WIDTH; }
    bool IsFullHD() const { return originWidth >= FULL_HD_WIDTH && !IsWQHD(); }

    void OnCreated() override;

    // The screen's pixels when this was made.
    int originWidth = 0;
    int originHeight = 0;

private:
    void OnChangeGameQuality(const EUIEvent& event);
    static Routine DoAfterDelay(float delay, Action action);
};
