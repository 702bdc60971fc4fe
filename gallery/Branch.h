// Tries something on a copy of the running game, and leaves the game itself as it was. The way to the lobby is walked
// once, however many panels lie behind it, and a panel that crashes takes only its own copy down.
#pragma once

#include "Report.h"

#include <sys/types.h>

#include <functional>

class Branch {
public:
    /// `work` runs in a forked process. So nothing may have started a thread: only a branch that ends soon draws.
    Branch(Report& report, const std::function<bool()>& work);

    /// Waits for its answer. A crash is reported, and counts as no.
    bool Join();

private:
    Report& report_;
    std::string subject_;
    pid_t process_;
};
