// A marker on the path of a lobby map. Its record in the map text fills it.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class ItemStageMapBlock : public Component {
public:
    std::string ToString() const { return fmt::format("{},{},{}", int(reward), stageNum, pathOrder); }

    static void Describe(auto& d) {
        d.Field("reward", &ItemStageMapBlock::reward);
        d.Field("stageNum", &ItemStageMapBlock::stageNum);
        d.Field("pathOrder", &ItemStageMapBlock::pathOrder);
    }

    bool reward = false;
    int stageNum = 0;   // 0 for a plain point of the path
    int pathOrder = 0;  // its place on that path
};
