#include "track/text/BuilderUtil.h"

#include "constants/Constants.h"
#include "core/text/stringExtensions.h"
#include "engine/base/Text.h"
#include "track/text/MapFields.h"

namespace BuilderUtil {
namespace {

bool IsKind(std::string_view record, const char* kind) {
    return record.starts_with(Constants::STAGE_OBJ().at(kind));
}

}  // namespace

std::vector<std::string> ParseMapData(std::string_view text) {
    std::vector<std::string> records;
    for (const std::string& piece : engine::Split(text.substr(0, text.find('#')), "@")) {
        if (std::string_view record = engine::Trim(piece); !record.empty()) records.emplace_back(record);
    }
    return records;
}

std::string GetRoadPath(std::string_view text) {
    const std::vector<std::string> sections = engine::Split(text, "#");
    return sections.size() > 1 ? sections[1] : "";
}

std::string DecodeTemplateName(const std::string& key) {
    const Constants::TextMap& names = Constants::TEMPLATE_KEY_TO_NAME();
    if (auto found = names.find(key); found != names.end()) return found->second;
    if (key.find_first_of("/\\") != key.npos || key.starts_with('.')) {
        throw engine::FormatError(fmt::format("'{:.40}' is not the name of a template", key));
    }
    return key;
}

std::string DecodeTemplateNameFromData(std::string_view record) {
    return DecodeTemplateName(MapFields(record).Text(1));
}

Vec3 DecodeRotation(std::string_view text) {
    return stringExtensions::ToVector3(text);
}

bool IsMap(std::string_view record) {
    return IsKind(record, "MAP");
}

bool IsRoad(std::string_view record) {
    return IsKind(record, "ROAD");
}

bool IsSlope(std::string_view record) {
    return IsKind(record, "SLOPE");
}

bool IsMoving(std::string_view record) {
    return IsKind(record, "MOVING");
}

bool IsDeco(std::string_view record) {
    return IsKind(record, "DECO");
}

bool IsCoin(std::string_view record) {
    return IsKind(record, "COIN");
}

bool IsScore(std::string_view record) {
    return IsKind(record, "SCORE");
}

bool IsBattery(std::string_view record) {
    return IsKind(record, "BATTERY");
}

bool IsFieldItem(std::string_view record) {
    return IsKind(record, "FIELD_ITEM");
}

bool IsGimmick(std::string_view record) {
    return IsKind(record, "GIMMICK");
}

bool IsObstacle(std::string_view record) {
    return IsKind(record, "OBSTACLE");
}

bool IsBoss(std::string_view record) {
    return IsKind(record, "BOSS");
}

bool IsNpcSign(std::string_view record) {
    return IsKind(record, "OBSTACLE_SIGN");
}

bool IsSign(std::string_view record) {
    return IsKind(record, "SIGN");
}

bool IsShadow(std::string_view record) {
    return IsKind(record, "DYNAMIC_SHADOW");
}

bool IsCollider(std::string_view record) {
    return IsKind(record, "COLLIDER");
}

bool IsMovingHolder(std::string_view record) {
    return IsKind(record, "MOVING_HOLDER");
}

bool IsMapLoc(std::string_view record) {
    return IsKind(record, "MAP_LOC");
}

bool IsContainer(std::string_view record) {
    return IsKind(record, "CONTAINER");
}

bool IsLobbyBlock(std::string_view record) {
    return IsRoad(record) || IsSlope(record) || IsMap(record) || IsMoving(record) || IsDeco(record) || IsMapLoc(record);
}

}  // namespace BuilderUtil
