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

}  // namespace engine
