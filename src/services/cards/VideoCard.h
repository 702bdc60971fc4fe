// The rewarded video of an ad network without advertisers: watching its bar fill earns the reward.
#pragma once

#include "engine/ui/ProgressBar.h"
#include "services/cards/ServiceCard.h"

class VideoCard : public ServiceCard {
public:
    static void Show(engine::OnOutcome onOutcome) { Open<VideoCard>("Video", onOutcome); }

    void OnFrame() override {
        ServiceCard::OnFrame();
        bar->SetValue(float(age() / length));
        if (age() >= length) Leave(engine::Outcome::done);
    }

    static void Describe(auto& d) {
        ServiceCard::Describe(d);
        d.Field("length", &VideoCard::length);
        d.Field("bar", &VideoCard::bar);
    }

    float length = 3;  // real seconds
    Ref<engine::ProgressBar> bar;
};
