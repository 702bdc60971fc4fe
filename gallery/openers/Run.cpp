#include "Opener.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "scenes/SceneChanger.h"

namespace RunOpeners {

using Words = const std::string&;

const Opener finish("finish", [](Words how) {
    if (how != "perfectly") G.DispatchEvent(EventCreator::BatteryDamageEvent(0, false));
    G.DispatchEvent(EventCreator::LapEndEvent(Vec3(0)));
});

const Opener boss("boss", [](Words) {
    G.stageId = 10;
    G.isAdvRetry = true;
    SceneChanger::ChangeIntoLobbyAndOpenReady(TYPE_GAME_MODE::adventureBoss);
});

}  // namespace RunOpeners
