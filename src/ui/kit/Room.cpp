#include "Rooms.h"
#include "engine/base/Session.h"
#include "ui/kit/SoundPlayUI.h"
#include "ui/kit/TweenLabelCounter.h"
#include "ui/kit/UISpan.h"

void Rooms::InterfaceKit() {
    using namespace Zelkin;
    using engine::RegisterComponents;
    RegisterComponents<SoundPlayUI, TweenLabelCounter>();

    engine::RestoreAtSessionEnd(UISpan::hasBanner);
}
