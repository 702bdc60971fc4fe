/*
 * Turns the counts kept in the shared records into events. `Init` subscribes a checker, and from
 * then on both events lead to the `Announce` of its subclass, which reads the records afresh and
 * keeps no state.
 */
#include "lobby/badges/BadgeCheckers.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DBadge.h"
#include "model/records/DSpin.h"
#include "model/records/DUserMe.h"

void BadgeChecker::Init() {
    G.ED->AddEventListener(PlimboEventType::COMPLETE_NETWORK_REQUEST, this, &BadgeChecker::OnCompleteNetworkRequest);
    G.ED->AddEventListener(PlimboEventType::COMPLETE_LOBBY_INIT, this, &BadgeChecker::OnCompleteNetworkRequest);
}

void NewAchievementChecker::Announce() {
    G.DispatchEvent(EventCreator::ChangeNewAchievementNum(G.BADGE->quest));
}

void NewCompletedCollectionChecker::Announce() {
    const int cars = G.BADGE->carCollection, pets = G.BADGE->petCollection;
    G.DispatchEvent(EventCreator::ChangeNewCompleteCollectionNumPlimbo(cars));
    G.DispatchEvent(EventCreator::ChangeNewCompleteCollectionNumPet(pets));
    // The sum goes out as an event of its own: 2 cars and 1 pet post 2, 1 and 3.
    G.DispatchEvent(EventCreator::ChangeNewCompleteCollectionNum(cars + pets));
}

void NewLuckySpinChecker::Announce() {
    // When the spin is paid with an ad the count posted is 0, even if `info.count` is 3.
    G.DispatchEvent(EventCreator::ChangeLuckySpinNum(G.SPIN->moneyType == TYPE_MONEY::ad ? 0 : G.SPIN->info.count));
}

void RaceChallengeChecker::Announce() {
    G.DispatchEvent(EventCreator::ChangeRaceChallengeNum(G.BADGE->vs));
}

void NewFreeEventShopItemChecker::Announce() {
    // Without a user record nothing is posted, not even 0, so listeners keep what they showed.
    if (G.ME) G.DispatchEvent(EventCreator::ChangeNewFreeEventShopItemNum(G.ME->GetItemCount(TYPE_REWARD::tbox1D)));
}
