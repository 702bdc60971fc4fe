/*
 * Turns nodes of a content file into plain values, enumerators and object references, and finds
 * objects by name. A node that does not fit ends in Fail, which does not return; an ambiguous name
 * is only reported, and the first match is used. Links are searched from the inside out: FindFrom
 * looks below one object, and ReadLink applies it to the owner and then to its parents in turn.
 */
#include "engine/assets/Fields.h"

#include "engine/assets/Palette.h"
#include "engine/assets/Templates.h"
#include "engine/base/Log.h"
#include "engine/object/Object.h"

namespace engine::internal {
namespace {

template <int Count>
glm::vec<Count, float> ReadVector(const Node& node) {
    if (node.isText()) return glm::vec<Count, float>(node.AsNumber());
    if (node.AsList().size() != Count) node.Fail(fmt::format("{} numbers were expected", Count));
    glm::vec<Count, float> vector;
    for (int i = 0; i < Count; ++i) vector[i] = static_cast<float>(node.items[i].AsNumber());
    return vector;
}

// A child of that name comes before all that lie deeper.
std::vector<Object*> Bearers(const Object& from, std::string_view name) {
    if (Ref<Object> child = from.FindChild(name)) return {child.get()};
    std::vector<Object*> found;
    for (const Ref<Object>& child : from.children()) {
        child->Search(Among::all, [&](Object& each) {
            if (each.name == name) found.push_back(&each);
            // False keeps the search going, so that all bearers are found and an ambiguity can be
            // noticed.
            return false;
        });
    }
    return found;
}

// Reads the first two bearers, so a caller must have found more than one.
std::string Ambiguity(const std::vector<Object*>& bearers) {
    return fmt::format("'{}' could be '{}' or '{}': write a path", bearers[0]->name, bearers[0]->path(),
                       bearers[1]->path());
}

// A path may begin with any name below: "Ribbon/Title".
Object* FindFrom(Object& from, const Node& node) {
    const std::string& path = node.text;
    if (Ref<Object> found = from.FindChild(path)) return found.get();

    const size_t slash = path.find('/');
    std::vector<Object*> found;
    // The name before the slash may have several bearers; those without the rest of the path below
    // them drop out. With two Ribbons of which one has a Title, "Ribbon/Title" is not ambiguous.
    for (Object* first : Bearers(from, path.substr(0, slash))) {
        if (Object* last = slash == path.npos ? first : first->FindChild(path.substr(slash + 1)).get()) {
            found.push_back(last);
        }
    }
    if (found.size() > 1) node.Report(Ambiguity(found));
    return found.empty() ? nullptr : found.front();
}

}  // namespace

void ReadPlain(bool& field, const Node& node) {
    field = node.AsFlag();
}

void ReadPlain(std::string& field, const Node& node) {
    field = node.AsText();
}

void ReadPlain(Value& field, const Node& node) {
    field = node.AsValue();
}

void ReadPlain(Vec2& field, const Node& node) {
    field = ReadVector<2>(node);
}

void ReadPlain(Vec3& field, const Node& node) {
    field = ReadVector<3>(node);
}

void ReadPlain(Vec4& field, const Node& node) {
    field = ReadVector<4>(node);
}

void ReadPlain(Quat& field, const Node& node) {
    field = FromEuler(ReadVector<3>(node));
}

void ReadPlain(Rect& field, const Node& node) {
    Vec4 numbers = ReadVector<4>(node);
    field = {numbers.x, numbers.y, numbers.z, numbers.w};
}

void ReadPlain(Color& field, const Node& node) {
    std::optional<Color> color = Palette::Find(node.AsText());
    if (!color) node.Fail(fmt::format("'{}' is not a colour such as FFC83D or FFC83D80, gold or gold 50%", node.text));
    field = *color;
}

int ReadEnum(const Node& node, const std::vector<EnumMember>& members) {
    std::vector<std::string_view> names;
    for (const auto& [name, value] : members) {
        // A member's number is taken as well as its name; a number that belongs to no member
        // fails.
        if (node.AsText() == name || ParseInt(node.text) == value) return value;
        names.push_back(name);
    }
    // The precision cuts a long list of names at 200 characters.
    node.Fail(fmt::format("'{}' is not one of {:.200}", node.text, fmt::to_string(fmt::join(names, ", "))));
}

Object& ReadLink(const Node& node, const Reading& reading) {
    constexpr std::string_view templatePrefix = "template:";
    const std::string& path = node.AsText();
    if (path.starts_with(templatePrefix)) return *Templates::Load(path.substr(templatePrefix.size()));
    if (path == "." && reading.owner) return *reading.owner;

    // The nearest level wins: for an owner Button inside Panel, "Title" is looked for below Button
    // first and below Panel next. Without an owner the loop does not run, and the link fails.
    for (Ref<Object> from = reading.owner; from; from = from->parent()) {
        if (Object* found = FindFrom(*from, node)) return *found;
        // Comes after the search below, so a descendant of that name is preferred to the object
        // itself.
        if (from->name == path) return *from;
    }
    node.Fail(fmt::format("there is no object '{}'", path));
}

Object* FindNamesake(const Object& owner, std::string_view name) {
    // Unlike ReadLink this does not climb to the parents, and finding nothing is no mistake: the
    // caller gets null.
    const std::vector<Object*> found = Bearers(owner, name);
    if (found.size() > 1) Log::Error("the field {}", Ambiguity(found));
    return found.empty() ? nullptr : found.front();
}

}  // namespace engine::internal
