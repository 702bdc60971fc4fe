// A program that runs for some frames, and whose output can be read. It is unseen and silent unless SDL_VIDEODRIVER and
// SDL_AUDIODRIVER say otherwise. Whatever goes wrong is thrown.
#pragma once

#include <sys/types.h>

#include <string>
#include <string_view>
#include <vector>

/// The name of a program that stands beside this one, and its arguments.
using Command = std::vector<std::string>;

class Child {
public:
    /// The number of frames becomes the last argument.
    Child(Command command, int frames);
    ~Child();

    /// Gives the rest of the line in which it has said so.
    std::string AwaitOutput(std::string_view wanted);
    /// Gives the peak of its memory in MB.
    double AwaitEnd();

private:
    [[noreturn]] void Fail() const;

    std::string name_;
    std::string said_;
    pid_t process_ = 0;
    int output_ = -1;
};
