// The panels of `PopupControl` and their stack. What lies in front of them is in PopupOverlays.cpp.
#include "ui/PopupControl.h"

#include "constants/Constants.h"
#include "engine/assets/Templates.h"
#include "engine/base/Session.h"
#include "engine/object/Scene.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/settings/VQSettings.h"
#include "ui/widgets/WidgetUtil.h"

#include <algorithm>

namespace PopupControl {
namespace {

constexpr char Backdrop[] = "SprBackdropGray";
constexpr TYPE_POPUP shopTypeList[] = {TYPE_POPUP::coinShop, TYPE_POPUP::cubeShop, TYPE_POPUP::eventShop};

PopupDepthControl& depthControl() {
    return engine::PerSession<PopupDepthControl>();
}

// Looks in two places: the stack gives the lowest panel of the type, and the root's children give
// those still waiting to be stacked. Closing begins three frames after it is asked for, so the old
// panel may still stand while the new one is made.
void CloseEarlier(TYPE_POPUP type, Ref<Object> uiRoot) {
    if (const Ref<BasePanel> open = depthControl().FindPopup(type)) open->DestroyWithoutTween();
    if (!uiRoot) return;
    // Those that have still to show are not in the stack yet.
    for (const Ref<Object>& child : uiRoot->children()) {
        const Ref<BasePanel> panel = child->Get<BasePanel>();
        if (panel && panel->popupType == type && child->activeSelf() && !panel->popupInfo) panel->DestroyWithoutTween();
    }
}

// A type that is not listed gets a backdrop, so a new one that is to stand without has to be added
// here.
bool HasBackdrop(TYPE_POPUP type) {
    using enum TYPE_POPUP;
    // clang-format off
    constexpr TYPE_POPUP without[] = {
        login, update, coinShop, cubeShop, eventShop, rewardSpin, gatcha, stageWorld, crazyWorld, inGameTutorialMessage,
        inGameTutorialAction, gameClearShow, gameLoadingTutorial, gameUiTutorial, gameUiStage, gameClearStage,
        gameFailStage, gameUiStage10, gameUiCrazy, gameClearCrazy, gameFailCrazy, gameLoadingRace5, gameUiRace,
        gameClearRace5, gameFailRace5, gameLoadingRace2, gameClearRace2, gameFailRace2, gameLoadingRaceReplay,
        gameUiRaceReplay};
    // clang-format on
    return std::ranges::count(without, type) == 0;
}

void AddBackdrop(BasePanel& panel) {
    constexpr float Overhang = 10;
    const Ref<Object> backdrop =
        WidgetUtil::AddChild(&panel.object(), *engine::Templates::Load(fmt::format("Scene/{}", Backdrop)));
    backdrop->Get<engine::UiRect>()->AnchorTo(panel.object().Get<engine::UiRect>(), -Overhang, -Overhang, Overhang,
                                              Overhang);
}

/// A second after its making, a panel whose `Init` was forgotten or has failed still hides all that it has, behind its
/// block screen. Nothing would ever end that.
void CloseIfStuck(BasePanel& panel) {
    const bool isAwaitingPicture = panel.popupType == TYPE_POPUP::notice;
    // The backdrop is switched on even when the panel's own content never shows, so counting it
    // would make a stuck panel look open.
    const auto isShown = [](const Ref<Object>& child) { return child->activeSelf() && child->name != Backdrop; };
    if (panel.popupInfo || isAwaitingPicture || std::ranges::any_of(panel.object().children(), isShown)) return;
    Log::Error("the panel '{}' does not open: was its Init forgotten, or has it failed?", panel.eventName());
    panel.DestroyWithoutTween();
}

/// One that cannot even be prepared would stand there without working buttons.
void Prepare(BasePanel& panel) {
    engine::Routines::After(engine::Frames(60), {&panel, [&panel] { CloseIfStuck(panel); }});
    try {
        panel.Initialize();
    } catch (...) {
        Log::Error("the panel '{}' cannot be opened", panel.eventName());
        panel.DestroyWithoutTween();
        // Thrown on, so `CreatePopup` stops before the backdrop and the event, and its caller gets
        // no panel.
        throw;
    }
}

}  // namespace

Ref<Object> FindRootUI() {
    const Ref<Object> root = engine::Scene::Find("UI Root");
    return root ? root : engine::Scene::Find("_GamePlayUI");
}

Ref<BasePanel> OpenPopup(TYPE_POPUP type, Ref<Object> uiRoot) {
    // Confirmations may stand several at once, so a new one leaves the others open.
    if (type != TYPE_POPUP::normalConfirm) CloseEarlier(type, uiRoot);
    return CreatePopup(type, GetPanelResourcePath(type), HasBackdrop(type), uiRoot);
}

Ref<BasePanel> OpenPopup_Shop(TYPE_POPUP type) {
    // An open shop gets the wish to close, which it may answer with tweens. If the wanted shop is
    // itself open, `OpenPopup` asks it again without them; a panel closes once however often it is
    // asked.
    for (TYPE_POPUP shop : shopTypeList) {
        if (const Ref<BasePanel> open = depthControl().FindPopup(shop)) open->Close();
    }
    return OpenPopup(type);
}

Ref<BasePanel> CreatePopup(TYPE_POPUP type, const std::string& res, bool useBackdrop, Ref<Object> uiRoot) {
    const Ref<Object> original = res.empty() ? nullptr : engine::Templates::Find(res);
    // An empty path, an unknown template and a template without a `BasePanel` at its root all end
    // here with none.
    if (!original || !original->Get<BasePanel>()) {
        Log::Warn("PopupControl:: not found [{}]", res);
        return {};
    }
    const Ref<BasePanel> panel = WidgetUtil::AddChild(uiRoot, *original)->Get<BasePanel>();
    panel->popupType = type;
    Prepare(*panel);
    // Added only after the panel has hidden its children, so that the backdrop is not hidden along
    // with them.
    if (useBackdrop) AddBackdrop(*panel);
    // Goes out before the caller can run `Init`, so a listener that acts at once meets a panel
    // without its data.
    if (G.ED) G.DispatchEvent(EventCreator::OpenPopup(type, &panel->object()));
    return panel;
}

std::string GetPanelResourcePath(TYPE_POPUP type) {
    if (auto specific = VQSettings::config().GetSpecificPanel(type)) return *specific;
    const auto usual = Constants::PANELS().find(type);
    // Empty both for a type that the table lacks and for one listed without a path; `CreatePopup`
    // then logs it and gives none.
    return usual == Constants::PANELS().end() ? "" : usual->second.value_or("");
}

void AddPopup(Ref<BasePanel> panel) {
    depthControl().AddPopup(panel);
}

Ref<BasePanel> GetTopPopup() {
    return depthControl().GetTopPopup();
}

bool Empty() {
    return depthControl().Empty();
}

// Forgets the stack's records but closes no panel.
void Clear() {
    depthControl().Clear();
    ClearMiniLoadingCancelTask();
}

}  // namespace PopupControl
