// Shows a number on a label and counts it up or down: the coins and scores of the results, the lobby's purse.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"

#include <vector>

class NumberPlusActor : public Component {
public:
    static constexpr float DEFAULT_DURATION = 0.8f;  // seconds
    static constexpr float DELAY = 0.5f;             // of a pause

    void Init(float from);
    /// Only the label changes.
    void SetNumberDirectly(float num);

    // A count that is under way ends without its `onEnd`, and the new one adds to its target.
    void Plus(float plusNum, Action onEnd = {}) { Plus(plusNum, DEFAULT_DURATION, std::move(onEnd)); }
    void Plus(float plusNum, float duration, Action onEnd) { Plus(plusNum, duration, {}, std::move(onEnd)); }
    /// On the way up it pauses at each of `delayNums`, which ascend.
    void Plus(float plusNum, float duration, std::vector<int> delayNums, Action onEnd);
    void Stop() { updateNumberRoutine_.Stop(); }

    float GetCurNumber() const { return cur_; }

    static void Describe(auto& d) { d.Field("lblNumber", &NumberPlusActor::lblNumber); }

    Ref<engine::Label> lblNumber;

private:
    static Routine Count(Ref<NumberPlusActor> self, float duration, std::vector<int> pauses, Action onEnd);
    /// True when the step ended at a pause.
    bool Step(float step, const std::vector<int>& pauses);

    float to_ = 0;
    float cur_ = 0;
    engine::RoutineHandle updateNumberRoutine_;
};
