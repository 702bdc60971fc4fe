#include "ui/widgets/WidgetUtil.h"

#include "engine/ui/ScrollView.h"

namespace WidgetUtil {

Ref<Object> AddChild(Ref<Object> parent, const Object& original) {
    const Ref<Object> child = original.Instantiate(parent);
    child->SetLocalPosition(Vec3(0));
    child->SetLocalRotation(Quat());
    child->SetLocalScale(Vec3(1));
    if (parent) child->layer = parent->layer;
    return child;
}

void CenterOn(engine::ScrollView& scrollView, Vec3 worldPos) {
    const Vec2 target = scrollView.object().ToLocal(worldPos);
    scrollView.MoveRelative((scrollView.panel().localRect().center() - target) * scrollView.axis());
    scrollView.RestrictWithinBounds(true);
}

void CenterOn(engine::ScrollView& scrollView, const Object& target) {
    CenterOn(scrollView, target.position());
}

void SetText(std::span<const Ref<engine::Label>> labels, const std::string& text) {
    for (const Ref<engine::Label>& label : labels) label->SetText(text);
}

Ref<engine::Button> SetButtonCallback(const Object& parent, std::string_view btnPath, Action callback) {
    const Ref<engine::Button> button = parent.FindChild(btnPath)->Get<engine::Button>();
    button->onClick.Set(std::move(callback));
    return button;
}

}  // namespace WidgetUtil
