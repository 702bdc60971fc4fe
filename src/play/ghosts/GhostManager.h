// Makes the ghost cars of a race, on the object of its mode, and speaks to all of them at once.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"
#include "model/enums/Play.h"

#include <string>
#include <vector>

class CarControl;
class CarGhost;
class GameModeBase;
struct EUIEvent;

class GhostManager : public Component {
public:
    /// One for each opponent in `G.LOBBY_RAC` that has a recording, hidden until the starting grid closes. An opponent
    /// whose recording is damaged leaves the race.
    void Init(Ref<GameModeBase> mode);
    /// The content bundles of the opponents' cars and pets.
    static std::vector<std::string> GetUnitBundles();
    /// For every car, the player's too.
    void CreateRoadPathManager(const std::string& roadPath);
    void StartRace(const std::string& roadPath, TYPE_GAME_MODE gameMode);

    bool isLoaded() const;
    /// The number of ghosts that have finished.
    int finished() const;

    void ShowAllGhost();
    void HideAllGhost();
    void DestroyAllGhost();

    std::vector<Ref<CarGhost>> ghosts;
    std::vector<Ref<CarControl>> userCars;  // the player's, if there is one, and the ghosts

private:
    Ref<CarGhost> Create(size_t index) const;
    void OnStartClosingWholePopup(const EUIEvent& e);

    Ref<GameModeBase> ctlGame;
};
