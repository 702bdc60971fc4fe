// The sound manager's fades: twenty steps, a tenth of a second apart. A source has one at most; a new one replaces it.
#pragma once

#include "Common.h"
#include "engine/audio/AudioSource.h"

#include <vector>

class SoundFader {
public:
    using Source = Ref<engine::AudioSource>;

    /// `remove` disposes of a source that has faded out for good.
    explicit SoundFader(Delegate<void(Source)> remove) : remove_(std::move(remove)) {}

    /// From silence. With `after`, it stays silent until that one is below half of the full volume, or gone.
    void FadeIn(Source sound, float targetVolume, Source after = {});
    /// It never stops the source: one that is not destroyed comes back at the volume it had. One that is on its way to
    /// being destroyed takes no other fade.
    void FadeOut(Source sound, float startVolume, bool destroy);
    /// Jumps to the end of its fade, if it has one.
    void Finish(Source sound);
    /// Leaves it as it is.
    void Forget(Source sound);

    void Step(float seconds);

private:
    struct Fade {
        Source sound;
        float from, to;
        float restingVolume;  // what it is left at
        bool destroy = false;
        Source after;
        int passes = 0;
        float wait = 0;  // seconds to the next pass
    };

    Fade* Find(const Source& sound);
    void Start(Fade fade);
    static void Pass(Fade& fade);

    Delegate<void(Source)> remove_;
    std::vector<Fade> fadeInOutTasks;
};
