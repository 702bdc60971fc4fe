// Gives the camera beside it a part of the screen, once, by the first rule of settings/ViewportConfig.yaml that names
// the screen's exact size.
#pragma once

#include "Common.h"
#include "engine/math/Shapes.h"
#include "engine/object/Component.h"
#include "enginekit/objects/SingletonSO.h"

#include <optional>

namespace Zelkin {

NAMED_ENUM(ViewportOrientation, Both, Portrait, Landscape);

struct ViewportRule {
    /// In shares of the screen; none when the rule is for another.
    std::optional<engine::Rect> ViewportOn(Vec2 screen) const;

    static void Describe(auto& d) {
        d.Field("name", &ViewportRule::name);
        d.Field("width", &ViewportRule::width);
        d.Field("height", &ViewportRule::height);
        d.Field("orientation", &ViewportRule::orientation);
        d.Field("offset", &ViewportRule::offset);
        d.Field("isScale", &ViewportRule::isScale);
    }

    std::string name;
    float width = 0, height = 0;                                  // of the screen
    ViewportOrientation orientation = ViewportOrientation::Both;  // this one also fits the screen on its side
    engine::Rect offset;                                          // pixels from the upper left corner,
    bool isScale = false;                                         // or else shares from the lower left one
};

struct ViewportConfig : SingletonSO<ViewportConfig> {
    static void Describe(auto& d) { d.Field("rules", &ViewportConfig::rules); }

    std::vector<ViewportRule> rules;
};

class CameraViewport : public Component {
public:
    void OnCreated() override;
};

}  // namespace Zelkin
