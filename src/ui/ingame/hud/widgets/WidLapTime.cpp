#include "ui/ingame/hud/widgets/WidLapTime.h"

#include "core/time/TimeUtil.h"
#include "engine/object/Object.h"
#include "play/score/MissionManager.h"

void WidLapTime::Init(int /*lapMax*/, const CheckedPtr<MissionTracker>& mission) {
    lap = 1;
    if (lblElapsedTime) lblElapsedTime->SetText("00:00:00");
    if (!barTime) return;
    barTime->object().SetActive(bool(mission));
    barTime->SetValue(1);
    if (mission) durarion = mission->info->limit;
}

void WidLapTime::UpdateTime(float elapsed) {
    if (std::exchange(elapsed_, elapsed) == elapsed) return;
    // Rounded up, the last moment of a minute would read "00:60.00".
    const float shown = std::min(elapsed, std::floor(elapsed / 60) * 60 + 59.99f);
    if (lblElapsedTime) lblElapsedTime->SetText(TimeUtil::ConvertLapTime(shown));
    if (durarion == 0 || failed) return;
    barTime->SetValue(1 - elapsed / static_cast<float>(durarion));
    failed = barTime->value() <= 0;
    if (failed && widFail) widFail->SetActive(true);
}

void WidLapTime::OnCreated() {
    if (lblElapsedTime) lblElapsedTime->SetText("");
}
