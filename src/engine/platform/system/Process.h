// Runs another program and waits for what it has to say.
#pragma once

#include <string>
#include <vector>

namespace engine::Process {

struct Output {
    std::string out, error;
};

/// Each argument reaches the program as it is: no shell reads it. A name without a "/" is looked for along the PATH.
/// Throws `std::system_error` when the program cannot be started.
Output Run(const std::string& program, const std::vector<std::string>& arguments);

}  // namespace engine::Process
