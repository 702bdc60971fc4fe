// Toasts appear at the top of the screen, above everything; each new one pushes the older ones down.
#include "enginekit/objects/TemplateUtil.h"
#include "ui/kit/navigation/UINavigationController.h"

namespace Zelkin {
namespace {

// Where an overlay would lie that the scene lacks.
constexpr int AssumedOverlayDepth = 1000;
constexpr float AssumedOverlayZ = -20000;

int DepthOf(Ref<engine::DrawPanel> overlay) {
    return overlay ? overlay->depth : AssumedOverlayDepth;
}

float FrontOf(Ref<engine::DrawPanel> overlay) {
    // The result is never greater than -20000: an overlay at z -500 or none at all gives -20000,
    // while one at -25000 gives -25000.
    return std::min(overlay ? overlay->object().localPosition().z : 0, AssumedOverlayZ);
}

}  // namespace

void UINavigationController::BuildToastLayer() {
    const Ref<engine::DrawPanel> loading = loadingPanel ? loadingPanel->object().Get<engine::DrawPanel>() : nullptr;
    const Ref<Object> layer = Object::Create("_PanelToastMessage", &object());
    toastMessageRoot_ = Object::Create("_Container", layer);
    toastMessageRoot_->layer = layer->layer = object().layer;

    layer->SetLocalPosition({0, 0, std::min(FrontOf(loading), FrontOf(blockerPanel))});  // a depth alone would not do
    const Ref<engine::DrawPanel> panel = layer->Add<engine::DrawPanel>();
    // The higher overlay counts, and a missing one as 1000: with loading at 1200 and no blocker,
    // this is 1210.
    panel->depth = std::max(DepthOf(loading), DepthOf(blockerPanel)) + 10;

    using Side = engine::Anchor::Side;
    toastMessageRoot_->Add<engine::Widget>()->SetAnchor({.left = Side{-50, 0.5f},
                                                         .bottom = Side{-100, 1},
                                                         .right = Side{50, 0.5f},
                                                         .top = Side{0, 1},
                                                         .target = panel});
}

void UINavigationController::ShowToastMessage(const std::string& message, Ref<Object> toastTemplate) {
    if (!toastTemplate) return;
    const Ref<Object> copy = TemplateUtil::Instantiate(toastTemplate, toastMessageRoot_);
    copy->SetLocalRotation(Quat());
    copy->SetLocalScale(Vec3(1));
    copy->SetLocalPosition(toastTemplate->localPosition());
    const Ref<ToastMessage> toast = copy->Get<ToastMessage>();

    // Entries that have become null go first, because the loop below dereferences each one.
    std::erase(toastMessages_, nullptr);
    for (const Ref<ToastMessage>& older : toastMessages_) {
        // The step is the new toast's height, not the older one's: after arrivals of 60 and then
        // 100, the oldest has moved down 160.
        older->object().SetLocalPosition(older->object().localPosition() - engine::Up * toast->height());
    }
    // It joins the list only after the loop, or it would push itself down too.
    toastMessages_.push_back(toast);
    if (!message.empty()) toast->SetMessage(message);
    toast->Show({toast.get(), [self = Ref(this), toast] { self->EndToast(toast); }});
}

void UINavigationController::ShowToastMessage(const std::string& message, const std::string& templatePath) {
    ShowToastMessage(message, TemplateUtil::Load(templatePath));
}

void UINavigationController::ClearToastMessages() {
    // The list is emptied before the first Stop, so the loop walks its own copy whatever happens
    // to the member meanwhile.
    for (const Ref<ToastMessage>& toast : std::exchange(toastMessages_, {})) {
        if (toast) toast->Stop();
    }
}

// The toast is taken by value because Stop drops the stored callback, which holds a reference of
// its own, and the toast is still needed afterwards to destroy its object.
void UINavigationController::EndToast(Ref<ToastMessage> toast) {
    std::erase(toastMessages_, toast);
    toast->Stop();
    toast->object().Destroy();
}

}  // namespace Zelkin
