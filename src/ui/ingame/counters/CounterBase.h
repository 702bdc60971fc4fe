// A countdown: it plays its clip and says when that is over. The mode keeps one for the start and one for the end of a
// pause.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

namespace engine {
class ClipPlayer;
}

class CounterBase : public Component {
public:
    static constexpr float Speed = 1.7f;  // of its clip

    /// From the beginning, on an active object. A count that is hidden meanwhile never ends.
    void Play();

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override { isCounting_ = false; }

    static void Describe(auto& d) { d.Field("animCounter", &CounterBase::animCounter); }

    Ref<engine::ClipPlayer> animCounter;
    Action onClose;  // once a play

private:
    bool isCounting_ = false;
};

class StartCounter : public CounterBase {};
class ResumeCounter : public CounterBase {};
