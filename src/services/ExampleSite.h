// The game's own hosts while they are named ".example": this machine answers for them.
#pragma once

namespace ExampleSite {

/// From now on the packaged race data is announced as the newest, and uploads are taken and dropped.
void Open();

}  // namespace ExampleSite
