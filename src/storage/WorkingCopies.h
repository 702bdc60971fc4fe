// The game reads its tables, texts and maps from working copies, and renews one only when its version is raised. That
// suits a release, but whoever is editing a table wants to see it at the next start.
#pragma once

namespace WorkingCopies {

/// Where the build settings ask for it, removes the copies that differ from the package. Their readers make new ones.
void DropOutdated();

}  // namespace WorkingCopies
