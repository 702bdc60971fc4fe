// The two capsule machines, one for cars and one for pets. A draw takes a ticket, or else money; when that does not
// reach, the panel leads to more, and draws by itself once the player is back with enough.
#pragma once

#include "engine/ui/Label.h"
#include "model/enums/Screens.h"
#include "model/records/DProd.h"
#include "ui/BasePanel.h"

#include <array>

struct EUIEvent;

enum class GatchaType { None = -1, Plimbo, Pet };

class PanelGatcha : public BasePanel {
public:
    using OnSelect = engine::Delegate<void(GatchaType, int pid)>;

    void Init(OnSelect onSelect = {}) { onSelectGatchaResult_ = std::move(onSelect); }

    void OnClick_Plimbo() { Buy(GatchaType::Plimbo); }
    void OnClick_Pet() { Buy(GatchaType::Pet); }
    void Close() override { DestroyWithTween(); }
    /// Takes up a draw that was waiting for money.
    void Show() override;
    void Refresh() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("widPlimbo", &PanelGatcha::widPlimbo);
        d.Field("btnPlimbo", &PanelGatcha::btnPlimbo);
        d.Field("pricePlimboTicket", &PanelGatcha::pricePlimboTicket);
        d.Field("lblPlimboTicketCount", &PanelGatcha::lblPlimboTicketCount);
        d.Field("moneyPricePlimbo", &PanelGatcha::moneyPricePlimbo);
        d.Field("lblMoneyPricePlimbo", &PanelGatcha::lblMoneyPricePlimbo);
        d.Field("widPet", &PanelGatcha::widPet);
        d.Field("btnPet", &PanelGatcha::btnPet);
        d.Field("pricePetTicket", &PanelGatcha::pricePetTicket);
        d.Field("lblPetTicketCount", &PanelGatcha::lblPetTicketCount);
        d.Field("moneyPricePet", &PanelGatcha::moneyPricePet);
        d.Field("lblMoneyPricePet", &PanelGatcha::lblMoneyPricePet);
        d.Field("collectionEndMark", &PanelGatcha::collectionEndMark);
        d.Field("note", &PanelGatcha::note);
    }

    Ref<Object> widPlimbo, widPet;  // hidden until the prices are known
    Ref<engine::Button> btnPlimbo, btnPet;
    Ref<Object> pricePlimboTicket, pricePetTicket, moneyPricePlimbo, moneyPricePet;
    Ref<engine::Label> lblPlimboTicketCount, lblPetTicketCount, lblMoneyPricePlimbo, lblMoneyPricePet;
    Ref<Object> collectionEndMark;  // every car and every pet is owned
    Ref<Object> note;               // stands in its place until then

protected:
    void InitPanel() override;
    virtual void InitButtons();

private:
    struct Machine {
        Ref<Object> ticket, money;  // one of them shows
        Ref<engine::Label> lblTickets, lblPrice;
        DProdGatcha product;
        bool awaitsMoney = false;  // some was bought for this draw, in a shop that may still be open
    };

    void AddListeners();
    void ProcInit_Complete(const Dict& reply);
    void ProcInit_Error(TYPE_ERROR_MSG);
    void SetPrice(GatchaType type);

    void Buy(GatchaType type);
    void DrawForMoney(GatchaType type);
    void Draw(GatchaType type);
    void OnDrawn(const Dict& reply);
    void OnSelectGatchaResult(int pid);
    void OnClick_NotBuyableProduct(GatchaType type);
    void OnEvent(const EUIEvent& event);

    Machine& machine(GatchaType type) { return machines_.at(static_cast<size_t>(type)); }
    bool CanPay(GatchaType type);
    /// The last draw is still being shown, or the prices are not known yet.
    bool IsBusy() const { return !hasProducts_ || result_; }

    std::array<Machine, 2> machines_;
    bool hasProducts_ = false;
    GatchaType gatchaType_ = GatchaType::None;  // of the last draw
    Ref<BasePanel> result_;
    OnSelect onSelectGatchaResult_;
    bool openShopCube_ = false, openShopCoin_ = false;
};
