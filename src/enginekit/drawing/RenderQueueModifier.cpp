#include "enginekit/drawing/RenderQueueModifier.h"

#include "engine/ui/DrawPanel.h"

namespace Zelkin {

using engine::DrawPanel;

void RenderQueueModifier::OnFirstFrame() {
    renderers_ = object().GetAllBelow<engine::MeshRenderer>();
    painters_ = object().GetAllBelow<engine::Painter>();
    for (const Ref<DrawPanel>& panel : object().GetAllBelow<DrawPanel>()) std::erase(painters_, panel->painter());
}

void RenderQueueModifier::OnFrame() {
    Ref<DrawPanel> panel = target && target->isRunning() ? target->object().GetAbove<DrawPanel>() : nullptr;
    if (!panel || !panel->painter()) return;
    int queue = panel->painter()->renderQueue + (type == RenderType::Front ? queueOffset : -queueOffset);
    if (std::exchange(lastQueue_, queue) == queue) return;

    std::erase(renderers_, nullptr);
    std::erase(painters_, nullptr);
    for (const auto& renderer : renderers_) renderer->OwnMaterial().renderQueue = queue;
    for (const auto& painter : painters_) painter->renderQueue = queue;
}

}  // namespace Zelkin
