/*
 * Registers the kit's components with the engine, then ties the kit's shared state to the session.
 * The first part hands over the types group by group; the second deals with values that live
 * outside any component and so would carry over from one session to the next.
 */
#include "Rooms.h"
#include "engine/base/Session.h"
#include "enginekit/animation/AnimationEndListener.h"
#include "enginekit/animation/AnimationRandomPlay.h"
#include "enginekit/animation/AnimationSequence.h"
#include "enginekit/animation/AnimatorEndListener.h"
#include "enginekit/device/TestPRNG.h"
#include "enginekit/drawing/MaterialCacheManager.h"
#include "enginekit/drawing/RenderQueueModifier.h"
#include "enginekit/objects/ObjectPool.h"
#include "enginekit/sound/SoundPlaySingle.h"
#include "enginekit/sound/SoundVolumeChanger.h"
#include "enginekit/space/ColliderEventProxy.h"
#include "enginekit/space/PolygonColliderOptimizer.h"
#include "enginekit/tasks/AsyncTaskExtension.h"
#include "enginekit/waypoints/PathRenderers.h"
#include "enginekit/waypoints/PhysicsBody2DMover.h"

void Rooms::EngineKit() {
    using namespace Zelkin;
    engine::RegisterComponents<AnimationEndListener, AnimatorEndListener, AnimationRandomPlay, AnimationSequence>();
    engine::RegisterComponents<TestPRNG>();
    engine::RegisterComponents<MaterialCacheManager, RenderQueueModifier>();
    // Two different classes share this name. With the using directive above, the bare name would
    // be ambiguous, so both are qualified.
    engine::RegisterComponents<::ObjectPool, Zelkin::ObjectPool>();
    engine::RegisterComponents<SoundPlayBase, SoundPlaySingle, SoundVolumeChanger>();
    engine::RegisterComponents<ColliderEventProxy, PolygonColliderOptimizer>();
    engine::RegisterComponents<Waypoints::Path, Waypoints::DelayWaypoint, Waypoints::RandomWaypoint,
                               Waypoints::PathRenderer, Waypoints::RandomWaypointRenderer, Waypoints::WaypointsMover,
                               Waypoints::PhysicsBody2DMover>();

    engine::RestoreAtSessionEnd(SoundUtil::useSFX, SoundUtil::useBGM);
    // The lambda runs later, at the end of the session, and needs no captures because the four
    // logs are namespace variables. Listeners left in them would still be there in the next
    // session.
    engine::AtSessionEnd([] {
        using namespace AsyncTaskExtension;
        OnStartLog.Clear();
        OnFinishLog.Clear();
        OnStartTimeLog.Clear();
        OnFinishTimeLog.Clear();
    });
}
