#include "yard/YardHud.h"

#include "engine/ui/Localization.h"

using namespace engine;

namespace {

std::string TimeText(float seconds) {
    return fmt::format("{:.2f}", seconds);
}

void Replay(ClipPlayer& player) {
    player.Stop();
    player.Play();
}

}  // namespace

void YardHud::OnFirstFrame() {
    race_->onGo.Add({this, [this] { Shout("@YARD_Go"); }});
    race_->onCoin.Add({this, &YardHud::OnCoin});
    race_->onLap.Add({this, &YardHud::OnLap});
    car_->onMishap.Add({this, &YardHud::OnMishap});
    Localization::onChange().Add({this, &YardHud::ShowLap});
    ShowLap();
    Shout("@YARD_Hello");
}

void YardHud::OnLateFrame() {
    lblTime_->SetText(TimeText(race_->lapSeconds()));
    invitation_->SetActive(race_->playsItself() && race_->hasBegun());
}

void YardHud::ShowLap() {
    const std::optional<float> best = race_->bestSeconds();
    const std::string pattern = Localization::Get(best ? "@YARD_LapAndBest" : "@YARD_Lap");
    lblLap_->SetText(fmt::format(fmt::runtime(pattern), race_->lap(), TimeText(best.value_or(0))));
}

void YardHud::OnCoin() {
    lblCoins_->SetText(std::to_string(race_->coins()));
    Replay(*purse_);
}

void YardHud::OnLap(float seconds, bool isBest) {
    ShowLap();
    Shout(isBest ? "@YARD_NewBest" : "@YARD_NiceLap", TimeText(seconds));
}

void YardHud::OnMishap(YardCar::Mishap mishap) {
    const bool isBump = mishap == YardCar::Mishap::bump;
    Shout(isBump ? "@YARD_Bump" : "@YARD_Fall", Localization::Get(isBump ? "@YARD_BumpTip" : "@YARD_FallTip"));
}

void YardHud::Shout(const std::string& key, std::string detail) {
    lblShout_->SetKey(key);
    lblDetail_->SetText(std::move(detail));
    Replay(*shout_);
}
