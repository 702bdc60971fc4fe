/*
 * Finds a template's source and resolves it into a plain tree. Find takes the file or, without
 * one, the first rule that matches the path, and keeps the result as written. Expand fills in the
 * parameters; ExpandObject then expands the children, sets aside those with a path for a key,
 * merges the object over its expanded base and lodges the set-aside ones in the result. A base
 * goes through Expand again, with bases_ holding the chain to stop circles. Mistakes are caught
 * around single children, guests and bases, so the rest of the tree survives.
 */
#include "engine/assets/TemplateSources.h"

#include "engine/assets/Settings.h"

#include <algorithm>
#include <regex>
#include <span>

namespace engine {
namespace {

using Parameters = std::map<std::string, Node, std::less<>>;

constexpr size_t MostBases = 30;  // one upon another

std::optional<Node> Take(Node& map, std::string_view key) {
    Node* entry = map.Find(key);
    if (!entry) return std::nullopt;
    // Moved out before the erase. Pointers to this map's other entries may no longer be valid
    // afterwards.
    Node taken = std::move(*entry);
    map.items.erase(map.items.begin() + (entry - map.items.data()));
    return taken;
}

// Maps are merged entry by entry; anything else is replaced.
void Merge(Node& onto, const Node& changes) {
    // So `children:` with nothing beneath it keeps the children of the base.
    if (onto.isMap() && changes.isEmpty()) return;
    // The assignment brings the key of `changes` along. Below the top both keys are equal; callers
    // at the top have to see to the key themselves.
    if (!onto.isMap() || !changes.isMap()) return void(onto = changes);
    for (const Node& change : changes.items) {
        if (Node* entry = onto.Find(change.key)) {
            Merge(*entry, change);
        } else {
            onto.items.push_back(change);
        }
    }
}

// "$name" alone becomes the parameter, whatever its shape; "$(name)" is replaced inside a text or a key. Any other
// "$" stays, since names of objects may hold one.
void SubstituteInText(std::string& text, const Parameters& parameters) {
    for (const auto& [name, value] : parameters) {
        std::string mark = "$(" + name + ")";
        // Goes on behind the inserted text, or a value that contains its own mark would be
        // replaced forever. A list or map has no text, so its mark simply disappears.
        for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += value.text.size()) {
            text.replace(at, mark.size(), value.text);
        }
    }
}

void Substitute(Node& node, const Parameters& parameters) {
    if (node.key.find("$(") != node.key.npos) SubstituteInText(node.key, parameters);
    auto whole = node.text.starts_with('$') ? parameters.find(node.text.substr(1)) : parameters.end();
    if (whole != parameters.end()) {
        // The parameter's node carries the parameter's name as its key; the entry has to keep its
        // own. In `color: $tint` the result is still called "color".
        std::string key = std::move(node.key);
        node = whole->second;
        node.key = std::move(key);
        // The inserted value is not searched for further marks.
        return;
    }
    if (node.text.find("$(") != node.text.npos) SubstituteInText(node.text, parameters);
    for (Node& item : node.items) Substitute(item, parameters);
}

bool Uses(const Node& node, const std::string& parameter) {
    if (node.text == "$" + parameter || node.text.find("$(" + parameter + ")") != node.text.npos) return true;
    return std::ranges::any_of(node.items, [&](const Node& item) { return Uses(item, parameter); });
}

// A file of parameters may serve many bases, so only what is written in place has to fit this one.
void ReportUnknownParameters(const Node& with, const Node& source, const std::string& path) {
    // A parameter is known when it is declared in "params" or merely used in a text of the source.
    // A `with` that is only a path has no items, so nothing is checked for it.
    const Node* declared = source.Find("params");
    for (const Node& entry : with.items) {
        if (with.isList()) {
            ReportUnknownParameters(entry, source, path);
        } else if (!(declared && declared->Find(entry.key)) && !Uses(source, entry.key)) {
            entry.Report(fmt::format("'{}' has no parameter '{}'", path, entry.key));
        }
    }
}

// The children whose key is a path, such as "Buttons/btnOk".
std::vector<Node> TakeGuests(Node& object) {
    Node* children = object.Find("children");
    if (!children) return {};
    // Both groups keep their written order; the returned range is the second one, the guests.
    auto guests = std::ranges::stable_partition(
        children->items, [](const Node& child) { return child.key.find('/') == child.key.npos; });
    std::vector<Node> taken(std::make_move_iterator(guests.begin()), std::make_move_iterator(guests.end()));
    children->items.erase(guests.begin(), guests.end());
    return taken;
}

void CollectBelow(Node& object, std::string_view key, std::vector<Node*>& found) {
    Node* children = object.Find("children");
    if (!children) return;
    // A match among the direct children ends the search in this branch, so the same name deeper
    // down or below a sibling does not count. Separate branches can still give one each.
    if (Node* child = children->Find(key)) return found.push_back(child);
    for (Node& child : children->items) CollectBelow(child, key, found);
}

// Every step of the guest's path but the last names an object somewhere below the one before.
void Lodge(Node& object, Node guest) {
    const std::vector<std::string> steps = Split(guest.key, "/");
    Node* host = &object;
    // For "Buttons/btnOk" only "Buttons" is looked up; "btnOk" is the name that the guest gets
    // there.
    for (const std::string& step : std::span(steps).first(steps.size() - 1)) {
        std::vector<Node*> found;
        CollectBelow(*host, step, found);
        // None is as wrong as two. The caller catches this for each guest, so only this one is
        // lost.
        if (found.size() != 1) guest.Fail(fmt::format("there are {} objects '{}', not one", found.size(), step));
        host = found.front();
    }
    guest.key = steps.back();
    // Wrapped as a change to the host, so that Merge alters a child of that name, adds a new one,
    // or creates "children" when the host has none.
    const Node children{Node::Kind::map, "children", "", {guest}, guest.file, guest.line};
    Merge(*host, {Node::Kind::map, host->key, "", {children}, guest.file, guest.line});
}

struct Row {
    int count = 1;
    Vec3 step;

    static void Describe(auto& d) {
        d.Field("count", &Row::count);
        d.Field("step", &Row::step);
    }
};

// The object, or all of its `row`.
void AddRow(std::vector<Node>& objects, Node object) {
    constexpr int LongestRow = 10'000;
    std::optional<Node> written = Take(object, "row");
    if (!written) return objects.push_back(std::move(object));
    Row row;
    ReadField(row, *written);
    if (row.count < 1 || row.count > LongestRow) written->Fail(fmt::format("a row has 1 to {} objects", LongestRow));
    Vec3 start;
    // Taken out because each copy gets a position of its own; a second entry with the same key
    // would remain otherwise.
    if (std::optional<Node> position = Take(object, "position")) ReadField(start, *position);

    for (int index = 0; index < row.count; ++index) {
        Node position{Node::Kind::list, "position", "", {}, written->file, written->line};
        for (int axis = 0; axis < 3; ++axis) {
            // With position [1, 0, 0], step [2, 0, 0] and count 3, the objects "Chair#1" to
            // "Chair#3" stand at x = 1, 3 and 5.
            std::string number = fmt::format("{}", start[axis] + row.step[axis] * index);
            position.items.push_back({Node::Kind::text, "", number, {}, written->file, written->line});
        }
        Node& copy = objects.emplace_back(object);
        copy.key += fmt::format("#{}", index + 1);
        copy.items.push_back(std::move(position));
    }
}

struct Rule {
    std::regex pattern;
    Node source;

    void ReadFrom(const Node& node, const Reading&) {
        source = node;
        // What remains without "match" is the template's source.
        std::optional<Node> match = Take(source, "match");
        if (!match) return node.Report("a rule needs 'match'");
        try {
            pattern = match->AsText();
        } catch (const std::regex_error& error) {
            match->Report(error.what());  // this rule then matches nothing
        }
    }
};

// The source of the first rule that matches the whole path, with its groups as the parameters 1, 2 and so on.
std::optional<Node> Apply(const std::vector<Rule>& rules, const std::string& path) {
    constexpr size_t LongestPath = 256;  // the matcher recurses once for every character
    if (path.size() > LongestPath) return std::nullopt;

    for (const Rule& rule : rules) {
        std::smatch groups;
        // The whole path has to match, and the first rule that does so wins, so the order of the
        // rules matters.
        if (!std::regex_match(path, groups, rule.pattern)) continue;
        Node source = rule.source;
        Parameters parameters;
        for (size_t i = 1; i < groups.size(); ++i) {
            // With the pattern "Doors/(.+)", the path "Doors/Oak" makes "$1" and "$(1)" in the
            // source "Oak".
            parameters[std::to_string(i)] = {Node::Kind::text, "", groups[i], {}, source.file, source.line};
        }
        // Done before the source is kept, and through its "params" too, so their defaults can use
        // the groups.
        Substitute(source, parameters);
        return source;
    }
    return std::nullopt;
}

}  // namespace

struct TemplateSources::Rules {
    std::vector<Rule> families;

    static void Describe(auto& d) { d.Field("families", &Rules::families); }
};

TemplateSources::TemplateSources() : rules_(std::make_unique<Rules>()) {
    ReadSettings("TemplateRules", *rules_);
}

// Here and not in the header, because the unique_ptr needs the complete Rules to delete it.
TemplateSources::~TemplateSources() = default;

const Node* TemplateSources::Find(const std::string& path) {
    // The path is entered before it is looked up, so a failure is remembered and the file is not
    // read again. Entries of a std::map stay in place, so returned pointers survive later calls.
    auto [entry, isNew] = sources_.try_emplace(path);
    std::optional<Node>& source = entry->second;
    if (isNew) {
        bool isSound = ReportingMistakes([&] {
            std::optional<Node> file = Package::ReadContent("templates/" + path + ".yaml");
            // A file that holds a list or a single text counts as damaged; an empty one passes as
            // an empty template.
            if (file) file->AsMap();
            source = file ? file : Apply(rules_->families, path);
        });
        // Keeps "there but unreadable" apart from "not there", as both leave no source.
        if (!isSound) damaged_.insert(path);
    }
    return source ? &*source : nullptr;
}

Node TemplateSources::Missing() {
    const Node* source = Find("Models/Missing");
    // Without a usable Models/Missing there is still a node, an empty one.
    return source ? Expand(*source) : Node();
}

// Takes the source by value, since the one kept by Find has to stay as written.
Node TemplateSources::Expand(Node source, Parameters arguments) {
    if (std::optional<Node> defaults = Take(source, "params")) {
        ReportingMistakes([&] {
            // Does not overwrite, so a given argument wins over the default.
            for (const Node& entry : defaults->AsMap()) arguments.try_emplace(entry.key, entry);
        });
    }
    // Before the base is expanded, so that `with: {color: $color}` hands this template's value on
    // to its base.
    if (!arguments.empty()) Substitute(source, arguments);
    return ExpandObject(std::move(source));
}

Node TemplateSources::ExpandObject(Node object) {
    if (Node* children = object.Find("children")) ExpandChildren(*children);
    // After the children are expanded, so guests arrive complete, but before the merge, since
    // their hosts may exist only in the base.
    std::vector<Node> guests = TakeGuests(object);
    Node expanded = OntoBase(std::move(object));
    for (Node& guest : guests) ReportingMistakes([&] { Lodge(expanded, std::move(guest)); });
    return expanded;
}

Node TemplateSources::OntoBase(Node object) {
    // "base" and "with" are used up here; left inside, they would look like properties of the
    // object.
    std::optional<Node> base = Take(object, "base");
    std::optional<Node> with = Take(object, "with");
    if (!base) {
        if (with) with->Report("'with' needs a 'base'");
        return object;
    }

    Node expanded;
    // When the base fails, the object's own entries are still shown.
    if (!ReportingMistakes([&] { expanded = ExpandBase(*base, with ? &*with : nullptr); })) return object;
    // The base's name is not inherited; one written in the object still comes in with the merge.
    Take(expanded, "name");
    Merge(expanded, object);
    // The merge of two maps leaves the key of the base's root.
    expanded.key = object.key;
    return expanded;
}

Node TemplateSources::ExpandBase(const Node& base, const Node* with) {
    const std::string& path = base.AsText();
    // A rule that matches its own base would make up longer and longer paths.
    bool isCircle = std::ranges::count(bases_, path) > 0 || bases_.size() > MostBases;
    if (isCircle) base.Fail(fmt::format("'{:.80}' builds on itself", path));
    const Node* source = Find(path);
    if (!source && IsDamaged(path)) return Missing();
    if (!source) base.Fail(fmt::format("there is no template '{}'", path));

    Parameters arguments;
    if (with) {
        AddArguments(arguments, *with);
        ReportUnknownParameters(*with, *source, path);
    }
    // On the list only while it is being expanded, children included. Two siblings may share a
    // base, but an object within a template may not build on that template.
    bases_.push_back(path);
    Node expanded = Expand(*source, std::move(arguments));
    bases_.pop_back();
    return expanded;
}

void TemplateSources::ExpandChildren(Node& children) {
    std::vector<Node> expanded;
    ReportingMistakes([&] { children.AsMap(); });
    for (Node& child : children.items) {
        // A child that fails is left out of the result; its siblings stay.
        ReportingMistakes([&] {
            child.AsMap();
            std::optional<Node> each = Take(child, "each");
            if (!each) return AddRow(expanded, ExpandObject(child));
            // Two entries under "Wheel" give "Wheel#1" and "Wheel#2", each the child with that
            // entry merged over it. An empty list gives no object.
            for (int number = 1; const Node& changes : each->AsList()) {
                changes.AsMap();
                Node copy = child;
                Merge(copy, changes);
                copy.key = fmt::format("{}#{}", child.key, number++);
                AddRow(expanded, ExpandObject(std::move(copy)));
            }
        });
    }
    children.items = std::move(expanded);
}

// Written in place, as the path of a file of parameters, or as a list of both; later ones win.
void TemplateSources::AddArguments(Parameters& arguments, const Node& with) {
    if (with.isList()) {
        for (const Node& item : with.items) AddArguments(arguments, item);
        return;
    }
    const Node* map = &with;
    if (with.isText()) {
        const Node* file = Find(with.text);
        map = file ? file->Find("params") : nullptr;
        if (!map) with.Fail(fmt::format("there is no template '{}' with 'params'", with.text));
    }
    // Overwrites, which makes later ones win.
    for (const Node& entry : map->AsMap()) arguments[entry.key] = entry;
}

}  // namespace engine
