// A player without a plan and without patience: taps, drags and keys, in any frame. The same seed plays the same way.
#pragma once

#include "Common.h"
#include "engine/input/Input.h"
#include "support/run/Visit.h"

#include <map>
#include <random>

class Monkey : public Visit {
public:
    Monkey(const Account& account, unsigned seed);

    /// Throws at the first complaint in the log.
    void Play(int moves);
    /// Back to the bare lobby, with Escape or else with the buttons in sight. Throws when there is no way.
    void CalmDown();

    /// What it did and what came of it, as far back as the last time that it was calm.
    const std::string& diary() const { return diary_; }

private:
    struct Target {
        std::string path;
        Vec2 point;
    };

    void Move();
    void Hurry();
    void LookAway();
    void ChangePace();
    void Touch(const Target& target);
    void PressAtOnce(const Target& target, engine::Key key);
    void Hold(const Target& target);
    void Press(const std::string& key);
    void Do(const std::string& step, const std::string& remark = "");
    void StayInTheLobby();

    static std::vector<Target> Buttons();
    static std::vector<Target> Things();
    /// Mostly one that it has seldom tried.
    Target Choose(const std::vector<Target>& targets);
    Target Anywhere();
    int Below(size_t limit) { return static_cast<int>(dice_() % limit); }

    void Note(const std::string& line);
    void KeepDiary();

    std::mt19937 dice_;
    std::map<std::string, int> tries_;
    std::string diary_;
};
