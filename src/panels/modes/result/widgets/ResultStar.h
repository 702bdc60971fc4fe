// The stars of the run. They light as the score's count announces them.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tweener.h"

struct EUIEvent;

class ResultStar : public Component {
public:
    struct Star {
        static void Describe(auto& d) {
            d.Field("on", &Star::on);
            d.Field("off", &Star::off);
        }

        Ref<Object> on, off;
    };

    void Init();
    /// Brings in the row, still unlit.
    void PlayAct(Action onEnd);
    void SkipAct(Action onEnd);

    static void Describe(auto& d) {
        d.Field("tweenPosForAct", &ResultStar::tweenPosForAct);
        d.Field("starList", &ResultStar::starList);
        d.Field("stageList", &ResultStar::stageList);
    }

    Ref<engine::Tweener> tweenPosForAct;
    std::vector<Star> starList;
    std::vector<Ref<engine::Label>> stageList;  // they say the stage's number

private:
    int starNum_ = 0;
};
