/*
 * Checks that the button stays outside at x = 400 until the store has opened successfully, and
 * leaves again once the purchase is recorded.
 */
#include "AtTheStart.h"
#include "engine/assets/Templates.h"
#include "engine/platform/services/Store.h"
#include "flow/cloud/GameData.h"
#include "services/store/IAPControl.h"

TEST(NoAdsButton, SlidesInOnlyOnceTheStoreHasOpenedWell) {
    for (const engine::Outcome opening : {engine::Outcome::done, engine::Outcome::failed}) {
        RestartSession();
        // The delay is set before the visit starts, which leaves time to see the button waiting
        // while the store is still opening.
        engine::Store::Get().opening.delay = 5;
        engine::Store::Get().opening.outcome = opening;
        AtTheStart visit({}, Visit::StopAt::title);
        PutContent("templates/Offer.yaml", R"(
components:
  TweenPosition: {from: [400, 0, 0], to: 0, duration: 0.3}
  ButtonNoAds: {dataTypeKey: NO_ADS, reversed: true}
)");
        const Ref<Object> button = engine::Templates::Load("Offer")->Instantiate();
        RunSeconds(0.5);
        ASSERT_FALSE(Zelkin::IAPControl::isInitialized());
        EXPECT_EQ(button->localPosition().x, 400);

        ASSERT_TRUE(visit.WaitFor(Zelkin::IAPControl::isInitialized));
        RunSeconds(0.5);
        // After a failed opening the store also counts as initialized, so that alone must not
        // bring the button in.
        EXPECT_EQ(button->localPosition().x, opening == engine::Outcome::done ? 0 : 400);
        GameData::instance().SetPurchasedNoAds();
        RunFrames();
        EXPECT_EQ(button->localPosition().x, 400);
    }
}
