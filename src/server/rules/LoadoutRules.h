// What the player takes into a play of any mode: boosters, and the car and pet with their skills.
// A boost text has a character for each booster, "1" when it is chosen: "101".
#pragma once

#include "server/rules/ServerRequest.h"

#include <string_view>

namespace LoadoutRules {

/// For an editor play, in place of the selected ones. They need not be owned.
struct Units {
    int car = 0;
    int pet = 0;
};

/// Whether the text is empty or names all boosters, and the car and the pet exist.
bool CanStart(const ServerRequest& request, std::string_view boost, std::optional<Units> editorPlay = {});

/// Pays for the boosters and adds "boost", "car", "pet", "ss" and "fs" to the reply. Ask `CanStart` first.
void Equip(ServerRequest& request, std::string_view boost, Dict& reply, std::optional<Units> editorPlay = {});

/// Pays for each chosen booster, with an item or else with coins, and gives the boost text of those that were paid for.
std::string CheckBoost(UAccountData& account, std::string_view boost);

// The collection skill is that of the number of its group's members that the player owns; in editor play, that of the
// unit's own place in the group. An unknown unit throws `std::out_of_range`.
Dict GetCarInfo(const ServerRequest& request, int carId, std::string_view boost, bool isEditorPlay = false);
Dict GetPetInfo(const ServerRequest& request, int petId, bool isEditorPlay = false);

}  // namespace LoadoutRules
