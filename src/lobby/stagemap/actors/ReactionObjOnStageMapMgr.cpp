/*
 * Reads the path from the map's markers, puts the car and the pet on it, and directs the car's
 * drives and the pumpkin's act. Points are counted from 1: point n is entry n - 1 of pathKeys_ and
 * of allPathPosList_, which run in parallel. A request names its place by a path key, which
 * PointOf turns into a point and GetTargetPathOrders into a route. curPathOrder_ changes as the
 * mover reports points, and new routes start from it.
 */
#include "lobby/stagemap/actors/ReactionObjOnStageMapMgr.h"

#include "lobby/stagemap/actors/CharacterOnStageMap.h"
#include "lobby/stagemap/actors/MapActors.h"
#include "lobby/stagemap/actors/PetOnStageMap.h"
#include "lobby/stagemap/actors/PumpkinOnStageMap.h"
#include "lobby/stagemap/map/LobbyStageMapBlock.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "storage/ResourceAssetProvider.h"
#include "track/build/ItemStageMapBlock.h"
#include "track/build/ObjectFactories.h"

namespace {

constexpr float CarSecondsAPoint = 0.12f;
constexpr float PumpkinSecondsAPoint = 0.05f;
constexpr float PumpkinLongestRun = 0.9f;  // in the same seconds: on a long path it hurries

int PathKeyOf(const Ref<ItemStageMapBlock>& marker) {
    return LobbyStageMapBlock::PathKey(marker->pathOrder, marker->stageNum);
}

}  // namespace

// What is called `curPathOrder` here is a path key; Init looks up the point that belongs to it.
Ref<ReactionObjOnStageMapMgr> ReactionObjOnStageMapMgr::Create(Ref<Object> parent, int curPathOrder) {
    const auto manager = MapActors::CreateSole<ReactionObjOnStageMapMgr>();
    manager->Init(*parent, curPathOrder);
    return manager;
}

Ref<ReactionObjOnStageMapMgr> ReactionObjOnStageMapMgr::Create(int curPathOrder) {
    return Create(engine::Scene::Find(BuilderUtil::TRACK_NAME), curPathOrder);
}

void ReactionObjOnStageMapMgr::ShowCharacter() {
    plimbo_->Show();
    pet_->Show();
}

void ReactionObjOnStageMapMgr::HideCharacter() {
    plimbo_->Hide();
    pet_->Hide();
}

void ReactionObjOnStageMapMgr::FallCharacter(Action onEnd) {
    // Read before the car's fall, which lifts the model out of sight at once. Only that fall
    // carries onEnd, as a pet without a model is done immediately.
    const Vec3 place = plimbo_->GetCharacter()->position();
    pet_->Fall(place.y + FALL_HEIGHT, place.y, FALL_DURATION, {});
    plimbo_->Fall(place + engine::Up * FALL_HEIGHT, place, FALL_DURATION, std::move(onEnd));
}

// Not in the map, which is switched off for as long as a page covers the lobby.
void ReactionObjOnStageMapMgr::CreatePumpkin() {
    pumpkin_ = Zelkin::ResourceAssetProvider::CreateSceneObject(&object(), PUMPKIN_PATH)->Get<PumpkinOnStageMap>();
    // It starts on the car's present point. PlayPlimboStoneSendAct uses pumpkin_, so this must
    // have run before.
    pumpkin_->Init(curPathOrder_, allPathPosList_);
}

void ReactionObjOnStageMapMgr::PlayPlimboStoneSendAct() {
    pumpkin_->Fall({this, &ReactionObjOnStageMapMgr::RunPumpkinToBoss});
}

void ReactionObjOnStageMapMgr::Init(Object& stageMap, int pathKey) {
    // PointOf needs the path to look up the key, and the pet needs the car's body and tail, hence
    // this order.
    ReadPath(stageMap);
    curPathOrder_ = PointOf(pathKey);
    plimbo_ = CharacterOnStageMap::Create(&stageMap, curPathOrder_, allPathPosList_);
    pet_ = PetOnStageMap::Create(&stageMap, plimbo_->GetCharacter(), plimbo_->GetTail());
    if (const Ref<Object> decorations = stageMap.FindChild("_Deco")) boss_ = decorations->GetBelow<BossOnStageMap>();
    if (boss_) boss_->Init();
    G.ED->AddEventListener(PlimboEventType::MOVE_CHARACTER_ON_STAGE_MAP, this,
                           &ReactionObjOnStageMapMgr::OnMoveCharacterOnStageMap);
}

void ReactionObjOnStageMapMgr::ReadPath(Object& stageMap) {
    std::vector<Ref<ItemStageMapBlock>> markers = stageMap.GetAllBelow<ItemStageMapBlock>();
    // Markers with equal keys keep the map's order, and PointOf finds the first of them.
    std::ranges::stable_sort(markers, {}, PathKeyOf);
    for (const Ref<ItemStageMapBlock>& marker : markers) {
        pathKeys_.push_back(PathKeyOf(marker));
        allPathPosList_.push_back(marker->object().position());
    }
}

void ReactionObjOnStageMapMgr::OnMoveCharacterOnStageMap(const EUIEvent& request) {
    const int target = PointOf(LobbyStageMapBlock::PathKey(request.pathOrder, request.stageID));
    const std::vector<int> route = GetTargetPathOrders(target);
    const auto onArrive = [this](int point) { curPathOrder_ = point; };
    Action onEnd;
    // std::bind_front copies the callback and the stage, so both outlast the event. Other requests
    // just move the car.
    if (request.usable && request.stageID > 0) onEnd = std::bind_front(request.onMoveEnd, request.stageID);
    plimbo_->Move(route, PositionsOf(route), request.immediately, std::ssize(route) * CarSecondsAPoint,
                  {this, onArrive}, onEnd);
}

void ReactionObjOnStageMapMgr::RunPumpkinToBoss() {
    const std::vector<int> route = GetTargetPathOrders(std::ssize(allPathPosList_));
    // 10 points give 0.5; 30 would give 1.5 and are cut to 0.9.
    const float duration = std::min(std::ssize(route) * PumpkinSecondsAPoint, PumpkinLongestRun);
    pumpkin_->Move(route, PositionsOf(route), duration,
                   [this] { pumpkin_->SendPlimboStoneToBoss(boss_ ? &boss_->object() : nullptr); });
}

int ReactionObjOnStageMapMgr::PointOf(int pathKey) const {
    const auto found = std::ranges::find(pathKeys_, pathKey);
    if (found != pathKeys_.end()) return static_cast<int>(found - pathKeys_.begin()) + 1;
    Log::Error("the lobby's map has no path point {}: the car stays", pathKey);
    // A drive to the current point has that one point as its route, so the mover still has
    // somewhere to arrive.
    return curPathOrder_;
}

// The route is never empty. From point 3 to 6 it is {4, 5, 6}, and to 3 itself {3}. Back to 1 it
// is {2, 1}, or {3, 2, 1} while point 3 still lies ahead of the car.
std::vector<int> ReactionObjOnStageMapMgr::GetTargetPathOrders(int target) const {
    const int step = target < curPathOrder_ ? -1 : 1;
    std::vector<int> route;
    if (target == curPathOrder_ || (step < 0 && !StandsOnCurrentPoint())) route.push_back(curPathOrder_);
    for (int point = curPathOrder_; point != target;) route.push_back(point += step);
    return route;
}

std::vector<Vec3> ReactionObjOnStageMapMgr::PositionsOf(const std::vector<int>& points) const {
    std::vector<Vec3> positions;
    for (const int point : points) positions.push_back(allPathPosList_[point - 1]);
    return positions;
}

// Or has it behind itself.
bool ReactionObjOnStageMapMgr::StandsOnCurrentPoint() const {
    const Object& car = *plimbo_->GetCharacter();
    const Vec3 point = allPathPosList_[curPathOrder_ - 1];
    // The distance is tested too, since on the point itself rounding decides the sign of z. The
    // models face -z, so a positive local z lies behind the car.
    return glm::distance(car.position(), point) < MapActors::SameSpot || car.ToLocal(point).z >= 0;
}
