// Where the title sends a new player. It shows nothing: it starts the first stage, as a ready panel would.
#pragma once

#include "scenes/BaseScene.h"

class SceneTutorial : public BaseScene {
public:
    void OnCreated() override;
    void InitScene() override;

private:
    void StartTutorial();
    void OnSuccess_Request(const Dict& reply);
    void OnError_Request(TYPE_ERROR_MSG error);
};
