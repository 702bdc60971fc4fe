// The component at the root of every panel's template. It runs the opening and the closing; a panel adds its widgets,
// an `Init` with its data and what its buttons do:
//
//     void PanelGift::InitPanel() {
//         AddClick(btnClaim, &PanelGift::OnClick_Claim);
//         Listen(PlimboEventType::CHANGE_LANGUAGE, &PanelGift::OnChangeLanguage);
//         BasePanel::InitPanel();
//     }
//     void PanelGift::Close() { DestroyWithTween(); }
//
// A panel is made with its content hidden, shows three frames later, and plays the tweeners on its root and its direct
// children. Closing begins three frames after it is asked for and plays them backwards. Input is blocked during both.
#pragma once

#include "Common.h"
#include "constants/PopupType.h"
#include "engine/ui/Button.h"
#include "engine/ui/DefaultWidgets.h"
#include "engine/ui/Tweener.h"
#include "engine/ui/UiRect.h"
#include "model/events/EventDispatcher.h"
#include "ui/PopupDepthControl.h"

#include <memory>
#include <string>
#include <vector>

class BasePanel : public Component {
public:
    /// Whoever makes the panel calls this next.
    void Initialize() { InitPanel(); }

    /// The wish to close, from a button or the back key. A panel grants it with one of the two below.
    virtual void Close() {}
    // However often these are called, the panel closes once. An opening that is still playing ends first.
    void DestroyWithTween();
    void DestroyWithoutTween();

    // For the depth stack, while a whole-screen panel comes and goes above this one.
    virtual void Show();
    virtual void Hide();
    /// Draws the panel's data again.
    virtual void Refresh() {}

    /// The frames' cross calls this.
    virtual void OnClick_Close() { Close(); }

    // These go on while the panel is hidden, and are dropped once it is destroyed.
    void DoAfterOneFrame(Action action) { DoAfterDelay(std::move(action), 1); }
    void DoAfterTwoFrame(Action action) { DoAfterDelay(std::move(action), 2); }
    void DoAfterThreeFrame(Action action) { DoAfterDelay(std::move(action), 3); }
    engine::RoutineHandle DoAfterDelay(Action action, int frame);
    /// At once, or within 0.1 seconds of the opening's end.
    void DoAfterTweenCompleted(Action action);

    /// The opening is over.
    bool isTweenCompleted() const { return isTweenCompleted_; }
    bool isClosing() const { return isClosing_; }
    /// In the events "opened …" and "closed …" that scripts wait for: its type, or else its object's name.
    std::string eventName() const;

    /// A field that the template has not laid out gets a plain widget. An empty `field:` says that there is none.
    static constexpr auto MakeMissingLink = engine::MakeDefaultWidget;
    static void Describe(auto& d) { d.Operation("OnClick_Close", &BasePanel::OnClick_Close); }

    TYPE_POPUP popupType = TYPE_POPUP::none;  // error panels and notices have none
    Action OnClosePanel;                      // runs once, at the end of the closing
    bool destroy = true;                      // otherwise closing only switches it off, and it can open again

    // The depth stack fills these in.
    std::shared_ptr<PopupDepthControl::PopupInfo> popupInfo;
    PopupDepthControl::Hook onDestroy, onEndOpening, onStartClosing;

protected:
    /// Hides the content and begins the opening. An override wires its buttons first, then calls this.
    virtual void InitPanel();
    /// Just before the content shows, unless the panel opens by itself with tweens.
    virtual void BeforeLazyStart() {}
    /// The end of the opening. An override calls this first.
    virtual void LazyStart();
    /// The end of the closing.
    virtual void LazyDestroy();

    /// The opening of a panel without `autoStartTween`, for its `Init` to call.
    void StartTweenDelay(Action doBeforeTweenStart = {});
    void StartWithoutTweenDelay();
    void SetActiveChildren();
    void OnCompleteTween();

    /// Makes the method all that the button does. Nothing for a button that the layout lacks.
    template <class Panel>
    void AddClick(const Ref<engine::Button>& button, void (Panel::*method)()) {
        if (button) button->onClick.Set({static_cast<Panel*>(this), method});
    }
    /// Hears the scene's events of that type until the panel has closed.
    template <class Panel, class Payload>
    void Listen(PlimboEventType type, void (Panel::*method)(const Payload&));

    bool autoStartTween = true;
    std::vector<Ref<engine::Tweener>> tweens;  // the opening's, longest first

private:
    void HideChildren();
    void CollectTweens();
    void PlayOpeningTweens();
    void EndOpening();
    void AskToClose(bool withTween);
    void BeginClosing(bool withTween);

    struct Faded {
        Ref<engine::UiRect> rect;
        float alpha;
    };
    std::vector<Faded> childOriginAlphas_;
    std::vector<Ref<Object>> visiableChild_;  // the children that wait, switched off, for the opening

    std::vector<Action> unlisten_;
    engine::RoutineHandle opening_;  // the wait for its next step
    bool isTweenCompleted_ = false;
    bool isPlayingOpening_ = false;
    bool isAskedToClose_ = false;  // until the next opening
    bool isClosing_ = false;
};

template <class Panel, class Payload>
void BasePanel::Listen(PlimboEventType type, void (Panel::*method)(const Payload&)) {
    if (!EventDispatcher::OfScene()) return;
    const EventDispatcher::Listener<Payload> listener{static_cast<Panel*>(this), method};
    EventDispatcher::OfScene()->AddEventListener(type, listener);
    unlisten_.push_back([type, listener] {
        if (EventDispatcher::OfScene()) EventDispatcher::OfScene()->RemoveEventListener(type, listener);
    });
}
