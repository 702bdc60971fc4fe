/*
 * Builds the step lists for a cleared and for a failed stage. The clear has two phases, the second
 * of which begins by putting the first page away; the failure has one. Each step carries a play
 * and a skip, and both must end in `onEnd` for the phase to go on. The helpers also hide their
 * widgets while the list is being built, so that nothing shows before its turn.
 */
#include "panels/modes/result/adventure/ResultActAdv.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/rewards/confirm/ChestPanels.h"
#include "play/Game.h"
#include "ui/PopupControl.h"

// The clear

void ResultActAdvClear::Init() {
    // The share image event goes out after the mission step, while the first page is still up:
    // HidePhase1 belongs to the next phase.
    AddPhase({
        Steps::Together(characterTweenList),
        Score(),
        Stamp(),
        Steps::Tween(tweenCoin),
        Steps::Of(coin),
        Steps::Then(Steps::Of(mission), [] { G.DispatchEvent(EventCreator::TakeShareImage()); }),
    });
    // The chapter's prize panel waits for the rows of reward and rank, and the buttons come in
    // only after it.
    AddPhase({
        HidePhase1(),
        Steps::PageIn(tweenScalePhase_2),
        Steps::Of(reward),
        Steps::Of(rank),
        Steps::Of(panelCrazyOpen),
        Steps::Unskippable({this, &ResultActAdvClear::ShowChapterClearReward}),
        Steps::Of(rewardAd),
        Steps::Together(buttonTweenList),
        Steps::SwitchOn(crossPromotion),
    });
}

// The stage's number and the stars come in beside the count; only that is waited for.
Steps::Step ResultActAdvClear::Score() {
    if (!resultScore) return {};
    if (stageNoTw) stageNoTw->object().SetActive(false);

    const auto play = [this](const Action& onEnd) {
        if (stageNoTw) {
            stageNoTw->object().SetActive(true);
            stageNoSfx->Play();
            PlayTween(stageNoTw, {stageNoDoneSfx.get(), &engine::AudioSource::Play});
        }
        // The stars get an empty action, so their length does not hold up the step; `onEnd` goes
        // to the score alone.
        if (star) star->PlayAct({});
        if (starGauge) starGauge->PlayAct({});
        resultScore->PlayAct(onEnd);
    };
    const auto skip = [this](const Action& onEnd) {
        if (stageNoTw) {
            stageNoTw->object().SetActive(true);
            SkipTween(stageNoTw);
        }
        if (star) star->SkipAct({});
        if (starGauge) starGauge->SkipAct({});
        resultScore->SkipAct(onEnd);
    };
    return Schedule{{this, play}, {this, skip}};
}

Steps::Step ResultActAdvClear::Stamp() {
    if (!stampClearTw) return {};
    // Hidden before the check below, so a repeated clear shows no stamp either. With `isFirstPlay`
    // false but `isNewAdvStageOpen` true, the stamp still comes.
    stampClearTw->object().SetActive(false);
    // The very first run starts without the ready panel, which is what sets `isFirstPlay`.
    if (!Game.isFirstPlay && !G.isNewAdvStageOpen) return {};

    const auto play = [this](const Action& onEnd) {
        stampClearTw->object().SetActive(true);
        // The scale tween ends the step, while the end of the alpha tween only sets off the sound.
        PlayTween(stampClearTw, onEnd);
        PlayTween(stampClearTwAlpha, {stampClearSfx.get(), &engine::AudioSource::Play});
    };
    const auto skip = [this](const Action& onEnd) {
        stampClearTw->object().SetActive(true);
        SkipTween(stampClearTw);
        SkipTween(stampClearTwAlpha);
        onEnd();
    };
    return Schedule{{this, play}, {this, skip}};
}

// Takes the ready-made tween step and replaces just its play, which then waits 0.2 seconds more
// after the tween; the skip stays as it was. The tween is used without a check, so the layout must
// have it.
Steps::Step ResultActAdvClear::HidePhase1() {
    tweenScalePhase_1->object().SetActive(true);
    Steps::Step step = Steps::Tween(tweenScalePhase_1);
    const auto play = [this](const Action& onEnd) {
        PlayTween(tweenScalePhase_1, {this, [this, onEnd] { DoAfterDelay(0.2f, onEnd); }});
    };
    step->play = {this, play};
    return step;
}

// Calls `onEnd` on each path: at once without a chapter reward, after the short delay if the popup
// does not open, and otherwise when the player closes the panel.
void ResultActAdvClear::ShowChapterClearReward(Action onEnd) {
    const Ref<ResultRewardAdv> row = reward.As<ResultRewardAdv>();
    if (!row || !row->GetChapterClearReward()) return onEnd();

    DoAfterDelay(0.1f, [row, onEnd] {
        const auto panel = PopupControl::OpenPopup<PanelAdvChapterClearReward>(TYPE_POPUP::advChapterClearReward);
        if (!panel) return onEnd();
        panel->OnClosePanel = onEnd;
        panel->Init(*row->GetChapterClearReward());
    });
}

// The failure

void ResultActAdvFail::Init() {
    AddPhase({
        Character(),
        Steps::Tween(tweenResult),
        Steps::Tween(tweenCoin),
        Steps::Of(coin),
        Steps::Of(rewardAd),
        Steps::Together(tweenPosListButton),
        Steps::SwitchOn(crossPromotion),
    });
}
