// What the graphics quality switches on a track: the shadows of its decorations, and what templates mark as costly.
#pragma once

#include "enginekit/objects/SingletonMB.h"

#include <vector>

struct EUIEvent;

/// Knows every decoration that the builder has made. Their shadows show at the highest quality only.
class DecoControl : public SingletonMB2<DecoControl> {
public:
    void Add(Ref<Object> deco);
    /// When the track has been built.
    void Init();
    void SetShadowActive(float level);

    std::vector<Ref<Object>> decos, shadows;

private:
    static Ref<Object> FindShadow(const Object& deco);
    void OnChangeGameQuality(const EUIEvent& event);
};

/// Shows its effects at the highest quality only.
class HeavyDeco : public Component {
public:
    void SetEffectActive(float level);

    void OnFirstFrame() override;

    static void Describe(auto& d) { d.Field("effects", &HeavyDeco::effects); }

    std::vector<Ref<Object>> effects;

private:
    void OnChangeGameQuality(const EUIEvent& event);
};

/// Each list is hidden at the level of its name and at all lower ones, so `objectsHigh` never shows.
class ObjectLevelControl : public Component {
public:
    void SetLevel(float level);

    void OnFirstFrame() override;

    static void Describe(auto& d) {
        d.Field("objectsHigh", &ObjectLevelControl::objectsHigh);
        d.Field("objectsNormal", &ObjectLevelControl::objectsNormal);
        d.Field("objectsLow", &ObjectLevelControl::objectsLow);
        d.Field("objectsVeryLow", &ObjectLevelControl::objectsVeryLow);
    }

    std::vector<Ref<Object>> objectsHigh, objectsNormal, objectsLow, objectsVeryLow;

private:
    void OnChangeGameQuality(const EUIEvent& event);
};
