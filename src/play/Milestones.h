// Notes in the `EventLog` the few events of a run and of the lobby that a script may wait for, or a test see.
#pragma once

void NoteMilestones();
