#include "Rooms.h"
#include "engine/base/Session.h"
#include "engine/object/ComponentClasses.h"
#include "play/Game.h"
#include "play/pet/PetControl.h"
#include "play/stage/StageSetting.h"

void Rooms::Play() {
    engine::RegisterComponents<StageSetting, PetControl>();
    engine::RestoreAtSessionEnd(Game);
}
