// The pools of the items that come out of boxes, one for each play scene.
#pragma once

#include "enginekit/objects/SingletonMB.h"
#include "model/enums/Play.h"

#include <map>

class ItemBase;

class RandomBoxItemRepository : public SingletonMB2<RandomBoxItemRepository> {
public:
    /// When the mode starts up.
    void Init();
    void CreateItem(TYPE_ITEM type);

    /// None for a type without a pool.
    Ref<ItemBase> GetItem(TYPE_ITEM type, Vec3 position);
    /// False, and nothing happens, when the item did not come from here.
    bool RestoreItem(ItemBase& item);

private:
    std::map<TYPE_ITEM, Ref<Object>> itemTemplates;
    std::vector<Ref<ItemBase>> spawnedItemList;
};
