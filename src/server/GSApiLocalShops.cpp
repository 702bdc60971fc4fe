// The doors to the shops and to all that can be claimed.
#include "model/DRequestParam.h"
#include "model/settings/GameSettings.h"
#include "server/ClientRecords.h"
#include "server/GSApiLocal.h"
#include "server/balance/Shops.h"
#include "server/rules/shops/AdRules.h"
#include "server/rules/shops/ClaimRules.h"
#include "server/rules/shops/GachaRules.h"
#include "server/rules/shops/PackRules.h"
#include "server/rules/shops/ShopRules.h"

// The shop asks again when a video's ticket is due, and reads the tickets from the client's records.
void GSApiLocal::GetCubeShopProducts(OnSuccess onSuccess, OnError onError) {
    const auto withTickets = [&](const Dict& reply) {
        ClientRecords::Publish(player_->uAccountData);
        onSuccess(reply);
    };
    Serve(Shape::readOnly, withTickets, onError, ShopRules::GetCubeShopProducts);
}

void GSApiLocal::GetCoinShopProducts(OnSuccess onSuccess, OnError onError) {
    Serve(Shape::readOnly, onSuccess, onError, ShopRules::GetCoinShopProducts);
}

void GSApiLocal::GetEventShopProducts(OnSuccess onSuccess, OnError onError) {
    Serve(Shape::readOnly, onSuccess, onError, PackRules::GetEventShopProducts);
}

void GSApiLocal::GetGatchaShopProducts(OnSuccess onSuccess, OnError onError) {
    Serve(Shape::readOnly, onSuccess, onError, GachaRules::GetGatchaShopProducts);
}

void GSApiLocal::BuyGatcha(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return GachaRules::BuyGatcha(request, rp.GetAsInt("gt")); });
}

void GSApiLocal::BuyEvent(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, [&](ServerRequest& request) {
        return PackRules::BuyEvent(request, rp.GetAsInt("pcode"), {rp.GetAsInt("dKey"), rp.GetAsInt("mKey")});
    });
}

void GSApiLocal::BuyCoin(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return ShopRules::BuyCoin(request, rp.GetAsInt("pcode")); });
}

void GSApiLocal::BuyCoinAmount(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return ShopRules::BuyCoinAmount(request, rp.GetAsInt("amount")); });
}

void GSApiLocal::BuyRevive(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return ShopRules::BuyRevive(request, rp.GetAsInt("_price_")); });
}

void GSApiLocal::BuyRetryCrazyMode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return ShopRules::BuyRetryCrazyMode(request, rp.GetAsInt("crazy")); });
}

void GSApiLocal::BuyCube(const DRequestParam& rp) {
    Serve(Shape::direct, nullptr, nullptr,
          [&](ServerRequest& request) { return ShopRules::BuyCube(request, rp.GetAsInt("pcode")); });
}

void GSApiLocal::GrantPurchase(const std::string& sid) {
    Serve(Shape::direct, nullptr, nullptr, [&](ServerRequest& request) -> Reply {
        const auto idIn = [&](const List& products) -> std::optional<int> {
            for (const Value& product : products) {
                if (product.AsDict()["sid"].AsText() == sid) return product.AsDict()["id"].AsInt();
            }
            return std::nullopt;
        };
        if (const auto pcode = idIn(Balance::PROD_CUBE())) return ShopRules::BuyCube(request, *pcode);
        if (const auto pid = idIn(Balance::PROD_PACK_CASH())) return PackRules::BuyEvent(request, *pid, {});
        return Dict();  // "no ads" holds nothing
    });
}

void GSApiLocal::ForcePurchase(const std::string& sid) {
    const std::optional<int> pid = PackRules::OneTimePackOf(sid);
    if (!pid) return;
    Serve(Shape::direct, nullptr, nullptr, [&](ServerRequest& request) {
        PackRules::NotePurchase(request, *pid);
        return Dict();
    });
}

Dict GSApiLocal::GetProdPackNoAds() const {
    return player_ ? PackRules::GetProdPackNoAds(player_->uAccountData) : Balance::PROD_NO_ADS();
}

void GSApiLocal::ClaimPotRewards(OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, ClaimRules::ClaimPotRewards);
}

void GSApiLocal::ClaimSpinRewards(OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, ClaimRules::ClaimSpinRewards);
}

void GSApiLocal::ClaimCollectionRewards(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, [&](ServerRequest& request) {
        return ClaimRules::ClaimCollectionRewards(request, rp.GetAsInt("cpe"), rp.GetAsInt("gid"));
    });
}

void GSApiLocal::ReportWatchAd(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, [&](ServerRequest& request) {
        return AdRules::ReportWatchAd(request, TYPE_AD_SCENE{rp.GetAsInt("scene")}, rp.GetAsInt("pcode"));
    });
}

void GSApiLocal::VerifyCoupon(const DRequestParam& rp, OnSuccess onSuccess, OnErrorCode onError) {
    const ClaimRules::Coupon coupon{GameSettings::instance().couponCode, GameSettings::instance().couponLastDay};
    auto fault = ClaimRules::CouponFault::unknown;
    const auto onRefused = [&](TYPE_ERROR_MSG) { onError(static_cast<int>(fault)); };
    Serve(Shape::full, onSuccess, onRefused, [&](ServerRequest& request) {
        return ClaimRules::VerifyCoupon(request, coupon, rp.GetAsString("ccode"), fault);
    });
}
