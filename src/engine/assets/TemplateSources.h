// Finds the text of a template, in a file or in a family's rule, and works `base`, `params`, `with` and `each` out of
// it. What is left is a plain tree of objects for `Templates` to build.
#pragma once

#include "engine/assets/Node.h"

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace engine {

class TemplateSources {
public:
    TemplateSources();
    ~TemplateSources();

    /// As it was written. Null when there is neither a readable file nor a family.
    const Node* Find(const std::string& path);
    bool IsDamaged(const std::string& path) const { return damaged_.contains(path); }

    Node Expand(const Node& source) { return Expand(source, {}); }
    /// Shown in place of a template that is missing or damaged.
    Node Missing();

private:
    using Parameters = std::map<std::string, Node, std::less<>>;
    struct Rules;

    Node Expand(Node source, Parameters arguments);
    Node ExpandObject(Node object);
    Node OntoBase(Node object);
    Node ExpandBase(const Node& base, const Node* with);
    void ExpandChildren(Node& children);
    void AddArguments(Parameters& arguments, const Node& with);

    std::unique_ptr<Rules> rules_;
    std::map<std::string, std::optional<Node>> sources_;
    std::set<std::string> damaged_;
    std::vector<std::string> bases_;  // those being expanded, outermost first
};

}  // namespace engine
