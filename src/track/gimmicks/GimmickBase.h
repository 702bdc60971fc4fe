// A piece of track that changes when a trigger sign fires it. It has a frame step only while it is `started`, and
// counts on the game clock like its clips, so that a pause never lets a floor vanish before it is seen to.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "model/enums/Sounds.h"
#include "track/signs/TriggerTargets.h"

class GimmickBase : public Component {
public:
    Vec3 pos() const { return object().position(); }

    void OnCreated() override;
    void OnFrame() final;

    static void Describe(auto& d) { d.Field("sfxEffect", &GimmickBase::sfxEffect); }

    SoundType sfxEffect = SoundType::None;  // made ready for its clips
    bool started = false;                   // starts and toggles are ignored meanwhile

protected:
    void Begin();
    void End();
    /// In every frame between those two.
    virtual void Step() = 0;
    /// Whether so long has passed since `Begin`. A limit of 0 is none.
    bool IsPast(float limit) const { return limit > 0 && elapsed >= limit; }

    float elapsed = 0;  // seconds since `Begin`
};
