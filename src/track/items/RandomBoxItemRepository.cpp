/*
 * Lends items from pools and takes them back. Init makes the pools, GetItem spawns from them and
 * notes the item on spawnedItemList, and RestoreItem recycles only what it finds there.
 */
#include "track/items/RandomBoxItemRepository.h"

#include "constants/TemplateUtil.h"
#include "enginekit/objects/ObjectPool.h"
#include "storage/ResourceAssetProvider.h"
#include "track/items/ItemBase.h"

void RandomBoxItemRepository::Init() {
    using enum TYPE_ITEM;
    for (TYPE_ITEM type : {battery, fever, giant, score2x, magnet, shield}) CreateItem(type);
}

void RandomBoxItemRepository::CreateItem(TYPE_ITEM type) {
    Ref<Object> original = Zelkin::ResourceAssetProvider::Load<Object>(TemplateUtil::GetFieldItem(type));
    ObjectPool::CreatePool(original, 1);
    itemTemplates[type] = original;
}

Ref<ItemBase> RandomBoxItemRepository::GetItem(TYPE_ITEM type, Vec3 position) {
    const auto found = itemTemplates.find(type);
    // The random box then shows nothing, but still reports its content to the car.
    if (found == itemTemplates.end()) return nullptr;
    Ref<ItemBase> item = ObjectPool::Spawn(found->second, position)->Get<ItemBase>();
    item->object().SetLocalScale(Vec3(1));
    item->PlayParticles();
    spawnedItemList.push_back(item);
    return item;
}

bool RandomBoxItemRepository::RestoreItem(ItemBase& item) {
    // The entry goes with the check, so a second call for the same item returns false.
    if (std::erase(spawnedItemList, Ref(&item)) == 0) return false;
    item.PauseParticles();
    ObjectPool::Recycle(item.object());
    return true;
}
