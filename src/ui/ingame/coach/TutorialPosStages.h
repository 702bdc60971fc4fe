// What the marks of each of the lobby's stage tutorials point at, by the number of its panel.
#pragma once

#include "ui/ingame/coach/TutorialPosBase.h"

class TutorialPosStage_0001 : public TutorialPosBase {
    void Init() override { AddStageHolder(1); }
};

class TutorialPosStage_0002 : public TutorialPosBase {
    void Init() override {
        AddWidget("nav_home");
        AddModel("GachaBtn");
        AddModel("GachaBtn");
    }
};

class TutorialPosStage_0003 : public TutorialPosBase {
    void Init() override {
        AddWidget("nav_race");
        AddModel("RaceBtn");
        AddModel("RaceBtn");
    }
};

class TutorialPosStage_0004 : public TutorialPosBase {
    void Init() override {
        AddWidget("nav_crazy");
        for (int holder = 0; holder < 4; ++holder) AddCrazyHolder(holder);
        AddModel("CrazyRewardBox");
        AddCrazyCharacter();
    }
};

class TutorialPosStage_0005 : public TutorialPosBase {
    void Init() override {
        AddWidget("nav_home");
        AddModel("GachaBtn");
    }
};

class TutorialPosStage_0006 : public TutorialPosBase {
    void Init() override {
        for (int mark = 0; mark < 3; ++mark) AddModel("StageWorldBtn");
    }
};

class TutorialPosStage_0007 : public TutorialPosBase {
    void Init() override { AddStageHolder(2); }
};

class TutorialPosStage_0008 : public TutorialPosBase {
    void Init() override { AddStageHolder(3); }
};

/// For the way back from the first pet's draw, as `TutorialPosStage_0008` is for the first car's.
class TutorialPosFlow_0023 : public TutorialPosBase {
    void Init() override { AddStageHolder(6); }
};
