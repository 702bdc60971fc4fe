// The ear of a play scene. It follows the player's car, so that sounds with a range are heard from there.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

struct EGameEvent;

class GameAudioListener : public Component {
public:
    static void Create();
    static Ref<GameAudioListener> instance();

    Routine TrackTarget();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnInitCharacter(const EGameEvent& event);

    Ref<Object> target;
};
