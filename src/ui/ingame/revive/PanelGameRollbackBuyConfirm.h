// The offer to go on after the last heart is lost: with a free revive, for gems or for a video. It counts down from
// ten, and its first outcome is its only one.
#pragma once

#include "model/enums/Screens.h"
#include "model/records/DPrice.h"
#include "ui/BasePanel.h"

class Character3DView;
class LabelStyleBuyable;
struct EUIEvent;
enum class TYPE_REVIVE;
namespace engine {
class Label;
}
namespace Zelkin {
class SoundPlayBase;
}

class PanelGameRollbackBuyConfirm : public BasePanel {
public:
    static constexpr int BEGIN_COUNT = 10;

    /// The index is that of the offer within the run. Exactly one of the two is called; a revive always says `watch`.
    void Init(int priceIndex, Delegate<void(TYPE_REVIVE)> onRollback, Action onCancel);

    void OnClick_Play();
    void OnClick_Watch();
    /// Takes a second off the count.
    void OnClick_Tap();
    /// Declines.
    void Close() override;
    /// Back from the gem shop, a purchase that now covers the price revives at once.
    void Show() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("widAdValid", &PanelGameRollbackBuyConfirm::widAdValid);
        d.Field("widAdInvalid", &PanelGameRollbackBuyConfirm::widAdInvalid);
        d.Field("countLabel", &PanelGameRollbackBuyConfirm::countLabel);
        d.Field("sfxContinue", &PanelGameRollbackBuyConfirm::sfxContinue);
        d.Field("freeRoot", &PanelGameRollbackBuyConfirm::freeRoot);
        d.Field("lblFreeCount", &PanelGameRollbackBuyConfirm::lblFreeCount);
        d.Field("noFreeRoot", &PanelGameRollbackBuyConfirm::noFreeRoot);
        d.Field("plimboView", &PanelGameRollbackBuyConfirm::plimboView);
        d.Field("lblPrice", &PanelGameRollbackBuyConfirm::lblPrice);
        d.Field("lblCubePriceStyle", &PanelGameRollbackBuyConfirm::lblCubePriceStyle);
        d.Field("btnTap", &PanelGameRollbackBuyConfirm::btnTap);
        d.Operation("OnClick_Play", &PanelGameRollbackBuyConfirm::OnClick_Play);
        d.Operation("OnClick_Watch", &PanelGameRollbackBuyConfirm::OnClick_Watch);
    }

    Ref<Object> widAdValid, widAdInvalid;
    Ref<engine::Label> countLabel;
    Ref<Zelkin::SoundPlayBase> sfxContinue;
    Ref<Object> freeRoot, noFreeRoot;
    Ref<engine::Label> lblFreeCount, lblPrice;
    Ref<Character3DView> plimboView;
    Ref<LabelStyleBuyable> lblCubePriceStyle;
    Ref<engine::Button> btnTap;

protected:
    void InitPanel() override;
    void LazyStart() override;

private:
    void ShowCrashedCar();
    void StartCount();
    void StopCount() { counting_.Stop(); }
    Routine Count();
    void OfferGems();
    void RequestReviveByMoney();
    void ProcBuy();
    void OnVideoEnded(bool isWatched);
    void OnBought(const Dict& reply);
    void OnWatchReported(const Dict& reply);
    void Rollback();
    void OnRequestFailed(TYPE_ERROR_MSG);
    void OnShopEvent(const EUIEvent& event);

    Delegate<void(TYPE_REVIVE)> onRollback_;
    Action onCancel_;
    DPrice prodMoney_;
    int countdown_ = BEGIN_COUNT;
    engine::RoutineHandle counting_;
    bool isDecided_ = false;
    bool purchaseMoneyForRevive_ = false;  // in the shop that this offer led to
    bool openShopCube_ = false, openShopCoin_ = false;
};
