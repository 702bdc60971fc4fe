/*
 * Changes a run in progress, so that its screens show states which are slow to reach by driving.
 * All but gems and screens go through Mode(), which needs a scene with a GameModeBase in it,
 * because the result is dereferenced unchecked.
 */
#include "Opener.h"
#include "engine/object/Scene.h"
#include "engine/ui/Label.h"
#include "model/G.h"
#include "model/records/DMoney.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/controls/BtnSkill.h"
#include "play/modes/GameModeBase.h"
#include "track/items/abilities/AbilityManager.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/hud/PanelGameUiBase.h"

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
    // Incr takes a difference: with three hearts left this adds minus two, which leaves one for
    // the fall to take.
    energy.Incr(EnergyParam::HEART_ONE - energy.remains);
    Mode().ctlCar->ProcDead(TYPE_GAMEOVER::falling);
});

const Opener hud("hud", [](Words type) {
    GameModeBase& mode = Mode();
    Game.SetPaused(true);
    // The run's own display is only hidden, since its skill button still supplies the ability
    // below.
    mode.ctlBaseUI->Hide();
    const auto hud = PopupControl::OpenPopup<PanelGameUiBase>(engine::ParseEnum<TYPE_POPUP>(type).value());
    hud->Init(&mode);
    hud->LazyInit(5, 8);
    hud->btnSkill->Init(&mode, mode.ctlBaseUI->btnSkill->ability);
    // Comes last, when the panel and its skill button both have their mode.
    hud->UpdateStatus();
});

}  // namespace HudOpeners
