#include "yard/YardRace.h"

#include "engine/audio/Sounds.h"
#include "engine/base/EventLog.h"
#include "engine/platform/Preferences.h"

using namespace engine;

namespace {

constexpr std::string_view BestLapKey = "yard.bestLap";
constexpr int MishapsOfAnEmptySeat = 3;

}  // namespace

void YardRace::AddCoin() {
    EventLog::Note(fmt::format("coin {}", ++coins_));
    Sounds::Play("Coin");
    onCoin.Notify();
}

void YardRace::TakeOver() {
    unansweredMishaps_ = 0;
    if (!playsItself()) return;
    pilot_->SetEnabled(false);
    EventLog::Note("person drives");
}

float YardRace::lapSeconds() const {
    return lapBegan_ ? static_cast<float>(Time::Now(Clock::game) - *lapBegan_) : 0;
}

std::optional<float> YardRace::bestSeconds() const {
    const float best = Preferences::GetFloat(BestLapKey);
    return best > 0 ? std::optional(best) : std::nullopt;
}

void YardRace::OnFirstFrame() {
    Sounds::PlayMusic(music_);
    if (bestSeconds()) EventLog::Note(fmt::format("to beat {:.2f}", *bestSeconds()));
    car_->onFinishLine.Add({this, &YardRace::OnLine});
    car_->onMishap.Add({this, &YardRace::OnMishap});
    After(Seconds(startDelay_, Clock::game), {this, &YardRace::Go});
}

void YardRace::OnDestroyed() {
    Sounds::StopMusic(0.3f);  // it would go on under the next scene's
}

void YardRace::Go() {
    car_->Go();
    EventLog::Note("go");
    Sounds::Play("Go");
    onGo.Notify();
}

void YardRace::OnMishap(YardCar::Mishap) {
    if (++unansweredMishaps_ != MishapsOfAnEmptySeat) return;
    pilot_->SetEnabled(true);
    EventLog::Note("pilot drives");
}

void YardRace::OnLine() {
    arch_->Play();
    if (lapBegan_) FinishLap(lapSeconds());
    lapBegan_ = Time::Now(Clock::game);
}

void YardRace::FinishLap(float seconds) {
    const bool isBest = !playsItself() && (!bestSeconds() || seconds < *bestSeconds());
    if (isBest) Preferences::SetFloat(BestLapKey, seconds);
    EventLog::Note(fmt::format("lap {} {:.2f}{}", lap_++, seconds, isBest ? " best" : ""));

    Sounds::Play("Fanfare");
    confetti_->Play();
    car_->Perform("Cheer");
    onLap.Notify(seconds, isBest);
}
