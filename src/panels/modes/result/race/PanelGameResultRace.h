// The results of a race: against one rival, for a place in the tournament, or against four in the league.
#pragma once

#include "ui/BasePanel.h"

class PanelGameResultRace2 : public BasePanel {
public:
    /// With the reply to the report. `isClear`: the player has reached the finish with energy left.
    void Init(const Dict& json, bool isClear);
};

class PanelGameResultRace5 : public BasePanel {
public:
    /// The same.
    void Init(const Dict& json, bool isClear);
};
