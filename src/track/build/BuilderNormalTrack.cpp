/*
 * Builds a playable track from a map text in two stages. LoadMapData fetches the text, checks it
 * and hands its records back; Build then creates the objects in a routine spread over two frames.
 * Records that depend on others are set aside in member lists during the first passes and worked
 * off at the end. Each stage runs inside Survives, so a format error in one stops the build before
 * its callback.
 */
#include "track/build/BuilderNormalTrack.h"

#include "play/Game.h"
#include "play/modes/GameModeBase.h"
#include "scenes/MapDataLoader.h"
#include "track/build/DecoControl.h"
#include "track/build/TrackCheck.h"
#include "track/items/ItemBase.h"
#include "track/text/MapCheck.h"
#include "track/text/MapObjects.h"

namespace {

// False when `work` has found the map damaged. Its copy is dropped then, so that the next try begins afresh.
bool Survives(const DMap& map, auto work) {
    try {
        work();
        return true;
    } catch (const engine::FormatError& error) {
        BuilderUtil::GiveUpMap(map.id, error.what());
        MapDataLoader::DropStageMapCopy(map);
        return false;
    }
}

// The first record that fails ends the loop, and its error travels up to Survives.
void ForEachRecord(std::span<const std::string> records, auto create) {
    for (const std::string& record : records) BuilderUtil::NamingRecord(record, [&] { create(record); });
}

}  // namespace

void BuilderNormalTrack::LoadMapData(const DMap& map, OnLoad onComplete) {
    onCompleteLoad = std::move(onComplete);
    // The map is captured by value, because the text may arrive after the caller's reference has
    // ended.
    const auto onText = [this, map](const std::optional<std::string>& text) { LoadAssetBundle(map, text); };
    MapDataLoader::LoadStageMap(map, {this, onText});
}

void BuilderNormalTrack::Build(const Records& records, const std::string& text, OnBuild onComplete) {
    onCompleteBuild = std::move(onComplete);
    // The routine takes its records by value, so the caller's list need not outlive this call. The
    // road path is read from the text and not from the records, so both must belong to the same
    // map.
    StartRoutine(ProcBuild(records, BuilderUtil::GetRoadPath(text)));
}

void BuilderNormalTrack::LoadAssetBundle(const DMap& map, const std::optional<std::string>& text) {
    const auto check = [&] {
        if (!text || text->empty()) throw engine::FormatError("there is no text");
        CheckTrackText(*text);
    };
    // An absent text makes the check throw, so `*text` is reached only when there is one.
    if (Survives(map, check)) onCompleteLoad(BuilderUtil::ParseMapData(*text), *text);
}

Routine BuilderNormalTrack::ProcBuild(Records records, std::string roadPath) {
    // A copy, because it is needed again after the pause, when `Game.map` may have changed. A map
    // must be set when the build starts.
    const DMap map = *Game.map;
    Records riders;
    // Survives hands back only a bool, so the riders leave the lambda through a captured variable.
    // The pause stands between the two calls, as a `co_await` cannot suspend this routine from
    // within a lambda.
    if (!Survives(map, [&] { riders = CreateStandingObjects(std::move(records)); })) co_return;
    co_await engine::NextFrame();
    if (Survives(map, [&] { CreateRemainingObjects(riders, roadPath); })) onCompleteBuild(roadPath);
}

BuilderNormalTrack::Records BuilderNormalTrack::CreateStandingObjects(Records records) {
    using namespace BuilderUtil;
    // The first two records are read by position below, so a shorter list must be turned away
    // first.
    if (records.size() < 2) throw engine::FormatError("it has no header and background");
    // Comes before everything else, since all later objects are put under this root.
    NamingRecord(records[0], [&] { root = CreateTrack(records[0], true); });
    NamingRecord(records[1], [&] { CreateBg(records[1], *root); });
    records.erase(records.begin(), records.begin() + 2);

    // Holders have to be made before the split below, which is given their uids to tell riders
    // from what stands still.
    ForEachRecord(records, [&](const std::string& record) {
        if (IsCollider(record)) CreateCollider(record, *root);
        if (IsMovingHolder(record)) CreateMovingHolder(record, *root, uids, true);
    });
    // Shadow records wait until the end, because they name a parent by its uid and that parent
    // must have been made.
    std::tie(records, shadowDataList) = SplitShadowData(std::move(records));
    const auto [standing, riders] = SplitDataBetweenNoMovingAndMoving(std::move(records), uids);
    CreateMapObjects(standing);
    return riders;
}

void BuilderNormalTrack::CreateRemainingObjects(const Records& riders, const std::string& roadPath) {
    using namespace BuilderUtil;
    CreateMapObjects(riders);
    // All standing objects and riders exist by now, so a sign that was put off can find the
    // objects it refers to.
    ForEachRecord(delayedDataList, [&](const std::string& record) {
        (IsNpcSign(record) ? CreateDelayedNpcSign : CreateDelayedSign)(record, *root, uids);
    });
    ForEachRecord(bossDataList, [&](const std::string& record) { CreateBoss(record, *root, uids); });
    ForEachRecord(shadowDataList, [&](const std::string& record) {
        // A shadow record that names no parent is skipped.
        if (!MapObjShadow::Decode(record).parentUid.empty()) CreateShadow(record, *root, uids);
    });
    // Runs after the shadow records have been worked off. The exchange empties the member, so the
    // builder does not hold on to the items; an entry that is none is passed over.
    for (const Ref<ItemBase>& item : std::exchange(items, {})) {
        if (item) item->InitShadows();
    }
    CheckBuiltTrack(*root);

    // Without that object in the scene, the road path is created with no mode.
    const Ref<Object> core = engine::Scene::Find("_GamePlayCore");
    CreateRoadPath(roadPath, *root, core ? core->Get<GameModeBase>() : nullptr);
}

void BuilderNormalTrack::CreateMapObjects(const Records& records) {
    ForEachRecord(records, [&](const std::string& record) { CreateMapObject(record); });
}

// The first match decides for the kinds that return. Coins, scores, batteries and field items are
// also collected for the shadow step, and decorations go to DecoControl. A record that no test
// claims is passed over.
void BuilderNormalTrack::CreateMapObject(const std::string& record) {
    using namespace BuilderUtil;
    if (IsRoad(record)) return CreateRoad(record, *root, uids);
    if (IsSlope(record)) return CreateSlope(record, *root, uids);
    if (IsMap(record)) return CreateMap(record, *root, uids);
    if (IsMoving(record)) return CreateMoving(record, *root, uids);
    if (IsDeco(record)) return DecoControl::instance().Add(CreateDeco(record, *root, uids));
    if (IsCoin(record)) return items.push_back(CreateCoin(record, *root, uids));
    if (IsScore(record)) return items.push_back(CreateScore(record, *root, uids));
    if (IsBattery(record)) return items.push_back(CreateBattery(record, *root, uids));
    if (IsFieldItem(record)) return items.push_back(CreateFieldItem(record, *root, uids));
    if (IsGimmick(record)) return CreateGimmick(record, *root, uids);
    if (IsObstacle(record)) return CreateObstacle(record, *root, uids);
    if (IsBoss(record)) return bossDataList.push_back(record);
    // False from the factory means that the sign cannot be made yet, so its record is kept for the
    // second frame.
    if (IsNpcSign(record) && !CreateNpcSign(record, *root, uids)) return delayedDataList.push_back(record);
    if (IsSign(record) && !CreateSign(record, *root, uids)) return delayedDataList.push_back(record);
}
