#include "Opener.h"
#include "engine/object/Scene.h"
#include "engine/ui/Label.h"
#include "model/events/EventCreator.h"
#include "model/records/DMoney.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/car/records/RoadPathChecker.h"
#include "play/controls/BtnSkill.h"
#include "play/modes/GameModeBase.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "track/items/abilities/AbilityManager.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/hud/PanelGameUiRace.h"
#include "ui/ingame/hud/PanelGameUiRaceReplay.h"
#include "ui/ingame/hud/widgets/WidLapTime.h"

namespace HudOpeners {

using Words = const std::string&;

GameModeBase& Mode() {
    return *engine::Scene::FindComponent<GameModeBase>();
}

const Opener screens("screens", [](Words number) {
    Game.SetPaused(true);
    InGameTutorialControl::instance().OpenTutorial(std::stoi(number));
});

const Opener gems("gems", [](Words amount) { G.MONEY->cube = std::stoi(amount); });

const Opener charged("chargedAndHurt", [](Words) {
    Mode().ctlCar->mgrAbility->SetFullCharge();
    Mode().ctlCar->OnEffect_Damage(1);
});

const Opener lastFall("lastFall", [](Words) {
    EnergyParam& energy = *Mode().ctlCarParam().energy;
    energy.Incr(EnergyParam::HEART_ONE - energy.remains);
    Mode().ctlCar->ProcDead(TYPE_GAMEOVER::falling);
});

// A race's own `Init` asks for its list of places, so its labels are filled in here.
const Opener hud("hud", [](Words type) {
    GameModeBase& mode = Mode();
    Game.SetPaused(true);
    mode.ctlBaseUI->Hide();
    const auto hud = PopupControl::OpenPopup<PanelGameUiBase>(engine::ParseEnum<TYPE_POPUP>(type).value());
    if (const auto replay = hud.As<PanelGameUiRaceReplay>()) {
        replay->ctlGame = &mode;
        replay->OnClick_ChangeSpeed();
        replay->LazyInit({});
        return replay->lapTime->UpdateTime(12.3f);
    }
    hud->Init(&mode);
    hud->LazyInit(5, 8);
    hud->btnSkill->Init(&mode, mode.ctlBaseUI->btnSkill->ability);
    hud->UpdateStatus();
    if (const auto race = hud.As<PanelGameUiRace>()) {
        race->lblStage.at(0)->SetText(GSApi::local().GetLeagueTitle());
        RoadPathChecker& path = *mode.ctlCar->roadPathChecker;
        G.DispatchEvent(EventCreator::RoadPathInit(path.total, mode.ctlCar, &path));
    }
});

}  // namespace HudOpeners
