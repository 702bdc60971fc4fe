/*
 * Runs the draw for cars and pets, from fetching the prices to handing on the chosen card. The
 * machines stay hidden until the products arrive. A press then spends a ticket if there is one,
 * otherwise money, and if that is short it opens a popup to get more. A purchase there either
 * draws at once or leaves a mark on the machine that `Show` picks up later. `gatchaType_` carries
 * the drawn type from the request to its reply and on to the result.
 */
#include "panels/collection/draw/PanelGatcha.h"

#include "core/text/Format.h"
#include "flow/tutorial/TG.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "panels/collection/draw/PanelResultCardpack.h"
#include "panels/shop/money/PanelNeedCoin.h"
#include "panels/shop/money/PanelNeedCube.h"
#include "server/GSApi.h"
#include "services/analytics/AnalyticControl.h"
#include "storage/tables/Tables.h"
#include "ui/PopupControl.h"
#include "ui/widgets/LabelStyleBuyable.h"

namespace {

// What sets one draw apart from the other, so that the steps below need no branches by type.
struct DrawKind {
    int gt;  // as the server knows it
    TYPE_REWARD ticket;
    const char* item;  // in the analytics
    decltype(EventCreator::CompleteGatcha_Plimbo) completed;
    TYPE_POPUP resultPopup;
};

constexpr GatchaType DrawTypes[] = {GatchaType::Plimbo, GatchaType::Pet};
// Indexed by the value of `GatchaType`, so the rows must keep the order of that enum.
constexpr DrawKind DrawKinds[] = {
    {1, TYPE_REWARD::carGatchaTicket, "GATCHA_CAR", EventCreator::CompleteGatcha_Plimbo, TYPE_POPUP::carCardpackResult},
    {2, TYPE_REWARD::petGatchaTicket, "GATCHA_PET", EventCreator::CompleteGatcha_Pet, TYPE_POPUP::petCardpackResult},
};

const DrawKind& KindOf(GatchaType type) {
    return DrawKinds[static_cast<size_t>(type)];
}

int TicketsFor(GatchaType type) {
    return G.ME->GetItemCount(KindOf(type).ticket);
}

// A missing entry or one of another type counts as an empty list, which callers test for.
List ListIn(const Value& value) {
    return value.Is<List>() ? value.AsList() : List();
}

// One at a time: a second lesson would be left lying over the lobby when the first has led away from here.
void OpenDrawLesson() {
    const auto hasSeenCars = [] { return TG::HasTutorialFlag_Flow(static_cast<int>(TG::TUTO_FLOW::guideGatcha)); };
    // The flag is compared before and after, since a lesson that opens may set it. If it changes,
    // the car lesson has just run and the pet lesson waits for another visit; if it was already
    // set, or stays unset, the pet lesson gets its turn.
    const bool hadSeenCars = hasSeenCars();
    TG::OpenFlowTutorial(TG::TUTO_FLOW::guideGatcha);
    if (hasSeenCars() == hadSeenCars) TG::OpenFlowTutorial(TG::TUTO_FLOW::guideGatchaPet);
}

}  // namespace

void PanelGatcha::Show() {
    BasePanel::Show();
    // While a shop is open the marks are kept, so the draw waits for a later `Show`.
    if (openShopCoin_ || openShopCube_) return;
    for (const GatchaType type : DrawTypes) {
        // The mark is cleared before the money is checked. A purchase that was too small thus
        // drops the pending draw instead of setting it off at some later time.
        if (std::exchange(machine(type).awaitsMoney, false) && CanPay(type)) DrawForMoney(type);
    }
}

void PanelGatcha::Refresh() {
    // Until the products have come there is no price to show.
    if (!hasProducts_) return;
    for (const GatchaType type : DrawTypes) SetPrice(type);
    // The end mark needs both collections to be full; a full set of cars alone leaves the note up.
    collectionEndMark->SetActive(G.ME->carCount >= TableCardCar::instance().count() &&
                                 G.ME->petCount >= TableCardPet::instance().count());
    note->SetActive(!collectionEndMark->activeSelf());
}

void PanelGatcha::InitPanel() {
    // The opening tween is started by hand at the end of this method, after the request has been
    // sent.
    autoStartTween = false;
    machines_ = {Machine{pricePlimboTicket, moneyPricePlimbo, lblPlimboTicketCount, lblMoneyPricePlimbo, {}},
                 Machine{pricePetTicket, moneyPricePet, lblPetTicketCount, lblMoneyPricePet, {}}};
    // Hidden until `InitButtons`, so nothing can be pressed before its price is known.
    for (const Ref<Object>& each : {widPlimbo, widPet, collectionEndMark}) each->SetActive(false);
    AddListeners();
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().GetGatchaShopProducts({this, &PanelGatcha::ProcInit_Complete}, {this, &PanelGatcha::ProcInit_Error});
    BasePanel::InitPanel();
    StartTweenDelay();
}

void PanelGatcha::InitButtons() {
    widPlimbo->SetActive(true);
    widPet->SetActive(true);
    AddClick(btnPlimbo, &PanelGatcha::OnClick_Plimbo);
    AddClick(btnPet, &PanelGatcha::OnClick_Pet);
}

void PanelGatcha::AddListeners() {
    using enum PlimboEventType;
    for (const auto type :
         {CLICK_GATCHA_BTN_PLIMBO, CLICK_GATCHA_BTN_PET, OPEN_SHOP_CUBE, CLOSE_SHOP_CUBE, OPEN_SHOP_COIN,
          CLOSE_SHOP_COIN, CLICK_CLOSE_GATCHA_RESULT_PLIMBO, CLICK_CLOSE_GATCHA_RESULT_PET}) {
        Listen(type, &PanelGatcha::OnEvent);
    }
}

void PanelGatcha::ProcInit_Complete(const Dict& reply) {
    // The reply may come in the middle of the opening tween, so the work is put off until that
    // ends. The lambda takes its own copy of the reply, as the reference need not live that long.
    DoAfterTweenCompleted([this, reply] {
        PopupControl::ToggleMiniLoadingPopup(false);
        const List items = ListIn(reply["items"]);
        if (items.size() < machines_.size()) return;
        // Products are matched by position: the first item belongs to the car machine, the second
        // to the pet machine.
        for (size_t i = 0; i < machines_.size(); ++i) {
            Machine& each = machines_[i];
            each.product = DProdGatcha(items[i].AsDict());
            const auto style = each.lblPrice->object().GetOrAdd<LabelStyleBuyable>();
            style->Init(each.lblPrice);
            style->SetData(each.product.moneyType, each.product.price);
        }
        // Has to be set before `Refresh`, which returns at once without it.
        hasProducts_ = true;
        InitButtons();
        Refresh();
        OpenDrawLesson();
    });
}

void PanelGatcha::ProcInit_Error(TYPE_ERROR_MSG) {
    // Without products there is nothing to offer, so the panel goes away, though not before its
    // tween has ended.
    DoAfterTweenCompleted([this] {
        PopupControl::ToggleMiniLoadingPopup(false);
        DestroyWithoutTween();
    });
}

void PanelGatcha::SetPrice(GatchaType type) {
    const Machine& shown = machine(type);
    const int tickets = TicketsFor(type);
    // Ticket and money price exclude each other: one ticket is enough to hide the price, and at
    // none it comes back.
    shown.ticket->SetActive(tickets > 0);
    shown.money->SetActive(tickets < 1);
    shown.lblTickets->SetText(ToText(tickets, "N0"));
    shown.lblPrice->SetText(ToText(shown.product.price, "N0"));
}

// Tickets go first, even when the player could pay. With 2 tickets the money is not looked at;
// with none, `CanPay` decides between a draw and the popup for more.
void PanelGatcha::Buy(GatchaType type) {
    if (IsBusy()) return;
    if (TicketsFor(type) > 0) return Draw(type);
    CanPay(type) ? DrawForMoney(type) : OnClick_NotBuyableProduct(type);
}

void PanelGatcha::DrawForMoney(GatchaType type) {
    // Checked again here because `Show` and the coin popup's callback come in without passing
    // through `Buy`.
    if (IsBusy()) return;
    Zelkin::AnalyticControl::TrackBuy(KindOf(type).item, 1);
    Draw(type);
}

void PanelGatcha::Draw(GatchaType type) {
    // A refused draw closes the whole panel, not just the loading popup.
    const auto onRefused = [this](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        Close();
    };
    PopupControl::ToggleMiniLoadingPopup(true);
    // Kept for `OnDrawn` and `OnSelectGatchaResult`, which are not told the type.
    gatchaType_ = type;
    DRequestParam rp;
    rp.Add("gt", KindOf(type).gt);
    GSApi::impl().BuyGatcha(rp, {this, &PanelGatcha::OnDrawn}, {this, onRefused});
}

void PanelGatcha::OnDrawn(const Dict& reply) {
    const DrawKind& kind = KindOf(gatchaType_);
    PopupControl::ToggleMiniLoadingPopup(false);
    Zelkin::AnalyticControl::TrackBuyComplete(kind.item, 1);
    // The draw may have used up the last ticket, so this machine's ticket and price are set anew.
    SetPrice(gatchaType_);

    const List cards = ListIn(reply["result"]);
    if (cards.empty()) return;
    // The event carries the first card only, while the result popup below receives them all.
    G.DispatchEvent(kind.completed(MakeChecked<Dict>(cards[0].AsDict())));
    const auto result = PopupControl::OpenPopup<PanelResultCardpackBase>(kind.resultPopup);
    if (result) result->Init(cards, {this, &PanelGatcha::OnSelectGatchaResult});
    result_ = result;
}

void PanelGatcha::OnSelectGatchaResult(int pid) {
    DestroyWithoutTween();
    // A negative id means that no card was picked: the panel closes and nobody is told.
    if (pid >= 0) onSelectGatchaResult_(gatchaType_, pid);
}

void PanelGatcha::OnClick_NotBuyableProduct(GatchaType type) {
    const DProdGatcha& product = machine(type).product;
    if (product.moneyType == TYPE_MONEY::cube) {
        const auto needCube = PopupControl::OpenPopup<PanelNeedCube>(TYPE_POPUP::needCube);
        // Only leaves a mark; the draw itself follows in `Show`, once the shops are closed and the
        // money suffices.
        if (needCube) needCube->onPurchase = {this, [this, type] { machine(type).awaitsMoney = true; }};
    }
    // Any other kind of money has no popup to offer.
    if (product.moneyType != TYPE_MONEY::coin) return;

    const auto needCoin = PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin);
    if (!needCoin) return;
    const auto onBoughtInTheShop = [this, type, needCoin] {
        // The popup may be gone by now, hence the test. It stays open while the coins still fall
        // short.
        if (needCoin && CanPay(type)) needCoin->Close();
        machine(type).awaitsMoney = true;
    };
    // Coins bought for gems lead straight to the draw, with no mark and no wait for `Show`.
    const auto onBoughtForGems = [this, type] {
        if (CanPay(type)) DrawForMoney(type);
    };
    needCoin->Init(product.price);
    needCoin->onPurchase = {this, onBoughtInTheShop};
    needCoin->onPurchaseByCube = {this, onBoughtForGems};
    // Bound to the popup, not to this panel: its own buy button is pressed again for the player.
    needCoin->onPurchaseNeededCube = {needCoin.get(), &PanelNeedCoin::ClickBtn_Buy};
}

// Button events from elsewhere take the same path as real clicks. The shop events keep the two
// flags that hold back a pending draw in `Show`, and closing a result closes this panel too.
void PanelGatcha::OnEvent(const EUIEvent& event) {
    using enum PlimboEventType;
    switch (event.type) {
        case CLICK_GATCHA_BTN_PLIMBO: return OnClick_Plimbo();
        case CLICK_GATCHA_BTN_PET: return OnClick_Pet();
        case OPEN_SHOP_CUBE:
        // Both events share the line: opening sets the flag to true, closing to false.
        case CLOSE_SHOP_CUBE: openShopCube_ = event.type == OPEN_SHOP_CUBE; break;
        case OPEN_SHOP_COIN:
        case CLOSE_SHOP_COIN: openShopCoin_ = event.type == OPEN_SHOP_COIN; break;
        case CLICK_CLOSE_GATCHA_RESULT_PLIMBO:
        case CLICK_CLOSE_GATCHA_RESULT_PET: return DestroyWithoutTween();
        default: break;
    }
}

bool PanelGatcha::CanPay(GatchaType type) {
    // Asks about money only; tickets are counted separately in `Buy`.
    return G.MONEY->IsBuyable(machine(type).product);
}
