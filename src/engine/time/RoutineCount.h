// For whoever looks for routines that outlive what they were started for.
#pragma once

namespace engine::Routines {

int CountRunning();

}  // namespace engine::Routines
