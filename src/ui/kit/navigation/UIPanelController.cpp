/*
 * Takes a panel from creation to removal by way of the tweeners on its direct children. Creation
 * gathers those tweeners and may blank the panel; the first frame then schedules the opening, and
 * closing plays the same tweeners in reverse. Either phase parks its last step in afterTweener_,
 * which the end of the first tweener runs, so a close that begins mid-opening replaces the
 * opening's last step. The state flags only go from false to true, so a panel can't be opened
 * twice. Changes of the top panel arrive separately and switch the object or its autoHideTargets.
 */
#include "ui/kit/navigation/UIPanelController.h"

#include "engine/physics/Collider.h"
#include "engine/ui/Sprite.h"
#include "ui/kit/helpers/WidgetUtil.h"
#include "ui/kit/navigation/UINavigationController.h"
#include "ui/widgets/WidgetUtil.h"

namespace Zelkin {

void UIPanelController::Open() {
    if (std::exchange(isOpenning_, true) || isClosing_) return;
    openningTask_ = StartAfterDelay({this, &UIPanelController::DoOpen}, 1);
}

void UIPanelController::DoOpen() {
    if (config.deactivateOnStart) {
        for (const auto& [rect, originAlpha] : uiRects_) rect->SetAlpha(originAlpha);
        // The loop walks a copy, since waking a child may run code that closes this panel, and
        // FinishClosing clears the list.
        for (const Ref<Object>& child : std::vector(visiableChildren_)) child->SetActive(true);
    }
    OnBeforeOpenning();
    // OnBeforeOpenning may itself have called Close, and then the tweeners must not be played
    // forward.
    if (isClosing_) return;
    if (panelTweeners_.empty()) return FinishOpening();
    for (const Ref<engine::Tweener>& tweener : panelTweeners_) {
        tweener->ResetToBeginning();
        tweener->PlayForward();
    }
    AwaitTweener({this, &UIPanelController::FinishOpening});
}

void UIPanelController::FinishOpening() {
    if (navigationController_) navigationController_->ToggleBlockerPanel(false);
    OnStart();
    onStart.Notify();
    // This is set last, so started() is still false while OnStart and the onStart listeners run.
    isOpened_ = true;
}

void UIPanelController::Close(bool closeImmediate) {
    isDestroyed_ = true;
    // A second call ends here even with closeImmediate, so it can't cut short a closing that is
    // already playing.
    if (std::exchange(isClosing_, true)) return;
    openningTask_.Stop();
    OnBeforeClosing();
    // A tweener that is switched off with its object would never end.
    const bool canPlay = !panelTweeners_.empty() && panelTweeners_.front()->object().activeInHierarchy();
    if (closeImmediate || !canPlay) return FinishClosing();
    for (const Ref<engine::Tweener>& tweener : panelTweeners_) tweener->PlayReverse();
    AwaitTweener({this, &UIPanelController::FinishClosing});
}

void UIPanelController::FinishClosing() {
    // An immediate close during the opening leaves FinishOpening waiting here; without this, the
    // tweener's end would still run it.
    afterTweener_ = {};
    OnClose();
    visiableChildren_.clear();
    panelTweeners_.clear();
    uiRects_.clear();
    backdropWidget = {};
    backdropTouch = {};
    if (navigationController_) navigationController_->PopPanel(this);
    onClose.Notify();
    // Listeners hear of the close before OnAfterClosing clears them, and isClosed_ is still false
    // at that point.
    onClosed.Notify();
    OnAfterClosing();
    isClosed_ = true;
}

void UIPanelController::AwaitTweener(Action action) {
    // Needs at least one tweener; DoOpen and Close both check for that before they call it.
    afterTweener_ = std::move(action);
    panelTweeners_.front()->onFinished.Add({this, &UIPanelController::OnTweenerFinished});
}

void UIPanelController::OnAfterClosing() {
    onStart.Clear();
    onClose.Clear();
    onClosed.Clear();
}

void UIPanelController::Show() {
    // Read before the switch, so OnShow runs in any case but learns whether the panel was hidden
    // until now.
    const bool changes = !object().activeSelf();
    object().SetActive(true);
    OnShow(changes);
}

void UIPanelController::Hide() {
    if (config.alwaysShow) return;
    const bool changes = object().activeSelf();
    object().SetActive(false);
    OnHide(changes);
}

void UIPanelController::ApplyTopPanelConfig(const UIPanelControllerConfig& topPanelConfig) {
    if (&topPanelConfig == &config) {
        BeforeShow(object().activeSelf());
        Show();
        AfterShow(object().activeSelf());
    } else {
        // This runs even if the top panel leaves the others visible, so autoHideTargets go off
        // either way.
        BeforeHide(object().activeSelf());
        if (topPanelConfig.hidePreviousPanels) Hide();
        AfterHide(object().activeSelf());
    }
}

void UIPanelController::BeforeShow(bool) {
    for (const Ref<Object>& target : std::exchange(disabledTargets_, {})) {
        if (target) target->SetActive(true);
    }
}

void UIPanelController::BeforeHide(bool) {
    // A list that is not empty means the targets are already off, as when a third panel covers the
    // second, and it must stay as it is until BeforeShow.
    if (!disabledTargets_.empty()) return;
    for (const Ref<Object>& target : autoHideTargets) {
        // Targets that were already off are not noted, so BeforeShow won't switch them on.
        if (!target || !target->activeSelf()) continue;
        disabledTargets_.push_back(target);
        target->SetActive(false);
    }
}

void UIPanelController::OnPanelPushed(std::string panelType, Ref<UINavigationController> navigationController,
                                      int panelDepth, float panelZ, std::optional<PanelBackdropType> backdropType) {
    panelType_ = std::move(panelType);
    navigationController_ = navigationController;
    panelDepth_ = panelDepth;
    // Must come before the next line, because the shift is measured from the old depth: going from
    // 5 to 40 moves an inner list from 7 to 42.
    if (config.fixChildPanelDepth) SetDepth(*uiPanel, panelDepth);
    uiPanel->depth = panelDepth;
    object().SetLocalPosition(engine::WithZ(object().localPosition(), panelZ));
    SetBackdrop(backdropType.value_or(config.backdropType));
    navigationController->ToggleBlockerPanel(true);
}

void UIPanelController::SetDepth(engine::DrawPanel& panel, int depth) {
    const int shift = depth - panel.depth;
    for (const auto& each : panel.object().GetAllBelow<engine::DrawPanel>(engine::Among::all)) each->depth += shift;
}

void UIPanelController::SetBackdrop(PanelBackdropType type) {
    const Ref<Object> original = type == PanelBackdropType::None ? nullptr : PanelBackdropTemplates::instance()[type];
    if (!original) return;
    const Ref<Object> backdrop = ::WidgetUtil::AddChild(&object(), *original);
    backdropWidget = backdrop->Get<engine::Widget>();
    backdropTouch = backdrop->Get<engine::Button>();
    backdropWidget->AnchorTo(uiPanel, -10, -10, 10, 10);
    SetBackdrop(*backdrop, true);
    if (config.fixBackdropSize) FixBackdropSize(*backdrop);

    for (int index = 0; const Ref<RenderQueueModifier>& modifier : renderQueueModifiers) {
        // A null entry is logged and skipped; the index counts it too, so it matches the position
        // in the list.
        modifier ? modifier->SetTarget(backdropWidget) : Log::Warn("renderQueueModifiers[{0}] is NULL", index);
        ++index;
    }
}

void UIPanelController::SetBackdrop(Object& backdrop, bool) {
    backdrop.Get<engine::Widget>()->depth = BACKDROP_DEPTH_2D;
    backdrop.SetLocalPosition(engine::WithZ(backdrop.localPosition(), BACKDROP_DEPTH_3D));
}

void UIPanelController::FixBackdropSize(Object& backdrop) {
    if (const auto box = backdrop.Get<engine::BoxCollider>()) backdrop.Get<engine::Widget>()->SetSize(box->size());
}

void UIPanelController::CatchFallThroughTouchEvent(Action callback, bool onClick) {
    if (!backdropTouch) return;
    if (onClick) return backdropTouch->onClick.Set(std::move(callback));
    if (!callback) return backdropTouch->onPress.Clear();
    // onPress reports both the press and the release, and only the press may reach the callback.
    backdropTouch->onPress.Set([callback](bool isDown) {
        if (isDown) callback();
    });
}

Routine UIPanelController::DoAfterDelay(Action handle, int frame) {
    for (int i = 0; i < frame; ++i) co_await engine::EndOfFrame();
    handle();
}

void UIPanelController::OnCreated() {
    Prepare();
    OnAwake();
}

void UIPanelController::Prepare() {
    for (const Ref<Object>& child : object().children()) {
        // Children that start inactive are left out, so opening neither wakes them nor plays their
        // tweeners.
        if (!child->activeSelf()) continue;
        visiableChildren_.push_back(child);
        if (const Ref<engine::Tweener> tweener = child->Get<engine::Tweener>()) panelTweeners_.push_back(tweener);
        if (config.deactivateOnStart) child->SetActive(false);
    }
    if (!config.deactivateOnStart) return;
    for (const Ref<engine::UiRect>& rect : WidgetUtil::GetUIRects(object())) {
        // The alpha is noted before it is zeroed, so DoOpen can bring a rect of 0.6 back to 0.6.
        uiRects_.push_back({rect, rect->alpha()});
        rect->SetAlpha(0);
    }
}

void UIPanelController::OnFirstFrame() {
    if (!config.manuallyStart) Open();
}

void UIPanelController::OnDestroyed() {
    isDestroyed_ = true;
    openningTask_.Stop();
}

}  // namespace Zelkin
