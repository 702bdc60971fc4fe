// Buttons that open a collection on the car or the pet in use.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"

// Each of the two components owns a reference to one button and, when it is created, ties that
// button's click to its own handler. The reference must therefore be filled before OnCreated runs.
class PlimboShopLinkButton : public Component {
public:
    void OnClick_Plimbo();

    void OnCreated() override { btnPlimbo->onClick.Set({this, &PlimboShopLinkButton::OnClick_Plimbo}); }

    static void Describe(auto& d) { d.Field("btnPlimbo", &PlimboShopLinkButton::btnPlimbo); }

    Ref<engine::Button> btnPlimbo;
};

class PetShopLinkButton : public Component {
public:
    void OnClick_Pet();

    void OnCreated() override { btnPet->onClick.Set({this, &PetShopLinkButton::OnClick_Pet}); }

    static void Describe(auto& d) { d.Field("btnPet", &PetShopLinkButton::btnPet); }

    Ref<engine::Button> btnPet;
};
