// The signed-in player: what they own, what they have chosen to drive, and what they hold. The server hands it the
// whole account after every change.
#pragma once

#include "model/CheckedPtr.h"
#include "model/enums/Economy.h"
#include "model/records/DUnit.h"
#include "model/records/DUser.h"

#include <map>

struct RowCollectionSkill;

class DUserMe : public DUser {
public:
    using DUser::DUser;
    using DUser::UpdateByJson;
    /// Also posts the stars to the leaderboard, stores name and picture and counts the collections' badges.
    /// The lists of units only ever grow.
    void UpdateByJson(const Dict& json) override;

    /// The units chosen for play. Choosing works out the collection bonus, unless the unit was chosen already.
    const CheckedPtr<DCar>& car() const { return carInfo; }
    const CheckedPtr<DPet>& pet() const { return petInfo; }
    void SetCar(const DCar& car);
    void SetPet(const DPet& pet);

    /// How many units of that collection are owned.
    int GetPlimboCollectionLevel(int group) const;
    int GetPetCollectionLevel(int group) const;

    int lastUnlockStageID() const { return finalClearedStageId + 1; }
    /// Of an item or a ticket.
    int GetItemCount(TYPE_REWARD type) const;
    int GetPotCount(TYPE_REWARD type) const;

    // A unit that is owned already is not added again.
    void AddPurchasedCar(const DCar& car);
    void AddPurchasedCar(const Dict& json) { AddPurchasedCar(DCar(json, true)); }
    void AddPurchasedPet(const DPet& pet);
    void AddPurchasedPet(const Dict& json) { AddPurchasedPet(DPet(json, true)); }
    // These replace the list.
    void UpdatePurchasedCar(const List& list, bool inject);
    void UpdatePurchasedPet(const List& list, bool inject);

    std::vector<DCar> purchasedCarList;
    std::vector<DPet> purchasedPetList;
    std::map<TYPE_REWARD, int> pots, items, tickets;

    CheckedPtr<DCar> carInfo;
    CheckedPtr<DPet> petInfo;
    int plimboCollectionLevel = 0;
    int petCollectionLevel = 0;
    const RowCollectionSkill* plimboCollectionSkill = nullptr;  // null: no bonus
    const RowCollectionSkill* petCollectionSkill = nullptr;

    // Noted by the ready panels, so that the result panels can show what the run changed.
    int totalStarBeforAdv = 0;
    int chapterIdBeforAdv = 0;
    std::vector<bool> missionClearBeforeAdv;
    int rankPointBeforeRace = 0;
};
