// Notes the few events of a run and of the lobby in the `EventLog`
// that a script may want to wait for, or a test to see.
#pragma once

void NoteMilestones();
