// What `PopupControl` keeps in front of the panels: block screens, error panels, loading overlays and notices.
#include "core/text/Format.h"
#include "engine/assets/Templates.h"
#include "engine/base/Session.h"
#include "engine/object/Scene.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Tweeners.h"
#include "engine/ui/UiRoot.h"
#include "ui/BlockScreen.h"
#include "ui/common/CommonErrorPanel.h"
#include "ui/common/CommonLoadingPanel.h"
#include "ui/common/CommonNotification.h"
#include "ui/widgets/WidgetUtil.h"

#include <algorithm>
#include <map>

namespace PopupControl {
namespace {

constexpr float OverlayZ = -20000;  // among themselves they lie by the depths in their templates

// A block screen is wanted for two reasons, kept apart: `isOpen` is a switch for `OpenBlockPopup`
// and `CloseBlockPopup`, `holders` a count for `HoldBlockPopup`. After one open, one hold and one
// close it is still shown, as 1 > 0, and goes when the hold is released.
struct BlockScreen {
    void Update() const {
        // A hold can outlive the overlay, which goes with its scene; its release then changes the
        // count only.
        if (overlay) overlay->SetActive(isOpen || holders > 0);
    }

    Ref<Object> overlay;
    bool isOpen = false;
    int holders = 0;
};

struct Overlays {
    // An entry may be null: `CloseBlockPopup` on a kind that was never opened leaves one behind.
    std::map<TYPE_BLOCK_SCREEN, std::shared_ptr<BlockScreen>> blockScreens;
    std::vector<Ref<CommonErrorPanel>> errorPanels;  // the oldest first
    Ref<Object> sceneloading, miniLoading, storeLoading, adLoading;
    std::vector<Ref<engine::TweenAlpha>> miniLoadingTweens;
    Task miniLoadingCancelTask;
    Ref<CommonNotificationGame> lastGameNotification;
};

Overlays& overlays() {
    return engine::PerSession<Overlays>();
}

// Drops the dead references on each access, so callers may use the entries without a test and
// `back()` is a living panel.
std::vector<Ref<CommonErrorPanel>>& errorPanels() {
    std::erase(overlays().errorPanels, nullptr);  // they went with their scene
    return overlays().errorPanels;
}

Ref<Object> MakeOverlay(TYPE_POPUP type, Ref<Object> uiRoot = FindRootUI()) {
    const Ref<Object> overlay = WidgetUtil::AddChild(uiRoot, *engine::Templates::Load(GetPanelResourcePath(type)));
    overlay->SetLocalPosition({0, 0, OverlayZ});
    return overlay;
}

// Writes into the record through the reference. An overlay that exists is left as it is, so
// initialising while it is shown doesn't hide it.
void MakeHiddenIfMissing(Ref<Object>& overlay, TYPE_POPUP type) {
    if (overlay) return;
    overlay = MakeOverlay(type);
    overlay->SetActive(false);
}

bool IsShown(const Ref<Object>& overlay) {
    return overlay && overlay->activeSelf();
}

// A new one when the old has gone with its scene, whose holders then hold nothing.
const std::shared_ptr<BlockScreen>& BlockScreenOf(TYPE_BLOCK_SCREEN kind) {
    std::shared_ptr<BlockScreen>& screen = overlays().blockScreens[kind];
    if (screen && screen->overlay) return screen;
    const bool isBlack = kind == TYPE_BLOCK_SCREEN::black;
    // Not reset but replaced: holds on the old screen keep that object alive and count it down,
    // say from 2 to 0, while the new one starts at 0 and can't be pushed below it by them.
    screen = std::make_shared<BlockScreen>();
    screen->overlay = MakeOverlay(isBlack ? TYPE_POPUP::commonBlockBlack : TYPE_POPUP::commonBlockTransparent);
    screen->overlay->name = isBlack ? "blockScreen_Black" : Format("blockScreen_{0}", kind);
    return screen;
}

}  // namespace

void OpenBlockPopup(TYPE_BLOCK_SCREEN kind) {
    BlockScreen& screen = *BlockScreenOf(kind);
    screen.isOpen = true;
    screen.Update();
}

void CloseBlockPopup(TYPE_BLOCK_SCREEN kind) {
    const std::shared_ptr<BlockScreen> screen = overlays().blockScreens[kind];
    if (!screen) return;
    screen->isOpen = false;
    screen->Update();
}

bool IsBlockOpened() {
    return std::ranges::any_of(overlays().blockScreens, [](const auto& entry) {
        // The tutorial's screen doesn't count as blocking here, and null entries are passed over.
        return entry.first != TYPE_BLOCK_SCREEN::tutorial && entry.second && IsShown(entry.second->overlay);
    });
}

std::shared_ptr<void> HoldBlockPopup(TYPE_BLOCK_SCREEN kind) {
    const std::shared_ptr<BlockScreen> screen = BlockScreenOf(kind);
    ++screen->holders;
    screen->Update();
    // The pointer is null, yet `shared_ptr` runs its deleter when the last copy goes, which ends
    // the hold. So callers must keep the result and not test it: it reads as false even while it
    // holds. Copies share a single hold.
    return {nullptr, [screen](void*) {
                --screen->holders;
                screen->Update();
            }};
}

Ref<CommonErrorPanel> OpenErrorPopup(Ref<Object> uiRoot) {
    const Ref<CommonErrorPanel> panel = MakeOverlay(TYPE_POPUP::commonError, uiRoot)->Get<CommonErrorPanel>();
    errorPanels().push_back(panel);
    return panel;
}

// `destroyed` says that the caller sees to the destroying itself, as `CommonErrorPanel::Leave`
// does; the panel then only leaves the list.
void CloseErrorPopup(Ref<CommonErrorPanel> panel, bool destroyed) {
    if (panel && !destroyed) panel->DestroyWithoutTween();
    std::erase(errorPanels(), panel);
}

// Asks for the top anew in each round, since closing shortens the list; the newest goes first.
void CloseErrorPopups() {
    while (const Ref<CommonErrorPanel> top = GetTopErrorPopup()) CloseErrorPopup(top, false);
}

bool HasRetryConfirmPopup() {
    return std::ranges::any_of(errorPanels(), [](const auto& panel) { return panel->isConfirmPopup; });
}

Ref<CommonErrorPanel> GetTopErrorPopup() {
    return errorPanels().empty() ? nullptr : errorPanels().back();
}

Ref<CommonLoadingPanel> OpenLoadingPopup() {
    const Ref<engine::UiRoot> root = engine::Scene::FindComponent<engine::UiRoot>();
    return OpenLoadingPopup(root ? &root->object() : nullptr);
}

Ref<CommonLoadingPanel> OpenLoadingPopup(Ref<Object> uiRoot) {
    Ref<Object>& overlay = overlays().sceneloading;
    // `uiRoot` matters only when the overlay has to be made; one that exists stays under its root.
    if (!overlay) overlay = MakeOverlay(TYPE_POPUP::commonLoading, uiRoot);
    overlay->SetActive(true);
    return &overlay->Get<CommonLoadingPanel>()->SetRandomStyle();
}

void CloseLoadingPopup() {
    if (overlays().sceneloading) overlays().sceneloading->SetActive(false);
}

void InitMiniLoadingPopup() {
    if (overlays().miniLoading) return;
    const Ref<Object> overlay = overlays().miniLoading = MakeOverlay(TYPE_POPUP::commonLoadingMini);
    overlays().miniLoadingTweens = overlay->GetAllBelow<engine::TweenAlpha>();
    overlay->SetActive(false);
}

void ToggleMiniLoadingPopup(bool show) {
    // For hiding and showing alike, so that a task left from an earlier showing doesn't run on
    // into this one.
    ClearMiniLoadingCancelTask();
    InitMiniLoadingPopup();
    overlays().miniLoading->SetActive(show);
    if (!show) return;
    // Rewound on each showing, so that a later one fades like the first instead of standing where
    // the tweens ended.
    for (const Ref<engine::TweenAlpha>& tween : overlays().miniLoadingTweens) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
}

// Belongs after `ToggleMiniLoadingPopup(true)`, which would throw away a task stored before it.
void AddMiniLoadingCancelTask(Task task) {
    overlays().miniLoadingCancelTask = std::move(task);
}

void ClearMiniLoadingCancelTask() {
    // The slot is emptied before the stop. It may hold an empty task already, as every toggle
    // comes through here, so `Stop` must accept one.
    std::exchange(overlays().miniLoadingCancelTask, {}).Stop();
}

void InitStoreLoadingPopup() {
    MakeHiddenIfMissing(overlays().storeLoading, TYPE_POPUP::commonLoadingStore);
}

void ToggleStoreLoadingPopup(bool show) {
    InitStoreLoadingPopup();
    overlays().storeLoading->SetActive(show);
}

void InitAdLoadingPopup() {
    MakeHiddenIfMissing(overlays().adLoading, TYPE_POPUP::commonLoadingAd);
}

void ToggleAdLoadingPopup(bool show) {
    InitAdLoadingPopup();
    overlays().adLoading->SetActive(show);
}

bool IsLoading() {
    return IsSceneLoadingOpened() || IsMiniLoadingOpened() || IsStoreLoadingOpened() || IsAdLoadingOpened();
}

bool IsSceneLoadingOpened() {
    return IsShown(overlays().sceneloading);
}

bool IsMiniLoadingOpened() {
    return IsShown(overlays().miniLoading);
}

bool IsStoreLoadingOpened() {
    return IsShown(overlays().storeLoading);
}

bool IsAdLoadingOpened() {
    return IsShown(overlays().adLoading);
}

Ref<CommonNotificationGame> ShowGameNotification(const std::string& msg, float waitDuration) {
    return ShowGameNotification(FindRootUI(), msg, waitDuration);
}

// The reference to the last notice tests as none once that has closed, whatever the caller does with `OnClosePanel`.
Ref<CommonNotificationGame> ShowGameNotification(Ref<Object> uiRoot, const std::string& msg, float waitDuration) {
    Ref<CommonNotificationGame>& notice = overlays().lastGameNotification;
    // At most one game notice is kept up at a time; the social ones below are not tracked and may
    // overlap.
    if (notice) notice->DestroyWithoutTween();
    notice = MakeOverlay(TYPE_POPUP::commonNoticeMessage, uiRoot)->Get<CommonNotificationGame>();
    notice->Initialize();
    notice->Init(msg, waitDuration);
    return notice;
}

Ref<CommonNotificationSocial> ShowSocialNotification(int msgId, float waitDuration) {
    return ShowSocialNotification(msgId, {}, waitDuration);
}

Ref<CommonNotificationSocial> ShowSocialNotification(int msgId, const std::vector<std::string>& params,
                                                     float waitDuration) {
    return ShowSocialNotification(GetSocialNotificationMessage(msgId, params), waitDuration);
}

Ref<CommonNotificationSocial> ShowSocialNotification(const std::string& msg, float waitDuration) {
    return ShowSocialNotification(FindRootUI(), msg, waitDuration);
}

Ref<CommonNotificationSocial> ShowSocialNotification(Ref<Object> uiRoot, const std::string& msg, float waitDuration) {
    const auto notice = MakeOverlay(TYPE_POPUP::commonSocialMessage, uiRoot)->Get<CommonNotificationSocial>();
    notice->Initialize();
    notice->Init(msg, waitDuration);
    return notice;
}

std::string GetSocialNotificationMessage(int msgId, const std::vector<std::string>& params) {
    // For 12 the key is `@UI_DYN_NOTI_12`.
    const std::string text = engine::Localization::Get("@UI_DYN_NOTI_" + std::to_string(msgId), true);
    // One to three parameters are filled in; with none, or with more than three, the text comes
    // back with its placeholders as they are.
    if (params.empty() || params.size() > 3) return text;
    return FormatList(text, std::vector<FormatArgument>(params.begin(), params.end()));
}

}  // namespace PopupControl
