#include "Rooms.h"
#include "engine/base/Session.h"
#include "ui/BasePanel.h"
#include "ui/PanelExitApp.h"
#include "ui/ingame/PanelGameTutorial.h"
#include "ui/kit/SoundPlayUI.h"
#include "ui/kit/TweenLabelCounter.h"
#include "ui/kit/UISpan.h"

void Rooms::Interface() {
    engine::RegisterComponents<BasePanel, PanelGameTutorial>();
    engine::RegisterComponents<Zelkin::SoundPlayUI, Zelkin::TweenLabelCounter>();

    engine::RestoreAtSessionEnd(PanelExitApp::urlImg, PanelExitApp::urlPage, PanelExitApp::urlLink);
    engine::RestoreAtSessionEnd(Zelkin::UISpan::hasBanner);
}
