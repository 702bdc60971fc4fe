// What is done alike with the adventure's and the crazy mode's lobby map as soon as its blocks stand.
#pragma once

#include "lobby/stagemap/map/LobbyStageMapBlock.h"

#include <string>

namespace BuiltMap {

/// Takes over the map's root, which until then bears its builder's name. It keeps the world's axes.
void Adopt(Object& map, const std::string& name, Ref<Object> parent);

/// Tells every marker of the map how far the player has come.
StageBlocks CreateStageBlocks(const Object& map, int lastReachedStageID);

/// The objects of one kind, or none when the map lacks the group.
std::vector<Ref<Object>> Group(const Object& map, std::string_view name);

}  // namespace BuiltMap
