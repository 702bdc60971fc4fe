// The player that keeps the clips' time itself: the engine holds them still and only poses them. Several may run side
// by side, of which the last one started is seen. Events come from the owner's `AniEventListenerBase`.
#pragma once

#include "scenes/animation/AniEventListenerBase.h"
#include "scenes/animation/CTSAnimBase.h"

class CTSAnimSimulation final : public CTSAnimBase {
public:
    /// One clip's events, and how far the present pass has come through them.
    struct CTSAnimationEvent {
        void Reset() { idx = 0; }
        /// `secondsEach` is how long a second of the clip lasts.
        bool CanFireEvent(float elapsed, float secondsEach) const {
            return idx < datas.size() && elapsed >= datas[idx].time * secondsEach;
        }
        void Fire(Object& listener);

        std::vector<AniEventListenerBase::AnimEventData> datas;  // by time
        size_t idx = 0;
    };

    using CTSAnimBase::Play;

    void InitAnimationEvents(Object& owner) override;

    engine::ClipState* Play(const std::string& stateName) override;
    void Stop(bool clearList) override;
    void Stop(const std::string& stateName) override;
    /// Above 0, in steps of a hundredth. Playing clips keep their place.
    void SetSpeed(float speed) override;
    bool IsPlaying(const std::string& stateName) const override;
    bool IsPlaying() const override;

    /// At most one event for each clip.
    void Tick(bool pauseFree) override;

private:
    struct Pass {
        // Seconds of the game clock.
        float elapsed = 0;
        float duration = 0;  // 0 unless it is playing
        CTSAnimationEvent events;
    };

    engine::ClipState& ResetState(engine::ClipState& state) const;
    void Rewind(const std::string& stateName);
    void Advance(const std::string& stateName, float seconds);
    void CheckPlaying();

    int speedN_ = 100;  // hundredths
    float speedF_ = 1;  // its inverse
    std::map<std::string, Pass> passes_;
    std::vector<std::string> playList_;  // oldest first
};
