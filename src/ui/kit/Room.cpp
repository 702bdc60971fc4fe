/*
 * Registers the component classes of the interface kit with the engine, group by group, from
 * sounds and buttons to navigation. The classes are passed as template arguments, so each needs
 * its header above, either its own or one it shares with related classes. Leaving a class out of
 * the lists gives no compile error, so a new component has to be added here by hand. At the end,
 * four static members are handed over to be restored when a session ends.
 */
#include "Rooms.h"
#include "engine/base/Session.h"
#include "ui/kit/SoundPlayUI.h"
#include "ui/kit/binding/BindUILabel.h"
#include "ui/kit/binding/BindUIProgressBar.h"
#include "ui/kit/binding/BindUISprite.h"
#include "ui/kit/binding/FlagBindings.h"
#include "ui/kit/buttons/DisabledLook.h"
#include "ui/kit/buttons/UIButton2.h"
#include "ui/kit/buttons/UIButtonToggleTarget.h"
#include "ui/kit/buttons/UIButtonWidget.h"
#include "ui/kit/buttons/UIToggledComponents2.h"
#include "ui/kit/drawing/Outline3D.h"
#include "ui/kit/drawing/SpriteOutlineDetail.h"
#include "ui/kit/drawing/UIRoundSprite.h"
#include "ui/kit/labels/UILocalize2.h"
#include "ui/kit/labels/UIStylizedLabel.h"
#include "ui/kit/language/LanguageSelector.h"
#include "ui/kit/layout/CameraViewport.h"
#include "ui/kit/layout/UIFollowPosition.h"
#include "ui/kit/layout/UIGridReposition.h"
#include "ui/kit/layout/UIScrollViewSFX.h"
#include "ui/kit/layout/UISpan.h"
#include "ui/kit/layout/UIWrapContentExtend.h"
#include "ui/kit/layout/ViewportSpriteBoundFit.h"
#include "ui/kit/lists/ScrollViewListBase.h"
#include "ui/kit/navigation/UINavigationController.h"
#include "ui/kit/navigation/toasts/ToastMessageAnim.h"
#include "ui/kit/sprites/SpriteAnimation.h"
#include "ui/kit/sprites/SpriteFlash.h"
#include "ui/kit/sprites/SpriteObject.h"
#include "ui/kit/sprites/UISpriteAnimation2.h"
#include "ui/kit/sprites/UISpriteAnimationEx.h"
#include "ui/kit/touch/FallThroughCatcher.h"
#include "ui/kit/tweens/TweenLabelCounter.h"
#include "ui/kit/tweens/TweenPositionProp.h"
#include "ui/kit/tweens/TweenProgressBar.h"
#include "ui/kit/tweens/TweenSequence.h"
#include "ui/kit/tweens/UIRandomTweenPlay.h"

void Rooms::InterfaceKit() {
    using namespace Zelkin;
    using engine::RegisterComponents;
    RegisterComponents<SoundPlayUI, DisabledLook, UIButton2, UIButtonToggleTarget, UIButtonWidget,
                       UIToggledComponents2>();
    // The using directive above also lets global names through, so the written-out Zelkin:: makes
    // sure that the class of this namespace is meant even if a global one shares its name.
    RegisterComponents<Outline3D, SpriteOutlineDetail, UIRoundSprite, Zelkin::UILocalize2, UIStylizedLabel>();
    RegisterComponents<CameraViewport, UIFollowPosition, UIGridReposition, UIScrollViewSFX, UISpan, UIWrapContentExtend,
                       ViewportSpriteBoundFit, ViewportSpriteBoundFitPerspective>();
    RegisterComponents<SpriteAnimation, SpriteAnimationRandomPlay, SpriteFlash, SpriteObject,
                       Zelkin::UISpriteAnimation2, UISpriteAnimationEx>();
    RegisterComponents<TweenLabelCounter, TweenPositionProp, TweenPositionX, TweenPositionY, TweenProgressBar,
                       TweenSequence, TweenSlider, UIRandomTweenPlay>();
    // FlagBindings.h brings four of these. Its base FlagBinding is not listed, nor is
    // DataSetterOf: both have pure virtual functions, so no object can be made of them.
    RegisterComponents<BindObjectToggle, BindUIButton, BindUILabel, BindUIProgressBar, BindUISpan, BindUISprite,
                       BindUIToggle, LanguageSelector>();
    RegisterComponents<FallThroughCatcher, Zelkin::ScrollViewItemBase, ScrollViewListBase>();
    RegisterComponents<BackButtonController, LoadingController, LoadingControllerBase, ToastMessage, ToastMessageAnim,
                       TranstionController, TranstionControllerBase, UINavigationController, UIPanelController>();

    // Static members outlive a session. DataContext::context, for one, points to an object that
    // DataContextOf keeps per session, so its value must not be carried into the next.
    engine::RestoreAtSessionEnd(DataContext::context, UINavigationController::instance);
    engine::RestoreAtSessionEnd(Outline3D::instance, UISpan::hasBanner);
}
