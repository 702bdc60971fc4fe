/*
 * Sends the typed coupon code to the server and closes on either answer. The loading popup goes up
 * before the request, and both handlers take it down first. Success opens the result panel with
 * the rewards parsed from the reply; an error opens a popup with a text chosen by the code.
 */
#include "panels/settings/entry/PanelCoupon.h"

#include "core/text/Localization2.h"
#include "engine/base/Text.h"
#include "model/DRequestParam.h"
#include "model/records/Reading.h"
#include "panels/shop/purchase/PanelPackagePurchaseResult.h"
#include "server/GSApi.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

namespace {

constexpr char CouponItem[] = "COUPON";  // to analytics it is a purchase

}  // namespace

void PanelCoupon::OnClick_Submit() {
    std::string code(engine::Trim(lblField1->value()));
    // The cast matters because toupper accepts only unsigned char values or EOF, and a char of
    // non-ASCII text may be negative. "ab1c" becomes "AB1C".
    for (char& letter : code) letter = std::toupper(static_cast<unsigned char>(letter));

    PopupControl::ToggleMiniLoadingPopup(true);
    // Counts the attempt. TrackBuyComplete follows in the success handler alone, so a refused code
    // leaves an attempt without a completion.
    Zelkin::AnalyticControl::TrackBuy(CouponItem, 1);
    DRequestParam rp;
    rp.Add("ccode", code);
    GSApi::impl().VerifyCoupon(rp, {this, &PanelCoupon::OnVerifyCoupon_Complete},
                               {this, &PanelCoupon::OnVerifyCoupon_Error});
}

void PanelCoupon::InitPanel() {
    AddClick(btnClose, &PanelCoupon::OnClick_Close);
    AddClick(btnSubmit, &PanelCoupon::OnClick_Submit);
    // Enter in any of the fields submits, yet OnClick_Submit reads lblField1 alone.
    for (const auto& field : {lblField1, lblField2, lblField3, lblField4}) {
        if (field) field->onSubmit.Set({this, &PanelCoupon::OnClick_Submit});
    }
    BasePanel::InitPanel();
}

void PanelCoupon::OnVerifyCoupon_Complete(const Dict& reply) {
    PopupControl::ToggleMiniLoadingPopup(false);
    DestroyWithoutTween();
    Zelkin::AnalyticControl::TrackBuyComplete(CouponItem, 1);
    std::vector<DReward> rewards = DReward::ParseList(Reading::ListOf(reply["rewards"]));
    const auto cards = PopupControl::OpenPopup<PanelPackagePurchaseResult>(TYPE_POPUP::packagePurchaseResult);
    if (cards) cards->Init(std::move(rewards), TYPE_POPUP::none);
}

void PanelCoupon::OnVerifyCoupon_Error(int code) {
    PopupControl::ToggleMiniLoadingPopup(false);
    // The code becomes part of the text's key: 12 looks up "@QSV_C12".
    const std::string message = Localization2::Get(fmt::format("@QSV_C{}", code));
    PopupControl::OpenErrorPopup()->SetType(TYPE_ERROR_MSG::none).SetMessage(message).SetOkCallback({}).Init(0);
    DestroyWithoutTween();
}
