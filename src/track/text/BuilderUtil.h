// The layout of a map text: records divided by "@", then for a track "#" and the road path. MapObjects.h decodes them.
//
//     0|Out of the Barn|0|1|||-1 @ 1|PO_BG_Land_C01|0,-6,0 @ b:1|lZ|0,0,0|0|1| # 0,0,-8|1 @ -6,0,-8|1
#pragma once

#include "Common.h"
#include "engine/base/Errors.h"

#include <string>
#include <string_view>
#include <vector>

namespace BuilderUtil {

/// The records: trimmed, and without empty ones.
std::vector<std::string> ParseMapData(std::string_view text);
/// Empty when the text has none.
std::string GetRoadPath(std::string_view text);

/// A key that the table lacks is the name itself. Names become part of a path, so one that could lead out of its folder
/// throws `FormatError`.
std::string DecodeTemplateName(const std::string& key);
std::string DecodeTemplateNameFromData(std::string_view record);
Vec3 DecodeRotation(std::string_view text);
/// One that stays in the folder whose path it is added to.
bool IsPlainName(std::string_view name);
/// Throws `FormatError` unless the key table lists the name, or the game has such a template, as a file or by its
/// family's rule.
void RequireKnownTemplate(const std::string& name);

/// Runs `work`, and puts the record before whatever is said against it.
void NamingRecord(std::string_view record, auto work) {
    try {
        work();
    } catch (const engine::FormatError& error) {
        throw engine::FormatError(fmt::format("({:.60}): {}", record, error.what()));
    }
}

// The first character of a record decides its kind.
bool IsMap(std::string_view record);
bool IsRoad(std::string_view record);
bool IsSlope(std::string_view record);
bool IsMoving(std::string_view record);
bool IsDeco(std::string_view record);
bool IsCoin(std::string_view record);
bool IsScore(std::string_view record);
bool IsBattery(std::string_view record);
bool IsFieldItem(std::string_view record);
bool IsGimmick(std::string_view record);
bool IsObstacle(std::string_view record);
bool IsBoss(std::string_view record);
bool IsNpcSign(std::string_view record);
bool IsSign(std::string_view record);
bool IsShadow(std::string_view record);
bool IsCollider(std::string_view record);
bool IsMovingHolder(std::string_view record);
bool IsMapLoc(std::string_view record);
bool IsContainer(std::string_view record);
/// Whether a sign's code, or an NPC sign's, says that it refers to other objects, and so is built after them.
bool IsDelayedSign(std::string_view code);
bool IsDelayedNpcSign(std::string_view code);
/// What a lobby map is built of: blocks of all kinds, decorations and stage spots.
bool IsLobbyBlock(std::string_view record);

}  // namespace BuilderUtil
