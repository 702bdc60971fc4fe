/*
 * Each click opens the collection panel on its own kind of unit.
 */
#include "panels/shop/units/ShopLinkButtons.h"

#include "panels/collection/inven/PanelInvenBase.h"

void PlimboShopLinkButton::OnClick_Plimbo() {
    PanelInvenBase::Open(UnitKind::cars);
}

void PetShopLinkButton::OnClick_Pet() {
    PanelInvenBase::Open(UnitKind::pets);
}
