/*
 * Turns single records into structs by the position of their fields. ReadPlacement and ReadObject
 * take the part that objects share, and each `Decode` adds the fields of its kind. Fields that are
 * read without first asking for the size are required, since MapFields throws when they are
 * missing.
 */
#include "track/text/MapObjects.h"

#include "constants/Constants.h"
#include "core/text/VectorText.h"
#include "engine/base/Text.h"
#include "track/text/BuilderUtil.h"
#include "track/text/MapFields.h"

namespace {

// `position` is the index of the position field, with the rotation right after it: 2 behind a
// template key, 1 where there is none. "b:7:3" gives the uid "7" and the parent "3", while "b:7"
// has no parent.
MapObj ReadPlacement(const MapFields& fields, size_t position) {
    const MapFields identity(fields.Text(0), ":");
    return {.uid = identity.Text(1),
            .parentUid = identity.size() > 2 ? identity.Text(2) : "",
            .pos = fields.Vector(position),
            .rot = fields.Vector(position + 1)};
}

MapObj ReadObject(const MapFields& fields) {
    MapObj object = ReadPlacement(fields, 2);
    object.name = BuilderUtil::DecodeTemplateName(fields.Text(1));
    return object;
}

// Field 5 holds a key, not the faces themselves. A key that the table lacks is refused.
std::string ReadFaces(const MapFields& fields) {
    const auto found = Constants::BLOCK_KEY_TO_FACE().find(fields.Text(5));
    if (found == Constants::BLOCK_KEY_TO_FACE().end()) fields.Refuse(5, "not a face key");
    return found->second;
}

}  // namespace

// "0|Out of the Barn|0|1|||-1" gives the weather numbered 0, one lap, no tune and the ambient
// sound -1. Fields 1 and 5 are not read.
MapHeader MapHeader::Decode(std::string_view record) {
    const MapFields fields(record);
    if (!BuilderUtil::IsPlainName(fields.Text(4))) fields.Refuse(4, "not the name of a tune");
    return {fields.Member<TYPE_WEATHER>(2), fields.Integer(3), fields.Text(4), fields.Integer(6)};
}

std::optional<MapBackground> MapBackground::Decode(std::string_view record) {
    const MapFields fields(record);
    // A bare "1" means no background. As soon as there is a second field, the position must
    // follow.
    if (fields.size() < 2) return std::nullopt;
    return MapBackground{BuilderUtil::DecodeTemplateName(fields.Text(1)), fields.Vector(2)};
}

std::vector<RoadPoint> RoadPoint::DecodePath(std::string_view roadPath) {
    std::vector<RoadPoint> points;
    if (engine::Trim(roadPath).empty()) return points;
    for (const std::string& entry : engine::Split(roadPath, "@")) {
        const MapFields fields(engine::Trim(entry));
        const int direction = fields.Integer(1);
        // The direction is used as an index into ROTATIONS, so its range is checked here:
        // "0,0,-8|1" is the point (0, 0, -8) with entry 1.
        if (direction < 0 || direction >= std::ssize(Constants::ROTATIONS)) fields.Refuse(1, "not a direction");
        points.push_back({fields.Vector(0), direction});
    }
    return points;
}

MovingBlockParam MovingBlockParam::Decode(std::string_view text) {
    const MapFields items(text, ",");
    return {items.Number(0), items.Number(1), items.Integer(2), {items.Number(3), items.Number(4), items.Number(5)}};
}

// Writes the six items in the order in which Decode reads them. The easing becomes a float only
// because the list has one type.
std::string MovingBlockParam::Encode(const MovingBlockParam& step) {
    const Vec3 to = step.pos;
    return VectorText::Plain({step.delay, step.duration, static_cast<float>(step.easingType), to.x, to.y, to.z});
}

MapObj MapObj::Decode(std::string_view record) {
    return ReadObject(MapFields(record));
}

MapObjBlockGround MapObjBlockGround::Decode(std::string_view record) {
    const MapFields fields(record);
    return {ReadObject(fields), fields.Flag(4), ReadFaces(fields)};
}

MapObjBlockRoad MapObjBlockRoad::Decode(std::string_view record) {
    const MapFields fields(record);
    MapObjBlockRoad road{ReadObject(fields), fields.Flag(4)};
    // The field may be empty, which leaves `faces` empty, but it has to be there.
    if (!fields.Text(5).empty()) road.faces = ReadFaces(fields);
    return road;
}

MapObjItemAction MapObjItemAction::Decode(std::string_view record) {
    const MapFields fields(record);
    return {ReadObject(fields), fields.size() > 4 ? fields.Text(4) : ""};
}

MapObjObstacle MapObjObstacle::Decode(std::string_view record) {
    const MapFields fields(record);
    MapObjObstacle obstacle{ReadObject(fields)};
    // An obstacle may end after its rotation. Otherwise field 4 holds the settings, and each field
    // from 5 on is one point.
    if (fields.size() > 4) obstacle.wpParam = fields.Items(4);
    for (size_t index = 5; index < fields.size(); ++index) obstacle.wpPoints.push_back(fields.Vector(index));
    return obstacle;
}

// Field 4 is required, even for a sign without settings.
MapObjWithInfo MapObjWithInfo::Decode(std::string_view record) {
    const MapFields fields(record);
    return {ReadObject(fields), fields.Items(4)};
}

MapObjCollider MapObjCollider::Decode(std::string_view record) {
    const MapFields fields(record);
    return {ReadObject(fields), fields.Vector(4), fields.Vector(5)};
}

MapObjBlockMovingHolder MapObjBlockMovingHolder::Decode(std::string_view record, bool isGame) {
    const MapFields fields(record);
    if (!isGame) return {ReadObject(fields)};

    const MapFields flags(fields.Items(4));
    MapObjBlockMovingHolder holder{ReadObject(fields), flags.Flag(0), flags.Flag(1), flags.Flag(2)};
    // Field 5 tells how many steps follow: with 2, fields 6 and 7 are read. A count beyond the
    // fields throws, further fields are ignored, and zero or less gives no route.
    for (int step = 0, steps = fields.Integer(5); step < steps; ++step) {
        holder.routes.push_back(MovingBlockParam::Decode(fields.Text(6 + step)));
    }
    return holder;
}

MapObjLobbyContainer MapObjLobbyContainer::Decode(std::string_view record) {
    return {ReadPlacement(MapFields(record), 1)};
}
