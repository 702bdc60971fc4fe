// The ad network. It draws nothing itself: an ad loads, opens and closes, and the event log says so.
#pragma once

#include "engine/base/Enum.h"
#include "engine/platform/services/Responder.h"

#include <map>
#include <optional>
#include <string>

namespace engine {

struct AdNetwork {
    static AdNetwork& Get();

    void Start(Action onReady) const;
    void OpenTestSuite(const std::string& appId) const;

    std::map<std::string, bool> adapters;  // of the mediated networks, and whether each is ready; here there are none
    bool pausesAppWhileShowing = false;
    std::optional<bool> hasConsent;  // what the game has passed on to the mediated networks

    Responder starting;
    Responder loading;
    Responder showing;    // its delay is the ad's length; a refusal is a player who leaves before the reward
    Responder rewarding;  // with a delay, the reward comes that long after the close

    /// Plays a rewarded video that `showing` has let through.
    Delegate<void(OnOutcome)> videoScreen;
};

NAMED_ENUM(AdFormat, banner, interstitial, rewarded);
NAMED_ENUM(AdEvent, loaded, failedToLoad, opened, failedToShow, rewarded, closed);

/// One ad. Its events end with it.
class Ad : public Tracked {
public:
    using Extras = std::map<std::string, std::string>;

    Ad(AdFormat format, std::string unitId) : format(format), unitId(std::move(unitId)) {}

    /// A banner shows itself when it has loaded.
    void Load(Extras requestExtras = {});
    /// A full-screen ad is used up by showing it.
    void Show();
    /// For banners.
    void Hide() { isVisible_ = false; }

    bool isLoaded() const { return isLoaded_; }
    bool isVisible() const { return isVisible_; }

    const AdFormat format;
    const std::string unitId;
    bool isAtTop = false;  // of a banner
    Extras extras;         // of the last load
    Delegate<void(AdEvent)> onEvent;

private:
    void EndLoad(Outcome outcome);
    void Play(Outcome outcome);
    void Close(Outcome outcome);
    bool Report(AdEvent event);

    bool isLoaded_ = false;
    bool isVisible_ = false;
};

}  // namespace engine
