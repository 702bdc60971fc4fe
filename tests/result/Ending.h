// A real run on a short road, up to the frame in which its result panel is made; and what a player does there.
#pragma once

#include "engine/input/Input.h"
#include "panels/modes/result/adventure/PanelGameClearAdv.h"
#include "panels/modes/result/adventure/PanelGameFailStage.h"
#include "support/run/StageRun.h"
#include "support/run/Visit.h"

struct Finish {
    int stage = 2;
    bool isReplay = false;
    int stars = 3;
    bool achievesMission = true;
    bool fails = false;
    /// Between the server's answer to a clear and the panel.
    std::function<void(Dict& reply)> onReply;
};

/// What the account owns that a result can add to: coins, gems, race keys and the three boosters.
using Wealth = std::array<int, 6>;
Wealth WealthNow();
Wealth operator+(Wealth wealth, const std::vector<DReward>& rewards);

class Ending : public StageRun {
public:
    static constexpr int CoinsOnTheRoad = 2;

    explicit Ending(const Finish& finish = {});

    // None of these runs a frame.
    static void TouchTheMiddle();
    static void Strike(engine::Key key);

    /// Runs the frame in which the game hears of it.
    void Press(const std::string& button);
    /// Lets the phase that runs play to its end.
    void AwaitPhase();
    /// One frame of a player who never hurries, but goes on when the ceremony waits.
    void WatchAFrame();
    void WatchToTheEnd();

    /// By its path below the panel's card.
    Object& Part(const std::string& path) const;
    /// Active, and at its full size.
    bool Shows(const std::string& path) const;
    std::string TextOf(const std::string& path) const;
    int Heard(const std::string& event) const { return static_cast<int>(std::ranges::count(log_, event)); }
    /// Of the clear's reply.
    static std::vector<DReward> Rewards(const char* key);

    Ref<ResultHost> panel;
    Wealth before;  // at the start of the run

private:
    std::vector<std::string> log_;
};
