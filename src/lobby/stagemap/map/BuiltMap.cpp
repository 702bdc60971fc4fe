/*
 * Turns a freshly built map into one that the lobby can use: it names and places the root, and
 * gives every marker a block that holds its stage, its place on the path and whether the player
 * has reached it.
 */
#include "lobby/stagemap/map/BuiltMap.h"

#include "track/build/ItemStageMapBlock.h"

#include <algorithm>

namespace BuiltMap {

void Adopt(Object& map, const std::string& name, Ref<Object> parent) {
    map.name = name;
    map.SetParent(parent);
    map.SetLocalPosition(Vec3(0));
    map.SetLocalScale(Vec3(1));
}

StageBlocks CreateStageBlocks(const Object& map, int lastReachedStageID) {
    StageBlocks stages;
    for (const Ref<Object>& sign : Group(map, "_Sign")) {
        const ItemStageMapBlock& marker = *sign->Get<ItemStageMapBlock>();
        const Ref<LobbyStageMapBlock> block = Object::Create("LobbyStageMapBlock", sign)->Add<LobbyStageMapBlock>();
        // With 12 as the stage reached last, 12 is usable and 13 is not.
        block->Init(marker.stageNum, marker.pathOrder, marker.stageNum <= lastReachedStageID, marker.reward);
        // A plain point of the path keeps its block, which can be found below its marker, but is
        // left out of the list of stages.
        if (block->StageID > 0) stages.push_back(block);
    }
    std::ranges::stable_sort(stages, {}, [](const auto& block) { return block->StageID; });
    return stages;
}

std::vector<Ref<Object>> Group(const Object& map, std::string_view name) {
    const Ref<Object> group = map.FindChild(name);
    return group ? group->children() : std::vector<Ref<Object>>();
}

}  // namespace BuiltMap
