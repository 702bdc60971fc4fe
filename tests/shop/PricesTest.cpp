// What a price looks like, wherever it stands.
#include "engine/ui/Sprite.h"
#include "panels/shop/packs/EventShopPurchaseWay.h"
#include "panels/shop/packs/ItemEventShopList.h"
#include "panels/shop/purchase/PanelBuyConfirm.h"
#include "shop/Shopping.h"
#include "ui/widgets/LabelStyleBuyable.h"

namespace {

TEST(APrice, IsRedOnlyWhileItCannotBePaid) {
    using enum TYPE_MONEY;
    Shopping visit({.coins = 100, .gems = 20, .blackGems = 5});
    const auto label = Object::Create("Price", PopupControl::FindRootUI())->Add<engine::Label>();
    const Color own = label->color = Color(0, 0.5f, 1);
    const auto style = label->object().Add<LabelStyleBuyable>();
    style->Init(label);
    const auto isRedAt = [&](TYPE_MONEY money, int price) {
        style->SetData(money, price);
        RunFrames();
        EXPECT_EQ(label->text(), std::to_string(price));
        return label->color == Color(1, 0, 0);
    };
    for (const auto& [money, balance] : {std::pair(coin, 100), {cube, 20}, {bube, 5}}) {
        EXPECT_FALSE(isRedAt(money, balance));
        EXPECT_EQ(label->color, own);
        EXPECT_TRUE(isRedAt(money, balance + 1));
    }
    G.MONEY->bube = 6;
    RunFrames();
    EXPECT_EQ(label->color, own);

    EXPECT_TRUE(isRedAt(cube, 1200));
    label->SetText("$0.99");
    style->SetCashData();
    RunFrames();
    EXPECT_EQ(label->text(), "$0.99");
    EXPECT_EQ(label->color, own);
}

TEST(APrice, StandsOnEveryOfferOfThePackShop) {
    Shopping visit({.blackGems = 0});
    visit.Enter("eventShop");
    const auto faceOf = [](int product) {
        const EventShopPurchaseWay& way =
            *engine::Scene::Find(fmt::format("Product{}", product))->GetBelow<EventShopPurchaseWay>();
        const auto shown = std::ranges::find_if(way.purchaseWayList, &Object::activeSelf);
        if (shown != way.purchaseWayList.begin())
            return std::string(shown == way.purchaseWayList.begin() + 1 ? "free" : "video");
        const auto& label = way.lbCashPrice->object().activeSelf() ? way.lbCashPrice : way.lbNormalPrice;
        return (way.blackGem->activeSelf() ? "black gems " : "") + label->text();
    };
    EXPECT_EQ(faceOf(101), "free");
    EXPECT_EQ(faceOf(9999), "$2.99");
    const int price = engine::Scene::Find("Product201")->Get<ItemEventShopList>()->realData().price;
    EXPECT_EQ(faceOf(201), fmt::format("black gems {}", price));

    visit.Choose(101);
    visit.Until("opened randomBoxPurchaseResult");
    visit.Escape();
    visit.Until("closed randomBoxPurchaseResult");
    EXPECT_EQ(faceOf(101), "video");
}

TEST(APrice, IsAskedAboutInItsOwnMoney) {
    Shopping visit;
    for (const auto& [money, icon] : {std::pair(TYPE_MONEY::cube, "Icon_Gem"), {TYPE_MONEY::coin, "Icon_Coin"}}) {
        const auto panel = PopupControl::OpenPopup<PanelBuyConfirm>(TYPE_POPUP::buyConfirm);
        panel->InitKey(money, 1500, {});
        EXPECT_EQ(panel->sprPrice->spriteName(), icon);
        EXPECT_EQ(panel->lblPrice->text(), "1,500");
        visit.Until("opened buyConfirm");
        visit.Escape();
        EXPECT_TRUE(visit.ComesToRest());
    }
}

}  // namespace
