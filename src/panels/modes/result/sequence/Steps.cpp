#include "panels/modes/result/sequence/Steps.h"

#include <algorithm>
#include <memory>

void Steps::Restart(const Ref<engine::Tweener>& tween, Action onEnd) {
    tween->onFinished.Set(std::move(onEnd));
    tween->ResetToBeginning();
    tween->PlayForward();
}

Steps::Step Steps::Together(const TweenList& tweens) {
    if (tweens.empty()) return {};
    for (const auto& tween : tweens) tween->StopAt(0);

    // A tween on an inactive object never finishes.
    const auto play = [tweens](Action onEnd) {
        for (const auto& tween : tweens) {
            Restart(tween, tween->object().activeInHierarchy() ? std::exchange(onEnd, {}) : Action());
        }
        onEnd();
    };
    const auto skip = [tweens](const Action& onEnd) {
        for (const auto& tween : tweens) tween->StopAt(1);
        onEnd();
    };
    return Schedule{play, skip};
}

Steps::Step Steps::Tween(const Ref<engine::Tweener>& tween) {
    return tween ? Together({tween}) : Step();
}

Steps::Step Steps::SwitchOn(const Ref<Object>& object) {
    if (!object) return {};
    const auto act = [object](const Action& onEnd) {
        object->SetActive(true);
        onEnd();
    };
    return Schedule{act, act};
}

Steps::Step Steps::PageIn(const Ref<engine::Tweener>& tween) {
    if (!tween) return {};
    const Schedule grow = *Tween(tween);
    const Ref<Object> page = &tween->object();
    page->SetActive(false);
    const auto shown = [page](const Schedule::Act& act) {
        return [page, act](const Action& onEnd) {
            page->SetActive(true);
            act(onEnd);
        };
    };
    return Schedule{shown(grow.play), shown(grow.skip)};
}

Steps::Step Steps::PageOut(const Ref<engine::Tweener>& tween) {
    if (!tween) return {};
    tween->object().SetActive(true);
    return Then(Tween(tween), [page = Ref(&tween->object())] { page->SetActive(false); });
}

Schedule Steps::Unskippable(Schedule::Act act) {
    struct Progress {
        bool hasBegun = false, hasEnded = false;
        Action onEnd;
    };
    const auto once = [act, progress = std::make_shared<Progress>()](const Action& onEnd) {
        if (progress->hasEnded) return onEnd();
        progress->onEnd = onEnd;
        if (std::exchange(progress->hasBegun, true)) return;
        act([progress] {
            progress->hasEnded = true;
            std::exchange(progress->onEnd, {})();
        });
    };
    return {once, once};
}

Steps::Step Steps::Then(Step step, Action action) {
    if (!step) return {};
    const auto pending = std::make_shared<Action>(std::move(action));
    const auto followed = [pending](const Schedule::Act& act) {
        return [pending, act](const Action& onEnd) {
            act([pending, onEnd] {
                std::exchange(*pending, {})();
                onEnd();
            });
        };
    };
    return Schedule{followed(step->play), followed(step->skip)};
}
