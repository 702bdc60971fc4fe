/*
 * Registers the interface's component types with the engine and names the static variables that
 * must not carry over from one session to the next. Both happen in a single function, which
 * creates no panel itself. The types are grouped into several calls that don't build on each
 * other.
 */
#include "Rooms.h"
#include "engine/base/Session.h"
#include "scenes/DontDestroy.h"
#include "ui/InGamePanelControl.h"
#include "ui/common/CommonErrorPanel.h"
#include "ui/common/CommonLoadingPanel.h"
#include "ui/common/CommonLoadingStorePanel.h"
#include "ui/common/CommonNotification.h"
#include "ui/common/PanelClearAll.h"
#include "ui/common/PanelCredits.h"
#include "ui/common/PanelExitApp.h"
#include "ui/widgets/LabelStyleBuyable.h"
#include "ui/widgets/NumberPlusActor.h"
#include "ui/widgets/PageViewBase.h"
#include "ui/widgets/ProfilePictureSetter.h"
#include "ui/widgets/ProgressState_Crazy.h"
#include "ui/widgets/RemainTimer.h"
#include "ui/widgets/ResultStarGauge.h"
#include "ui/widgets/ScrollViewBase.h"
#include "ui/widgets/StageStar.h"
#include "ui/widgets/TabView.h"
#include "ui/widgets/settings/SettingBar.h"
#include "ui/widgets/small/CustomWrapContent.h"
#include "ui/widgets/small/ScreenFitters.h"
#include "ui/widgets/small/UIFollowPos.h"
#include "ui/widgets/small/UIHider.h"
#include "ui/widgets/small/UILocalize2.h"
#include "ui/widgets/small/UISpriteAnimation2.h"

void Rooms::Interface() {
    using engine::RegisterComponents;
    RegisterComponents<PlainPanel, DontDestroy, InGamePanelControl>();
    // Only the two concrete notices are listed; their base `CommonNotification` is abstract and
    // can't be created.
    RegisterComponents<CommonErrorPanel, CommonLoadingPanel, CommonLoadingStorePanel, CommonNotificationGame,
                       CommonNotificationSocial, PanelClearAll, PanelCredits, PanelExitApp>();
    RegisterComponents<LabelStyleBuyable, ResultStarGauge, BgmBar, SfxBar, QualityBar, SliderBalloon>();
    RegisterComponents<NumberPlusActor, PageViewBase, ProfilePictureSetter, ProgressState_Crazy, ProgressStep_Crazy,
                       RemainTimer, ScrollViewBase, ScrollViewItemBase, StageStar, TabView>();
    RegisterComponents<CustomWrapContent, UIFollowPos, UIHider, UILocalize2, UiPlatformLocalize, UISpriteAnimation2,
                       ZoomCameraToScreenRatio, ZoomOrthoCameraToScreenRatio, ZoomToFitScreen>();

    // These are static, so they would outlive the session: without this the next session's
    // `PanelExitApp` could show the picture of an earlier promotion.
    engine::RestoreAtSessionEnd(PanelExitApp::urlImg, PanelExitApp::urlPage, PanelExitApp::urlLink);
    engine::RestoreAtSessionEnd(InGamePanelControl::instance);
}
