// Keeps the models and particles of a panel drawn in front of a widget, or behind it. It follows those that are active
// at and below its object at its first frame.
#pragma once

#include "Common.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Painter.h"
#include "engine/ui/Widget.h"

namespace Zelkin {

class RenderQueueModifier : public Component {
public:
    NESTED_NAMED_ENUM(RenderType, Front, Back);

    void SetTarget(Ref<engine::Widget> widget) { target = widget; }

    void OnFirstFrame() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("target", &RenderQueueModifier::target);
        d.Field("type", &RenderQueueModifier::type);
        d.Field("queueOffset", &RenderQueueModifier::queueOffset);
    }

    Ref<engine::Widget> target;
    RenderType type = RenderType::Front;
    int queueOffset = 1000;

private:
    std::vector<Ref<engine::MeshRenderer>> renderers_;
    std::vector<Ref<engine::Painter>> painters_;
    int lastQueue_ = 0;
};

}  // namespace Zelkin
