// Shows a crazy chapter for the first time: its stones come up out of the magma, and the car drops in. The input is
// blocked throughout.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class CharacterOnCrazyMap;
class CrazyMapBlockMover;

class CrazyUnlockActor : public Component {
public:
    void Init(Ref<CharacterOnCrazyMap> character, Ref<CrazyMapBlockMover> crazyMapBlockMover);
    /// The stones must be down and the car hidden.
    void Play(Action onEnd);

private:
    // In their order.
    void Rise();
    void DropCar();
    void End();

    Ref<CharacterOnCrazyMap> character_;
    Ref<CrazyMapBlockMover> crazyMapBlockMover_;
    Action onEnd_;
    std::shared_ptr<void> blockScreen_;
};

/// Remembers, for good, which chapters have been shown.
class CrazyUnlockChecker {
public:
    /// True for one that has not been.
    bool IsUnlock(int chapterID) const;
    void AddAtUnlockList(int chapterID) const;
};
