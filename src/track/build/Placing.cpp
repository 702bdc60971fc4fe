/*
 * Turns decoded records into objects in the scene and connects them by uid. Place takes a trimmed
 * template from a cache kept for the session and copies it into a group. Link then attaches the
 * copy to its parent and enters its uid, so that later records can find it through Resolve.
 * Parents and targets must therefore be built before the records that name them.
 */
#include "track/build/Placing.h"

#include "constants/TemplateUtil.h"
#include "engine/assets/Templates.h"
#include "engine/base/Session.h"
#include "enginekit/objects/TemplateUtil.h"
#include "scenes/assets/AssetBundleSettings.h"

namespace BuilderUtil {
namespace {

// The order of the characters in a `faces` string. "11101" drops only L, and a shorter string
// leaves the remaining faces alone.
constexpr std::string_view FaceNames = "FRBLT";

// The key table also lists what no package has yet; a map that names it is played with a parcel in its place.
Ref<Object> LoadBlock(const std::string& path) {
    if (path.empty()) return {};
    const std::string folder = AssetBundleSettings::GetBundleName(path);
    // A template that belongs to a bundle is loaded as "bundle/path", any other by its path alone.
    return engine::Templates::Load(folder.empty() ? path : folder + "/" + path);
}

// A track has hundreds of blocks and few kinds, so each kind is looked up, and loses its faces, only once.
class StageTemplates {
public:
    const Object& Get(const std::string& name, std::string_view faces) {
        // The faces are part of the key, so one template trimmed in two ways is kept twice. If
        // Make throws, the entry stays empty and the next call tries again.
        Ref<Object>& kept = byNameAndFaces_[fmt::format("{}|{}", name, faces)];
        if (!kept) kept = Make(name, faces);
        return *kept;
    }

private:
    Ref<Object> Make(const std::string& name, std::string_view faces) {
        RequireKnownTemplate(name);
        const Ref<Object> whole = LoadBlock(TemplateUtil::GetStageTemplatePath(name));
        if (!whole) throw engine::FormatError(fmt::format("the template '{}' is missing", name));

        // Faces are removed from a copy on the shelf, so the loaded template stays whole for
        // records that keep other faces.
        const Ref<Object> trimmed = whole->Instantiate(shelf_);
        trimmed->name = name;
        for (size_t face = 0; face < faces.size(); ++face) {
            SetBlockFaceActive(*trimmed, FaceNames.substr(face, 1), faces[face]);
        }
        return trimmed;
    }

    Ref<Object> shelf_ = Object::CreateTemplate("StageTemplates");
    std::unordered_map<std::string, Ref<Object>> byNameAndFaces_;
};

}  // namespace

// The result is only in its group and has no uid yet. Callers configure it and then call Link.
Object& Place(const MapObj& record, Object& root, const std::string& group, std::string_view faces) {
    const Object& original = engine::PerSession<StageTemplates>().Get(record.name, faces);
    return *original.Instantiate(record.pos, engine::FromEuler(record.rot), GetBaseTransform(group, root));
}

void Link(Object& placed, const MapObj& record, Uids& uids) {
    // The parent is resolved before the object's own uid is entered, so a missing parent throws
    // and leaves no entry. If a uid occurs twice, the later object replaces the earlier one in the
    // table.
    if (!record.parentUid.empty()) placed.SetParent(&Resolve(record.parentUid, uids));
    uids[record.uid] = &placed;
}

Object& Resolve(const std::string& uid, const Uids& uids) {
    const auto found = uids.find(uid);
    // An entry that holds no object counts as missing. The message shows at most 40 characters of
    // the uid, since it comes from the map text.
    if (found == uids.end() || !found->second) throw engine::FormatError(fmt::format("'{:.40}' is not built", uid));
    return *found->second;
}

std::vector<Ref<Object>> ResolveAll(const std::vector<std::string>& info, size_t first, const Uids& uids) {
    std::vector<Ref<Object>> objects;
    for (size_t index = first; index < info.size(); ++index) {
        if (!info[index].empty()) objects.emplace_back(&Resolve(info[index], uids));
    }
    return objects;
}

Ref<Object> GetBaseTransform(const std::string& name) {
    return Zelkin::TemplateUtil::GetOrCreateTransform(name);
}

Ref<Object> GetBaseTransform(const std::string& name, Object& parent) {
    return Zelkin::TemplateUtil::GetOrCreateTransform(name, &parent);
}

Ref<Object> RenameTransform(const std::string& name, const std::string& newName) {
    return Zelkin::TemplateUtil::RenameTransform(name, newName);
}

// Loads the template on each call and keeps all its faces, without the cache that Place uses. A
// missing template gives none here, where Place throws.
Ref<Object> CreateBlock(const std::string& name, Ref<Object> parent, const std::string& path, Vec3 pos, Vec3 rot) {
    const Ref<Object> original = LoadBlock(path);
    if (!original) return {};
    const Ref<Object> block = original->Instantiate(pos, engine::FromEuler(rot), parent);
    if (!name.empty()) block->name = name;
    return block;
}

Ref<Object> CreateBlock(const std::string& name, Ref<Object> parent, Vec3 pos, Vec3 rot) {
    return Zelkin::TemplateUtil::CreateEmpty(name, parent, pos, rot);
}

void SetBlockFaceActive(Object& block, std::string_view face, char keep) {
    // A template without that face is fine. The child has to go at once, because the trimmed
    // object may be copied right afterwards.
    if (const Ref<Object> child = block.FindChild(face); child && keep != '1') child->DestroyNow();
}

}  // namespace BuilderUtil
