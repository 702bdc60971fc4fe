/*
 * Fetches and checks a lobby map's text, splits it into records and makes the objects in a routine
 * that pauses between batches. Moving holders come in a first pass and all other lobby blocks in a
 * second, with one set of uids shared by both. A bad text and a bad record both end in GiveUp, and
 * the completion callback is then left out.
 */
#include "track/build/BuilderChapterMap.h"

#include "engine/object/Object.h"
#include "model/records/DMap.h"
#include "scenes/MapDataLoader.h"
#include "track/build/ObjectFactories.h"
#include "track/text/MapCheck.h"

namespace {

constexpr int Batch = 30;

// Pauses fall after the 29th, 59th and 89th object and so on, since 29 % 30 is 29. Nothing is due
// at zero.
bool EndsBatch(int created) {
    return created % Batch == Batch - 1;
}

// The first test that matches decides, and whatever none of them claims is made as a decoration.
void CreateLobbyBlock(const std::string& record, Object& root, BuilderUtil::Uids& uids) {
    using namespace BuilderUtil;
    if (IsRoad(record)) return CreateRoad(record, root, uids);
    if (IsSlope(record)) return CreateSlope(record, root, uids);
    if (IsMap(record)) return CreateMap(record, root, uids);
    if (IsMoving(record)) return CreateMoving(record, root, uids);
    if (IsMapLoc(record)) return CreateMapLoc(record, root, uids);
    CreateDeco(record, root, uids);
}

}  // namespace

void BuilderChapterMap::Init(const DMap& map, OnBuild onComplete, bool withShadow) {
    onCompleteBuild = std::move(onComplete);
    shadow = withShadow;
    mapId = map.id;
    // Everything the answer needs is stored before the load starts. The map is captured by value,
    // because the caller's reference may be gone when GiveUp runs.
    dropCopy_ = [map] { MapDataLoader::DropLobbyMapCopy(map); };
    MapDataLoader::LoadLobbyMap(map, {this, &BuilderChapterMap::OnLoadMapData});
}

void BuilderChapterMap::OnLoadMapData(const std::optional<std::string>& text) {
    try {
        // Thrown inside its own `try` so that a missing text takes the same way out as a damaged
        // one.
        if (!text || text->empty()) throw engine::FormatError("there is no text");
        CheckLobbyText(*text);
    } catch (const engine::FormatError& error) {
        return GiveUp(error.what());
    }
    Build(*text);
}

void BuilderChapterMap::Build(const std::string& text) {
    StartRoutine(ProcBuild(BuilderUtil::ParseMapData(text)));
}

Routine BuilderChapterMap::ProcBuild(std::vector<std::string> records) {
    using namespace BuilderUtil;
    if (!records.empty()) records.erase(records.begin());
    const Ref<Object> root = GetBaseTransform(TRACK_NAME);
    Uids uids;
    int created = 0;
    try {
        for (const std::string& record : records) {
            if (!IsMovingHolder(record)) continue;
            NamingRecord(record, [&] { CreateMovingHolder(record, *root, uids, false); });
            ++created;
        }
        // The holders are made without a pause. With 29 of them the pause comes here; with 35 the
        // next one comes at 59 objects.
        if (EndsBatch(created)) co_await engine::NextFrame();

        for (const std::string& record : records) {
            if (!IsLobbyBlock(record)) continue;
            NamingRecord(record, [&] { CreateLobbyBlock(record, *root, uids); });
            if (EndsBatch(++created)) co_await engine::NextFrame();
        }
    } catch (const engine::FormatError& error) {
        GiveUp(error.what());
        co_return;
    }
    co_await engine::EndOfFrame();
    onCompleteBuild(root);
}

void BuilderChapterMap::GiveUp(std::string_view reason) const {
    BuilderUtil::GiveUpMap(mapId, reason);
    dropCopy_();
}
