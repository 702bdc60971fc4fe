// What the tests of the modes do to a run besides driving it, and the maps that they share.
#pragma once

#include "engine/input/Input.h"
#include "engine/platform/App.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "support/run/StageRun.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/InGameTutorialControl.h"

using enum PlimboEventType;
using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Test;

inline constexpr double CoarseStep = 0.05;  // the longest frame that the game knows

inline SmallMap Straight(int blocks = 4) {
    SmallMap map;
    return map.Road(blocks).Finish();
}

/// The finish lies round a corner, and who misses that falls.
inline const Vec3 Corner(0, 0, -4);
inline SmallMap Bend() {
    SmallMap map;
    return map.Road(4).Right().Road(3).Finish();
}

inline std::vector<std::string> TakeFaults() {
    return Visit::Complaints();
}

inline void PressBack() {
    Shortcut::PressBack();
    RunFrames();
}

inline void VisitBackground(int frames = 1) {
    engine::App::Get().onBackground.Notify(true);
    RunFrames(frames);
    engine::App::Get().onBackground.Notify(false);
}

/// On top, open, and taking taps.
inline bool IsUp(TYPE_POPUP type) {
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    return top && top->popupType == type && top->isTweenCompleted() && !PopupControl::IsBlockOpened();
}

inline bool UntilUp(StageRun& run, TYPE_POPUP type) {
    return run.Until([type] { return IsUp(type); });
}

/// Of the top panel.
inline void ClickOnTop(const std::string& button) {
    PopupControl::GetTopPopup()->object().FindBelow(button)->Get<engine::Button>()->OnClick();
}

inline bool HasEnded(const StageRun& run) {
    return run.Count(INGAME_CLEAR) + run.Count(INGAME_FAIL) > 0;
}

/// Does no more than a player must for the run to go on: answers the coach, closes the pause, and leaves every offer
/// of a revive.
inline bool LetItEnd(StageRun& run, double seconds = 60) {
    return run.Until(
        [&] {
            if (IsUp(TYPE_POPUP::gamePauseStage) || IsUp(TYPE_POPUP::gameRollbackConfirm)) PressBack();
            if (InGameTutorialControl::instance().IsOpen()) run.Tap();
            return HasEnded(run);
        },
        seconds);
}

/// By the result's main button, as soon as that shows.
inline bool UntilSceneIsLeft(StageRun& run) {
    const Ref<GameModeBase> mode = &run.mode();
    return run.Until([mode] {
        if (!PopupControl::Empty()) Shortcut::PressJump();
        return !mode;
    });
}
