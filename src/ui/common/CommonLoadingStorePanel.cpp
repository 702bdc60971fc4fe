/*
 * Starts a timer when the overlay is enabled or the app comes back to the front, and stops it when
 * the app leaves. When it runs out, an error panel with only an OK button opens, and that button
 * changes the scene.
 */
#include "ui/common/CommonLoadingStorePanel.h"

#include "engine/platform/App.h"
#include "scenes/SceneChanger.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

void CommonLoadingStorePanel::OnEnabled() {
    engine::App::Get().onBackground.Add({this, &CommonLoadingStorePanel::OnBackground});
    // Starts the first wait, as if the app had just come back.
    OnBackground(false);
}

void CommonLoadingStorePanel::OnDisabled() {
    engine::App::Get().onBackground.Remove({this, &CommonLoadingStorePanel::OnBackground});
}

void CommonLoadingStorePanel::OnBackground(bool isAway) {
    // Leaving after 20 seconds loses those; the return starts a full 26 again.
    StopRoutines();
    if (!isAway) StartRoutine(DoWaitStoreEvent());
}

Routine CommonLoadingStorePanel::DoWaitStoreEvent() {
    co_await engine::Seconds(26);
    PopupControl::OpenErrorPopup()
        ->SetType(TYPE_ERROR_MSG::purchase)
        .SetConfirmCallback(OnConfirm_Restart, true)
        .Init(0);
}

void CommonLoadingStorePanel::OnConfirm_Restart(bool) {
    SceneChanger::ChangeToTitle();
}
