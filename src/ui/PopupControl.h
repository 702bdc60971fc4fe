// Opens every panel of the game, and keeps what lies in front of them all: the screens that block input, the loading
// overlays and the error panels. All of it stands under the scene's interface root, and is made again when that has
// gone.
//
//     if (auto panel = PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin)) panel->Init(price);
#pragma once

#include "constants/PopupType.h"
#include "enginekit/tasks/Task.h"
#include "ui/BasePanel.h"

#include <string>
#include <vector>

class CommonErrorPanel;
class CommonLoadingPanel;
class CommonNotificationGame;
class CommonNotificationSocial;

/// Who blocks the input. `panel` is held by every panel while it opens or closes.
NAMED_ENUM(TYPE_BLOCK_SCREEN, normal, panel, qsv, game, black, tutorial);

namespace PopupControl {

/// "UI Root", or else "_GamePlayUI", or else none.
Ref<Object> FindRootUI();

// Panels. They show three frames later, so there is time for their `Init`. A missing template is logged and gives none.

/// An open panel of the same type closes, unless that is `normalConfirm`.
Ref<BasePanel> OpenPopup(TYPE_POPUP type, Ref<Object> uiRoot = FindRootUI());
template <std::derived_from<BasePanel> Panel>
Ref<Panel> OpenPopup(TYPE_POPUP type, Ref<Object> uiRoot = FindRootUI()) {
    return OpenPopup(type, uiRoot).template As<Panel>();
}
/// Closes the open shops first.
Ref<BasePanel> OpenPopup_Shop(TYPE_POPUP type);
Ref<BasePanel> CreatePopup(TYPE_POPUP type, const std::string& res, bool useBackdrop,
                           Ref<Object> uiRoot = FindRootUI());
/// The build target's own template, or else the usual one; empty when the type has none.
std::string GetPanelResourcePath(TYPE_POPUP type);

// The depth stack.

void AddPopup(Ref<BasePanel> panel);
Ref<BasePanel> GetTopPopup();
bool Empty();
/// Before a scene is loaded.
void Clear();

// Block screens. They are not counted: one close ends any number of opens of its kind.

void OpenBlockPopup(TYPE_BLOCK_SCREEN kind);
void CloseBlockPopup(TYPE_BLOCK_SCREEN kind);
/// Any but the tutorial's.
bool IsBlockOpened();

// Error panels: `OpenErrorPopup()->SetType(kind).SetOkCallback(callback).Init(0)`.

Ref<CommonErrorPanel> OpenErrorPopup(Ref<Object> uiRoot = FindRootUI());
/// Forgets the panel, and closes it unless it sees to that itself.
void CloseErrorPopup(Ref<CommonErrorPanel> panel, bool destroyed);
void CloseErrorPopups();
bool HasRetryConfirmPopup();
Ref<CommonErrorPanel> GetTopErrorPopup();

// Loading overlays: for a scene, a request, the store and a video. `Init…` makes one ahead of time, hidden.

Ref<CommonLoadingPanel> OpenLoadingPopup();
Ref<CommonLoadingPanel> OpenLoadingPopup(Ref<Object> uiRoot);
void CloseLoadingPopup();
void InitMiniLoadingPopup();
void ToggleMiniLoadingPopup(bool show);
/// The task is stopped when the mini overlay is next shown or hidden.
void AddMiniLoadingCancelTask(Task task);
void ClearMiniLoadingCancelTask();
void InitStoreLoadingPopup();
void ToggleStoreLoadingPopup(bool show);
void InitAdLoadingPopup();
void ToggleAdLoadingPopup(bool show);

bool IsLoading();
bool IsSceneLoadingOpened();
bool IsMiniLoadingOpened();
bool IsStoreLoadingOpened();
bool IsAdLoadingOpened();

// Notices, which slide in and leave by themselves after so many seconds. A game notice replaces the one before.

Ref<CommonNotificationGame> ShowGameNotification(const std::string& msg, float waitDuration);
Ref<CommonNotificationGame> ShowGameNotification(Ref<Object> uiRoot, const std::string& msg, float waitDuration);
Ref<CommonNotificationSocial> ShowSocialNotification(int msgId, float waitDuration);
Ref<CommonNotificationSocial> ShowSocialNotification(int msgId, const std::vector<std::string>& params,
                                                     float waitDuration);
Ref<CommonNotificationSocial> ShowSocialNotification(const std::string& msg, float waitDuration);
Ref<CommonNotificationSocial> ShowSocialNotification(Ref<Object> uiRoot, const std::string& msg, float waitDuration);
/// Filled with up to three texts; with more it stays as it is.
std::string GetSocialNotificationMessage(int msgId, const std::vector<std::string>& params);

}  // namespace PopupControl
