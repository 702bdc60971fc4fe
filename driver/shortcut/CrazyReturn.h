// From the lobby back to it, as after a crazy run: the server has the report, and the notes are those that the result
// panels leave. The account has to have come as far as the crazy mode.
#pragma once

namespace Shortcut {

/// Shows the chapter's island.
void ShowCrazyChapter(int chapter);

/// After that many clears of the chapter, from its start.
void ReturnFromCrazyClear(int chapter, int clears, bool toReadyPanel);
/// After its last stage, with the reward still to be shown.
void ReturnFromCrazyCompletion(int chapter);
/// After that many clears and then a failure.
void ReturnFromCrazyFailure(int chapter, int clears, bool toReadyPanel = false);

}  // namespace Shortcut
