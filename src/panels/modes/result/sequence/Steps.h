// The steps that the ceremonies of all modes are made of. One whose widget the layout lacks is none.
#pragma once

#include "engine/ui/Tweener.h"
#include "panels/modes/result/sequence/Schedule.h"

#include <optional>

namespace Steps {

using Step = std::optional<Schedule>;
using TweenList = std::vector<Ref<engine::Tweener>>;

/// Plays it from its start. `onEnd` becomes all that its end does.
void Restart(const Ref<engine::Tweener>& tween, Action onEnd = {});

/// A widget's `PlayAct` and `SkipAct`.
template <class Widget>
Step Of(const Ref<Widget>& widget) {
    if (!widget) return {};
    return Schedule{{widget.get(), &Widget::PlayAct}, {widget.get(), &Widget::SkipAct}};
}

/// They wait at their start from now on, and play together. The step ends with the first whose object is active.
Step Together(const TweenList& tweens);
Step Tween(const Ref<engine::Tweener>& tween);
Step SwitchOn(const Ref<Object>& object);
/// For the tween of a whole page, which is switched off until it comes in, or once it has gone.
Step PageIn(const Ref<engine::Tweener>& tween);
Step PageOut(const Ref<engine::Tweener>& tween);

/// For what the player has to close: `act` runs once, and a skip waits for it as the play does.
Schedule Unskippable(Schedule::Act act);
/// `action` comes once at the step's end, be it played, skipped or both.
Step Then(Step step, Action action);

}  // namespace Steps
