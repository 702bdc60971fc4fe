// The stars earned on a stage. Each is two children with a scale tween: "SprStarOn01" and "SprStarOff01", and so on.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

#include <vector>

class StageStar : public Component {
public:
    /// All show empty.
    void TurnOff();
    /// The first so many show earned; the others stay as they are.
    void TurnOn(int count);
    /// None shows at all.
    void Reset();

    void OnCreated() override;

    static void Describe(auto& d) { d.Field("STAR_NUM", &StageStar::STAR_NUM); }

    int STAR_NUM = 3;

private:
    struct StarInfo {
        Ref<Object> on, off;
    };

    std::vector<StarInfo> starInfos;
};
