// Blocks, decorations and items. SignFactories.cpp and ObstacleFactories.cpp have the kinds that take settings.
#include "track/build/ObjectFactories.h"

#include "constants/TemplateUtil.h"
#include "engine/object/Layers.h"
#include "play/Game.h"
#include "play/stage/StageSetting.h"
#include "scenes/SceneChanger.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "track/build/ItemStageMapBlock.h"
#include "track/build/Placing.h"
#include "track/gimmicks/MovingBlock.h"
#include "track/items/FieldItemRandomBox.h"
#include "track/text/MapFields.h"
#include "ui/PopupControl.h"

namespace BuilderUtil {
namespace {

// CreateMovingHolder sets this tag, and TagIfRiding and IsOnMovingHolder compare against it to
// recognise a holder.
constexpr char HolderTag[] = "moving_holder";

int FloorLayer() {
    return engine::Layers::Index("RoadAndCollider");
}

// The shared path of the kinds without settings of their own: Place copies the template into the
// group, then Link enters the uid and may move the copy under its parent.
Object& CreatePlain(std::string_view record, Object& root, const std::string& group, Uids& uids) {
    const MapObj decoded = MapObj::Decode(record);
    Object& placed = Place(decoded, root, group);
    Link(placed, decoded, uids);
    return placed;
}

void UseCollider(const Object& block, bool use) {
    // A block whose template has no collider is left as it is.
    if (const Ref<engine::Collider> collider = block.Get<engine::Collider>()) collider->SetEnabled(use);
}

void TagIfRiding(Object& block) {
    // Only the direct parent counts, and before Link that is still the group object, so call this
    // after Link. A block that sits on a rider is not tagged, because the rider's tag is "moving"
    // and not the holder's.
    if (block.parent()->tag == HolderTag) block.tag = "moving";
}

Ref<ItemBase> CreateItem(std::string_view record, Object& root, Uids& uids, bool GameRuleItemInfo::*isPassed) {
    // The rule is checked before decoding, so a passed-over record is not validated and its uid is
    // never entered. Records that name it as their parent have to allow for that, as CreateShadow
    // does.
    if ((*Game.gameRule).*isPassed) return {};
    return CreatePlain(record, root, "_Item", uids).Get<ItemBase>();
}

Split SplitOff(std::vector<std::string> records, auto isSecond) {
    Split halves;
    // The list is taken by value, so its strings can be moved out. Appending them one by one keeps
    // their order in both halves.
    for (std::string& record : records) (isSecond(record) ? halves.second : halves.first).push_back(std::move(record));
    return halves;
}

void AddBundleOf(const std::string& name, std::vector<std::string>& bundles) {
    std::string bundle = AssetBundleSettings::GetBundleName(name);
    // A name that belongs to no bundle adds nothing, and a bundle already listed is not added
    // again.
    if (!bundle.empty() && std::ranges::count(bundles, bundle) == 0) bundles.push_back(std::move(bundle));
}

}  // namespace

Ref<Object> CreateTrack(std::string_view header, bool forGame) {
    // Outside the game the header is not even decoded, and the root gets a name of its own,
    // "_Track_TMP", so it is not mixed up with the game's "_Track".
    if (!forGame) return GetBaseTransform(std::string(TRACK_NAME) + "_TMP");

    const MapHeader decoded = MapHeader::Decode(header);
    const Ref<Object> root = GetBaseTransform(TRACK_NAME);
    StageSetting& setting = *root->GetOrAdd<StageSetting>();
    setting.weather = decoded.weather;
    setting.lapCount = decoded.laps;
    // A header without music leaves the name that the setting already holds.
    if (!decoded.bgm.empty()) setting.bgmName = decoded.bgm;
    setting.ambientSoundType = decoded.ambientSound;
    return root;
}

void CreateBg(std::string_view record, Object& root) {
    const std::optional<MapBackground> background = MapBackground::Decode(record);
    if (!background) return;
    RequireKnownTemplate(background->name);
    // The background hangs directly under the root, not in a group, and enters no uid. The empty
    // name keeps the template's own.
    CreateBlock("", &root, TemplateUtil::GetGameBg(background->name), background->pos, Vec3(0));
}

void CreateCollider(std::string_view record, Object& root) {
    const MapObjCollider decoded = MapObjCollider::Decode(record);
    // A collider has no template: it is an empty object with a box added. Its uid is not entered,
    // so no record can have it as its parent.
    Object& wall = *CreateBlock(decoded.name, GetBaseTransform("_Colliders", root), decoded.pos, decoded.rot);
    wall.layer = FloorLayer();
    engine::BoxCollider& box = *wall.Add<engine::BoxCollider>();
    box.SetCenter(decoded.center);
    box.SetSize(decoded.size);
}

void CreateMovingHolder(std::string_view record, Object& root, Uids& uids, bool isGame) {
    const MapObjBlockMovingHolder decoded = MapObjBlockMovingHolder::Decode(record, isGame);
    Object& holder = *CreateBlock(decoded.name, GetBaseTransform("_Moving", root), decoded.pos, decoded.rot);
    holder.tag = HolderTag;
    // Link looks a parent up at once, so holders must be built before the blocks that ride them.
    // The tag and the uid are set in lobby maps too, so riders are attached and tagged there as
    // well.
    uids[decoded.uid] = &holder;
    if (!isGame) return;

    MovingBlock& block = *holder.Add<MovingBlock>();
    block.isPlatform = decoded.isPlatform;
    block.yoyoInverse = decoded.yoyoInverse;
    block.playOnce = decoded.playOnce;
    block.routes = decoded.routes;
}

void CreateRoad(std::string_view record, Object& root, Uids& uids) {
    const MapObjBlockRoad decoded = MapObjBlockRoad::Decode(record);
    // Place reads one character per face, in the order F, R, B, L, T. Faces of "11010" are cut to
    // "1101": B is dropped, and the final 0 for T never reaches Place.
    Object& road = Place(decoded, root, "_Road", std::string_view(decoded.faces).substr(0, 4));  // it keeps its top
    UseCollider(road, decoded.useCollider);
    Link(road, decoded, uids);
    TagIfRiding(road);
}

void CreateSlope(std::string_view record, Object& root, Uids& uids) {
    TagIfRiding(CreatePlain(record, root, "_Road", uids));
}

void CreateMap(std::string_view record, Object& root, Uids& uids) {
    const MapObjBlockGround decoded = MapObjBlockGround::Decode(record);
    // Ground passes its whole face string, so unlike a road it can lose its top.
    Object& ground = Place(decoded, root, "_Map", decoded.faces);
    UseCollider(ground, decoded.useCollider);
    Link(ground, decoded, uids);
}

void CreateMoving(std::string_view record, Object& root, Uids& uids) {
    Object& block = CreatePlain(record, root, "_Moving", uids);
    if (TemplateUtil::IsGroundTemplate(block.name)) block.layer = FloorLayer();
    TagIfRiding(block);
}

Ref<Object> CreateDeco(std::string_view record, Object& root, Uids& uids) {
    return &CreatePlain(record, root, "_Deco", uids);
}

void CreateGimmick(std::string_view record, Object& root, Uids& uids) {
    CreatePlain(record, root, "_Gimmick", uids);
}

void CreateShadow(std::string_view record, Object& root, Uids& uids) {
    const std::string parent = MapObjShadow::Decode(record).parentUid;
    // Link throws for a parent that is not entered. That can happen in a sound map, when the
    // mode's rules pass over a coin and its shadow is still in the text, so such a shadow is left
    // out instead.
    if (parent.empty() || uids.contains(parent)) CreatePlain(record, root, "_Item", uids);
}

Ref<ItemBase> CreateCoin(std::string_view record, Object& root, Uids& uids) {
    return CreateItem(record, root, uids, &GameRuleItemInfo::passCoinItem);
}

Ref<ItemBase> CreateScore(std::string_view record, Object& root, Uids& uids) {
    return CreateItem(record, root, uids, &GameRuleItemInfo::passScoreItem);
}

Ref<ItemBase> CreateBattery(std::string_view record, Object& root, Uids& uids) {
    return CreateItem(record, root, uids, &GameRuleItemInfo::passHeartItem);
}

Ref<ItemBase> CreateFieldItem(std::string_view record, Object& root, Uids& uids) {
    const Ref<ItemBase> item = CreateItem(record, root, uids, &GameRuleItemInfo::passActionItem);
    const std::string content = MapObjItemAction::Decode(record).info;
    // Only a random box takes a content. With an empty one it keeps the type that its template
    // has.
    if (const Ref<FieldItemRandomBox> box = item.As<FieldItemRandomBox>(); box && !content.empty()) {
        box->randomType = MapFields(content).Member<TYPE_RANDOM_ITEM>(0);
    }
    return item;
}

void CreateMapLoc(std::string_view record, Object& root, Uids& uids) {
    const MapObjLobbyLocation decoded = MapObjLobbyLocation::Decode(record);
    const MapFields settings(decoded.info);
    Object& placed = Place(decoded, root, "_Sign");
    ItemStageMapBlock& marker = *placed.GetOrAdd<ItemStageMapBlock>();
    marker.reward = settings.Flag(0);
    marker.stageNum = settings.Integer(1);
    // The third setting is optional. With two, pathOrder stays as it was, which is 0 on a marker
    // that was just added.
    if (settings.size() > 2) marker.pathOrder = settings.Integer(2);
    Link(placed, decoded, uids);
}

Ref<Object> CreateContainer(std::string_view record, Object& root, Uids* uids) {
    const MapObjLobbyContainer decoded = MapObjLobbyContainer::Decode(record);
    // The container is found by name or made, so a second call under the same root moves the same
    // object instead of adding another.
    const Ref<Object> container = GetBaseTransform("_EC", root);
    container->SetPosition(decoded.pos);
    container->SetEuler(decoded.rot);
    if (uids) (*uids)[decoded.uid] = container;
    return container;
}

// This returns normally and does not stop the build, so the caller must leave off by itself.
void GiveUpMap(std::string_view mapId, std::string_view reason) {
    Log::Error("back to the title: the map {} cannot be played: {}", mapId, reason);
    PopupControl::ToggleMiniLoadingPopup(false);
    SceneChanger::ChangeToTitle();
}

// Looks for the record's parent among the objects built so far, so the holders must already be in
// `uids`. Before that, every record counts as standing still. Colliders and holders never count as
// riders.
bool IsOnMovingHolder(std::string_view record, const Uids& uids) {
    // Only the identity is read: most records have no parent, and are decoded once more when they are built.
    const MapFields identity(record.substr(0, record.find('|')), ":");
    // The parent's uid is the third item before the first '|': in "a:b:c|..." it is "c". The size
    // is checked first because a shorter identity has no such item.
    if (identity.size() < 3 || IsCollider(record) || IsMovingHolder(record)) return false;
    const auto parent = uids.find(identity.Text(2));
    return parent != uids.end() && parent->second->tag == HolderTag;
}

Split SplitShadowData(std::vector<std::string> records) {
    return SplitOff(std::move(records), IsShadow);
}

Split SplitDataBetweenNoMovingAndMoving(std::vector<std::string> records, const Uids& uids) {
    return SplitOff(std::move(records), [&](std::string_view record) { return IsOnMovingHolder(record, uids); });
}

std::vector<std::string> GetStageMapBundles(const std::vector<std::string>& records) {
    std::vector<std::string> bundles;
    // Record 0 is the header, record 1 the background, and the objects follow. `at` throws
    // std::out_of_range when either of the first two is absent, which also makes subspan(2) valid
    // below.
    AddBundleOf(TemplateUtil::GetGameBg(MapHeader::Decode(records.at(0)).bgm), bundles);
    if (const auto background = MapBackground::Decode(records.at(1))) AddBundleOf(background->name, bundles);
    for (const std::string& record : std::span(records).subspan(2)) {
        // Colliders and holders are built as empty objects, so they have no template to fetch a
        // bundle for.
        if (!IsCollider(record) && !IsMovingHolder(record)) AddBundleOf(DecodeTemplateNameFromData(record), bundles);
    }
    return bundles;
}

std::vector<std::string> GetLobbyMapBundles(const std::vector<std::string>& records) {
    std::vector<std::string> bundles;
    // Record 0 is skipped, as it is no block. An empty list gives an empty result.
    for (size_t index = 1; index < records.size(); ++index) {
        if (IsLobbyBlock(records[index])) AddBundleOf(DecodeTemplateNameFromData(records[index]), bundles);
    }
    return bundles;
}

}  // namespace BuilderUtil
