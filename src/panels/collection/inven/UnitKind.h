// All that tells the cars' collection from the pets'. The panel and its parts are written once, and ask their kind.
#pragma once

#include "constants/PopupType.h"
#include "flow/tutorial/TG.h"
#include "model/enums/Economy.h"
#include "model/records/DUnit.h"

#include <memory>
#include <vector>

class UnitTable;

struct UnitKind {
    using Unit = std::shared_ptr<const DUnit>;  // a `DCar` or a `DPet`

    static const UnitKind cars, pets;

    /// How many of the group's members the player owns.
    int Level(int group) const;

    int cpeType;  // how events and the server name the kind
    TYPE_REWARD rewardType;
    TYPE_POPUP popup;
    const UnitKind& other;
    TG::TUTO_FLOW choosingGuide, collectionGuide;

    const char* groupTemplate;
    const char* rowTemplate;
    const char* pictureFolder;
    std::string (*unitPicture)(int mid);
    std::string (*groupPicture)(int group);

    const UnitTable& (*table)();
    /// In the order in which they are shown.
    std::vector<Unit> (*members)(int group);
    std::string (*ownSkillIcon)(const DUnit& unit);
    bool (*owns)(int pid);
    int (*ownedCount)();
    /// Received, and not looked at yet.
    bool (*isNew)(int pid);
    void (*removeNew)(int pid);
    const DUnit& (*inUse)();
    /// Changes the player's record and tells the widgets. The server hears of it when the panel is left.
    void (*use)(const DUnit& unit);
};

// `Base` asks for its kind with `virtual const UnitKind& kind() const`.

template <class Base>
class OfCars : public Base {
public:
    const UnitKind& kind() const final { return UnitKind::cars; }
};

template <class Base>
class OfPets : public Base {
public:
    const UnitKind& kind() const final { return UnitKind::pets; }
};
