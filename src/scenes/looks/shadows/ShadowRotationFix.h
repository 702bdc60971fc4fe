// Keeps a shadow's object facing straight down, whatever its parent does.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

class ShadowRotationFix : public Component {
public:
    void OnFrame() override { object().SetRotation(engine::AngleAxis(90, engine::Right)); }
};
