// The headings of the panels that show while a run loads. Here is ItemMission.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

namespace engine {
class Label;
}

/// A goal with its star.
class ItemMission : public Component {
public:
    void Init(const std::string& text);
    void ToggleStar(bool isEarned);
    void Hide();

    static void Describe(auto& d) {
        d.Field("lblStat", &ItemMission::lblStat);
        d.Field("sprStar", &ItemMission::sprStar);
    }

    Ref<engine::Label> lblStat;
    std::vector<Ref<Object>> sprStar;  // empty, earned
};

class WidMissionAdv : public Component {
public:
    /// Names the selected stage.
    void Init();
    /// Nothing without `grpMission`.
    void ToggleStars(const std::vector<bool>& earned);

    static void Describe(auto& d) {
        d.Field("lblStage", &WidMissionAdv::lblStage);
        d.Field("grpMission", &WidMissionAdv::grpMission);
        d.Field("widMission", &WidMissionAdv::widMission);
    }

    Ref<engine::Label> lblStage;
    Ref<Object> grpMission;
    std::vector<Ref<ItemMission>> widMission;
};

class WidMissionCrazy : public Component {
public:
    /// Names the selected chapter.
    void Init();

    static void Describe(auto& d) { d.Field("lblStage", &WidMissionCrazy::lblStage); }

    Ref<engine::Label> lblStage;
};
