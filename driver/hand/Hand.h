// A person at the game's screen: hears what the `EventLog` notes, sees what can be touched, and touches it through the
// real input. The tests' `Visit`, the player's life and the monkey are such persons. What fails throws, and says what
// was heard instead.
#pragma once

#include "Common.h"
#include "engine/object/Scene.h"
#include "engine/time/TimeSource.h"

#include <deque>
#include <filesystem>

class Hand : public engine::Tracked {
public:
    /// One step of a script (`engine/input/Script.h`), at once: "tap btnBuy", "drag 100 500 400 500".
    void Take(const std::string& step);
    /// As a person would: once no block screen is up. An interface object, or a collider in view.
    void Tap(const std::string& name);
    /// At once, and only if nothing lies in front of the button.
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
    /// No panel, overlay, card or block screen is up.
    static bool IsInTheOpen();
    /// So in the lobby, where the islands can be tapped.
    static bool IsLobbyOpen();
    /// Is in the open within a few seconds.
    bool ComesToRest();

    /// Of the first active label of that name, or with a path that ends like it.
    static std::string TextOf(const std::string& label);

    struct Target {
        std::string path;
        Vec2 point;  // on the screen
    };
    /// What a finger can reach of the interface.
    static std::vector<Target> Buttons();
    /// What can be tapped in the world behind it, and whatever else has a collider in view.
    static std::vector<Target> Things();

    /// Seconds that the frames last from now on; 1/30 at first.
    void SetStep(double seconds) { time_->step = seconds; }
    /// The device sleeps with the game open, and wakes at that second of the world's clock.
    void SleepUntil(double utc);

protected:
    /// First of all in every session: a device with these files, at that second of the world's clock.
    void PrepareDevice(const std::filesystem::path& files, double utc = engine::VirtualTime().utc);
    double utc() const { return time_->utc; }
    void Forget() { events_.clear(); }
    /// What the log has complained of since the last call, without the server's notes about rewards.
    std::vector<std::string> NewComplaints() { return std::exchange(complaints_, {}); }

private:
    void Listen();
    void AwaitInput();

    engine::VirtualTime* time_ = nullptr;
    std::deque<std::string> events_;
    std::vector<std::string> complaints_;
};
