// The effects of items that last for a time: double score, magnet and giant. Each car has one, which starts them,
// counts them down and ends them. (Fever and shield are among the car's own records.)
#pragma once

#include "Common.h"
#include "model/enums/Play.h"

#include <map>
#include <memory>
#include <vector>

class CarControl;
class GameModeBase;
class ItemActionBase;

class ItemActionManager {
public:
    ItemActionManager(GameModeBase& ctlGame, CarControl& ctlCar);
    ~ItemActionManager();

    /// Seconds, before the car's skills lengthen them; 0 for an item that does not last.
    float GetItemDuration(TYPE_ITEM type) const;
    /// Starts the effect, or starts it again, and tells how many seconds it will last; −1 for an item that has none
    /// here. Without a duration it takes the item's own.
    float Create(TYPE_ITEM type, float duration = 0);
    /// Once a frame.
    void Check();
    /// Ends all at once, when the car dies.
    void Clear();

    GameModeBase& ctlGame;
    CarControl& ctlCar;

private:
    void End(size_t index, bool immediately);

    std::map<TYPE_ITEM, std::unique_ptr<ItemActionBase>> itemActions;
    std::vector<ItemActionBase*> actions;  // those that are running
};
