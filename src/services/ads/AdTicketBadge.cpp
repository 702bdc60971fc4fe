/*
 * Passes the count of free tickets from the model to the badge by way of an event, so the checker
 * and the receiver do not know each other. Both need their Init to be called before they take
 * part.
 */
#include "services/ads/AdTicketBadge.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DFreeAdTickets.h"

void AdPlimstalAmountChecker::Init() {
    G.ED->AddEventListener(PlimboEventType::COMPLETE_NETWORK_REQUEST, this, &AdPlimstalAmountChecker::Announce);
    G.ED->AddEventListener(PlimboEventType::COMPLETE_LOBBY_INIT, this, &AdPlimstalAmountChecker::Announce);
}

void AdPlimstalAmountChecker::Announce(const EUIEvent&) {
    G.DispatchEvent(EventCreator::NoticeAdPlimstalNum(G.AD_TICKET->GetCount(TYPE_REWARD::cube4H)));
}

void AdPlimstalNumChangeReceiver::Init() {
    G.ED->AddEventListener(PlimboEventType::NOTICE_AD_PLIMSTAL_NUM, this, &AdPlimstalNumChangeReceiver::OnNotice);
    amountNumRoot->SetActive(false);
}

void AdPlimstalNumChangeReceiver::OnNotice(const EUIEvent& notice) {
    // Stores the new number and compares the old one: a second notice of 2 stops here, while 0
    // after 2 goes on and hides the badge.
    if (std::exchange(num_, notice.num) == notice.num) return;
    amountNumRoot->SetActive(num_ >= 1);
    if (num_ >= 1) lblAmount->SetText(std::to_string(num_));
}
