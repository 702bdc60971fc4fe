// A real run on a short road, up to the frame in which its result panel is made; and what a player does there.
#pragma once

#include "panels/modes/result/adventure/PanelGameClearAdv.h"
#include "panels/modes/result/adventure/PanelGameFailStage.h"
#include "result/Ceremony.h"

struct Finish {
    int stage = 2;
    bool isReplay = false;
    int stars = 3;
    bool achievesMission = true;
    bool fails = false;
    /// Between the server's answer to a clear and the panel.
    std::function<void(Dict& reply)> onReply;
};

class Ending : public Ceremony {
public:
    static constexpr int CoinsOnTheRoad = 2;

    explicit Ending(const Finish& finish = {});

    /// Of the clear's reply.
    static std::vector<DReward> Rewards(const char* key);

    Wealth before;  // at the start of the run
};
