#include "panels/modes/result/race/PanelGameResultRace.h"

void PanelGameResultRace2::Init(const Dict&, bool) {}

void PanelGameResultRace5::Init(const Dict&, bool) {}
