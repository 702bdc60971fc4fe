// The operations of `BuilderUtil` that make objects, one for each kind of record; the builders of tracks and of lobby
// maps share them. A factory puts its object into its kind's group under `root`, or under the record's parent, and
// enters its uid. It throws `FormatError` when the record does not fit its template or names a uid that is not there.
#pragma once

#include "Common.h"
#include "track/text/BuilderUtil.h"

#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

class GameModeBase;
class ItemBase;
class NpcSignBase;
class SignRoadPathTrigger;

namespace BuilderUtil {

using Uids = std::unordered_map<std::string, Ref<Object>>;

inline constexpr char TRACK_NAME[] = "_Track";

/// The root, found or made. Only for the game does it get its `StageSetting`.
Ref<Object> CreateTrack(std::string_view header, bool forGame);
void CreateBg(std::string_view record, Object& root);
void CreateCollider(std::string_view record, Object& root);
/// In a lobby map a holder does not move.
void CreateMovingHolder(std::string_view record, Object& root, Uids& uids, bool isGame);

void CreateRoad(std::string_view record, Object& root, Uids& uids);
void CreateSlope(std::string_view record, Object& root, Uids& uids);
void CreateMap(std::string_view record, Object& root, Uids& uids);
void CreateMoving(std::string_view record, Object& root, Uids& uids);
Ref<Object> CreateDeco(std::string_view record, Object& root, Uids& uids);
void CreateGimmick(std::string_view record, Object& root, Uids& uids);
/// Nothing when its parent has not been built.
void CreateShadow(std::string_view record, Object& root, Uids& uids);

// None, and nothing is built, for what the mode's rules pass over.
Ref<ItemBase> CreateCoin(std::string_view record, Object& root, Uids& uids);
Ref<ItemBase> CreateScore(std::string_view record, Object& root, Uids& uids);
Ref<ItemBase> CreateBattery(std::string_view record, Object& root, Uids& uids);
Ref<ItemBase> CreateFieldItem(std::string_view record, Object& root, Uids& uids);

void CreateObstacle(std::string_view record, Object& root, Uids& uids);
void CreateBoss(std::string_view record, Object& root, Uids& uids);

// A sign that refers to other objects is left, with none or false, for the delayed form.
Ref<NpcSignBase> CreateNpcSign(std::string_view record, Object& root, Uids& uids);
void CreateDelayedNpcSign(std::string_view record, Object& root, Uids& uids);
bool CreateSign(std::string_view record, Object& root, Uids& uids);
void CreateDelayedSign(std::string_view record, Object& root, Uids& uids);
std::vector<Ref<SignRoadPathTrigger>> CreateRoadPath(std::string_view roadPath, Object& root, Ref<GameModeBase> mode);

// Lobby maps
void CreateMapLoc(std::string_view record, Object& root, Uids& uids);
Ref<Object> CreateContainer(std::string_view record, Object& root, Uids* uids = nullptr);

/// The scene's object, or the parent's child, of that name; a new one when there is none.
Ref<Object> GetBaseTransform(const std::string& name);
Ref<Object> GetBaseTransform(const std::string& name, Object& parent);
Ref<Object> RenameTransform(const std::string& name, const std::string& newName);

/// A copy of the template at that pose in the world; an empty name keeps the template's. None without a template.
Ref<Object> CreateBlock(const std::string& name, Ref<Object> parent, const std::string& path, Vec3 pos, Vec3 rot);
/// An empty object.
Ref<Object> CreateBlock(const std::string& name, Ref<Object> parent, Vec3 pos, Vec3 rot);
/// Destroys the child named `face`, unless `keep` is '1'.
void SetBlockFaceActive(Object& block, std::string_view face, char keep);

/// Names the map and what is wrong with it in the log, and goes back to the title.
void GiveUpMap(std::string_view mapId, std::string_view reason);

bool IsOnMovingHolder(std::string_view record, const Uids& uids);

/// Both halves keep the order of the records.
using Split = std::pair<std::vector<std::string>, std::vector<std::string>>;
/// The other records, and the shadows.
Split SplitShadowData(std::vector<std::string> records);
/// What stands still, and what rides a holder.
Split SplitDataBetweenNoMovingAndMoving(std::vector<std::string> records, const Uids& uids);

// The content bundles that a map needs, each once.
std::vector<std::string> GetStageMapBundles(const std::vector<std::string>& records);
std::vector<std::string> GetLobbyMapBundles(const std::vector<std::string>& records);

}  // namespace BuilderUtil
