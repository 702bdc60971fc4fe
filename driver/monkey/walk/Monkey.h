// A player without a plan and without patience: taps, drags and keys, in any frame and on any screen. The same seed
// plays the same way.
#pragma once

#include "driver/Pilot.h"
#include "driver/hand/Hand.h"
#include "driver/monkey/walk/Ledger.h"
#include "driver/shortcut/Account.h"
#include "engine/input/Input.h"

#include <map>

class Monkey : public Hand {
public:
    /// Its files lie in that folder.
    Monkey(std::filesystem::path data, std::uint64_t seed);

    /// The program starts, so many hours after it has ended. Whatever was running ends.
    void StartProgram(double hoursLater = 0);
    /// Then, until it waits for a tap: at the title, or at the consent before it.
    void ReachTheTitle();
    /// The same as both, as such a player, who is then in the lobby.
    void StartProgram(const Account& account);

    /// Throws at the first complaint in the log, and when money comes from nowhere.
    void Play(int moves);
    /// Back to the bare lobby, with Escape or else with the buttons in sight. A run is driven to its end. Throws when
    /// there is no way.
    void CalmDown();

    /// What it did and what came of it, as far back as the last time that it was calm.
    const std::string& diary() const { return diary_; }
    bool talks = false;  // prints each line of it
    /// Before the program starts: the back ends can still be replaced.
    std::function<void()> onDeviceReady = [] {};
    /// Of the game's time, in all sessions.
    double seconds() const;
    int Below(size_t limit) { return dice_.Int(0, static_cast<int>(limit)); }

private:
    void UseDevice(double hoursLater);

    void Move();
    void Hurry();
    void LookAway();
    void ChangePace();
    void Touch(const Target& target);
    void Drag();
    void PressAtOnce(const Target& target, engine::Key key);
    void Hold(const Target& target);
    void Press(engine::Key key);
    void Write();
    /// One in each frame.
    void Post(const std::vector<engine::InputEvent>& events);
    void Frames(int count);

    bool IsDriving() const;
    void DriveOn();
    void OnEvent(const std::string& event);
    void TakeTheWheel();

    /// Throws when something is wrong with the game.
    void LookRound();

    std::vector<Target> Reachable() const;
    /// Mostly one that it has seldom tried.
    Target Choose(const std::vector<Target>& targets);
    Target Anywhere();

    void Note(const std::string& line);

    std::filesystem::path data_;
    engine::Random dice_;
    Ledger ledger_;
    bool hasBegun_ = false;
    double secondsBefore_ = 0;  // in earlier sessions
    std::unique_ptr<Pilot> pilot_;
    bool isRunning_ = false;  // between the countdown and the end of a run
    int looks_ = 0;
    std::map<std::string, int> tries_;
    std::string diary_;
};
