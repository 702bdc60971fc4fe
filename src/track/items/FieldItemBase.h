// An item that starts an effect on the car, and the five kinds that differ in nothing but the effect.
#pragma once

#include "track/items/ItemBase.h"

class FieldItemBase : public ItemBase {
public:
    const TYPE_ITEM itemType;

protected:
    explicit FieldItemBase(TYPE_ITEM itemType) : itemType(itemType) {}

    void ProcTriggerEnter(CarActor& car) override { OnActionGet(car); }
    virtual void OnActionGet(CarActor& car) { Give(car, itemType); }
};

class FieldItemFever : public FieldItemBase {
public:
    FieldItemFever() : FieldItemBase(TYPE_ITEM::fever) {}
};

class FieldItemShield : public FieldItemBase {
public:
    FieldItemShield() : FieldItemBase(TYPE_ITEM::shield) {}
};

class FieldItemScore2X : public FieldItemBase {
public:
    FieldItemScore2X() : FieldItemBase(TYPE_ITEM::score2x) {}
};

class FieldItemMagnet : public FieldItemBase {
public:
    FieldItemMagnet() : FieldItemBase(TYPE_ITEM::magnet) {}
};

class FieldItemGiant : public FieldItemBase {
public:
    FieldItemGiant() : FieldItemBase(TYPE_ITEM::giant) {}
};
