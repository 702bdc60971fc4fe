// The track's lists of items and of targets, and how an obstacle becomes an item.
#include "constants/Constants.h"
#include "constants/TemplateUtil.h"
#include "core/numbers/MathUtil.h"
#include "engine/physics/Physics.h"
#include "enginekit/objects/ObjectPool.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "storage/ResourceAssetProvider.h"
#include "track/build/TrackManager.h"
#include "track/items/FieldItemBase.h"
#include "track/items/ItemBattery.h"
#include "track/items/ItemCoin.h"
#include "track/items/ItemScore.h"
#include "track/obstacles/Obstacle.h"

namespace {

// How far below the ray's origin the floor may lie for the shadows 1 to 4.
constexpr float ShadowReaches[] = {0.495f, 0.795f, 0.995f, 1.795f};

// An object that has the tag but not the component is left out, so no entry is empty when the list
// is made.
template <class T>
std::vector<Ref<T>> FindTagged(std::string_view tag) {
    std::vector<Ref<T>> found;
    for (const Ref<Object>& each : engine::Scene::FindAllWithTag(tag)) {
        if (const Ref<T> component = each->Get<T>()) found.push_back(component);
    }
    return found;
}

Ref<Object> LoadTemplate(const std::string& path) {
    return Zelkin::ResourceAssetProvider::Load(path);
}

// A floor passes by its own tag or by lying directly under a parent named `_Colliders`; on one
// with neither, an item gets no shadow.
bool TakesShadows(const Object& floor) {
    if (floor.tag == "slope" || floor.tag == "road2" || floor.tag == "road3") return true;
    return floor.parent() && floor.parent()->name == "_Colliders";
}

// Decides between the two sets of shadows: `coinBig` is not named here and so takes a big one.
bool IsSmallPickup(TYPE_ITEM type) {
    return type == TYPE_ITEM::score || type == TYPE_ITEM::battery || type == TYPE_ITEM::coin;
}

// A copy, last first: converting an obstacle takes it off its list.
std::vector<Ref<Obstacle>> Backwards(const std::vector<Ref<Obstacle>>& obstacles) {
    return {obstacles.rbegin(), obstacles.rend()};
}

}  // namespace

// Looks only among the placed targets, not the spawned ones. Destroyed entries go first because
// `away` dereferences each one. With targets 4 and 7 away, a distance of 5 yields the nearer and a
// distance of 3 yields none.
Ref<Obstacle> TrackManager::FindClosestObstacle(Vec3 position, float distance) {
    CheckRemoved();
    const auto away = [&](const Ref<Obstacle>& each) { return glm::distance(each->pos(), position); };
    const auto nearest = std::ranges::min_element(obsTargetList, {}, away);
    // The test for the end comes first, as an empty list has no nearest entry to measure.
    return nearest != obsTargetList.end() && away(*nearest) <= distance ? *nearest : nullptr;
}

void TrackManager::SetItemColliderScale(float scale) {
    itemColliderScale_ = scale;
    CheckRemoved();
    for (const auto& item : coinList) item->SetColliderScale(scale);
    for (const auto& item : scoreList) item->SetColliderScale(scale);
    for (const auto& item : batteryList) item->SetColliderScale(scale);
    for (const auto& item : itemList) item->SetColliderScale(scale);
}

// Refuses duplicates, since a second entry would bring the same obstacle up twice in one
// conversion loop.
void TrackManager::AddObsTarget(Ref<Obstacle> obstacle) {
    if (obstacle->isBulletTarget && std::ranges::count(obsSpawnedList, obstacle) == 0) {
        obsSpawnedList.push_back(obstacle);
    }
}

void TrackManager::RemoveObsTarget(Ref<Obstacle> obstacle) {
    std::erase(obsSpawnedList, obstacle);
}

// Has to run before the loops that use entries without testing them.
void TrackManager::CheckRemoved() {
    // What has been picked up waits, switched off, in its pool.
    std::erase_if(coinList, [](const Ref<ItemCoin>& each) { return !each || !each->object().activeSelf(); });
    const auto isGone = [](const auto& each) { return !each; };
    std::erase_if(scoreList, isGone);
    std::erase_if(batteryList, isGone);
    std::erase_if(itemList, isGone);
    std::erase_if(obsTargetList, isGone);
    std::erase_if(obsSpawnedList, isGone);
}

void TrackManager::ReplaceObs2Item(TYPE_ITEM itemType) {
    CheckRemoved();
    // With nothing spawned, not even the closing event is sent. If there are obstacles but all
    // have their colliders off, it is.
    if (obsSpawnedList.empty()) return;
    for (const Ref<Obstacle>& obstacle : Backwards(obsSpawnedList)) {
        if (!obstacle->isColliderEnabled()) continue;
        // The draw comes last, so it is made only for coins in a first play, where about half of
        // the obstacles yield a big coin.
        const bool isLucky = itemType == TYPE_ITEM::coin && Game.isFirstPlay && Zelkin::MathUtil::RandomBool(0.5f);
        ConvertObstacleToItem(*obstacle, isLucky ? TYPE_ITEM::coinBig : itemType);
    }
    G.DispatchEvent(EventCreator::EndChangingObstacleIntoItem());
}

void TrackManager::ReplaceObs2Item(Vec3 position, float distance, TYPE_ITEM itemType) {
    CheckRemoved();
    if (obsTargetList.empty() && obsSpawnedList.empty()) return;
    for (std::vector<Ref<Obstacle>>* list : {&obsTargetList, &obsSpawnedList}) {
        for (const Ref<Obstacle>& obstacle : Backwards(*list)) {
            // An obstacle at exactly `distance` is still converted.
            if (!obstacle->isColliderEnabled() || glm::distance(obstacle->pos(), position) > distance) continue;
            // `obstacle` refers into the copy, so erasing it from the list leaves it usable for
            // the conversion.
            std::erase(*list, obstacle);
            ConvertObstacleToItem(*obstacle, itemType);
        }
    }
    G.DispatchEvent(EventCreator::EndChangingObstacleIntoItem());
}

void TrackManager::ConvertObstacleToItem(Obstacle& obstacle, TYPE_ITEM itemType) {
    Ref<Object> parent = obstacle.object().parent();
    if (parent && parent->name.starts_with("PO_Normal")) parent = parent->parent();  // only the obstacle's wrapper
    CreateItem(itemType, obstacle.pos(), parent);
    G.DispatchEvent(EventCreator::ChangeObstacleIntoItem(obstacle.pos()));
    // Comes last, because the item and the event both take their position from the obstacle.
    obstacle.DestroyAll();
}

Ref<Object> TrackManager::CreateItem(TYPE_ITEM itemType, Vec3 position, Ref<Object> parent) {
    // First: a pooled coin may still be listed. A magnet keeps its reach.
    SetItemColliderScale(std::max(itemColliderScale_, ctlGame->ctlCarParam().setting->colliderScale()));

    const bool isCoin = itemType == TYPE_ITEM::coin || itemType == TYPE_ITEM::coinBig;
    // Coins need the templates that `InitCoinPool` has loaded; other items are instantiated anew
    // on each call.
    const Ref<Object> made = isCoin ? ObjectPool::Spawn(itemType == TYPE_ITEM::coin ? coin : bigCoin, position)
                                    : LoadTemplate(TemplateUtil::GetFieldItem(itemType))->Instantiate(position, Quat());
    made->SetParent(parent);

    const Ref<ItemBase> item = made->Get<ItemBase>();
    CreateItemShadow(*item, itemType);
    item->InitShadows();
    // A reused coin is not listed twice: `CheckRemoved`, run by `SetItemColliderScale` above,
    // dropped the switched-off ones before `Spawn` could hand one out again.
    if (const auto found = item.As<ItemCoin>()) coinList.push_back(found);
    if (const auto found = item.As<ItemScore>()) scoreList.push_back(found);
    if (const auto found = item.As<ItemBattery>()) batteryList.push_back(found);
    return made;
}

void TrackManager::CreateItemShadow(ItemBase& item, TYPE_ITEM itemType) {
    // Starting 0.3 above the item with a length of 1.5, the ray finds floors down to 1.2 below it.
    // Over a deeper drop the item has no shadow.
    const engine::Ray down{item.pos() + 0.3f * engine::Up, -engine::Up};
    const std::optional<engine::RayHit> hit = engine::Physics::Raycast(down, 1.5f, Constants::LAYER_FLOOR());
    if (!hit || !TakesShadows(hit->object())) return;

    // Picks the first reach that is not below the distance: 0.6 passes over 0.495 and stops at
    // 0.795, index 1, so kind 2. The ray ends at 1.5, short of the last reach of 1.795, so the
    // kind stays within 1 to 4 and `at` finds its entry.
    const int kind = 1 + static_cast<int>(std::ranges::lower_bound(ShadowReaches, hit->distance) - ShadowReaches);
    const Ref<Object> original = (IsSmallPickup(itemType) ? itemShadows : bigItemShadows).at(kind);
    Object& shadow = *ObjectPool::Spawn(original, Ref<Object>(&item.object()));
    // A pooled shadow may have served another item, so place, tilt and size are all set anew.
    // Turning up onto the normal lays it flat on a slope.
    shadow.SetPosition(hit->point);
    shadow.SetRotation(Quat(engine::Up, hit->normal));
    shadow.SetLocalScale(Vec3(1));
}

void TrackManager::IndexItems() {
    coinList = FindTagged<ItemCoin>("coin");
    scoreList = FindTagged<ItemScore>("score");
    batteryList = FindTagged<ItemBattery>("battery");
    itemList = FindTagged<FieldItemBase>("field_item");
}

void TrackManager::InitCoinPool() {
    coin = LoadTemplate(TemplateUtil::GetFieldItem(TYPE_ITEM::coin));
    bigCoin = LoadTemplate(TemplateUtil::GetFieldItem(TYPE_ITEM::coinBig));
    ObjectPool::CreatePool(coin, Game.gameRule->coinPoolSize);
    ObjectPool::CreatePool(bigCoin, Game.gameRule->bigCoinPoolSize);
}

void TrackManager::InitShadowPool() {
    const GameRuleItemInfo& rule = *Game.gameRule;
    // One kind for each entry of `ShadowReaches`, so a longer table also needs a small and a big
    // template for the new kind.
    for (int kind = 1; kind <= std::ssize(ShadowReaches); ++kind) {
        itemShadows[kind] = LoadTemplate(TemplateUtil::GetItemShadow(kind));
        bigItemShadows[kind] = LoadTemplate(TemplateUtil::GetItemShadowBig(kind));
        ObjectPool::CreatePool(itemShadows[kind], kind == 1 ? rule.itemShadow1PoolSize : rule.itemShadowPoolSize);
        ObjectPool::CreatePool(bigItemShadows[kind], rule.itemShadowPoolSize);
    }
}
