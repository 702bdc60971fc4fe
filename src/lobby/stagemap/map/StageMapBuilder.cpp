/*
 * Builds the adventure's lobby map and fits its colliders to what the lobby needs: ground for the
 * car, targets for taps, and little else. Build hands the work to BuilderChapterMap on a shared
 * host object, and OnComplete_BuildStageMap goes on when the map stands. There the colliders are
 * first switched off broadly, then the needed ones are switched on or added, so these steps depend
 * on their order. The holders come last, before the caller gets the map and its stages.
 */
#include "lobby/stagemap/map/StageMapBuilder.h"

#include "engine/physics/Collider.h"
#include "enginekit/objects/TemplateUtil.h"
#include "lobby/stagemap/map/BuiltMap.h"
#include "lobby/stagemap/map/StageMapHolderManager.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "track/build/BuilderChapterMap.h"
#include "track/build/ItemStageMapBlock.h"

namespace {

constexpr char MarkerTag[] = "stagemap_loc";
constexpr char SlopeTag[] = "slope";

// What carries the car on a stage, and is tapped: a thin slab under its marker.
constexpr Vec3 SlabCenter{0, -0.1f, 0};
// With its centre 0.1 below the marker and a height of 0.2, the slab's top is level with the
// marker itself.
constexpr Vec3 SlabSize{1.5f, 0.2f, 1.5f};

// The slab reaches 0.75 to each side, so the sphere goes 0.4 beyond it.
constexpr float TapRadius = 1.15f;

constexpr float SlopeMarkerReach = 2;  // up or down
constexpr float SlopeLift = 0.001f;

void DisableColliderExceptStageAndDeco(Object& stageMap) {
    for (const auto& collider : stageMap.GetAllBelow<engine::Collider>()) {
        const Object& owner = collider->object();
        const Ref<ItemStageMapBlock> marker = owner.tag == MarkerTag ? owner.Get<ItemStageMapBlock>() : nullptr;
        // A marker of a plain path point has stage number 0 and loses its collider like the rest.
        const bool isStage = marker && marker->stageNum != 0;
        collider->SetEnabled(isStage || owner.tag == "deco");
        if (const auto slab = collider.As<engine::BoxCollider>(); slab && isStage) {
            slab->SetCenter(SlabCenter);
            slab->SetSize(SlabSize);
        }
    }
}

/// The shadows of the car and its pet need something to fall on between two stages.
void KeepLevelRoadSolid(const Object& stageMap) {
    for (const Ref<Object>& road : BuiltMap::Group(stageMap, "_Road")) {
        const Ref<engine::Collider> collider = road->Get<engine::Collider>();
        // Slopes stay off, since a marker takes over their shape in ApplyMeshColliderToSlopePath.
        if (collider && road->tag != SlopeTag) collider->SetEnabled(true);
    }
}

/// Players aim at a stage's number, or at the car on it, and both stick out over the slab.
void WidenTapTargets(const StageBlocks& stages) {
    for (const Ref<LobbyStageMapBlock>& stage : stages)
        stage->object().Add<engine::SphereCollider>()->SetRadius(TapRadius);
}

bool StandsOn(const Object& marker, const Object& slope) {
    const Vec3 apart = marker.position() - slope.position();
    // The level position must match exactly, so a marker even slightly beside its slope is not
    // found. In height, 1.5 apart still counts and 2 does not.
    return marker.tag == MarkerTag && apart.x == 0 && apart.z == 0 && std::abs(apart.y) < SlopeMarkerReach;
}

void TakeShapeOf(Object& marker, const Object& slope) {
    // The flat slab would otherwise stick out of the slope or lie under it.
    if (const auto slab = marker.Get<engine::BoxCollider>()) slab->DestroyNow();

    Object& surface = *Object::Create("Slope", &marker);
    surface.layer = slope.layer;
    surface.SetPosition(slope.position() + engine::Up * SlopeLift);
    surface.SetRotation(slope.rotation());
    // Every slope that has a marker must carry a box collider. It has been switched off by now,
    // but its shape can still be read.
    const engine::BoxCollider& shape = *slope.Get<engine::BoxCollider>();
    engine::BoxCollider& copy = *surface.Add<engine::BoxCollider>();
    copy.SetCenter(shape.center());
    copy.SetSize(shape.size());
    copy.SetRotation(shape.rotation());
}

/// A marker on a slope takes over its shape, so that a stage may lie there.
void ApplyMeshColliderToSlopePath(const Object& stageMap) {
    const std::vector<Ref<Object>> signs = BuiltMap::Group(stageMap, "_Sign");
    for (const Ref<Object>& road : BuiltMap::Group(stageMap, "_Road")) {
        if (road->tag != SlopeTag) continue;
        const auto marker = std::ranges::find_if(signs, [&](const auto& sign) { return StandsOn(*sign, *road); });
        if (marker == signs.end()) {
            // The slope is left without a collider that is switched on, and the others are still
            // handled.
            Log::Error("There is no path which is same with slope");
        } else {
            TakeShapeOf(**marker, *road);
        }
    }
}

}  // namespace

void StageMapBuilder::Build(Ref<Object> parent, const DMap& map, OnComplete onComplete) {
    Object& host = *Zelkin::TemplateUtil::GetOrCreateTransform("StageMapBuilder");
    StageMapBuilder& self = *host.GetOrAdd<StageMapBuilder>();
    // Parent and callback are set before Init, since the completion handler reads both. The host
    // is reused, so another Build replaces them.
    self.parent_ = parent;
    self.onComplete_ = std::move(onComplete);
    host.GetOrAdd<BuilderChapterMap>()->Init(map, {&self, &StageMapBuilder::OnComplete_BuildStageMap}, true);
}

void StageMapBuilder::OnComplete_BuildStageMap(Ref<Object> stageMap) {
    BuiltMap::Adopt(*stageMap, "StageMap", parent_);
    const StageBlocks stages = BuiltMap::CreateStageBlocks(*stageMap, G.ME->lastUnlockStageID());
    // The builder is told to give up, and neither holders nor onComplete_ follow from here.
    if (stages.empty()) return object().Get<BuilderChapterMap>()->GiveUp("it has no stage");
    // Has to come before the next three steps. It looks at every collider below the map, and would
    // switch off the level roads again, along with the slope surfaces and tap spheres, whose
    // objects do not bear the marker's tag.
    DisableColliderExceptStageAndDeco(*stageMap);
    KeepLevelRoadSolid(*stageMap);
    ApplyMeshColliderToSlopePath(*stageMap);
    WidenTapTargets(stages);
    StageMapHolderManager::Init(stageMap, stages);
    onComplete_(stageMap, stages);
}
