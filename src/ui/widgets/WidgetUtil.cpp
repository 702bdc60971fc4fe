/*
 * Places copies of templates in the widget tree and gives buttons, found by path, their action.
 */
#include "ui/widgets/WidgetUtil.h"

namespace WidgetUtil {

Ref<Object> AddChild(Ref<Object> parent, const Object& original) {
    const Ref<Object> child = original.Instantiate(parent);
    child->SetLocalPosition(Vec3(0));
    child->SetLocalRotation(Quat());
    child->SetLocalScale(Vec3(1));
    // Without a parent there is no layer to take over, and the copy keeps its own.
    if (parent) child->layer = parent->layer;
    return child;
}

Ref<engine::Button> SetButtonCallback(const Object& parent, std::string_view btnPath, Action callback) {
    const Ref<engine::Button> button = parent.FindChild(btnPath)->Get<engine::Button>();
    button->onClick.Set(std::move(callback));
    return button;
}

}  // namespace WidgetUtil
