#include "track/text/BuilderUtil.h"

#include "constants/Constants.h"
#include "constants/TemplateUtil.h"
#include "core/text/stringExtensions.h"
#include "engine/assets/TemplateSources.h"
#include "engine/base/Session.h"
#include "engine/base/Text.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "track/text/MapFields.h"

#include <unordered_set>

namespace BuilderUtil {
namespace {

bool IsKind(std::string_view record, const char* kind) {
    return record.starts_with(Constants::STAGE_OBJ().at(kind));
}

struct KnownTemplates {
    KnownTemplates() {
        for (const auto& [key, name] : Constants::TEMPLATE_KEY_TO_NAME()) names.insert(name);
    }

    bool IsAuthored(const std::string& name) {
        const std::string path = TemplateUtil::GetStageTemplatePath(name);
        const std::string folder = AssetBundleSettings::GetBundleName(path);
        if (!sources) sources.emplace();
        return !path.empty() && sources->Find(folder.empty() ? path : folder + "/" + path);
    }

    std::unordered_set<std::string> names;
    std::optional<engine::TemplateSources> sources;  // only once a name is not in the table
};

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
    if (!IsPlainName(key)) {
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

bool IsPlainName(std::string_view name) {
    return name.find_first_of("/\\") == name.npos && !name.starts_with('.');
}

void RequireKnownTemplate(const std::string& name) {
    KnownTemplates& known = engine::PerSession<KnownTemplates>();
    if (known.names.contains(name)) return;
    if (!IsPlainName(name) || !known.IsAuthored(name)) {
        throw engine::FormatError(fmt::format("no template is called '{:.40}'", name));
    }
    known.names.insert(name);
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

bool IsDelayedSign(std::string_view code) {
    return code == "JS" || code == "AS" || code == "SS" || code == "ST";
}

bool IsDelayedNpcSign(std::string_view code) {
    return code == "JS" || code == "JR";
}

bool IsLobbyBlock(std::string_view record) {
    return IsRoad(record) || IsSlope(record) || IsMap(record) || IsMoving(record) || IsDeco(record) || IsMapLoc(record);
}

}  // namespace BuilderUtil
