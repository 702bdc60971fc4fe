// The run's score and its coins. Both follow the scene's events by themselves.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"

struct EScoreEvent;

/// Counts up to each new total in a fifth of a second.
class WidScoreStatus : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

    static void Describe(auto& d) { d.Field("lblScore", &WidScoreStatus::lblScore); }

    Ref<engine::Label> lblScore;

private:
    void OnIncrScore(const EScoreEvent& event);

    int score_ = 0;  // shown
    double curr_ = 0, last_ = 0;
    double step_ = 0;  // a frame
};

class WidCoinStatus : public Component {
public:
    void OnCreated() override;

    static void Describe(auto& d) { d.Field("lblCoin", &WidCoinStatus::lblCoin); }

    Ref<engine::Label> lblCoin;

private:
    void OnIncrCoin(const EScoreEvent& event);
};
