// A person's two buttons, on the screen and on the keys. A touch that meets no widget jumps too.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "yard/YardRace.h"

class YardControls : public Component {
public:
    void OnFirstFrame() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("race", &YardControls::race_);
        d.Field("car", &YardControls::car_);
        d.Field("btnJump", &YardControls::btnJump_);
        d.Field("btnSkill", &YardControls::btnSkill_);
        d.Field("sprRecharge", &YardControls::sprRecharge_);
        d.Field("readyColor", &YardControls::readyColor_);
        d.Field("spentColor", &YardControls::spentColor_);
        d.Operation("OnPress", &YardControls::OnPress_Jump);
    }

private:
    void OnPress_Jump(bool isDown);
    void OnPress_Skill(bool isDown);

    Ref<YardRace> race_;
    Ref<YardCar> car_;
    Ref<engine::Button> btnJump_, btnSkill_;
    Ref<engine::Sprite> sprRecharge_;
    Color readyColor_, spentColor_;  // of the skill button
};
