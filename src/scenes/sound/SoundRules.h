// Which event makes which sound: the sound manager's listeners.
#pragma once

#include "model/events/EventDispatcher.h"

class SoundManager;

class SoundRules {
public:
    /// They last as long as the dispatcher.
    static void Register(SoundManager& manager, EventDispatcher& events);

private:
    SoundRules(SoundManager& manager, EventDispatcher& events) : manager_(manager), events_(events) {}

    void ListenToScenes();
    void ListenToInterface();
    void ListenToDriving();
    void ListenToItems();
    void ListenToObstacles();

    /// `rule` takes the manager, and then the payload if it needs that.
    template <class Payload = EventBase>
    void On(PlimboEventType type, auto rule);

    SoundManager& manager_;
    EventDispatcher& events_;
};
