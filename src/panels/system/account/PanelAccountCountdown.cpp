#include "panels/system/account/PanelAccountCountdown.h"

#include "core/time/TimeUtil.h"
#include "model/records/Countdown.h"

void PanelAccountCountdown::OnFrame() {
    if (!isReady_ || isClosing()) return;
    const int left = Countdown::Left(account_.expire, account_.updated);
    lblDay->SetText(std::to_string(left / TimeUtil::DT_DAY));
    lblTime->SetText(TimeUtil::ConvertTime_HHMMSS(left % TimeUtil::DT_DAY, true));
    if (left > 0 || !isTweenCompleted()) return;
    isReady_ = false;
    OnTimeOver();
}

void PanelAccountCountdown::CloseAtOnceWith(bool hasEnded) {
    Answer(hasEnded);
    DestroyWithoutTween();
}
