// The abilities that are told in a line or two.
// Here are ABFever, ABConvertObsToItem, ABObstacleIgnore and ABPerfectAction.
#pragma once

#include "model/enums/Play.h"
#include "track/items/abilities/AbilityBase.h"

#include <optional>

/// Every car's own skill.
class ABFever : public AbilityBase {
public:
    void Execute() override;
};

/// Turns the obstacles round the car into items.
class ABConvertObsToItem : public AbilityBase {
public:
    ABConvertObsToItem(TYPE_ITEM itemType, float dist) : itemType(itemType), dist(dist) {}

    void Execute() override;

private:
    TYPE_ITEM itemType;
    float dist;
};

/// With luck, nothing harms the car for a while.
class ABObstacleIgnore : public AbilityBase {
public:
    ABObstacleIgnore(float prob, float duration) : prob(prob), duration(duration) {}

    void Execute() override;

private:
    float prob, duration;
};

/// With luck, every turn is great for a while.
class ABPerfectAction : public AbilityBase {
public:
    ABPerfectAction(float prob, float duration) : prob(prob), duration(duration) {}

    void Execute() override;
    void OnEndCooltime() override;

private:
    float prob, duration;
    std::optional<float> probOrig;  // the car's own chance, where this one has raised it
};
