// Plays the end of a failed run: the island's stones sink with the progress that was made, and come up again as the
// chapter starts over. The input is blocked throughout.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class CharacterOnCrazyMap;
class CrazyMapBlockMover;

class CrazyFailActor : public Component {
public:
    /// The car must be hidden.
    void Play(Ref<CharacterOnCrazyMap> character, Ref<CrazyMapBlockMover> crazyMapBlockMover, Action onEnd);

private:
    // In their order.
    void StartOver();
    void DropCar();
    void End();

    Ref<CharacterOnCrazyMap> character_;
    Ref<CrazyMapBlockMover> crazyMapBlockMover_;
    Action onEnd_;
    std::shared_ptr<void> blockScreen_;
};
