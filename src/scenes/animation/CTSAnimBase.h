// What plays the clips behind a `CTSAnimation`, and what happens when they end. A name that is none of the owner's
// clips starts and stops nothing.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "scenes/animation/CTSDeltaTimer.h"

#include <map>

NAMED_ENUM(TYPE_CTS_END_ACTION_ANIMATION, playNext);

struct CTSAnimationEndAction {
    TYPE_CTS_END_ACTION_ANIMATION type{};
    std::string target;  // the clip to play next
};

class CTSAnimBase {
public:
    virtual ~CTSAnimBase() = default;

    /// The owner must have a `ClipPlayer`. A custom action reads "Open|0|Idle": after Open, play Idle.
    virtual void Init(Object& owner, TYPE_CTS_END_ACTION endAction, const std::vector<std::string>& customActions);
    virtual void InitAnimationEvents(Object&) {}
    /// For an owner that is shown: from the start if its clips play by themselves, else stopped.
    void Enable();
    void Disable() {}

    /// From its start. Null when nothing was started.
    virtual engine::ClipState* Play(const std::string& stateName) = 0;
    void Play();
    void Play(const std::string& stateName, engine::Wrap wrapMode);
    // Without end callback or end action.
    virtual void Stop(bool clearList) = 0;
    virtual void Stop(const std::string& stateName) = 0;
    virtual void SetSpeed(float speed) = 0;
    virtual bool IsPlaying(const std::string& stateName) const = 0;
    virtual bool IsPlaying() const = 0;

    // While it is off, time passes but nothing is posed.
    virtual void TurnOn() {}
    virtual void TurnOff() {}
    /// Once a frame.
    virtual void Tick(bool /*pauseFree*/) {}

    /// Whether a simulated clip is rewound when it is started and when it ends.
    void SetAutoResetState(bool enable) { autoResetState = enable; }
    /// Runs once, at the next end.
    void SetEndCallback(Action callback) { onEnd = std::move(callback); }
    void OnEnd();

    bool IsStarted() const { return started; }
    void SetStartFlag(bool flag) { started = flag; }
    /// Empty unless there is such a clip.
    std::string FixStateName(const std::string& stateName) const { return anim->Has(stateName) ? stateName : ""; }

protected:
    Action onEnd;
    Ref<engine::ClipPlayer> anim;
    std::string lastStateName;
    std::map<std::string, CTSAnimationEndAction> endActionList;  // by the clip that ends
    bool autoResetState = true;
    TYPE_CTS_END_ACTION endAction{};
    bool started = false;
};
