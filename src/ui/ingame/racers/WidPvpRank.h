// The live list of places in a race, with a tag for each racer. In a replay a tap on a tag has the camera follow that
// car.
#pragma once

#include "ui/ingame/racers/ItemGhostUserRankTag.h"

#include <vector>

class CarControl;
class GameModeBase;

class WidPvpRank : public Component {
public:
    void Init(const std::vector<Ref<CarControl>>& cars);
    /// Of a replay, whose camera then follows the player's own car, or else the first.
    void Init(Ref<GameModeBase> mode, const std::vector<Ref<CarControl>>& cars);
    void UpdateRank();

    /// The next car.
    void FocusUser();
    /// By the order in which they started.
    void FocusUser(size_t index);
    void OnClick_User(int index) { FocusUser(index); }

    static void Describe(auto& d) {
        d.Field("sprUsers", &WidPvpRank::sprUsers);
        d.Operation("OnClick_User", &WidPvpRank::OnClick_User);
    }

    std::vector<Ref<ItemGhostUserRankTag>> sprUsers;  // one for each possible racer
    size_t focusIdx = 0;

private:
    struct Racer {
        Ref<CarControl> car;
        Ref<ItemGhostUserRankTag> tag;
    };
    static bool IsAhead(const CarControl& one, const CarControl& other);

    Ref<GameModeBase> ctlGame_;  // of a replay
    std::vector<Racer> racers_;  // as they started
    std::vector<Racer> places_;  // the first comes first
};
