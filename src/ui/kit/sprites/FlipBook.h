// The base of the components that show frames one after the other. It keeps the time; they say what a frame is.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

namespace Zelkin {

class FlipBook : public Component {
public:
    // All three keep its place.
    void Stop() { isPlaying_ = false; }
    void Pause() { Stop(); }
    void Resume() { isPlaying_ = true; }
    bool isPlaying() const { return isPlaying_; }

    virtual int totalFrames() const = 0;

    static void Describe(auto& d) {
        d.Field("useLoop", &FlipBook::useLoop);
        d.Operation("Stop", &FlipBook::Stop);
        d.Operation("Resume", &FlipBook::Resume);
    }

    bool useLoop = true;     // otherwise it stays on its last frame
    Listeners<> onComplete;  // after every pass through the frames

    int idx = 0;          // the present frame,
    float frameTime = 0;  // the seconds that it stays, for ever unless above 0,
    float deltaTime = 0;  // and those that it has stayed

protected:
    /// Turns as many pages as the time allows. What is left after a single pass moves `idx` on unseen.
    void Advance(float seconds);
    /// Shows that frame, if there is one, and counts from its beginning.
    void Goto(int frame);

    virtual void ShowFrame(int frame) = 0;
    /// The `frameTime` of a frame that has been turned to.
    virtual float TimeOf(int) const { return frameTime; }

private:
    bool isPlaying_ = false;
};

}  // namespace Zelkin
