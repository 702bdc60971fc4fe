// The car and the pet in use, as models and by name. All three follow the player's choice while their panel is open.
// Here are MyCharacter3DView, MyPet3DView and MyUnitName.
#pragma once

#include "engine/ui/Label.h"
#include "scenes/looks/Base3DView.h"

struct EUIEvent;

class MyCharacter3DView : public Character3DView {
public:
    void Init();

private:
    void OnChange(const EUIEvent&);
};

class MyPet3DView : public Pet3DView {
public:
    void Init();

private:
    void OnChange(const EUIEvent&);
};

class MyUnitName : public Component {
public:
    void Init();

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("lbCharacterName", &MyUnitName::lbCharacterName);
        d.Field("lbPetName", &MyUnitName::lbPetName);
    }

    Ref<engine::Label> lbCharacterName, lbPetName;

private:
    void OnChange(const EUIEvent&) { Init(); }
};
