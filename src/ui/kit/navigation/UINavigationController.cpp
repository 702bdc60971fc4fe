// The stack of panels and its overlays. The scenes and the toasts have files of their own beside this one.
#include "ui/kit/navigation/UINavigationController.h"

#include "engine/platform/App.h"
#include "ui/widgets/WidgetUtil.h"

namespace Zelkin {
namespace {

constexpr char NoRootPanel[] = "No root panel found.";

/// And for one frame more.
Routine FramesUntil(std::function<bool()> condition) {
    while (!condition()) co_await engine::EndOfFrame();
    // A condition that holds from the outset therefore still costs a frame.
    co_await engine::EndOfFrame();
}

}  // namespace

void UINavigationController::OnCreated() {
    instance = this;
    if (isDynamicRoot) {
        // With no root yet, the first panel pushed becomes the root. It takes its depth from the
        // dynamic count: 150 + 5 = 155.
        PushPanel(rootPanelType);
    } else {
        SetUpStaticRoot();
    }
    BuildToastLayer();
}

void UINavigationController::SetUpStaticRoot() {
    rootPanel_ = object().GetBelow<UIPanelController>();
    if (!rootPanel_) throw engine::MissingObject(NoRootPanel);
    NotePanel("+$" + rootPanel_->object().name);
    // The static root gets the depth 50 + 5 = 55 and leaves the dynamic count alone, so the first
    // panel pushed above it still gets 155.
    Stack(rootPanel_, PanelTemplates::STATIC, STATIC_PANEL_DEPTH_2D + STEP_PANEL_DEPTH_2D, {});
    if (!memory().autoPushPanel) return;
    // The overlay hides the bare root until its start pushes the panel that the last scene asked
    // for.
    ToggleLoadingPanel(true);
    rootPanel_->onStart.Add({this, &UINavigationController::PushAwaitedPanel});
}

void UINavigationController::PushAwaitedPanel() {
    // The request is emptied before the push, so that one that fails is not tried again in the
    // next scene.
    if (const auto type = std::exchange(memory().autoPushPanel, {})) engine::Guarded([&] { PushPanel(*type); });
    // An overlay that the scene is closing goes by itself. Switched off now, it would never report to the scene.
    if (!isLoading() || loadingPanel->state() != LoadingState::Closing) ToggleLoadingPanel(false);
}

Ref<UIPanelController> UINavigationController::PushPanel(const std::string& type, Backdrop backdropType) {
    const PanelTemplate* record = PanelTemplates::instance()[type];
    // Checked before anything changes: an unknown type leaves the stack, the depth and the top
    // type as they were.
    if (!record) throw std::invalid_argument(fmt::format("there is no panel of the type '{}'", type));
    topPanelType_ = type;
    const Panel panel = ::WidgetUtil::AddChild(&object(), record->template_->object())->Get<UIPanelController>();
    if (!rootPanel_) rootPanel_ = panel;
    // The new panel is not in the stack yet, so this reaches only those below it; the next line
    // gives the panel its own config.
    ApplyTopConfig(panel->GetConfig());
    panel->ApplyTopPanelConfig(panel->GetConfig());
    NotePanel("+" + type);
    Stack(panel, type, dynamicDepth_ += STEP_PANEL_DEPTH_2D, backdropType);
    return panel;
}

engine::Async<Ref<UIPanelController>> UINavigationController::PushPanel(const std::string& type, Action onLoadingOpened,
                                                                        Action onLoadingClosed, Backdrop backdropType) {
    const engine::Async<Panel> pushed;
    engine::Routines::Start(PushBehindLoading(this, type, onLoadingOpened, onLoadingClosed, backdropType, pushed));
    return pushed;
}

// It is not the controller's own routine, so that whoever waits also hears when the scene ends first.
Routine UINavigationController::PushBehindLoading(Ref<UINavigationController> self, std::string type,
                                                  Action onLoadingOpened, Action onLoadingClosed, Backdrop backdropType,
                                                  engine::Async<Panel> pushed) {
    // Whatever fails in here, a callback included, ends in the catch, so that whoever waits for
    // `pushed` gets an answer. A panel that is already pushed by then stays on the stack.
    try {
        self->OpenLoadingPanel(LoadingState::Opening, {});
        co_await FramesUntil([self] { return self->loadingPanel->state() == LoadingState::Opened; });
        onLoadingOpened();
        const Panel panel = self->PushPanel(type, backdropType);
        // The overlay may only begin to close once the panel has both opened and started, or it
        // would uncover a panel that is not ready.
        co_await FramesUntil([panel] { return panel->isOpened() && panel->started(); });
        self->OpenLoadingPanel(LoadingState::Closing, {});
        co_await FramesUntil([self] { return self->loadingPanel->state() == LoadingState::Closed; });
        self->ToggleLoadingPanel(false);
        onLoadingClosed();
        pushed.Complete(panel);
    } catch (...) {
        // The scene may have ended during a wait, so `self` is tested first. If it is still there,
        // an overlay left on would go on covering the scene.
        if (self && self->isLoading()) self->ToggleLoadingPanel(false);
        pushed.Fail(std::current_exception());
    }
}

Ref<UIPanelController> UINavigationController::PopPanel() {
    RequireRoot();
    const Panel popped = Unstack(topPanel());
    // Gives back the step that the push took, so that the next panel gets the depth of the one
    // popped.
    dynamicDepth_ -= STEP_PANEL_DEPTH_2D;
    UpdateTop();
    return popped;
}

Ref<UIPanelController> UINavigationController::PopPanel(Panel panel) {
    RequireRoot();
    if (panel == topPanel()) return PopPanel();
    // Taken from below the top, a panel leaves the depth count as it is: with 155, 160 and 165,
    // removing 160 makes the next push 170, still above 165. The top has not changed either, so it
    // needs no update.
    return std::ranges::count(panels_, panel) > 0 ? Unstack(panel) : nullptr;
}

std::vector<Ref<UIPanelController>> UINavigationController::PopToPanel(const std::string& type) {
    std::vector<Panel> popped;
    // The panel of that type stays. If the stack has none, the loop runs until the stack is empty,
    // root included.
    while (!panels_.empty() && topPanel()->GetPanelType() != type) {
        popped.push_back(Unstack(topPanel()));
        dynamicDepth_ -= STEP_PANEL_DEPTH_2D;
    }
    UpdateTop();
    return popped;
}

std::vector<Ref<UIPanelController>> UINavigationController::PopToRootPanel() {
    std::vector<Panel> popped;
    while (panels_.size() > 1) popped.push_back(Unstack(topPanel()));
    dynamicDepth_ = DYNAMIC_PANEL_DEPTH_2D;
    UpdateTop();
    return popped;
}

void UINavigationController::GoBack() {
    // While a panel is opening behind the blocker, going back is ignored altogether.
    if (isOpenedBlocker_) return;
    if (hasOpenedPanel()) {
        // A top panel that refuses, or an overlay at work, ends the matter here: the scene is not
        // left in its place.
        if (!isLoading() && topPanel()->CanGoBack()) PopPanel();
    } else if (const SceneInfo* current = scene()) {
        if (!current->canGoBack) return engine::App::Get().Quit();
        // A scene that uses the loading overlay does not leave while that is still busy, so a
        // second press cannot start another change.
        if (!current->useLoading || !isLoading()) ChangeScene(current->backScene, false);
    }
}

Ref<UIPanelController> UINavigationController::GetPanel(const std::string& type, bool reverse) const {
    Panel found;
    for (const Panel& panel : panels_) {
        // The walk goes from the root upwards. Each match replaces the one before, which leaves
        // the topmost; `reverse` keeps the first match instead.
        if (panel->GetPanelType() == type && !(reverse && found)) found = panel;
    }
    return found;
}

bool UINavigationController::hasOpenedPanel() const {
    return std::ranges::any_of(panels_,
                               [](const Panel& each) { return each->GetPanelType() != PanelTemplates::STATIC; });
}

void UINavigationController::Stack(Panel panel, const std::string& type, int depth, Backdrop backdropType) {
    panels_.push_back(panel);
    // The panel is counted already, so the root stands at z -600, the second panel at -1200, and
    // so on forward.
    panel->OnPanelPushed(type, this, depth, panels_.size() * STEP_PANEL_DEPTH_3D, backdropType);
    panel->OnBecameTopPanel();
}

Ref<UIPanelController> UINavigationController::Unstack(Panel panel) {
    // It leaves the stack before the blocker is looked at, or it could count as a panel that is
    // still opening.
    std::erase(panels_, panel);
    NotePanel("-" + panel->GetPanelType());
    panel->object().Destroy();
    // A panel that goes before it has opened cannot take the blocker away any more, and neither can a hidden one.
    const auto isOpening = [](const Panel& each) { return !each->isOpened() && each->object().activeSelf(); };
    if (isOpenedBlocker_ && std::ranges::none_of(panels_, isOpening)) ToggleBlockerPanel(false);
    return panel;
}

void UINavigationController::ApplyTopConfig(const UIPanelControllerConfig& config) {
    // The loop runs over a copy, from the top down, so that it stays valid even if a panel changes
    // the stack in response.
    for (const Panel& panel : std::vector(panels_.rbegin(), panels_.rend())) panel->ApplyTopPanelConfig(config);
}

void UINavigationController::UpdateTop() {
    const Panel top = topPanel();
    // After the last panel has gone there is nothing to tell, and `topPanelType_` keeps its old
    // value.
    if (!top) return;
    topPanelType_ = top->GetPanelType();
    ApplyTopConfig(top->GetConfig());
    top->OnBecameTopPanel();
}

void UINavigationController::RequireRoot() const {
    if (!rootPanel_ || panels_.empty()) throw engine::MissingObject(NoRootPanel);
}

void UINavigationController::ToggleBlockerPanel(bool isOn) {
    // The flag stays off in a scene without a blocker, since otherwise `GoBack` would wait for an
    // overlay that does not exist.
    if (!blockerPanel) return;
    isOpenedBlocker_ = isOn;
    blockerPanel->object().SetActive(isOn);
    NotePanel(isOn ? "+CommonBlocker" : "-CommonBlocker");
}

void UINavigationController::ToggleLoadingPanel(bool isOn) {
    if (!loadingPanel) return;
    if (isOn) return OpenLoadingPanel(LoadingState::Opening, {});
    loadingPanel->object().SetActive(false);
    NotePanel("-CommonLoading");
}

void UINavigationController::OpenLoadingPanel(LoadingState state, Action callback) {
    // Without an overlay the callback runs at once, so that what hangs on it still happens.
    if (!loadingPanel) return callback();
    loadingPanel->object().SetActive(true);
    loadingPanel->Init(state, std::move(callback));
    // Closing is noted like opening, so a push behind the overlay leaves two of these entries
    // before its "-CommonLoading".
    NotePanel("+CommonLoading");
}

// An overlay that was simply switched off has never reached `Closed`.
bool UINavigationController::isLoading() const {
    return loadingPanel && loadingPanel->object().activeSelf() && loadingPanel->state() != LoadingState::Closed;
}

UINavigationController::Memory& UINavigationController::memory() {
    return engine::PerSession<Memory>();
}

void UINavigationController::NotePanel(const std::string& entry) {
    // The prefix tells panels apart in the joint history: "+Shop" stands there as "PNL:+Shop", and
    // without the prefix in the panels' own.
    memory().navigationHistory.Add("PNL:" + entry);
    memory().panelHistory.Add(entry);
}

}  // namespace Zelkin
