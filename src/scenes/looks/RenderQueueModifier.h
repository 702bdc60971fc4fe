// Keeps models drawn just in front of a widget, or just behind it: the library's modifier with the smallest step.
#pragma once

#include "enginekit/drawing/RenderQueueModifier.h"

class RenderQueueModifier : public Zelkin::RenderQueueModifier {
public:
    RenderQueueModifier() { queueOffset = 1; }

    static void Describe(auto& d) {
        d.Field("m_target", &RenderQueueModifier::target);
        d.Field("m_type", &RenderQueueModifier::type);
    }
};
