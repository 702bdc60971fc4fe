// Behind the loading screen before every run: fetches the text of `Game.map` into `G`, and opens the scene of the
// run's mode. It has no event dispatcher, and the music of the scene before plays on.
#pragma once

#include "scenes/BaseScene.h"

#include <string>
#include <vector>

class SceneGameLoading : public BaseScene {
public:
    void OnCreated() override;
    void InitScene() override;

private:
    void OnLoaded(const std::vector<std::string>& records, const std::string& mapData);
    static void OpenGameScene();
};
