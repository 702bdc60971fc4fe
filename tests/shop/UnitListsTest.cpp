/*
 * Puts the shop's scrolling lists of cars, pets and offers on a bare test page and checks what
 * they show and how they answer taps. ShowList writes a page template around the list class a test
 * names, opens it as a popup and hands back the live list, which the test fills through Init and
 * lets run for a moment before looking. The small helpers turn ids into product records and find a
 * row by its id, since rows need not stand in the order given. One test goes through the ready
 * panel's own buttons instead.
 */
#include "model/events/EventCreator.h"
#include "panels/shop/packs/ItemEventShopList.h"
#include "panels/shop/packs/PanelEventShop.h"
#include "panels/shop/units/ItemShopUnit.h"
#include "panels/shop/units/UnitShopList.h"
#include "ready/AtTheStart.h"
#include "scenes/looks/Base3DView.h"
#include "server/GSApi.h"
#include "shop/Shopping.h"

namespace {

template <class UnitList>
UnitList& ShowList(Visit& visit, const char* className) {
    // The text passes through fmt::format, so braces meant for the template are doubled, and the
    // single pair takes className.
    PutContent("templates/Test/Units.yaml", fmt::format(R"(
base: UI/Frames/Page
components: {{PlainPanel: }}
children:
  Body/List:
    base: UI/ScrollView
    components:
      DrawPanel: {{size: [1080, 600]}}
      ScrollView: {{movement: horizontal}}
      {}: {{scrollView: ., scaleMax: 0.2}}
    children:
      wrapContent: {{components: {{WrapContent: {{itemSize: 360}}, CenterOnChild: }}}})",
                                                        className));
    // The page borrows the credit popup's type, which is why the wait below listens for that name.
    const auto panel = PopupControl::CreatePopup(TYPE_POPUP::credit, "Test/Units", false);
    visit.Until("opened credit");
    return *panel->object().GetBelow<UnitList>();
}

List Products(std::initializer_list<int> pids) {
    List products;
    for (const int pid : pids) products.Add(Dict{{"pid", pid}});
    return products;
}

const DUnit& CardOf(const ScrollViewItemBase& item) {
    return item.dataAs<ItemShopUnit::UnitData>().card();
}

// Dereferences whatever find returns, so pid must belong to a row the list already has.
ItemShopUnit& ItemOf(const UnitShopList& list, int pid) {
    return *std::ranges::find(list.itemList, pid, [](const auto& item) {
                return CardOf(*item).pid;
            })->As<ItemShopUnit>();
}

TEST(UnitLists, CarsStandInTheirOrderAndATapBringsOneToTheMiddle) {
    Visit visit;
    auto& list = ShowList<PlimboShopList>(visit, "PlimboShopList");
    int focused = 0;
    list.Init(Products({3, 1, 2}), 2, [&](ScrollViewItemBase& item) {
        focused = CardOf(item).pid;
        G.DispatchEvent(EventCreator::FocusPlimboShopItem(focused));
    });
    RunSeconds(1);
    EXPECT_EQ(list.GetTotalPlimboCount(), 3);
    EXPECT_TRUE(std::ranges::is_sorted(list.itemList, {}, [](const auto& item) { return CardOf(*item).order; }));
    EXPECT_EQ(focused, 2);
    // The car in focus is turned away from this rotation; once another car takes the middle, the
    // same model must be back at it.
    EXPECT_NE(ItemOf(list, 2).view->model()->localRotation(), Quat(1, 0, 0, 0));
    // The selected mark belongs to the account's current car, whichever car is in focus.
    for (const int pid : {1, 2, 3}) {
        EXPECT_EQ(ItemOf(list, pid).sprSelected->object().activeSelf(), pid == G.ME->car()->pid);
    }

    // A name of its own lets the tap find this row among its like.
    ItemOf(list, 3).object().name = "Third";
    visit.Tap("Third");
    RunSeconds(1);
    EXPECT_EQ(focused, 3);
    EXPECT_EQ(ItemOf(list, 2).view->model()->localRotation(), Quat(1, 0, 0, 0));
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(UnitLists, ADrawnPetGetsItsColoursAndTheOthersKeepTheirModels) {
    Visit visit;
    auto& list = ShowList<PetShopList>(visit, "PetShopList");
    // Id 99 is not among the products, so no listed pet is the one to start on.
    list.Init(Products({2, 1}), 99, {});
    RunSeconds(0.5);
    const Ref<Object> drawn = ItemOf(list, 2).view->model(), other = ItemOf(list, 1).view->model();
    EXPECT_EQ(list.GetCurPetCount(), 0);

    // Pet 2 comes twice and 77 is not in the list, yet the count rises from 0 to 1: neither a
    // repeat nor a stranger adds to it.
    for (const int pid : {2, 2, 77}) list.UpdatePetByGatcha(Dict{{"pid", pid}});
    RunSeconds(0.5);
    EXPECT_EQ(list.GetCurPetCount(), 1);
    // The reference to the old model has gone empty and a new model stands in its place, while the
    // pet that was not drawn keeps the very model it had.
    EXPECT_FALSE(drawn);
    EXPECT_TRUE(ItemOf(list, 2).view->model());
    EXPECT_TRUE(other);
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(LinkButtons, LeadFromTheReadyPanelToTheCollectionsAndBack) {
    AtTheStart visit(Account{});
    visit.OpenReady(4);
    for (const auto& [button, collection] : {std::pair("btnCar", "invenPlimbo"), {"btnPet", "invenPet"}}) {
        visit.Tap(button);
        visit.Until(fmt::format("opened {}", collection));
        visit.Escape();
        visit.Until(fmt::format("closed {}", collection));
        EXPECT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::gameReadyStage);
    }
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(OfferList, ShowsThePackShopsRows) {
    Visit visit;
    auto& list = ShowList<EventShopList>(visit, "EventShopList");
    ScrollViewBase::DataList offers;
    const auto onListed = [&](const Dict& reply) {
        std::ranges::copy(PanelEventShop::ParseResponse(reply), std::back_inserter(offers));
    };
    // No time runs between this request and Init below, so the test counts on the reply coming
    // within the call.
    GSApi::impl().GetEventShopProducts(onListed, {});
    list.Init(offers);
    RunSeconds(0.5);
    visit.Tap("Product101/btnBuy");
    visit.Until("opened randomBoxPurchaseResult");
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

}  // namespace
