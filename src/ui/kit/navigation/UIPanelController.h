// The root component of every panel that a `UINavigationController` stacks. A frame after it is first active it opens,
// by playing the tweeners of its direct children; it closes by playing them backwards, and is then popped. Both end
// when the *first* of those tweeners does. (The game's own panels build on ui/BasePanel.h.)
//
//     Zelkin.UIPanelController: {uiPanel: ., config: {backdropType: Gray, deactivateOnStart: true}}
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Tweener.h"
#include "enginekit/drawing/RenderQueueModifier.h"
#include "enginekit/tasks/Task.h"
#include "ui/kit/navigation/BackButtonController.h"
#include "ui/kit/navigation/NavigationTables.h"

namespace Zelkin {

class UINavigationController;

struct UIPanelControllerConfig {
    static void Describe(auto& d) {
        d.Field("isWholePopup", &UIPanelControllerConfig::isWholePopup);
        d.Field("fixChildPanelDepth", &UIPanelControllerConfig::fixChildPanelDepth);
        d.Field("hidePreviousPanels", &UIPanelControllerConfig::hidePreviousPanels);
        d.Field("alwaysShow", &UIPanelControllerConfig::alwaysShow);
        d.Field("backdropType", &UIPanelControllerConfig::backdropType);
        d.Field("fixBackdropSize", &UIPanelControllerConfig::fixBackdropSize);
        d.Field("manuallyStart", &UIPanelControllerConfig::manuallyStart);
        d.Field("deactivateOnStart", &UIPanelControllerConfig::deactivateOnStart);
        d.Field("reuseable", &UIPanelControllerConfig::reuseable);
    }

    bool isWholePopup = true;         // for the game to read, as is `reuseable`
    bool fixChildPanelDepth = false;  // draw panels inside it, such as lists, keep their depth relative to its own
    bool hidePreviousPanels = false;  // while this one is on top
    bool alwaysShow = false;          // whatever is on top
    PanelBackdropType backdropType = PanelBackdropType::None;
    bool fixBackdropSize = false;    // to that of the backdrop's box collider
    bool manuallyStart = false;      // waits for `Open`
    bool deactivateOnStart = false;  // is unseen until it opens
    bool reuseable = false;
};

class UIPanelController : public Component, public IBackButtonTarget {
public:
    static constexpr int BACKDROP_DEPTH_2D = -1;
    static constexpr float BACKDROP_DEPTH_3D = 100;

    // Each of these two acts once in a panel's life.
    void Open();
    void Close(bool closeImmediate);
    void Show();
    void Hide();
    /// Makes the callback all that a click on the backdrop does, or else a press. Nothing without a backdrop.
    void CatchFallThroughTouchEvent(Action callback, bool onClick);

    bool isOpenning() const { return isOpenning_; }  // stays true
    bool isOpened() const { return isOpened_; }
    bool isClosing() const { return isClosing_; }
    bool isClosed() const { return isClosed_; }
    bool willDispose() const { return isClosing_ || isDestroyed_; }
    /// A push with the loading overlay keeps that up until this is true. For a panel that has more to wait for than
    /// its opening.
    virtual bool started() const { return isOpened_; }

    bool CanGoBack() override { return true; }
    void GoBack() override { Close(false); }
    virtual std::string GetPanelDescription() const { return ""; }

    // For the navigation.
    void OnPanelPushed(std::string panelType, Ref<UINavigationController> navigationController, int panelDepth,
                       float panelZ, std::optional<PanelBackdropType> backdropType = {});
    /// A panel knows its own configuration by its address.
    void ApplyTopPanelConfig(const UIPanelControllerConfig& topPanelConfig);
    virtual void OnBecameTopPanel() {}
    const UIPanelControllerConfig& GetConfig() const { return config; }
    const std::string& GetPanelType() const { return panelType_; }
    int panelDepth() const { return panelDepth_; }
    Ref<UINavigationController> navigationController() const { return navigationController_; }

    void SetBackdrop(PanelBackdropType type);
    /// Only puts it behind the panel's content.
    void SetBackdrop(Object& backdrop, bool checkRenderQueueModifiers);
    static void FixBackdropSize(Object& backdrop);
    /// The draw panels below it move along.
    static void SetDepth(engine::DrawPanel& panel, int depth);
    /// After so many ends of a frame.
    static Task StartAfterDelay(Action handle, int frame) { return Task(DoAfterDelay(std::move(handle), frame)); }
    static Routine DoAfterDelay(Action handle, int frame);

    // A class that overrides these calls them too.
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

    static void Describe(auto& d) {
        d.Field("uiPanel", &UIPanelController::uiPanel);
        d.Field("config", &UIPanelController::config);
        d.Field("renderQueueModifiers", &UIPanelController::renderQueueModifiers);
        d.Field("autoHideTargets", &UIPanelController::autoHideTargets);
        d.Operation("GoBack", &UIPanelController::GoBack);
    }

    Ref<engine::DrawPanel> uiPanel;
    UIPanelControllerConfig config;
    std::vector<Ref<RenderQueueModifier>> renderQueueModifiers;  // are given the backdrop
    std::vector<Ref<Object>> autoHideTargets;                    // are off while another panel is on top

    Listeners<> onStart;            // it has opened
    Listeners<> onClose, onClosed;  // it has been popped; in this order

protected:
    // The life of a panel, in order.
    virtual void Prepare();
    virtual void OnAwake() {}
    virtual void OnBeforeOpenning() {}
    virtual void OnStart() {}
    virtual void OnBeforeClosing() {}
    virtual void OnClose() {}
    virtual void OnAfterClosing();

    // At every change of the top panel: the first three for that one, the others for those below it.
    virtual void BeforeShow(bool visible);
    virtual void OnShow(bool /*stateChanged*/) {}
    virtual void AfterShow(bool /*visible*/) {}
    virtual void BeforeHide(bool visible);
    virtual void OnHide(bool /*stateChanged*/) {}
    virtual void AfterHide(bool /*visible*/) {}

    Ref<engine::Widget> backdropWidget;
    Ref<engine::Button> backdropTouch;

private:
    struct HiddenRect {
        Ref<engine::UiRect> rect;
        float originAlpha;
    };

    void DoOpen();
    void FinishOpening();
    void FinishClosing();
    /// Makes the action what the first tweener's end does for this panel.
    void AwaitTweener(Action action);
    void OnTweenerFinished() { std::exchange(afterTweener_, {})(); }

    std::string panelType_;
    Ref<UINavigationController> navigationController_;
    int panelDepth_ = 0;

    std::vector<Ref<Object>> visiableChildren_;
    std::vector<Ref<engine::Tweener>> panelTweeners_;
    std::vector<HiddenRect> uiRects_;
    std::vector<Ref<Object>> disabledTargets_;
    Task openningTask_;
    Action afterTweener_;

    bool isOpenning_ = false;
    bool isOpened_ = false;
    bool isClosing_ = false;
    bool isClosed_ = false;
    bool isDestroyed_ = false;
};

}  // namespace Zelkin
