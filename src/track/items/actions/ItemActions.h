// The three effects that an item switches on for a time. Here are IAScore2X, IAMagnet and IAGiant.
#pragma once

#include "engine/animation/Tween.h"
#include "track/items/actions/ItemActionBase.h"

/// A car's growth into a giant and back. Either begins at once, and stops the other.
class GiantSize {
public:
    explicit GiantSize(Object& car);

    void Grow();
    void Shrink(bool immediately = false);

private:
    void Resize(float size);

    Object& car_;
    engine::Tween seqGiant, seqRollback;
};

/// Points count twice.
class IAScore2X : public ItemActionBase {
public:
    explicit IAScore2X(ItemActionManager& owner) : ItemActionBase(owner, TYPE_ITEM::score2x) {}

    void Execute() override;
    void Rollback(bool immediately) override;
};

/// Every item of the track is picked up from afar.
class IAMagnet : public ItemActionBase {
public:
    explicit IAMagnet(ItemActionManager& owner) : ItemActionBase(owner, TYPE_ITEM::magnet) {}

    void Execute() override;
    void Rollback(bool immediately) override;
};

/// The car grows, and smashes what it meets.
class IAGiant : public ItemActionBase {
public:
    explicit IAGiant(ItemActionManager& owner);

    void Execute() override;
    void Rollback(bool immediately) override;

private:
    GiantSize size_;
};
