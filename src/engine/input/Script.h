// Plays the game from a text file (`--script`), through the same input as a person. One step a line:
//
//     wait 1.5              seconds of real time
//     until scene Title     for an event that begins with these words (`--log-events` shows them), among those that
//                           came after the last one waited for
//     key space             press and release; `down space` and `up space` do one half each
//     tap BtnPause          an interface object, or else a collider in view, by name or by the end of its path
//     touch 270 480         a screen point, in pixels from the lower left corner
//     drag 270 200 270 700
//     hover BtnPause        moves the pointer onto it
//     wheel -3              notches, where the pointer is; towards the player, which scrolls onwards, is negative
//     type Some text        as typing or pasting gives it
//     compose 하            a syllable in the making, as an input method shows it before it is typed
//     language ko           of the device, as is `country KR`
//     window 1920 1080      the screen becomes what fits into a window of that size
//     picture shot.png      the screen as it is at the end of this frame
//     quit
//
// A line that begins with "#" is a comment. A step that fails ends the program with exit code 1. `language`, `country`
// and `window` take no time, so at the top of a script they come before the game's start-up.
#pragma once

#include "engine/time/Routines.h"

#include <functional>
#include <iosfwd>
#include <string>
#include <vector>

namespace engine {

class Script {
public:
    /// Throws `FormatError`, with file and line.
    static Script Load(const std::string& path);
    static Script Read(std::istream& text, const std::string& name);

    bool takesPictures() const { return takesPictures_; }

    RoutineHandle Start() const;

private:
    struct Step {
        std::string place;  // "file:line"
        std::function<Routine()> run;
    };

    static Routine Run(std::vector<Step> steps);

    std::vector<Step> steps_;
    bool takesPictures_ = false;
};

}  // namespace engine
