// The places on the track where a boss puts its minions. The map names them.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

#include <vector>

class ObstacleSpawnTargets : public Component {
public:
    static void Describe(auto& d) { d.Field("targets", &ObstacleSpawnTargets::targets); }

    std::vector<Ref<Object>> targets;
};
