// The three effects that an item switches on for a time.
#pragma once

#include "engine/animation/Tween.h"
#include "track/items/actions/ItemActionBase.h"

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
    /// At once; whichever sequence was running stops.
    void Resize(float size);

    engine::Tween seqGiant, seqRollback;
};
