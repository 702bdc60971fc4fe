/*
 * Runs a shop panel from its opening to its close. InitPanel starts the tween, and the answer to a
 * derived shop's product request comes in through ProcInit_Complete or ProcInit_Error, whose work
 * waits until the tween is over. A reply that finds the table empty also resets the scroll and
 * wires the tabs, while later ones only go to CreateItems. Close and LazyDestroy both pass through
 * Leave, whose flag lets OnLeaving run once.
 */
#include "panels/shop/shelves/PanelShopBase.h"

#include "engine/ui/ScrollView.h"
#include "flow/login/GSStatus.h"
#include "model/G.h"
#include "panels/settings/outside/PanelWebViewBase.h"
#include "storage/ResourceAssetProvider.h"
#include "ui/PopupControl.h"
#include "ui/widgets/WidgetUtil.h"

void PanelShopBase::OnClick_Pack() {
    PopupControl::OpenPopup_Shop(TYPE_POPUP::eventShop);
}

void PanelShopBase::OnClick_Coin() {
    PopupControl::OpenPopup_Shop(TYPE_POPUP::coinShop);
}

void PanelShopBase::OnClick_Cube() {
    PopupControl::OpenPopup_Shop(TYPE_POPUP::cubeShop);
}

void PanelShopBase::OnClick_ReturnInfo() {
    PanelWebViewBase::Open(GSStatus::impl().GetExternalUrl(GSStatus::ExternalUrlType::Refund), false);
}

void PanelShopBase::Close() {
    DestroyWithTween();
    Leave();
}

void PanelShopBase::InitPanel() {
    autoStartTween = false;
    AddClick(btnReturnInfo, &PanelShopBase::OnClick_ReturnInfo);
    if (returnInfoRoot) returnInfoRoot->SetActive(G.IsKorea());
    BasePanel::InitPanel();
    StartTweenDelay();
}

// Before the panels below show again: they ask whether a shop is still open.
void PanelShopBase::LazyDestroy() {
    Leave();
    BasePanel::LazyDestroy();
}

void PanelShopBase::ProcInit_Complete(const Dict& reply) {
    DoAfterTweenCompleted([this, reply] {
        PopupControl::ToggleMiniLoadingPopup(false);
        // Has to be read before CreateItems adds its rows, or the first reply would look like a
        // later one.
        const bool isFirst = widTable->object().childCount() == 0;
        CreateItems(reply);
        if (!isFirst) return;
        engine::ScrollView::Around(widTable->object()).ResetPosition();
        AddClick(btnTabPack, &PanelShopBase::OnClick_Pack);
        AddClick(btnTabCoin, &PanelShopBase::OnClick_Coin);
        AddClick(btnTabCube, &PanelShopBase::OnClick_Cube);
    });
}

void PanelShopBase::ProcInit_Error(TYPE_ERROR_MSG) {
    DoAfterTweenCompleted([this] {
        PopupControl::ToggleMiniLoadingPopup(false);
        DestroyWithoutTween();
    });
}

void PanelShopBase::ArrangeRows(int count) {
    // Rounds up so that two shelves hold all the goods: 5 goods give 3 columns, and so do 6.
    widTable->columns = (count + 1) / 2;
    widTable->Reposition();
}

Ref<Object> PanelShopBase::AddRowObject(const std::string& path) {
    return WidgetUtil::AddChild(&widTable->object(), *Zelkin::ResourceAssetProvider::Load(path));
}

void PanelShopBase::Leave() {
    // The flag is set before OnLeaving runs, so a call that comes back here from within it does
    // nothing.
    if (!std::exchange(isCloseFired_, true)) OnLeaving();
}
