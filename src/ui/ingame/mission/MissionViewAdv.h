// Shows the mission of the selected adventure stage, and can act out its first clear.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

#include <vector>

class MissionViewAdvItem;
namespace engine {
class TweenPosition;
}

class MissionViewAdv : public Component {
public:
    /// Without the act, `onActEnd` runs at once.
    void Init(bool showAct = false, Action onActEnd = {});
    void InitWithAct(Action onActEnd) { Init(true, std::move(onActEnd)); }

    void PlayAct_Show();
    /// The next item's act. The view goes through its items only once.
    void PlayAct_NewClear();
    void SkipAct() {}

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("missionItems", &MissionViewAdv::missionItems);
        d.Field("showTween", &MissionViewAdv::showTween);
    }

    std::vector<Ref<MissionViewAdvItem>> missionItems;  // a stage has one mission, for the first
    Ref<engine::TweenPosition> showTween;               // only the act needs it

private:
    int curActMissionIndex_ = -1;
    Action onActEnd_;
};
