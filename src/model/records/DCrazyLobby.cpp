/*
 * Takes in the server's word on the crazy mode, either as the full lobby or as the current chapter
 * alone. Both forms go through UpdateCurrent, which ends by looking the chapter's name up in the
 * table. The chapter list is rebuilt only when the full form carries one.
 */
#include "model/records/DCrazyLobby.h"

#include "core/collections/DictionaryExtensions.h"
#include "model/settings/UserStorage.h"
#include "storage/tables/Tables.h"

using namespace Reading;

void DCrazyStage::UpdateByJson(const Dict& json) {
    Read(json, "id", id);
    Read(json, "heart", heart);
    Read(json, "map", map);
}

void DCrazyLobby::UpdateByJson(const Dict& json) {
    if (!json.Has("curr")) return UpdateCurrent(json);
    UpdateCurrent(json["curr"].AsDict());
    if (!json.Has("list")) return;

    // Only the order is rebuilt from scratch; states are overwritten one by one. "3:2" lists
    // chapter 3 and makes it Clear.
    crazyList.clear();
    for (const Value& each : ListOf(json["list"])) {
        List pieces = Pieces(each.AsText());  // "chapter:state"
        int chapterId = pieces[0].AsInt();
        states[chapterId] = CrazyChapterState{pieces[1].AsInt()};
        crazyList.push_back(chapterId);
    }
}

void DCrazyLobby::UpdateCurrent(const Dict& json) {
    if (Read(json, "id", id)) UserStorage::Game::lastPlacedCrazyChapterID.Set(id);
    Read(json, "total", stageLimit);
    Read(json, "step", stageToClear);
    Read(json, "pstep", lastFailedStage);
    Read(json, "reward", reward);
    Read(json, "map", map);
    Read(json, "stage", stage);
    UpdateInfo();
}

void DCrazyLobby::UpdateInfo() {
    name.clear();
    // Without a current chapter the name stays empty and the table isn't asked.
    if (id < 1) return;
    const RowCrazyChapter* row = TableCrazy::instance().GetChapterInfo(id);
    if (!row) throw std::out_of_range(fmt::format("there is no crazy chapter {}", id));
    name = row->name();
}

CrazyChapterState DCrazyLobby::GetState(int chapterId) const {
    return DictionaryExtensions::Get(states, chapterId, CrazyChapterState::None);
}
