// Lets the yard hold the place of a lobby or a run: it takes over from the scene before, and closes the loading screen.
#pragma once

#include "scenes/BaseScene.h"
#include "yard/YardMenu.h"

class SceneYard : public BaseScene {
public:
    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("menu", &SceneYard::menu_);
        d.Field("tipSeconds", &SceneYard::tipSeconds_);
    }

private:
    Routine ShowTip();

    Ref<YardMenu> menu_;
    float tipSeconds_ = 0;  // the yard loads in no time, and the screen would only blink
};
