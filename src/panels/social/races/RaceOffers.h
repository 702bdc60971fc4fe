// What the rows of the race lists lead to: a duel with a player or a recording, or a replay.
#pragma once

#include "model/enums/Play.h"
#include "ui/BasePanel.h"

struct Duel {
    /// Its ready panel, once the device is online.
    void Open() const;
    bool operator==(const Duel&) const = default;

    TYPE_PVP type;
    std::string rtid;  // names the opponent to the server
};

enum class ReplayType { record = 1, message };

/// Asks the server for that race and goes to watch it. A refusal closes the `host`.
void WatchReplay(ReplayType type, Value rtid, Ref<BasePanel> host);
