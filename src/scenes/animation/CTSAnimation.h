// The door through which the play runs the clips of track, items, obstacles and bosses, on the game clock. It stands
// beside a `ClipPlayer`; CTSAnimBase.h explains the operations. There is no cull type to set: a clip is posed
// whether it is seen or not, until `TurnOff`.
#pragma once

#include "scenes/animation/CTSAnimBase.h"

#include <memory>

class CTSAnimation : public Component {
public:
    /// Made at first use, of the kind that `G.ctsAnimType` names then.
    CTSAnimBase& GetCTSAnim();
    /// May come before the object has ever been shown.
    void Init();

    void Play();
    engine::ClipState* Play(const std::string& stateName);
    void Play(const std::string& stateName, engine::Wrap wrapMode);
    void Stop(bool clearList) { GetCTSAnim().Stop(clearList); }
    void Stop(const std::string& stateName) { GetCTSAnim().Stop(stateName); }
    void Stop(const char* stateName) { Stop(std::string(stateName)); }  // or it would pass for a flag
    bool isPlaying() { return GetCTSAnim().IsPlaying(); }
    bool IsPlaying(const std::string& stateName) { return GetCTSAnim().IsPlaying(stateName); }

    void SetSpeed(float speed) { GetCTSAnim().SetSpeed(speed); }
    void SetAutoResetState(bool enable) { GetCTSAnim().SetAutoResetState(enable); }
    void SetEndCallback(Action onEnd) { GetCTSAnim().SetEndCallback(std::move(onEnd)); }
    void SetPauseFree(bool flag) { pauseFree = flag; }
    void TurnOn() { GetCTSAnim().TurnOn(); }
    void TurnOff() { GetCTSAnim().TurnOff(); }

    void OnCreated() override { Init(); }
    void OnEnabled() override { GetCTSAnim().Enable(); }
    void OnFrame() override { GetCTSAnim().Tick(pauseFree); }

    static void Describe(auto& d) {
        d.Field("endAction", &CTSAnimation::endAction);
        d.Field("customActions", &CTSAnimation::customActions);
        d.Field("pauseFree", &CTSAnimation::pauseFree);
    }

    TYPE_CTS_END_ACTION endAction{};
    std::vector<std::string> customActions;
    bool pauseFree = false;
    Action onPlayFirst;  // at the first `Play` of the component's life, even one that starts nothing

private:
    void CheckPlayingFirst();

    std::unique_ptr<CTSAnimBase> ctsAnim_;
    bool playFirst_ = false;
    bool init_ = false;
};
