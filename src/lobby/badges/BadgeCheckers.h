// Count what waits for the player, when the lobby has started and after every reply of the server. They post the
// counts, changed or not, and the marks on the home island and the navigation bar listen.
// Here are NewAchievementChecker, NewCompletedCollectionChecker, NewLuckySpinChecker, RaceChallengeChecker and
// NewFreeEventShopItemChecker.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

struct EUIEvent;

class BadgeChecker : public Component {
public:
    void Init();

private:
    void OnCompleteNetworkRequest(const EUIEvent&) { Announce(); }
    virtual void Announce() = 0;
};

/// Quests whose reward can be claimed.
class NewAchievementChecker : public BadgeChecker {
    void Announce() override;
};

/// Completed collections: of cars, of pets, and of both.
class NewCompletedCollectionChecker : public BadgeChecker {
    void Announce() override;
};

/// Spins that cost no video.
class NewLuckySpinChecker : public BadgeChecker {
    void Announce() override;
};

/// Challenges to a race.
class RaceChallengeChecker : public BadgeChecker {
    void Announce() override;
};

/// The shop's free daily box.
class NewFreeEventShopItemChecker : public BadgeChecker {
    void Announce() override;
};
