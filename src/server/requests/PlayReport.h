// What every mode tells the server about the run that has just ended, from `Game` and its result.
#pragma once

#include "model/DRequestParam.h"

/// `ofTheMode` are the keys that only some reports have.
DRequestParam PlayReport(int stageId, const Dict& ofTheMode);
/// The same for a mode in which revives can be bought.
DRequestParam PlayReportWithRevives(int stageId, Dict ofTheMode);
