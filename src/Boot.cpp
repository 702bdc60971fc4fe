#include "Boot.h"

#include "constants/Constants.h"
#include "engine/base/Session.h"
#include "enginekit/AnimationEndListener.h"
#include "enginekit/AnimatorEndListener.h"
#include "enginekit/AsyncTaskExtension.h"
#include "enginekit/ColliderEventProxy.h"
#include "enginekit/MaterialCacheManager.h"
#include "enginekit/ObjectPool.h"
#include "enginekit/PolygonColliderOptimizer.h"
#include "enginekit/RenderQueueModifier.h"
#include "enginekit/SoundPlaySingle.h"
#include "enginekit/SoundPlayUI.h"
#include "enginekit/SoundVolumeChanger.h"
#include "model/G.h"
#include "storage/transfer/RequestManager.h"
#include "ui/kit/TweenLabelCounter.h"
#include "yard/Yard.h"

namespace {

void RegisterToolkit() {
    using namespace Zelkin;
    engine::RegisterComponents<::ObjectPool, Zelkin::ObjectPool, AnimationEndListener, AnimatorEndListener,
                               ColliderEventProxy, PolygonColliderOptimizer, MaterialCacheManager, RenderQueueModifier,
                               SoundPlayBase, SoundPlaySingle, SoundPlayUI, SoundVolumeChanger, TweenLabelCounter>();
}

}  // namespace

void ResetStaticsAtSessionEnd() {
    engine::AtSessionEnd(G::Reset);
    engine::AtSessionEnd(Constants::Reset);
    engine::AtSessionEnd(Zelkin::AsyncTaskExtension::Reset);
    engine::AtSessionEnd(Zelkin::SoundUtil::Reset);
    engine::AtSessionEnd(Zelkin::RequestManager::Reset);
    engine::AtSessionEnd(RequestManager::Reset);
}

void Boot() {
    ResetStaticsAtSessionEnd();
    RegisterToolkit();
    G::Boot();
    RegisterYard();
}
