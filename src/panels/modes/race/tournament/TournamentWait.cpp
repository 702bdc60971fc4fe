/*
 * Counts down to the next tournament and swaps two buttons: the video while time remains, start
 * once it has run out. The frame call and a finished video both go through ShowRemain, which sets
 * the label and buttons and ends the count at zero.
 */
#include "panels/modes/race/tournament/TournamentWait.h"

#include "core/time/TimeUtil.h"
#include "model/records/Reading.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/common/RewardedVideo.h"

void TournamentWait::Init(const Dict& tournament, Action onStart) {
    onStart_ = std::move(onStart);
    unlockTime_ = Reading::ReadOr(tournament, "wait", 0);
    widStart->SetActive(true);
    widWait->SetActive(true);
    btnStart->onClick.Set({this, &TournamentWait::OnClick_Start});
    btnAd->onClick.Set({this, &TournamentWait::OnClick_Ad});
    isCounting_ = true;
    OnFrame();
}

void TournamentWait::Hide() {
    isCounting_ = false;
    widStart->SetActive(false);
    widWait->SetActive(false);
}

void TournamentWait::UpdateButtonState(bool isUnlocked) {
    btnStart->object().SetActive(isUnlocked);
    btnAd->object().SetActive(!isUnlocked);
}

void TournamentWait::OnClick_Ad() {
    const RewardedVideo video{RewardedVideo::Location::tournament, TYPE_AD_SCENE::tournament, 1};
    video.Watch({this, &TournamentWait::OnSkipped});
}

// Not a routine: another page over this one would end it.
void TournamentWait::OnFrame() {
    // With the unlock at 1000, a clock of 940 gives 60; at 1005 the -5 is raised to 0, which
    // ShowRemain tests for.
    if (isCounting_) ShowRemain(std::max(0, unlockTime_ - TimeUtil::GetTimeStamp()));
}

void TournamentWait::ShowRemain(int seconds) {
    lblTime->SetText(TimeUtil::ConvertTimeDetail(seconds));
    UpdateButtonState(seconds == 0);
    if (seconds == 0) isCounting_ = false;
}

void TournamentWait::OnSkipped(const Dict&) {
    Zelkin::AnalyticControl::TrackWatchAdsComplete("TOURNAMENT");
    // This ends the count; otherwise the next frame could bring back the remaining time and the
    // video button.
    ShowRemain(0);
    onStart_();
}
