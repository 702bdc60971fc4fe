// A coin on the yard's road. Its clip "Pop" takes it away and "Return" brings it back for the next lap.
#pragma once

#include "yard/YardRace.h"

class YardCoin : public Component, public engine::TriggerListener {
public:
    void OnTriggerEnter(engine::Collider& other) override;

    static void Describe(auto& d) { d.Field("awaySeconds", &YardCoin::awaySeconds_); }

private:
    Routine PopAndReturn();

    float awaySeconds_ = 0;
};
