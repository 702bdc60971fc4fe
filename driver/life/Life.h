// Somebody who has just got the game: what the player of a whole life sees, hears and does with it. Everything that is
// reached, is reached by a tap on what the screen offers; the automatic driver has the wheel.
#pragma once

#include "driver/Driver.h"
#include "driver/hand/Hand.h"
#include "engine/math/Random.h"

#include <filesystem>
#include <map>
#include <set>

class Life : public Hand {
public:
    /// The player cannot get on.
    struct Stuck : std::runtime_error {
        using runtime_error::runtime_error;
    };
    /// Thrown out of whatever the player is doing.
    struct BatteryIsFlat {};
    using Buttons = std::vector<std::string>;
    /// What the player does where no panel is open.
    using InTheOpen = std::function<void()>;

    explicit Life(std::filesystem::path data) : data_(std::move(data)) {}

    /// The program starts at that second of the world's clock, and stops at the title (or the consent before it).
    void StartProgram(double utc, std::uint64_t seed);
    /// From the lobby, as the program offers it. `EndProgram` follows.
    void Quit();
    /// Its end. When it is killed, the next start finds the files as they were in that moment.
    void EndProgram(bool isKilled);

    /// Taps until one of the events has come, and gives that. The player follows the coach, prefers the first of the
    /// wanted buttons, and else leaves what is in the way. Throws `Stuck`.
    std::string GoOnUntil(const std::vector<std::string>& events, const Buttons& wanted = {},
                          const InTheOpen& inTheOpen = {});
    /// Until the lobby lies open, and stays so.
    void GoToTheLobby(const Buttons& wanted = {});
    /// The first of them that can be tapped now.
    bool TapOneOf(const Buttons& buttons);
    /// Taps the button, and waits until the panel can be read.
    void Open(const std::string& button, const std::string& panel);
    /// On these words, wherever they stand.
    bool TapWords(const std::string& words);
    /// A thing in the lobby's world.
    bool TapAt(Vec3 point);
    void Rest(double seconds);

    /// From the loading scene to the end of the run. False when it has failed. `revives`: the buttons that the player
    /// accepts when offered another life.
    bool Drive(const Driver& driver, const Buttons& revives = {});

    /// Who the player is against others, and on the crazy stages.
    Driver rival = Drivers::Ace;

    /// The chance that the battery goes flat between two taps, or within a second of a run.
    float misfortune = 0;
    /// What follows from that: the program is killed, and starts again a minute later.
    void StartAgain();

    bool Feels(float chance) { return mood_.Float() < chance; }

    /// Where the player is, and what there is to tap.
    std::string Whereabouts() const;

    /// Writes down what the log has complained of since the last time.
    void ReadTheLog();
    void Complain(const std::string& finding);

    // What there is to tell of the whole life.
    int findings = 0, runs = 0, failures = 0, flatBatteries = 0;
    std::map<std::string, int> opened;  // how often each panel has
    std::vector<std::string> leagues;   // how each has ended: "54", "10 with a prize, up"

    void TakePicture(const std::string& name);
    std::filesystem::path pictures;  // where they go; none are taken without it

private:
    void NotePanel(const std::string& panel);
    void Look(const Buttons& wanted, const InTheOpen& inTheOpen = {});
    bool GoOn(const Buttons& wanted);
    void TemptFate();

    std::filesystem::path data_;
    engine::Random mood_;
    std::string lastTap_;
    std::set<std::string> photographed_;
};
