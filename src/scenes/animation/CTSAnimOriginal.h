// The usual player: the engine runs the clip, on the game clock.
#pragma once

#include "scenes/animation/CTSAnimBase.h"

class CTSAnimOriginal final : public CTSAnimBase {
public:
    using CTSAnimBase::Play;

    engine::ClipState* Play(const std::string& stateName) override;
    void Stop(bool clearList) override;
    void Stop(const std::string& stateName) override;
    void SetSpeed(float speed) override { originSpeed_ = speed; }
    bool IsPlaying(const std::string& stateName) const override { return anim->IsPlaying(stateName); }
    bool IsPlaying() const override { return anim->isPlaying(); }

    /// Goes on where the clip would be by now.
    void TurnOn() override;
    /// The clip still counts as playing, and ends when it would have.
    void TurnOff() override;
    void Tick(bool pauseFree) override;

private:
    void PassUnseen(float seconds);

    engine::ClipState* curState_ = nullptr;
    float originSpeed_ = 1;
    bool turnOn_ = true;
};
