// The game's small helpers for widgets.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/kit/helpers/WidgetExtension.h"
#include "ui/kit/helpers/WidgetUtil.h"

namespace WidgetUtil {

/// A copy of the template at its parent's origin, unturned, unscaled and on the parent's layer.
Ref<Object> AddChild(Ref<Object> parent, const Object& original);

using Zelkin::WidgetExtension::SetText;
using Zelkin::WidgetUtil::CenterOn;
using Zelkin::WidgetUtil::ToggleButton;

/// Shows the items up to `idx`, or only that one.
void ToggleItems(const auto& items, int idx, bool onlyOne) {
    Zelkin::SceneObjectExtension::ToggleItems(items, idx, onlyOne);
}

/// Makes the callback all that the button at that path does.
Ref<engine::Button> SetButtonCallback(const Object& parent, std::string_view btnPath, Action callback);

}  // namespace WidgetUtil
