// The constants of the world in which one car moves. A ghost takes those of its recording.
#pragma once

#include <string>

struct WorldEnvironment {
    /// "9.8|0.91", with which a recording's parameters begin.
    std::string ToString() const;

    float gravity = 9.8f;
    float groundFriction = 0.91f;  // scales the acceleration on the ground, and what a slope takes
};
