// The result of a race that nobody has driven, with the server's own replies, over the road of a stage.
#pragma once

#include "driver/shortcut/RaceEnding.h"
#include "result/Ceremony.h"

class RaceResult : public Ceremony {
public:
    explicit RaceResult(const RaceEnding& race);
};
