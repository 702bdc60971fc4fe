// A player's visit to the real game, from the title on, through the real input. The store's and the video's cards show.
//
//     Visit visit({.cleared = 3, .coins = 0});  // the lobby is ready, on the stage map
//     visit.GoHome();
//     visit.Tap("BtnGatcha");
//     visit.Until("opened gatcha");
//     visit.Escape();
//     EXPECT_TRUE(visit.ComesToRest());
//
// A session has room for one. What fails throws, and says what was heard instead.
#pragma once

#include "driver/shortcut/Account.h"
#include "engine/object/Scene.h"
#include "engine/time/TimeSource.h"
#include "support/Testing.h"

#include <deque>

class Visit : public engine::Tracked {
public:
    enum class StopAt { title, lobby };

    explicit Visit(const Account& account = {}, StopAt stop = StopAt::lobby);
    /// The very first start, from an empty data folder. It stops at the consent.
    struct FirstTime {};
    explicit Visit(FirstTime);
    /// Ends the program and starts it again, with the same files, so many hours later.
    void Restart(double hoursLater = 0, StopAt stop = StopAt::lobby);
    /// From the title. Whatever greets the player is left with Escape.
    void EnterLobby();
    void GoHome();

    /// One step of a script (`engine/input/Script.h`), at once: "tap btnBuy", "drag 100 500 400 500".
    void Take(const std::string& step);
    /// As a person would: once no block screen is up. An interface object, or a collider in view.
    void Tap(const std::string& name);
    /// At once, and only if the button is on the topmost panel with nothing in front.
    bool TapIfThere(const std::string& button);
    void Escape();

    /// For a line of the `EventLog` among those not yet waited for, which are forgotten up to it: "opened needCoin",
    /// "closed needCoin", "card opened Checkout", "scene Lobby", "lobby ready", "part Home", "go", "cleared".
    void Until(const std::string& event, double seconds = 20);
    /// Runs frames. False when it has not come true within that many real seconds.
    bool WaitFor(const std::function<bool()>& condition, double seconds = 20);
    /// The same as `Until` without running a frame.
    bool Heard(const std::string& event);
    /// A block screen or an overlay would take a tap.
    static bool IsInputHeld();
    /// Within a few seconds no panel, overlay, card or block screen is left.
    bool ComesToRest();

    /// Of the first active label of that name, or with a path that ends like it.
    static std::string TextOf(const std::string& label);
    /// `TakeComplaints` without the server's notes about rewards.
    static std::vector<std::string> Complaints();

    /// Seconds that the frames last from now on; 1/30 at first.
    void SetStep(double seconds) { time_->step = seconds; }

private:
    void PrepareDevice(std::unique_ptr<engine::VirtualTime> time);
    void OpenTitle();
    void AwaitInput();

    engine::VirtualTime* time_;
    std::deque<std::string> events_;
};
