/*
 * Runs the panels that show a player's keys of one kind and offer more for money or a video. Open
 * finds the panel in a table and Init fills it in a delayed step, after which OnFrame keeps the
 * countdown going. Buying passes through a confirmation and a server request, a video through its
 * own callback; both then close the panel and open PanelKeyPurchaseConfirm, which takes over the
 * caller's action. The subclasses differ mainly in the kind of key they return.
 */
#include "panels/modes/ready/keys/KeyPanels.h"

#include "core/time/TimeUtil.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DBattery.h"
#include "model/records/DMoney.h"
#include "model/records/DPrice.h"
#include "panels/shop/money/OfferMoney.h"
#include "panels/shop/purchase/PanelBuyConfirm.h"
#include "server/GSApi.h"
#include "services/ads/AdControl.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"
#include "ui/common/RewardedVideo.h"
#include "ui/widgets/LabelStyleBuyable.h"
#include "ui/widgets/MissingWidgets.h"

namespace {

struct KeyKind {
    TYPE_BATTERY kind;
    TYPE_POPUP panel;
    RewardedVideo::Location video;
    const char* icon;
};

// Ties each kind of key to its panel, video location and icon. A new kind needs a row here:
// without one Open does nothing, and OnClick_AD relies on finding it.
constexpr KeyKind KeyKinds[] = {
    {TYPE_BATTERY::normal, TYPE_POPUP::batteryNormal, RewardedVideo::Location::key1, "Icon_KeyAdventure"},
    {TYPE_BATTERY::crazy, TYPE_POPUP::batteryCrazy, RewardedVideo::Location::key2, "Icon_KeyCrazy"},
    {TYPE_BATTERY::race, TYPE_POPUP::batteryRace, RewardedVideo::Location::key3, "Icon_KeyRace"},
};

const KeyKind* FindKeyKind(TYPE_BATTERY kind) {
    const auto found = std::ranges::find(KeyKinds, kind, &KeyKind::kind);
    return found == std::end(KeyKinds) ? nullptr : found;
}

void ShowIfThere(const Ref<Object>& object, bool on) {
    if (object) object->SetActive(on);
}

void WriteAll(const std::vector<Ref<engine::Label>>& labels, const std::string& text) {
    for (const Ref<engine::Label>& label : labels) label->SetText(text);
}

}  // namespace

void PanelKeyBase::Open(TYPE_BATTERY kind, Action onFinishPurchasingKey) {
    const KeyKind* row = FindKeyKind(kind);
    if (!row) return;
    if (const auto panel = PopupControl::OpenPopup<PanelKeyBase>(row->panel)) panel->Init(onFinishPurchasingKey);
}

void PanelKeyBase::Init(Action onFinishPurchasingKey) {
    onFinishPurchasingKey_ = std::move(onFinishPurchasingKey);
    // InitPanel has turned the automatic start off, so the panel is started from here. Until
    // SetMode has run inside this step `shownAmount_` is empty, which keeps OnFrame from touching
    // the labels.
    StartTweenDelay([this] {
        ReportMissingWidgets();
        AddClick(btnClose, &PanelKeyBase::OnClick_Close);
        AddClick(btnBuy, &PanelKeyBase::OnClick_Buy);
        AddClick(btnAD, &PanelKeyBase::OnClick_AD);
        SetMode();
        SetKeyPrice();
        SetRemainTime();
    });
}

void PanelKeyBase::FetchNewKey() {
    // Drops the flag before asking. SetRemainTime may call this on every frame with the countdown
    // at zero, and only the first call sends a request.
    if (std::exchange(G.BATTERY->ready, false)) GSApi::impl().GetKeyStatus({}, {});
}

void PanelKeyBase::OnClick_Buy() {
    // A wallet that cannot pay leads to the money offer and ends there; the purchase is not
    // resumed from here.
    if (!G.MONEY->IsBuyable(price())) return OfferMoney(price());
    const auto confirm = PopupControl::OpenPopup<PanelBuyConfirm>(TYPE_POPUP::buyConfirm);
    if (confirm) confirm->InitKey(price().type, price().price, {this, &PanelKeyBase::Purchase});
}

void PanelKeyBase::OnClick_AD() {
    const RewardedVideo video{FindKeyKind(GetKeyType())->video, TYPE_AD_SCENE::battery,
                              DBattery::ConvertToInt(GetKeyType())};
    video.Watch({this, &PanelKeyBase::OnWatched}, {this, &PanelKeyBase::Close});
}

void PanelKeyBase::OnFrame() {
    if (shownAmount_) SetRemainTime();
}

void PanelKeyBase::InitPanel() {
    // Set ahead of the base's InitPanel so that the base already finds it off.
    autoStartTween = false;
    BasePanel::InitPanel();
}

int PanelKeyBase::GetKeyAmount() const {
    return G.BATTERY->GetCount(GetKeyType());
}

// Shows one of the three modes. With a maximum of 5, 0 keys give modeZero and the label reads 5, 3
// keys give modeLessThanMax, and 5 or 7 give modeFull. The test for more than 0 keys in modeFull
// keeps it apart from modeZero even if the maximum is 0.
void PanelKeyBase::SetMode() {
    const int keys = GetKeyAmount(), most = GetMaxKeyAmount();
    shownAmount_ = keys;
    ShowIfThere(modeZero, keys <= 0);
    ShowIfThere(modeLessThanMax, keys > 0 && keys < most);
    ShowIfThere(modeFull, keys > 0 && keys >= most);
    WriteAll(lblCountList, std::to_string(keys > 0 ? keys : most));
    // Looked up only when SetMode runs, so the two video buttons do not follow a change in
    // between.
    if (btnAD) btnAD->object().SetActive(Zelkin::AdControl::available());
    ShowIfThere(btnInvailidAd, !Zelkin::AdControl::available());
}

int PanelKeyBase::GetMaxKeyAmount() const {
    return G.BATTERY->GetMax(GetKeyType());
}

const DPrice& PanelKeyBase::price() const {
    return *G.PRICE->GetKeyPrice(GetKeyType());
}

std::string PanelKeyBase::analyticsItem() const {
    return fmt::format("KEY_{}", DBattery::ConvertToInt(GetKeyType()));
}

// Only logs; the setup goes on afterwards. `btnAD`, `btnInvailidAd` and `moneyIcon` are not listed
// because a layout may do without them.
void PanelKeyBase::ReportMissingWidgets() const {
    ReportMissing({
        {"btnClose", btnClose},
        {"btnBuy", btnBuy},
        {"modeZero", modeZero},
        {"modeLessThanMax", modeLessThanMax},
        {"modeFull", modeFull},
        {"lblPrice", lblPrice},
    });
    if (lblCountList.empty()) Log::Error("lblCountList is null");
    if (lblRemainList.empty()) Log::Error("lblRemainList is null");
}

void PanelKeyBase::SetKeyPrice() {
    if (moneyIcon) moneyIcon->SetSpriteName(price().type == TYPE_MONEY::coin ? "Icon_Coin" : "Icon_Gem");
    if (!lblPrice) return;
    const Ref<LabelStyleBuyable> style = object().GetOrAdd<LabelStyleBuyable>();
    style->Init(lblPrice);
    style->SetData(price().type, price().price);
}

// Full keys have no countdown: they show "00:00" and ask the server for nothing. Below the
// maximum, reaching 0 seconds shows the same text but calls FetchNewKey.
void PanelKeyBase::SetRemainTime() {
    const bool isFull = GetKeyAmount() >= GetMaxKeyAmount();
    const int seconds = isFull ? 0 : G.BATTERY->GetRemainTime(GetKeyType());
    WriteAll(lblRemainList, seconds >= 1 ? TimeUtil::ConvertTime(seconds) : "00:00");
    if (!isFull && seconds <= 0) FetchNewKey();
}

void PanelKeyBase::Purchase() {
    // Stays up until the reply; OnPurchased and OnPurchaseFailed each take it down, and a new way
    // out must do so too.
    PopupControl::ToggleMiniLoadingPopup(true);
    Zelkin::AnalyticControl::TrackBuy(analyticsItem(), 1);
    DRequestParam rp;
    rp.Add("bt", DBattery::ConvertToInt(GetKeyType()));
    GSApi::impl().BuyKey(rp, {this, &PanelKeyBase::OnPurchased}, {this, &PanelKeyBase::OnPurchaseFailed});
}

void PanelKeyBase::OnPurchased(const Dict&) {
    PopupControl::ToggleMiniLoadingPopup(false);
    Zelkin::AnalyticControl::TrackBuyComplete(analyticsItem(), 1);
    Close();
    // A purchase is announced as the maximum amount, the same number the labels promise at zero
    // keys, whereas a video is announced as 1.
    OpenPanel_Purchase(GetMaxKeyAmount());
}

void PanelKeyBase::OnPurchaseFailed(TYPE_ERROR_MSG) {
    PopupControl::ToggleMiniLoadingPopup(false);
    // No confirmation opens here, so the caller's action does not run after a failed purchase.
    Close();
}

void PanelKeyBase::OnWatched(const Dict&) {
    Zelkin::AnalyticControl::TrackWatchAdsComplete(analyticsItem());
    Close();
    OpenPanel_Purchase(1);
}

void PanelKeyBase::OpenPanel_Purchase(int count) {
    const auto confirm = PopupControl::OpenPopup<PanelKeyPurchaseConfirm>(TYPE_POPUP::keyPurchaseConfirm);
    if (confirm) confirm->Init(GetKeyType(), count, onFinishPurchasingKey_);
}

void PanelKeyAdventure::OnClick_Ask() {
    PopupControl::OpenPopup(TYPE_POPUP::keyAsk);
    DestroyWithoutTween();
}

void PanelKeyAdventure::OnFrame() {
    // The base refreshes only the time on each frame. This compares the amount with the one on
    // show and redraws mode and count when a key has come or gone.
    if (shownAmount_ && *shownAmount_ != GetKeyAmount()) SetMode();
    PanelKeyBase::OnFrame();
}

void PanelKeyAdventure::LazyStart() {
    BasePanel::LazyStart();
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);  // the stage map's, on the way here
}

void PanelKeyPurchaseConfirm::Init(TYPE_BATTERY kind, int count, Action onClose) {
    PanelConfirmBase::Init();
    if (const KeyKind* row = FindKeyKind(kind)) keyIcon->SetSpriteName(row->icon);
    keyCount->SetText(std::to_string(count));
    // Kept as the closing action, so the caller goes on only once the player has dismissed this
    // confirmation.
    OnClosePanel = std::move(onClose);
}
