/*
 * Fills the widgets that shelf goods share from one product record.
 */
#include "panels/shop/shelves/ItemShopMoney.h"

#include "core/text/Format.h"
#include "model/records/DProd.h"
#include "ui/widgets/WidgetUtil.h"

void ItemShopMoney::ShowProduct(const DProdShown& product, int iconIndex) {
    object().name = "Product" + product.id;  // for scripts to tap
    lblName->SetText(product.name);
    lblDesc->SetText(product.desc);
    lblCount->SetText(ToText(product.amount, "N0"));
    // The icon code lights at most one of these two badges. The sale badge depends on the
    // description alone, so it can join either.
    widPupular->SetActive(product.icon == "4");
    widBest->SetActive(product.icon == "6");
    widSale->SetActive(!product.desc.empty());
    WidgetUtil::ToggleItems(sprIcon, iconIndex, /*onlyOne=*/true);
}
