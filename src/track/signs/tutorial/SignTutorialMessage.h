// Has the coach say one sentence when the car enters.
#pragma once

#include "track/signs/SignBase.h"
#include "track/signs/tutorial/GameTutorialInfo.h"

class SignTutorialMessage : public SignBase, public TutorialNote {
public:
    void Init(const std::vector<std::string>& config);

    void OnCreated() override;
    void OnSignAction(CarActor& car) override;
};
