#include "ui/ingame/hud/widgets/WidScoreStatus.h"

#include "core/text/Format.h"
#include "engine/time/Time.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"

void WidScoreStatus::OnCreated() {
    lblScore->SetText("0");
    G.ED->AddEventListener(PlimboEventType::INCR_SCORE, this, &WidScoreStatus::OnIncrScore);
}

void WidScoreStatus::OnFrame() {
    if (curr_ == last_) return;
    curr_ = std::min(curr_ + step_, last_);
    const int rounded = static_cast<int>(std::lrint(curr_));
    if (std::exchange(score_, rounded) != rounded) lblScore->SetText(ToText(rounded, "N0"));
}

void WidScoreStatus::OnIncrScore(const EScoreEvent& event) {
    if (std::exchange(last_, event.total) == event.total) return;
    step_ = std::max((last_ - curr_) * engine::Time::Delta(engine::Clock::engine) / 0.2, 1.0);
}

void WidCoinStatus::OnCreated() {
    lblCoin->SetText("0");
    G.ED->AddEventListener(PlimboEventType::INCR_COIN, this, &WidCoinStatus::OnIncrCoin);
}

void WidCoinStatus::OnIncrCoin(const EScoreEvent& event) {
    lblCoin->SetText(std::to_string(event.total));
}
