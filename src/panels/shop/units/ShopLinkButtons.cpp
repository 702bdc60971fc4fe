#include "panels/shop/units/ShopLinkButtons.h"

#include "StandIn.h"
#include "model/records/DUserMe.h"
#include "ui/PopupControl.h"

namespace {

void OpenCollection(TYPE_POPUP /*type*/, int /*group*/) {
    StandIn("PanelInvenBase.Init");  // opens that panel on the group, with the check for its tutorial
}

}  // namespace

void PlimboShopLinkButton::OnClick_Plimbo() {
    OpenCollection(TYPE_POPUP::invenPlimbo, G.ME->car()->group);
}

void PetShopLinkButton::OnClick_Pet() {
    OpenCollection(TYPE_POPUP::invenPet, G.ME->pet()->group);
}
