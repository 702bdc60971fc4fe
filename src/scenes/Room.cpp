#include "Rooms.h"
#include "engine/base/Session.h"
#include "scenes/entry/SceneGameLoading.h"
#include "scenes/entry/SceneMovies.h"
#include "scenes/entry/SceneSplash.h"
#include "scenes/entry/SceneTitle.h"
#include "scenes/entry/SceneTutorial.h"
#include "scenes/entry/TestConsole.h"

void Rooms::Scenes() {
    engine::RegisterComponents<SceneSplash, SceneTitle, SceneTutorial, SceneGameLoading, SceneIntroMovie,
                               SceneIntroCutscene, TestConsole>();
    engine::RestoreAtSessionEnd(BaseScene::notice);
}
