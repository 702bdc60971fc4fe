/*
 * Turns YAML text into a tree of nodes that owns its strings and no longer needs the parser.
 * libyaml loads the whole document first; its numbered nodes are then converted recursively, and
 * an alias is copied out in full at each place that uses it. Readers ask a node for the shape they
 * expect, and a mismatch throws a ContentError that begins with file and line. ReportingMistakes
 * catches it and passes it to the session's set of told mistakes, which lets each distinct text
 * into the log once.
 */
#include "engine/assets/Node.h"

#include "engine/base/Log.h"
#include "engine/base/Session.h"
#include "engine/base/Text.h"

#include <yaml.h>

#include <algorithm>
#include <cmath>
#include <set>

namespace engine {
namespace {

constexpr int MaxDepth = 100;      // an alias can contain itself
constexpr int MaxNodes = 1 << 20;  // and a few aliases of aliases would fill the memory

class Document {
public:
    Document(std::string_view yaml, std::string file) : file_(std::make_shared<const std::string>(std::move(file))) {
        yaml_parser_t parser;
        yaml_parser_initialize(&parser);
        // An empty view may hold a null pointer, which libyaml asserts against.
        const char* text = yaml.empty() ? "" : yaml.data();
        yaml_parser_set_input_string(&parser, reinterpret_cast<const unsigned char*>(text), yaml.size());
        bool loaded = yaml_parser_load(&parser, &document_);
        // The problem and its mark are taken out before yaml_parser_delete, which wipes the
        // struct.
        std::string problem = parser.problem ? parser.problem : "cannot be read";
        Node place = NodeAt(parser.problem_mark);
        yaml_parser_delete(&parser);
        if (!loaded) place.Fail(problem);
    }
    Document(const Document&) = delete;
    ~Document() { yaml_document_delete(&document_); }

    Node Root() { return yaml_document_get_root_node(&document_) ? Convert(1, 0) : NodeAt({}); }

private:
    Node NodeAt(yaml_mark_t mark) const { return {.file = file_, .line = static_cast<int>(mark.line) + 1}; }

    Node Convert(int index, int depth) {
        const yaml_node_t& source = *yaml_document_get_node(&document_, index);
        Node node = NodeAt(source.start_mark);
        if (depth > MaxDepth) node.Fail("nested too deeply");
        // Counted over the whole document: an alias used ten times costs its subtree ten times.
        if (++nodes_ > MaxNodes) node.Fail("its aliases repeat too much");

        if (source.type == YAML_SCALAR_NODE) {
            node.text.assign(reinterpret_cast<const char*>(source.data.scalar.value), source.data.scalar.length);
            // `key:` is empty, while `key: ""` is a text of length 0.
            bool isBlank = node.text.empty() && source.data.scalar.style == YAML_PLAIN_SCALAR_STYLE;
            node.kind = isBlank ? Node::Kind::empty : Node::Kind::text;
        } else if (source.type == YAML_SEQUENCE_NODE) {
            node.kind = Node::Kind::list;
            const auto& items = source.data.sequence.items;
            for (auto* item = items.start; item != items.top; ++item) node.items.push_back(Convert(*item, depth + 1));
        } else {
            node.kind = Node::Kind::map;
            const auto& pairs = source.data.mapping.pairs;
            for (auto* pair = pairs.start; pair != pairs.top; ++pair) AddEntry(node, *pair, depth + 1);
        }
        return node;
    }

    void AddEntry(Node& map, yaml_node_pair_t pair, int depth) {
        Node key = Convert(pair.key, depth);
        if (map.Find(key.AsText())) key.Fail(fmt::format("'{}' is written twice", key.text));
        Node& entry = map.items.emplace_back(Convert(pair.value, depth));
        entry.key = key.text;
        // An aliased value would otherwise point at its anchor, and a nested one at the line below
        // its name.
        entry.line = key.line;
    }

    std::shared_ptr<const std::string> file_;
    yaml_document_t document_;
    int nodes_ = 0;
};

// A template that others build on would tell its mistake once for each of them.
struct ToldMistakes : std::set<std::string> {};

}  // namespace

Node Node::Parse(std::string_view yaml, std::string file) {
    return Document(yaml, std::move(file)).Root();
}

const Node* Node::Find(std::string_view entryKey) const {
    // Items of a list have an empty key, hence the isMap() test: a search for "" must not give the
    // first of them.
    auto found = std::ranges::find(items, entryKey, &Node::key);
    return isMap() && found != items.end() ? &*found : nullptr;
}

Node* Node::Find(std::string_view entryKey) {
    return const_cast<Node*>(std::as_const(*this).Find(entryKey));
}

const std::string& Node::AsText() const {
    if (isList() || isMap()) Fail("a single value was expected");
    return text;
}

std::int64_t Node::AsInteger() const {
    if (auto number = ParseInt64(AsText())) return *number;
    Fail(fmt::format("'{}' is not a whole number", text));
}

double Node::AsNumber() const {
    // Numbers end up as floats in places, so 1e39, finite as a double but infinite as a float, is
    // refused.
    if (auto number = ParseDouble(AsText()); number && std::isfinite(static_cast<float>(*number))) return *number;
    Fail(fmt::format("'{}' is not a number", text));
}

bool Node::AsFlag() const {
    // An empty node fails here too, since its text is neither word.
    if (AsText() != "true" && text != "false") Fail(fmt::format("'{}' is neither true nor false", text));
    return text == "true";
}

const std::vector<Node>& Node::AsList() const {
    if (isText() || isMap()) Fail("a list was expected");
    return items;
}

const std::vector<Node>& Node::AsMap() const {
    if (isText() || isList()) Fail("'name: value' pairs were expected");
    return items;
}

Value Node::AsValue() const {
    if (isList()) {
        List list;
        for (const Node& item : items) list.Add(item.AsValue());
        return list;
    }
    if (isMap()) {
        Dict dict;
        for (const Node& entry : items) dict.Set(entry.key, entry.AsValue());
        return dict;
    }
    // An empty node becomes a default Value, not an empty text.
    return isText() ? Value(text) : Value();
}

void Node::Fail(std::string_view reason) const {
    throw ContentError(fmt::format("{}:{}: {}", file ? *file : "?", line, reason));
}

void Node::Report(std::string_view reason) const {
    // Thrown and caught at once, so that it takes the same way to the log as any other mistake.
    ReportingMistakes([&] { Fail(reason); });
}

void internal::ReportMistake(const ContentError& mistake) {
    if (PerSession<ToldMistakes>().insert(mistake.what()).second) Log::Write(Log::Level::error, mistake.what());
}

}  // namespace engine
