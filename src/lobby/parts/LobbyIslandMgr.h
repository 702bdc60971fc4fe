// A part of the lobby that opens with the player's progress: the home, crazy and race islands. Until then it shows its
// "Lock". Open, its toys are buttons, and the player's car and pet may stand on it.
#pragma once

#include "flow/tutorial/TG.h"
#include "lobby/buttons/ObjectButton.h"
#include "lobby/parts/LobbySceneMgrBase.h"
#include "model/enums/Screens.h"

#include <string_view>

class LobbyIslandMgr : public LobbySceneMgrBase {
public:
    void SetActive(bool enabled) override;

protected:
    /// A tappable object, and the caption that floats under it.
    struct Toy {
        std::string_view object;   // below the part object
        std::string_view caption;  // below the part's interface; empty for none
        Vec2 offset{0};            // of the caption, in interface units
    };

    /// The gate is asked once: a part opens between two visits of the lobby.
    void InitIsland(LobbySceneType part, LOCK_NAV gate, Ref<Object> uiRoot, Ref<engine::Camera> camera);
    bool isOpen() const { return isOpen_; }
    Object& partRoot() const { return *partRoot_; }

    /// On a locked island, or without the object, this only hides the toy's caption and its mark, and gives none.
    template <class Button = ObjectButton>
    Ref<ObjectButton> InitObjectBtn(const Toy& toy, Action onClick) {
        return InitObjectBtn(engine::ClassOf<Button>(), toy, std::move(onClick));
    }
    /// For an island that is rebuilt.
    void ForgetObjectBtns() { objectButtons_.clear(); }

    /// From now on the car and the pet in use stand on these objects. Nothing on a locked island.
    void SeatPlayer(Ref<Object> carPlace, Ref<Object> petPlace);
    void CreateCharacter();
    void CreatePet();

    /// A car or a pet from its template, at rest at that place.
    static Ref<Object> PutUnit(Ref<Object> place, const std::string& templateName);

private:
    struct Seat {
        /// A place with a box collider takes over the model's, so that a tap on the model reaches the place.
        void Replace(const std::string& templateName);

        Ref<Object> place;
        Ref<Object> model;
    };

    Ref<ObjectButton> InitObjectBtn(const engine::ComponentClass& buttonClass, const Toy& toy, Action onClick);

    LobbySceneType part_ = LobbySceneType::None;
    bool isOpen_ = false;
    Ref<Object> partRoot_;  // its interface
    std::vector<Ref<ObjectButton>> objectButtons_;
    Seat car_;
    Seat pet_;
};
