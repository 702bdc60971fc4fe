/*
 * Takes a panel through opening and closing. InitPanel hides the children and collects the tweens;
 * some frames later the panel joins the stack of PopupControl, shows its children and plays the
 * tweens, and EndOpening leads to LazyStart. Closing runs from AskToClose through BeginClosing to
 * LazyDestroy. The block screen is raised when either phase begins and taken down by LazyStart or
 * LazyDestroy, so a path that skips these would leave it up.
 */
#include "ui/BasePanel.h"

#include "engine/base/EventLog.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "ui/PopupControl.h"

#include <algorithm>

using engine::Tweener;

void BasePanel::DestroyWithTween() {
    AskToClose(true);
}

void BasePanel::DestroyWithoutTween() {
    AskToClose(false);
}

void BasePanel::Show() {
    object().SetActive(true);
    Refresh();
}

void BasePanel::Hide() {
    object().SetActive(false);
}

// With a frame count of zero or less the action runs at once, and the handle returned is empty.
engine::RoutineHandle BasePanel::DoAfterDelay(Action action, int frame) {
    if (frame > 0) return engine::Routines::After(engine::Frames(frame), {this, [action] { action(); }});
    action();
    return {};
}

// Asks again every 0.1 seconds until the opening has ended. It gives up, without running the
// action, once the panel was asked to close and is inactive.
void BasePanel::DoAfterTweenCompleted(Action action) {
    if (isTweenCompleted_) return action();
    const bool hasClosed = isAskedToClose_ && !object().activeSelf();
    if (!hasClosed) engine::Routines::After(engine::Seconds(0.1), {this, [=, this] { DoAfterTweenCompleted(action); }});
}

std::string BasePanel::eventName() const {
    return popupType == TYPE_POPUP::none ? object().name : engine::EnumName(popupType);
}

void BasePanel::InitPanel() {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::panel);
    // A panel that stands in its scene may be opened while it still opens or closes. That is called off.
    opening_.Stop();
    isTweenCompleted_ = isPlayingOpening_ = isAskedToClose_ = isClosing_ = false;
    // Must come before HideChildren, because only active children are searched for tweens.
    CollectTweens();
    HideChildren();
    // Without it the children stay hidden and the block screen stays up until StartTweenDelay is
    // called.
    if (!autoStartTween) return;
    if (tweens.empty()) return StartWithoutTweenDelay();

    const auto open = [this] {
        PopupControl::AddPopup(this);
        PlayOpeningTweens();
        SetActiveChildren();
    };
    opening_ = DoAfterDelay(open, 3);
}

void BasePanel::LazyStart() {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::panel);
    if (popupInfo) onEndOpening(*popupInfo);
    engine::EventLog::Note("opened " + eventName());
}

void BasePanel::LazyDestroy() {
    tweens.clear();
    // Clearing `isClosing_` keeps the other report of the tweens' end, from OnCompleteTween or the
    // watch in BeginClosing, from coming here again.
    isTweenCompleted_ = isClosing_ = false;
    for (const Action& unlisten : std::exchange(unlisten_, {})) unlisten();
    destroy ? object().Destroy() : object().SetActive(false);

    // `popupInfo`, like `OnClosePanel` below, is emptied before its callback runs, so the same
    // closing is not reported twice.
    if (const auto info = std::exchange(popupInfo, {})) engine::Guarded(onDestroy, *info);
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::panel);
    engine::EventLog::Note("closed " + eventName());
    engine::Guarded(std::exchange(OnClosePanel, {}));
    G.DispatchEvent(EventCreator::ClosePopup(popupType));
}

void BasePanel::StartTweenDelay(Action doBeforeTweenStart) {
    // A mistake in a panel's own code must not leave it half open behind the block screen.
    const auto showContent = [this, doBeforeTweenStart] {
        engine::Guarded([this] { BeforeLazyStart(); });
        SetActiveChildren();
        engine::Guarded(doBeforeTweenStart);
    };
    const auto withTweens = [this, showContent] {
        PopupControl::AddPopup(this);
        showContent();
        PlayOpeningTweens();
    };
    const auto stack = [this] {
        PopupControl::AddPopup(this);
        EndOpening();
    };
    // Shows the content after two frames and joins the stack one frame later, three in all as with
    // tweens. `opening_` is set anew so that stopping it also calls off this second step.
    const auto withoutTweens = [this, showContent, stack] {
        showContent();
        opening_ = DoAfterDelay(stack, 1);
    };
    opening_ = tweens.empty() ? DoAfterDelay(withoutTweens, 2) : DoAfterDelay(withTweens, 3);
}

void BasePanel::StartWithoutTweenDelay() {
    const auto open = [this] {
        PopupControl::AddPopup(this);
        engine::Guarded([this] { BeforeLazyStart(); });
        SetActiveChildren();
        EndOpening();
    };
    opening_ = DoAfterDelay(open, 3);
}

// Takes both lists away as it reads them, so a further call changes nothing. A child destroyed in
// the meantime is skipped.
void BasePanel::SetActiveChildren() {
    for (const Ref<Object>& child : std::exchange(visiableChild_, {})) {
        if (child) child->SetActive(true);
    }
    for (const auto& [rect, alpha] : std::exchange(childOriginAlphas_, {})) {
        if (rect) rect->SetAlpha(alpha);
    }
}

// The same tween reports the end of both directions, and `isClosing_` tells them apart. With
// neither flag set, the report is ignored.
void BasePanel::OnCompleteTween() {
    if (isClosing_) return LazyDestroy();
    if (isPlayingOpening_) EndOpening();
}

void BasePanel::HideChildren() {
    for (const Ref<Object>& child : object().children()) {
        // Children that were inactive already are not noted, and so do not appear when the others
        // are shown again.
        if (!child->activeSelf()) continue;
        if (const Ref<engine::UiRect> rect = child->Get<engine::UiRect>()) {
            childOriginAlphas_.push_back({rect, rect->alpha()});
            rect->SetAlpha(0);
        }
        child->SetActive(false);
        visiableChild_.push_back(child);
    }
}

void BasePanel::CollectTweens() {
    SetActiveChildren();  // those of an earlier opening that never came to show them
    tweens = object().GetAll<Tweener>();
    for (const Ref<Object>& child : object().children()) {
        if (child->activeSelf()) std::ranges::copy(child->GetAll<Tweener>(), std::back_inserter(tweens));
    }
    if (tweens.empty()) return;

    // The tween that ends last comes first: a delay of 0.2 with a duration of 0.3 goes before 0
    // with 0.4. Only that one reports its end, and BeginClosing relies on the same order.
    std::ranges::stable_sort(tweens, std::greater(), [](const auto& tween) { return tween->delay + tween->duration; });
    tweens.front()->onFinished.Set({this, &BasePanel::OnCompleteTween});
    for (const Ref<Tweener>& tween : tweens) tween->SetEnabled(false);
}

void BasePanel::PlayOpeningTweens() {
    isPlayingOpening_ = true;
    for (const Ref<Tweener>& tween : tweens) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
    engine::Guarded([this] { G.DispatchEvent(EventCreator::StartPopupOpeningTween(popupType)); });
}

void BasePanel::EndOpening() {
    isTweenCompleted_ = true;
    // The end event is sent only if opening tweens were playing; a panel without tweens goes
    // straight to LazyStart.
    if (std::exchange(isPlayingOpening_, false)) {
        engine::Guarded([] { G.DispatchEvent(EventCreator::EndPopupOpeningTween()); });
    }
    engine::Guarded([this] { LazyStart(); });
}

void BasePanel::AskToClose(bool withTween) {
    // The first request decides whether tweens play, and later ones are ignored until InitPanel
    // clears the flag.
    if (std::exchange(isAskedToClose_, true)) return;
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::panel);
    DoAfterThreeFrame([this, withTween] {
        // Asked again because InitPanel may have reopened the panel during the three frames.
        if (isAskedToClose_ && !isClosing_) BeginClosing(withTween);
    });
}

void BasePanel::BeginClosing(bool withTween) {
    // Otherwise a pending step could still add the panel to the stack after it has closed.
    opening_.Stop();
    // An opening cut short is ended properly first, so that LazyStart still runs. That takes the
    // block screen down, hence the new one for the closing.
    if (isPlayingOpening_) {
        EndOpening();
        PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::panel);
    }
    isClosing_ = true;
    if (popupInfo) engine::Guarded(onStartClosing, *popupInfo);
    // A panel whose opening never got as far as its tweens has nothing to play backwards and goes
    // at once.
    if (!withTween || tweens.empty() || !isTweenCompleted_) return LazyDestroy();

    for (const Ref<Tweener>& tween : tweens) tween->PlayReverse();

    // Tweeners stand still while a whole-screen panel hides them, and their end would never be reported.
    const Ref<Tweener> longest = tweens.front();
    const auto endHidden = [this] {
        if (isClosing_) LazyDestroy();
    };
    // `longest` is held by the routine itself, since LazyDestroy empties `tweens`.
    engine::Routines::After(engine::Until([longest] { return !longest || !longest->isRunning(); }), {this, endHidden});
    G.DispatchEvent(EventCreator::StartPopupClosingTween(popupType));
}
