/*
 * Carries a point from one camera's view over to the interface, dispatches an event when a mark
 * comes or goes, and lets an object follow its target on each frame.
 */
#include "ui/ingame/coach/FocusMarks.h"

#include "engine/object/Layers.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "model/G.h"
#include "model/events/EventCreator.h"

Ref<engine::Camera> FocusMarks::GetUICamera() {
    return engine::Camera::OfLayer(engine::Layers::Index("UI"));
}

void FocusMarks::SetPos(Object& mark, const engine::Camera& camera, const Object& point, Vec3 offset) {
    const Vec2 onScreen = camera.WorldToScreen(point.position());
    mark.SetPosition({Vec2(GetUICamera()->ScreenToWorld({onScreen, 0})), mark.position().z});
    // The offset counts in the parent's local units, and the local z ends at 0.
    mark.SetLocalPosition({Vec2(mark.localPosition() + offset), 0});
}

void TutorialFocus::OnEnabled() {
    G.DispatchEvent(EventCreator::EnableTutorialFocus(focusMark, focusType));
}

void TutorialFocus::OnDisabled() {
    G.DispatchEvent(EventCreator::DisableTutorialFocus(focusMark));
}

void Tutorial2DFocus::OnEnabled() {
    // A target that was given wins over the tag, and a found one is kept for later enablings.
    if (!target && !targetTag.empty()) target = engine::Scene::FindWithTag(targetTag);
}

void Tutorial2DFocus::OnFrame() {
    if (target) object().SetPosition(target->position());
}
