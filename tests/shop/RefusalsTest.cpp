// Panels that fill themselves from the server, and a server that refuses.
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "shop/Shopping.h"

namespace {

struct Refusing : GSApiImpl {
    static void Refuse(const OnError& onError) { onError(TYPE_ERROR_MSG::badRequest); }

    void GetCoinShopProducts(OnSuccess, OnError onError) override { Refuse(onError); }
    void GetCubeShopProducts(OnSuccess, OnError onError) override { Refuse(onError); }
    void GetEventShopProducts(OnSuccess, OnError onError) override { Refuse(onError); }
    void GetGatchaShopProducts(OnSuccess, OnError onError) override { Refuse(onError); }
    void ClaimEventRewards(OnSuccess, OnError onError) override { Refuse(onError); }
    void ClaimSpinRewards(OnSuccess, OnError onError) override { Refuse(onError); }
    void ClaimPotRewards(OnSuccess, OnError onError) override { Refuse(onError); }
    // The wheel asks for it as it opens.
    void GetKeyStatus(OnSuccess onSuccess, OnError onError) override {
        GSApi::local().GetKeyStatus(onSuccess, onError);
    }
    void GetQuestProgress(const DRequestParam&, OnSuccess, OnError onError) override { Refuse(onError); }
};

TEST(ARefusingServer, SendsThePlayerBackFromWhateverItShouldFill) {
    Shopping visit;
    GSApi::Use(std::make_unique<Refusing>());
    const auto comesAndGoes = [&](const char* button, const std::string& panel) {
        visit.Tap(button);
        visit.Until("opened " + panel);
        visit.Until("closed " + panel, 2);
        EXPECT_TRUE(visit.ComesToRest()) << panel;
    };
    comesAndGoes("Coins", "coinShop");
    comesAndGoes("Gems", "cubeShop");
    comesAndGoes("BtnEventShop", "eventShop");
    comesAndGoes("BtnEvent", "events");
    visit.GoHome();
    comesAndGoes("BtnGacha", "gatcha");
    comesAndGoes("BtnAchievement", "achievement");

    visit.Tap("BtnDailyReward");
    visit.Until("opened rewardSpin");
    visit.Tap("btnSpin");
    visit.Until("closed rewardSpin", 2);
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_THAT(visit.Change(), IsEmpty());
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

}  // namespace
