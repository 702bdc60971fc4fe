// The library's navigator, on a scene's interface root. It keeps a stack of panels above a root panel, blocks input
// while one opens, changes scenes behind a transition and a loading overlay, hosts the toasts, and remembers what it
// did for error reports. templates/Navigation/Root.yaml is a root with all of it. (The game has ui/PopupControl.h
// and scenes/SceneChanger.h instead.)
#pragma once

#include "core/collections/CircularBuffer.h"
#include "engine/time/Async.h"
#include "engine/ui/UiRoot.h"
#include "ui/kit/navigation/UIPanelController.h"
#include "ui/kit/navigation/overlays/LoadingController.h"
#include "ui/kit/navigation/overlays/TranstionController.h"
#include "ui/kit/navigation/toasts/ToastMessage.h"

namespace Zelkin {

class UINavigationController : public Component {
public:
    using Panel = Ref<UIPanelController>;
    using Backdrop = std::optional<PanelBackdropType>;  // none: the panel's own
    using History = CircularBuffer<std::string>;

    static constexpr int STATIC_PANEL_DEPTH_2D = 50;
    static constexpr int DYNAMIC_PANEL_DEPTH_2D = 150;
    static constexpr int STEP_PANEL_DEPTH_2D = 5;
    static constexpr float STEP_PANEL_DEPTH_3D = -600;

    /// The one created last.
    static inline Ref<UINavigationController> instance;

    // Panels. Their types are the names of `PanelTemplates`.

    /// Throws `std::invalid_argument` for a type that has no template.
    Panel PushPanel(const std::string& type, Backdrop backdropType = {});
    /// Behind the loading overlay, which goes when the panel has `started`. Fails without one.
    engine::Async<Panel> PushPanel(const std::string& type, Action onLoadingOpened, Action onLoadingClosed,
                                   Backdrop backdropType = {});
    // What is popped plays no closing, and is destroyed at the end of the frame. The first two throw without a root.
    Panel PopPanel();
    /// From anywhere in the stack; none when it is not there.
    Panel PopPanel(Panel panel);
    /// The popped ones, from the top down.
    std::vector<Panel> PopToPanel(const std::string& type);
    std::vector<Panel> PopToRootPanel();
    /// Pops the top panel; with none to pop, leaves the scene as its record says.
    void GoBack();

    /// The topmost of that type, or with `reverse` the lowest.
    Panel GetPanel(const std::string& type, bool reverse = false) const;
    /// Never in a scene that has a loading overlay.
    bool IsTopPanel(Panel panel) const { return !loadingPanel && panel && panel == topPanel(); }
    Panel topPanel() const { return panels_.empty() ? nullptr : panels_.back(); }
    const std::string& topPanelType() const { return topPanelType_; }
    Panel rootPanel() const { return rootPanel_; }
    /// Any but a static root.
    bool hasOpenedPanel() const;
    Ref<engine::UiRoot> uiRoot() const { return object().Get<engine::UiRoot>(); }

    // Overlays. Those that the scene lacks are skipped.

    void ToggleBlockerPanel(bool isOn);
    bool isOpenedBlocker() const { return isOpenedBlocker_; }
    bool hasBlockerPanel() const { return bool(blockerPanel); }
    Ref<Object> GetBlockerPanel() const { return blockerPanel ? &blockerPanel->object() : nullptr; }
    void ToggleLoadingPanel(bool isOn);
    void OpenLoadingPanel(LoadingState state, Action callback);
    bool hasLoadingPanel() const { return bool(loadingPanel); }
    Ref<LoadingControllerBase> GetLoadingPanel() const { return loadingPanel; }

    // Scenes. Their types are the names of `SceneInfos`; an unknown one leads nowhere. The engine has one way to load
    // a scene, at the end of the frame, so `async` makes no difference.

    void ChangeScene(const std::string& type, bool async) { ChangeScene(type, PanelTemplates::UNKNOWN, async); }
    /// That panel is pushed when the next scene's static root has opened.
    void ChangeScene(const std::string& type, const std::string& panelType, bool async);
    void ChangeScene(const std::string& type, const char* panelType) = delete;  // would pass for a flag
    void ReloadScene(bool async);
    void ChangeSceneToTitle(bool async) { ChangeScene(SceneInfos::instance().titleSceneType, async); }
    // For the new scene's own code to call: when it has started, and when it has set itself up.
    void OnChangeScene();
    void OnInitializedScene(Action callback);
    // Null before the changes that lead there.
    static const SceneInfo* scene() { return memory().currSceneInfo; }
    static const SceneInfo* prevScene() { return memory().prevSceneInfo; }

    // Toasts. A message may be a "@KEY"; without one the template's own text stays.

    void ShowToastMessage(Ref<Object> toastTemplate) { ShowToastMessage("", toastTemplate); }
    void ShowToastMessage(const std::string& templatePath) { ShowToastMessage("", templatePath); }
    void ShowToastMessage(const std::string& message, Ref<Object> toastTemplate);
    void ShowToastMessage(const std::string& message, const std::string& templatePath);
    /// They stay as they are, until the scene ends.
    void ClearToastMessages();

    // Histories: of the scenes, of the panels and overlays, and of both.

    static const History& GetNavigationHistory() { return memory().navigationHistory; }
    static const History& GetSceneHistory() { return memory().sceneHistory; }
    static const History& GetPanelHistory() { return memory().panelHistory; }
    static int GetNavigationHistoryCount() { return GetNavigationHistory().Count(); }
    static int GetSceneHistoryCount() { return GetSceneHistory().Count(); }
    static int GetPanelHistoryCount() { return GetPanelHistory().Count(); }
    static std::string GetNavigationHistoryLog() { return GetNavigationHistory().ToString(); }
    static std::string GetSceneHistoryLog() { return GetSceneHistory().ToString(); }
    static std::string GetPanelHistoryLog() { return GetPanelHistory().ToString(); }

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("isDynamicRoot", &UINavigationController::isDynamicRoot);
        d.Field("rootPanelType", &UINavigationController::rootPanelType);
        d.Field("transtionPanel", &UINavigationController::transtionPanel);
        d.Field("loadingPanel", &UINavigationController::loadingPanel);
        d.Field("blockerPanel", &UINavigationController::blockerPanel);
    }

    bool isDynamicRoot = false;  // the root is pushed by its type; otherwise it is the first panel in the scene
    std::string rootPanelType;
    // Draw panels lie by z first, and the stack comes forward as it grows: give these a z in front of it.
    Ref<TranstionControllerBase> transtionPanel;
    Ref<LoadingControllerBase> loadingPanel;
    Ref<engine::DrawPanel> blockerPanel;

    Listeners<> onBeforeChangeScene;  // hear once

private:
    /// What outlasts the scenes.
    struct Memory {
        const SceneInfo* prevSceneInfo = nullptr;
        const SceneInfo* currSceneInfo = nullptr;
        std::optional<std::string> autoPushPanel;
        History navigationHistory{40}, sceneHistory{10}, panelHistory{20};
    };

    static Memory& memory();
    static void NotePanel(const std::string& entry);

    void SetUpStaticRoot();
    void PushAwaitedPanel();
    void Stack(Panel panel, const std::string& type, int depth, Backdrop backdropType);
    Panel Unstack(Panel panel);
    void ApplyTopConfig(const UIPanelControllerConfig& config);
    void UpdateTop();
    void RequireRoot() const;
    static Routine PushBehindLoading(Ref<UINavigationController> self, std::string type, Action onLoadingOpened,
                                     Action onLoadingClosed, Backdrop backdropType, engine::Async<Panel> pushed);

    bool isLoading() const;
    /// The overlay's report, or at once where the current scene does without it.
    void WithLoading(LoadingState state, Action then);
    void LeaveFor(const SceneInfo& next);
    void LoadScene(const std::string& sceneName);
    void Uncover();

    void BuildToastLayer();
    void EndToast(Ref<ToastMessage> toast);

    std::vector<Panel> panels_;  // the root first
    Panel rootPanel_;
    std::string topPanelType_;
    int dynamicDepth_ = DYNAMIC_PANEL_DEPTH_2D;
    bool isOpenedBlocker_ = false;

    Ref<Object> toastMessageRoot_;
    std::vector<Ref<ToastMessage>> toastMessages_;  // the oldest first
};

}  // namespace Zelkin
