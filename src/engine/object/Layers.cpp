/*
 * Turns the layer names and numbers of content files into indexes and bit masks. The names are
 * read from the settings once per session, at the first lookup.
 */
#include "engine/object/Layers.h"

#include "engine/assets/Settings.h"
#include "engine/base/Session.h"

#include <map>
#include <string>

namespace engine {
namespace {

struct LayerNames {
    LayerNames() { ReadSettings("Layers", indexes); }

    std::map<std::string, int> indexes;
};

}  // namespace

int Layers::Index(std::string_view name) {
    const auto& indexes = PerSession<LayerNames>().indexes;
    auto found = indexes.find(std::string(name));
    return found == indexes.end() ? -1 : found->second;
}

int Layers::Read(const Node& node) {
    // A number wins over a name. An unknown name becomes -1 and fails the range check below.
    int layer = ParseInt(node.AsText()).value_or(Index(node.text));
    if (layer < 0 || layer > 31) node.Fail(fmt::format("there is no layer '{}'", node.text));
    return layer;
}

void LayerSet::ReadFrom(const Node& node, const Reading&) {
    const Node* except = node.Find("except");
    LayerMask listed = 0;
    for (const Node& item : (except ? *except : node).AsList()) listed |= Layers::Mask(Layers::Read(item));
    // With `{except: [UI]}` the list is bit 8, 0x100, and the mask becomes 0xFFFFFEFF.
    mask = except ? ~listed : listed;
}

}  // namespace engine
