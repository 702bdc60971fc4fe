#include "Boot.h"

#include "constants/Constants.h"
#include "core/BuildSettings.h"
#include "engine/base/Session.h"
#include "engine/object/Scene.h"
#include "enginekit/AnimationEndListener.h"
#include "enginekit/AnimatorEndListener.h"
#include "enginekit/AsyncTaskExtension.h"
#include "enginekit/ColliderEventProxy.h"
#include "enginekit/DeviceUtil.h"
#include "enginekit/MaterialCacheManager.h"
#include "enginekit/ObjectPool.h"
#include "enginekit/PolygonColliderOptimizer.h"
#include "enginekit/RenderQueueModifier.h"
#include "enginekit/SoundPlaySingle.h"
#include "enginekit/SoundPlayUI.h"
#include "enginekit/SoundVolumeChanger.h"
#include "model/G.h"
#include "model/events/EventDispatcherComponent.h"
#include "model/login/GSLogin.h"
#include "model/login/GSStatus.h"
#include "panels/system/PanelAccountState.h"
#include "play/Game.h"
#include "services/VibrationControl.h"
#include "storage/WorkingCopies.h"
#include "storage/transfer/RequestManager.h"
#include "ui/PanelExitApp.h"
#include "ui/ingame/PanelGameTutorial.h"
#include "ui/kit/TweenLabelCounter.h"
#include "ui/kit/UISpan.h"
#include "yard/Yard.h"

namespace {

constexpr char FirstScene[] = "Yard";

void RegisterToolkit() {
    using namespace Zelkin;
    engine::RegisterComponents<::ObjectPool, Zelkin::ObjectPool, AnimationEndListener, AnimatorEndListener,
                               ColliderEventProxy, PolygonColliderOptimizer, MaterialCacheManager, RenderQueueModifier,
                               SoundPlayBase, SoundPlaySingle, SoundPlayUI, SoundVolumeChanger, TweenLabelCounter>();
}

void RegisterGame() {
    engine::RegisterComponents<EventDispatcherComponent, BasePanel, PanelAccountState, PanelGameTutorial>();
}

}  // namespace

void Launch() {
    Boot();
    WorkingCopies::DropOutdated();
    G::InitEngineSetting();  // a splash scene's work, once there is one
    engine::Scene::Load(FirstScene);
}

void Boot() {
    ResetStaticsAtSessionEnd();
    RegisterToolkit();
    RegisterGame();
    RegisterYard();

    // Every guarded preference depends on these two. The layers and the constants are read when first asked for.
    Zelkin::DeviceUtil::GetUniqueIdentifier();
    BuildSettings::Get();

    G::Boot();
    GSStatus::impl();  // sets the hosts in `G` and `Constants`, and clears the notices
    GSLogin::impl();
}

void ResetStaticsAtSessionEnd() {
    engine::AtSessionEnd(G::Reset);
    engine::AtSessionEnd(Constants::Reset);
    engine::AtSessionEnd(Zelkin::AsyncTaskExtension::Reset);
    engine::AtSessionEnd(Zelkin::SoundUtil::Reset);
    engine::AtSessionEnd(Zelkin::RequestManager::Reset);
    engine::AtSessionEnd(RequestManager::Reset);
    engine::AtSessionEnd(Zelkin::UISpan::Reset);
    engine::AtSessionEnd(PanelExitApp::Reset);
    engine::AtSessionEnd(VibrationControl::Reset);
    engine::AtSessionEnd(Game::Reset);
}
