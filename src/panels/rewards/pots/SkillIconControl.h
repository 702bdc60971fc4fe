// The row of icons for the skills that the car and the pet in use bring, on the ready panels.
#pragma once

#include "Common.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"

struct EventBase;

class SkillIconBase : public Component {
public:
    virtual bool IsEnabled() const = 0;
    virtual std::string GetIconName() const = 0;
    void Set() { icon->SetSpriteName(GetIconName()); }

    static void Describe(auto& d) { d.Field("icon", &SkillIconBase::icon); }

    Ref<engine::Sprite> icon;
};

class SkillIconControl : public Component {
public:
    void Init() { Set(); }
    /// Also at every change of car or pet, and when a prize has made a collection grow.
    void Set();

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("grid", &SkillIconControl::grid);
        d.Field("skillIconList", &SkillIconControl::skillIconList);
    }

    Ref<engine::Grid> grid;
    std::vector<Ref<SkillIconBase>> skillIconList;

private:
    void OnChangeUnit(const EventBase&) { Set(); }
};
