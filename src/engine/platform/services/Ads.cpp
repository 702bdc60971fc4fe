#include "engine/platform/services/Ads.h"

#include "engine/base/EventLog.h"

#include <utility>

namespace engine {

AdNetwork& AdNetwork::Get() {
    return PerSession<AdNetwork>();
}

void AdNetwork::Start(Action onReady) const {
    starting.Answer([onReady](Outcome) { onReady(); });
}

void AdNetwork::OpenTestSuite(const std::string& appId) const {
    EventLog::Note("ad test suite " + appId);
}

void Ad::Load(Extras requestExtras) {
    extras = std::move(requestExtras);
    AdNetwork::Get().loading.Answer({this, &Ad::EndLoad});
}

void Ad::Show() {
    if (format == AdFormat::banner) {
        isVisible_ = isLoaded_;
        return;
    }
    const Responder& showing = AdNetwork::Get().showing;
    if (!std::exchange(isLoaded_, false) || showing.outcome == Outcome::failed) {
        // An interstitial has no word for it: it closes without having opened.
        Report(format == AdFormat::rewarded ? AdEvent::failedToShow : AdEvent::closed);
        return;
    }
    isVisible_ = true;
    showing.Answer({this, &Ad::Play});
    Report(AdEvent::opened);
}

void Ad::EndLoad(Outcome outcome) {
    isLoaded_ = outcome == Outcome::done;
    if (format == AdFormat::banner) isVisible_ = isLoaded_;
    Report(isLoaded_ ? AdEvent::loaded : AdEvent::failedToLoad);
}

void Ad::Play(Outcome outcome) {
    const auto& screen = AdNetwork::Get().videoScreen;
    const bool isWatched = format == AdFormat::rewarded && outcome == Outcome::done && screen;
    isWatched ? screen({this, &Ad::Close}) : Close(outcome);
}

void Ad::Close(Outcome outcome) {
    isVisible_ = false;
    const Responder& rewarding = AdNetwork::Get().rewarding;
    if (format == AdFormat::rewarded && outcome == Outcome::done && rewarding.outcome == Outcome::done) {
        if (rewarding.delay > 0) {
            rewarding.Answer({this, [this](Outcome) { Report(AdEvent::rewarded); }});
        } else if (!Report(AdEvent::rewarded)) {
            return;
        }
    }
    Report(AdEvent::closed);
}

/// False when the listener has destroyed this ad.
bool Ad::Report(AdEvent event) {
    Ref<Ad> self = this;
    EventLog::Note("ad " + EnumName(format) + " " + EnumName(event));
    Guarded(onEvent, event);
    return bool(self);
}

}  // namespace engine
