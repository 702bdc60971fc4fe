// The game's small helpers for widgets.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "enginekit/objects/SceneObjectExtension.h"

#include <span>

namespace engine {
class ScrollView;
}

namespace WidgetUtil {

/// A copy of the template at its parent's origin, unturned, unscaled and on the parent's layer.
Ref<Object> AddChild(Ref<Object> parent, const Object& original);

/// At once, and no further than the content reaches.
void CenterOn(engine::ScrollView& scrollView, Vec3 worldPos);
void CenterOn(engine::ScrollView& scrollView, const Object& target);

/// Of two objects or components, shows the first for off and the second for on.
void ToggleButton(const auto& items, bool on) {
    Zelkin::SceneObjectExtension::ToggleItems(items, on ? 1 : 0, true);
}
/// Shows the items up to `idx`, or only that one.
void ToggleItems(const auto& items, int idx, bool onlyOne) {
    Zelkin::SceneObjectExtension::ToggleItems(items, idx, onlyOne);
}

void SetText(std::span<const Ref<engine::Label>> labels, const std::string& text);
/// Makes the callback all that the button at that path does.
Ref<engine::Button> SetButtonCallback(const Object& parent, std::string_view btnPath, Action callback);

}  // namespace WidgetUtil
