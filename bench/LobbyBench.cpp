// The lobby of a player who has come to the first boss: the fullest map, with stars on every stage.
#include "Bench.h"
#include "Boot.h"
#include "driver/shortcut/Account.h"
#include "engine/Frame.h"
#include "engine/input/Script.h"
#include "scenes/SceneChanger.h"
#include "tools/InView.h"
#include "tools/Yardsticks.h"

#include <sstream>

namespace {

void TakeSteps(const std::string& steps) {
    std::istringstream text(steps);
    const engine::RoutineHandle script = engine::Script::Read(text, "steps").Start();
    while (script.isRunning()) engine::RunFrame();
}

void OpenTitle() {
    Launch("Title");
    TakeSteps("until opened login");
    Shortcut::Establish({.cleared = 9});
}

/// Milliseconds of processor time, with every frame up to the end of the lobby's start-up.
double WorkOfEntering(void (*leave)()) {
    const std::clock_t start = std::clock();
    leave();
    Shortcut::AwaitLobby();
    return 1000.0 * (std::clock() - start) / CLOCKS_PER_SEC;
}

void MeasureEntering() {
    OpenTitle();
    Report("entering from the title: templates read, the day's greeting closed",
           WorkOfEntering(SceneChanger::ChangeIntoLobbyFromTitle), "ms", "below 100");
    Report("entering again, as after every run",
           WorkOfEntering([] { SceneChanger::ChangeIntoLobby(LobbySceneType::Stage); }), "ms", "below 100");
    engine::EndSession();
}

void MeasurePart(std::string_view what, std::string_view aim) {
    TakeSteps("wait 1");  // the camera and the car come to rest
    ReportPace(what, Pace::Of(600, engine::RunFrame), aim);
    Report("  triangles in view", CountInView().triangles, "");
}

void MeasureDrawing() {
    OpenUnseenWindow();
    OpenTitle();
    SceneChanger::ChangeIntoLobbyFromTitle();
    Shortcut::AwaitLobby();
    MeasurePart("the stage map", "0.1");
    TakeSteps("tap BtnHome");
    MeasurePart("the home island", "0.15");
}

}  // namespace

void BenchLobby() {
    MeasureEntering();
    MeasureDrawing();
}
