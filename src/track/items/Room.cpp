/*
 * Registers the item components with the engine: first coins, treats, hearts, pickables and boxes,
 * then the five that differ only in their effect.
 */
#include "Rooms.h"
#include "engine/object/ComponentClasses.h"
#include "track/items/FieldItemRandomBox.h"
#include "track/items/ItemBattery.h"
#include "track/items/ItemCoin.h"
#include "track/items/ItemScore.h"
#include "track/items/PickableItem.h"

void Rooms::Items() {
    engine::RegisterComponents<ItemCoin, ItemScore, ItemBattery, PickableItem, FieldItemRandomBox>();
    engine::RegisterComponents<FieldItemFever, FieldItemShield, FieldItemScore2X, FieldItemMagnet, FieldItemGiant>();
}
