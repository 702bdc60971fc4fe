// The sequences of one play scene that follow every change of its time scale and its pause. Unlike what runs on the
// game clock they go on while the play is not ready, as they must when a run ends in the middle of one.
#pragma once

#include "engine/animation/Tween.h"
#include "enginekit/objects/SingletonMB.h"

struct EGameEvent;

class CTSTween : public SingletonMB2<CTSTween> {
public:
    using Callback = Delegate<void(engine::Tween)>;

    struct TweenInfo {
        void Play() const { tween.Restart(); }
        void SetTimeScale(float scale) const { tween.SetTimeScale(scale); }
        /// Only what the pause has stopped goes on after it, not a sequence that its owner has paused and dropped.
        void SetPauseState(bool pause);
        bool IsSame(const TweenInfo& other) const { return id == other.id; }
        void CallCallback() const { callback(tween); }

        // For moving it on by hand.
        void UpdateTime(float seconds) { time += seconds; }
        void Goto() const { tween.JumpTo(time); }
        bool IsEnd() const { return tween.duration() <= time; }
        std::string ToString() const;

        engine::Tween tween;
        int id = -1;
        float time = 0;
        Callback callback;
        bool isHeld = false;  // by the play's pause
    };

    /// When the mode sets up its controls.
    static void Init();
    /// Starts the sequence anew, at its own time scale and playing, whatever the play's are at that moment.
    static void Add(engine::Tween sequence, Callback onComplete = {}) { instance().Play(sequence, onComplete); }
    /// The sequences run on and complete, but follow the play no longer.
    static void Clear() { instance().RemoveAll(); }

    void Play(engine::Tween sequence, Callback onComplete);
    void OnCompleteTween(const TweenInfo& entry);
    void RemoveAll() { tweenInfos.clear(); }

    void OnDestroyed() override;

    std::vector<TweenInfo> tweenInfos;

private:
    void OnChangeTimeScale(const EGameEvent& event);
    void OnChangePauseState(const EGameEvent& event);

    int tweenID_ = 0;
};
