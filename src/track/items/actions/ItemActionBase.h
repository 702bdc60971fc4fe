// An item's effect that lasts for a time. `ItemActionManager` owns one of each kind and runs them.
#pragma once

#include "model/enums/Play.h"
#include "play/Game.h"

class ItemActionManager;

class ItemActionBase {
public:
    ItemActionBase(ItemActionManager& owner, TYPE_ITEM type) : type(type), owner(owner) {}
    virtual ~ItemActionBase() = default;

    virtual void Execute() {}
    /// `immediately` leaves out the show that goes with its end.
    virtual void Rollback(bool /*immediately*/) {}
    /// Ends it and starts it again.
    void Reset() {
        elapsedTime = 0;
        Rollback(false);
        Execute();
    }

    /// Asking moves its time on by a frame.
    bool isFinished() { return duration <= (elapsedTime += Game.deltaTime()); }
    float time() const { return duration; }

    const TYPE_ITEM type;
    float duration = 0, elapsedTime = 0;  // seconds

protected:
    ItemActionManager& owner;
};
