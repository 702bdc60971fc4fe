#include "driver/shortcut/Shortcut.h"
#include "model/records/DPrice.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "shop/Shopping.h"
#include "ui/ingame/hud/PanelGameUiBase.h"
#include "ui/ingame/revive/PanelGameRollbackBuyConfirm.h"

namespace {

void FallWithTheLastHeart() {
    GameModeBase& mode = *engine::Scene::FindComponent<GameModeBase>();
    EnergyParam& energy = *mode.ctlCarParam().energy;
    energy.Incr(EnergyParam::HEART_ONE - energy.remains);
    mode.ctlCar->ProcDead(TYPE_GAMEOVER::falling);
}

void GoFromTheOfferToTheShop(Shopping& visit) {
    visit.Tap("noFreeRoot");
    visit.Until("opened needCube");
    visit.Tap("Buttons/btnBuy");
    visit.Arrive("cubeShop");
}

TEST(ShopInARun, GemsBoughtThereReviveTheCarOnTheWayBack) {
    Shopping visit({.gems = 0});
    Shortcut::Enter({.stage = 2});
    visit.Until("go");
    FallWithTheLastHeart();
    visit.Until("opened gameRollbackConfirm");

    GoFromTheOfferToTheShop(visit);
    RunSeconds(15);  // longer than the offer's count
    visit.Escape();
    visit.Until("closed cubeShop");
    ASSERT_TRUE(OnTop<PanelGameRollbackBuyConfirm>());

    GoFromTheOfferToTheShop(visit);
    visit.Choose(1);
    visit.AtTheTill("Buttons/btnBuy");
    visit.LeaveResult();
    visit.Escape();
    visit.Until("closed gameRollbackConfirm");
    EXPECT_EQ(G.MONEY->cube, 30 - G.PRICE->retryRevives[0].price);

    const Object& car = engine::Scene::FindComponent<CarActor>()->object();
    RunSeconds(1.5);
    const Vec3 checkpoint = car.position();
    EXPECT_TRUE(visit.WaitFor([&] { return glm::distance(car.position(), checkpoint) > 1; }, 8));
    ASSERT_TRUE(OnTop<PanelGameUiBase>());
    EXPECT_TRUE(OnTop<PanelGameUiBase>()->object().activeInHierarchy());
    visit.Escape();
    visit.Until("opened gamePauseStage");
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

}  // namespace
