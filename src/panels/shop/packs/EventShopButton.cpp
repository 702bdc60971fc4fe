/*
 * Opens the package shop on a tap and sets the mark from events that carry a count.
 */
#include "panels/shop/packs/EventShopButton.h"

#include "flow/tutorial/TG.h"
#include "model/G.h"
#include "model/events/Payloads.h"
#include "ui/PopupControl.h"

void EventShopButton::Init() {
    G.ED->AddEventListener(PlimboEventType::CHANGE_NEW_FREE_EVENT_SHOP_ITEM_NUM, this,
                           &EventShopButton::OnChangeFreeBoxes);
}

void EventShopButton::OnCreated() {
    newMark->SetActive(false);
    btn->onClick.Set([] { PopupControl::OpenPopup_Shop(TYPE_POPUP::eventShop); });
}

void EventShopButton::OnChangeFreeBoxes(const EUIEvent& event) {
    // While IsOpenedHome() is false, even a positive count hides the mark until a later event.
    newMark->SetActive(TG::IsOpenedHome() && event.num > 0);
}
