/*
 * Shows the shout for the result and counts the bonus up on the label. Events only set the target
 * and the step; OnFrame moves the count, and the two flags start and stop the sound once.
 */
#include "ui/ingame/ending/PanelGameClearShow.h"

#include "core/text/Format.h"
#include "model/events/Payloads.h"

void PanelGameClearShow::Init(bool perfect) {
    StartTweenDelay({this, [this, perfect] { stateList.at(perfect ? 1 : 0)->SetActive(true); }});
}

void PanelGameClearShow::OnFrame() {
    if (curr == last) {
        if (std::exchange(isFinalScore, false)) sfxScore->Stop();
        return;
    }
    curr = curr < last ? curr + step : last;
    const int shown = engine::RoundToInt(curr);
    // The label is rewritten only when the rounded number changes.
    if (std::exchange(score, shown) != shown) scoreLabel->SetText(Format("+{0:N0}", score));
}

void PanelGameClearShow::InitPanel() {
    autoStartTween = false;
    Listen(PlimboEventType::INCR_BONUS_SCORE, &PanelGameClearShow::OnBonusScore);
    tweenAlpahScore->onFinished.Set({this, &PanelGameClearShow::OnShowScore});
    for (const Ref<Object>& state : stateList) state->SetActive(false);
    BasePanel::InitPanel();
}

void PanelGameClearShow::OnBonusScore(const EScoreEvent& e) {
    const auto total = static_cast<float>(e.total);
    if (total == last) return;
    // Spreads the rest over about a second: 600 points at 1/60 second a frame give 10 a frame. The
    // minimum of 1 keeps small bonuses moving.
    step = std::max((total - curr) * engine::Time::Delta(), 1.f);
    last = total;
    isFirstScore |= e.first;
    isFinalScore |= e.final;
}

void PanelGameClearShow::OnShowScore() {
    if (std::exchange(isFirstScore, false)) sfxScore->Play();
}
