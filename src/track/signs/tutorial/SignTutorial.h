// Opens one of the coach's numbered panels when the car enters.
#pragma once

#include "track/signs/SignBase.h"

class SignTutorial : public SignBase {
public:
    void OnCreated() override;
    void OnSignAction(CarActor& car) override;

    static void Describe(auto& d) {
        SignBase::Describe(d);
        d.Field("tutorialIdx", &SignTutorial::tutorialIdx);
    }

    int tutorialIdx = 0;
};
