/*
 * Gathers the parts of a built track into lists in `Init` and answers questions about them from
 * then on. The signs are read before the moving parts, because what the start-trigger signs name
 * is kept out of the lists of blocks, machines and moving obstacles that `StartRace` sets going.
 * The floors give the height below which a car is falling, and the tiles that count as ground
 * beside the road. `startSign` and `setting` are used without a test, so `Init` must come before
 * the queries.
 */
#include "track/build/TrackManager.h"

#include "constants/Constants.h"
#include "constants/TemplateUtil.h"
#include "engine/physics/Physics.h"
#include "enginekit/objects/ObjectPool.h"
#include "play/Game.h"
#include "play/stage/StageSetting.h"
#include "scenes/effects/ParticleTimer.h"
#include "storage/ResourceAssetProvider.h"
#include "track/gimmicks/MovingBlock.h"
#include "track/obstacles/Obstacle.h"
#include "track/obstacles/ObstacleControl.h"
#include "track/obstacles/boss/BossControl.h"
#include "track/signs/SignTurn.h"
#include "track/signs/stations/SignCheck.h"
#include "track/signs/stations/SignEnd.h"
#include "track/signs/stations/SignStart.h"
#include "track/signs/triggers/SignTriggerStart.h"
#include "track/signs/tutorial/SignTutorial2.h"

namespace {

namespace Scene = engine::Scene;

// Positions with equal keys share a cell: a block at (3, 0, 5) and a car at (3.2, 0.1, 4.8) both
// give (3, 0, 5).
std::array<int, 3> TileAt(Vec3 position) {
    return {engine::RoundToInt(position.x), engine::RoundToInt(position.y), engine::RoundToInt(position.z)};
}

// The ray starts above the point, so that a point lying exactly on a surface still finds it. The
// 0.3 counts from that raised start, so the reach below the point is shorter.
std::optional<engine::RayHit> FloorUnder(Vec3 point, engine::LayerMask layers) {
    return engine::Physics::Raycast({point + Constants::VEC_UP_0d1, -engine::Up}, 0.3f, layers);
}

// Keeps the order of `signs`, so whoever takes the first match gets the first that the scene
// search returned.
template <class Kind>
std::vector<Ref<Kind>> SignsOfKind(const std::vector<Ref<SignBase>>& signs) {
    std::vector<Ref<Kind>> found;
    for (const Ref<SignBase>& sign : signs) {
        if (const Ref<Kind> match = sign.As<Kind>()) found.push_back(match);
    }
    return found;
}

template <class T>
void StartEach(const std::vector<Ref<T>>& parts) {
    for (const Ref<T>& part : parts) {
        // What `Init` listed may have been destroyed before the race starts.
        if (part) part->LazyStart();
    }
}

}  // namespace

void TrackManager::Init(Ref<Object> root) {
    track = root;
    setting = root->Get<StageSetting>();
    setting->CreateWeatherEffect();

    IndexFloors();
    IndexSigns();
    IndexItems();
    // Needs `signList` from `IndexSigns`, and must come before the two calls that filter by it.
    const Triggered triggered = FindTriggered();
    IndexMovingBlocks(triggered);
    IndexObstacles(triggered);
    particleList = Scene::FindComponents<ParticleTimer>();
    // Reads the bosses that `IndexObstacles` has listed.
    InitMinionPools();
    InitCoinPool();
    InitShadowPool();
}

void TrackManager::StartRace() {
    StartEach(movingList);
    StartEach(bossControlList);
    StartEach(obsControlList);
    StartEach(obsMovingList);
    for (const Ref<ParticleTimer>& timer : particleList) {
        // `particleList` holds every timer found, so those that must not start by themselves are
        // sorted out here.
        if (timer && timer->autoStart) timer->LazyStart();
    }
}

void TrackManager::UpdateWeather() {
    setting->UpdateWeather();
}

void TrackManager::DestroyTrack() {
    if (track) track->Destroy();
}

Ref<PlimDoor> TrackManager::startDoor() const {
    return startSign->door;
}

Ref<PlimDoor> TrackManager::endDoor() const {
    return endSign->door;
}

Ref<Object> TrackManager::slotCamPos() const {
    return endSign->slotCamPos;
}

Ref<Object> TrackManager::startSignTransform() const {
    return &startSign->object();
}

Ref<Object> TrackManager::endSignTransform() const {
    return &endSign->object();
}

Ref<Object> TrackManager::finishSignTransform() const {
    return endSign ? endSignTransform() : startSignTransform();
}

int TrackManager::lapCount() const {
    return endSign ? 1 : setting->lapCount;
}

TYPE_WEATHER TrackManager::weather() const {
    return setting->weather;
}

Vec3 TrackManager::GetStartPosition(int idx, bool isReplay) const {
    // A replay shifts the places by one: its 0 is the start sign and its 1 is `places[0]`, while
    // outside a replay 0 is already `places[0]`. The decrement runs only in a replay, and the log
    // shows the index after it.
    if (isReplay && idx-- == 0) return startSign->pos();
    const std::vector<Ref<Object>>& places = startSign->otherPosList;
    if (idx >= 0 && idx < std::ssize(places)) return places[idx]->position();
    Log::Error("GetStartPosition:: replay={} , idx={} , length={}", Value(isReplay).AsText(), idx, places.size());
    return startSign->pos();
}

bool TrackManager::IsLocatedOnRoad(const Object& car, bool isGrounded) const {
    if (Game.triggeredSign || !isGrounded) return true;
    // The car is off the road only if its tile holds a ground block and the ray also hits a floor.
    // The lookup comes first and spares the ray elsewhere.
    return !mapTiles.contains(TileAt(car.position())) || !FloorUnder(car.position(), Constants::LAYER_FLOOR());
}

Ref<MovingBlock> TrackManager::GetMovingFloor(bool isGrounded, std::span<const Vec3> sidePoints) const {
    if (!isGrounded || movingBlockInfos.empty()) return {};
    for (const Vec3& point : sidePoints) {
        const std::optional<engine::RayHit> hit = FloorUnder(point, engine::AllLayers);
        // The table is keyed by the carried blocks, so the ray has to hit one of these itself. A
        // point over anything else leaves the answer to the next point.
        const auto found = hit ? movingBlockInfos.find(hit->object().id()) : movingBlockInfos.end();
        if (found != movingBlockInfos.end()) return found->second;
    }
    return {};
}

void TrackManager::ReplaceStartSignToEndSign() {
    startSign->object().SetActive(false);
    // An end sign from `MakeEndSign` has stood inactive in the start sign's place until now.
    endSign->object().SetActive(true);
    endSign->PlayAni_Wait();
}

void TrackManager::TouchCheckPoint(Ref<SignCheck> sign) {
    for (auto flag = signCheckList.rbegin(); flag != signCheckList.rend(); ++flag) {
        // An empty `sign` equals none of the flags that pass the test, so all of them are switched
        // off.
        if (*flag) (*flag)->Toggle(*flag == sign);
    }
}

void TrackManager::AddGreatSign(Ref<SignTurn> sign) {
    if (std::ranges::count(signTurnList, sign) == 0) signTurnList.push_back(sign);
}

void TrackManager::SetDeactiveTutorialSign(int group) {
    if (signTutorialList.empty()) return;
    if (std::ranges::count(signTutorialGroups, group) == 0) signTutorialGroups.push_back(group);
    SetTutorialGroupActive(group, false);
}

void TrackManager::SetActiveTutorialSign() {
    // `exchange` empties the list and hands over its old content, so a second call does nothing
    // until another group has been switched off.
    for (const int group : std::exchange(signTutorialGroups, {})) SetTutorialGroupActive(group, true);
}

void TrackManager::ResetSignActionState() {
    for (const Ref<SignBase>& sign : signList) {
        if (sign) sign->ClearActionState();
    }
}

void TrackManager::IndexFloors() {
    constexpr float FatalDrop = 2;
    // Starts above real heights so that the lowest block wins: blocks at 0 and -3 give -3, and
    // with the drop -5. Heights are read only here, so a block that moves lower later does not
    // lower the limit.
    deadPos = 9999999;
    for (const char* tag : {"road", "moving"}) {
        for (const Ref<Object>& block : Scene::FindAllWithTag(tag)) deadPos = std::min(deadPos, block->position().y);
    }
    deadPos -= FatalDrop;
    for (const Ref<Object>& ground : Scene::FindAllWithTag("map")) mapTiles.insert(TileAt(ground->position()));
}

void TrackManager::IndexSigns() {
    signList = Scene::FindComponents<SignBase>();
    signCheckList = SignsOfKind<SignCheck>(signList);
    signTutorialList = SignsOfKind<SignTutorial2>(signList);
    // `at` throws when the track has no start sign. `MakeEndSign` copies this sign's place, so it
    // must be set first.
    startSign = SignsOfKind<SignStart>(signList).at(0);
    startSign->ctlGame = ctlGame;
    const std::vector<Ref<SignEnd>> ends = SignsOfKind<SignEnd>(signList);
    endSign = ends.empty() ? MakeEndSign() : ends.front();
}

Ref<SignEnd> TrackManager::MakeEndSign() const {
    const Object& start = startSign->object();
    const std::string name = start.name.ends_with("_R") ? "P_Sign_00_EndPoint_R" : "P_Sign_00_EndPoint";
    const Ref<Object> original = Zelkin::ResourceAssetProvider::Load(TemplateUtil::GetStageTemplatePath(name));
    Object& end = *original->Instantiate(start.position(), start.rotation(), start.parent());
    end.SetActive(false);
    return end.Get<SignEnd>();
}

// Holds ids, so several plates may name the same target. Only the named object itself counts, not
// its children.
TrackManager::Triggered TrackManager::FindTriggered() const {
    Triggered triggered;
    for (const Ref<SignTriggerStart>& plate : SignsOfKind<SignTriggerStart>(signList)) {
        for (const Ref<Object>& target : plate->targetList) triggered.insert(target.id());
    }
    return triggered;
}

void TrackManager::IndexMovingBlocks(const Triggered& triggered) {
    for (const Ref<Object>& holder : Scene::FindAllWithTag("moving_holder")) {
        const Ref<MovingBlock> block = holder->Get<MovingBlock>();
        if (!block) continue;
        block->Init(ctlGame);
        // A triggered block is still initialised and its riders are indexed, so that cars find it
        // as a floor; it is only kept out of `movingList`.
        block->autoStart = !triggered.contains(holder.id());
        if (block->autoStart) movingList.push_back(block);
        for (const Ref<Object>& rider : holder->children()) {
            if (rider->tag == "moving") movingBlockInfos[rider.id()] = block;
        }
    }
}

void TrackManager::IndexObstacles(const Triggered& triggered) {
    for (const Ref<Object>& each : Scene::FindAllWithTag("obstacle")) {
        const bool startsByItself = !triggered.contains(each.id());
        // Listed whether or not a sign names it, unlike the machines and movers below.
        if (const Ref<BossControl> found = each->Get<BossControl>()) bossControlList.push_back(found);
        if (const Ref<ObstacleControl> machine = each->Get<ObstacleControl>()) {
            machine->autoStart = startsByItself;
            if (startsByItself) obsControlList.push_back(machine);
            if (machine->projectile) machine->InitPool(machine->projectile);
        }
        if (const Ref<Obstacle> obstacle = each->Get<Obstacle>()) {
            obstacle->movingAutoStart = startsByItself;
            if (obstacle->isMoveable && startsByItself) obsMovingList.push_back(obstacle);
            // A boss that a skill had turned into a coin could never be beaten.
            if (obstacle->isBulletTarget && !each->Get<BossControl>()) obsTargetList.push_back(obstacle);
        }
    }
}

// The first loop must finish before a pool is made: two bosses that share a template, with limits
// 5 and 0, need max(5, 20) = 20, and both calls then ask for that size.
void TrackManager::InitMinionPools() {
    constexpr int WithoutLimit = 20;
    std::map<engine::Id, int> needed;  // by template
    for (const Ref<BossControl>& each : bossControlList) {
        int& count = needed[each->projectile.id()];
        count = std::max(count, each->projectileLimit < 1 ? WithoutLimit : each->projectileLimit);
    }
    for (const Ref<BossControl>& each : bossControlList) {
        if (!each->projectile) continue;
        ObjectPool::CreatePool(each->projectile, needed[each->projectile.id()]);
        each->InitPool(each->projectile);
    }
}

void TrackManager::SetTutorialGroupActive(int group, bool active) {
    for (const Ref<SignTutorial2>& sign : signTutorialList) {
        if (sign && sign->group == group) sign->object().SetActive(active);
    }
}
