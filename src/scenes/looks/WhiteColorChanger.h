// Washes its object's model out to white, as a boss that is hit.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class WhiteColorChanger : public Component {
public:
    /// A flash: nearly white at half the time, and back in its own material at the end.
    void Play(float duration);
    void PlayDirectly() { SetWhite(1); }
    void SetWhite(float alpha);

    void OnDestroyed() override;

    float duration = 0;  // seconds of the whole flash

private:
    void FadeBack();
    void Revert();
};
