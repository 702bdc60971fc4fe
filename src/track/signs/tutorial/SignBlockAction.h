// A stretch on which taps do nothing, so that the player cannot jump past a lesson.
#pragma once

#include "track/signs/SignBase.h"

class SignBlockAction : public SignBase {
public:
    /// The sign's code, then the centre and the size of its zone.
    void Init(const std::vector<std::string>& config);

    void OnCreated() override;
    void OnFirstFrame() override;
    bool GetCheckDirection() const override { return false; }
    void OnSignAction(CarActor& car) override;
    void OnSignActionEnd(CarActor& car) override;

    static void Describe(auto& d) {
        SignBase::Describe(d);
        d.Field("colliderPos", &SignBlockAction::colliderPos);
        d.Field("colliderSize", &SignBlockAction::colliderSize);
    }

    Vec3 colliderPos{0};
    Vec3 colliderSize{1};
};
