// A sign that does nothing at all.
#pragma once

#include "track/signs/SignBase.h"

class SignDummyBlock : public SignBase {
public:
    void OnCreated() override {
        SignBase::OnCreated();
        useTriggerEnter = true;
    }
    bool GetCheckDirection() const override { return false; }
    void OnSignAction(CarActor&) override {}
};
