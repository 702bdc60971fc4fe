// The two movie scenes. The game's own flow leads to neither. Here are SceneIntroMovie and SceneIntroCutscene.
#pragma once

#include "model/settings/VQSettings.h"
#include "scenes/SceneChanger.h"
#include "scenes/entry/SceneMovieBase.h"

class SceneIntroMovie : public SceneMovieBase {
    void LoadMovieInfo() override { PlayMovie(VQSettings::chosenIntroMovie(), VQSettings::config().disableIntroMovie); }
    void OnEndMovie() override { SceneChanger::ChangeToTitle(); }
};

class SceneIntroCutscene : public SceneMovieBase {
    void LoadMovieInfo() override {
        PlayMovie(VQSettings::chosenCutSceneMovie(), VQSettings::config().disableCutSceneMovie);
    }
    void OnEndMovie() override { SceneChanger::ChangeToTutorial(); }
};
