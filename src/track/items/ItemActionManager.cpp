/*
 * Keeps one action object for each type that it supports, and a list of pointers to those that are
 * running. Create puts an action on the list or restarts it; Check takes off the finished ones and
 * Clear all the rest, both by way of End.
 */
#include "track/items/ItemActionManager.h"

#include "play/car/CarControl.h"
#include "play/car/params/ParamControl.h"
#include "track/items/actions/ItemActions.h"

ItemActionManager::ItemActionManager(GameModeBase& ctlGame, CarControl& ctlCar) : ctlGame(ctlGame), ctlCar(ctlCar) {
    const auto add = [this](std::unique_ptr<ItemActionBase> action) { itemActions[action->type].swap(action); };
    add(std::make_unique<IAScore2X>(*this));
    add(std::make_unique<IAMagnet>(*this));
    add(std::make_unique<IAGiant>(*this));
}

ItemActionManager::~ItemActionManager() = default;

float ItemActionManager::GetItemDuration(TYPE_ITEM type) const {
    const auto& itemTime = ctlCar.ctlParam->setting->itemTime;
    const auto found = itemTime.find(type);
    return found == itemTime.end() ? 0 : found->second;
}

float ItemActionManager::Create(TYPE_ITEM type, float duration) {
    const auto found = itemActions.find(type);
    if (found == itemActions.end()) return -1;

    ItemActionBase& action = *found->second;
    // A duration that the caller gives is scaled like the item's own: 10 seconds at a scale of 1.2
    // become 12.
    action.duration = (duration > 0 ? duration : GetItemDuration(type)) * ctlCar.ctlParam->setting->itemTimeScale();
    if (std::ranges::count(actions, &action) > 0) {
        action.Reset();
    } else {
        actions.push_back(&action);
        action.elapsedTime = 0;
        action.Execute();
    }
    return action.duration;
}

void ItemActionManager::Check() {
    // Backwards, because End erases the entry: those that move down have been checked already.
    for (size_t i = actions.size(); i-- > 0;) {
        if (actions[i]->isFinished()) End(i, false);
    }
}

void ItemActionManager::Clear() {
    while (!actions.empty()) End(actions.size() - 1, true);
}

void ItemActionManager::End(size_t index, bool immediately) {
    ItemActionBase* action = actions[index];
    // Off the list first, so that the action no longer counts as running during its Rollback.
    actions.erase(actions.begin() + static_cast<std::ptrdiff_t>(index));
    action->Rollback(immediately);
}
