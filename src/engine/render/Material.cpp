/*
 * Looks up shaders by name and makes materials from nodes. The table of names and the default
 * material are kept per session.
 */
#include "engine/render/Material.h"

#include "engine/assets/Settings.h"
#include "engine/render/Texture.h"

namespace engine {
namespace {

struct ShaderNames : std::map<std::string, Shader::Look> {
    ShaderNames() {
        // The looks' own names go in first, and the settings are read on top of them.
        for (const auto& [name, look] : EnumMembers<Shader::Look>()) emplace(name, Shader::Look(look));
        ReadSettings<map>("Shaders", *this);
    }
};

struct DefaultMaterial {
    std::shared_ptr<Material> material = std::make_shared<Material>();
};

}  // namespace

std::optional<Shader> Shader::Find(const std::string& name) {
    const ShaderNames& names = PerSession<ShaderNames>();
    auto found = names.find(name);
    return found == names.end() ? std::nullopt : std::optional(Shader{name, found->second});
}

void Shader::ReadFrom(const Node& node, const Reading&) {
    std::optional<Shader> found = Find(node.AsText());
    // The next line uses the result unchecked, so this relies on Fail not returning.
    if (!found) node.Fail(fmt::format("there is no shader '{}'", node.text));
    *this = *found;
}

// Everyone gets the same object, so a change to it shows wherever it is used.
std::shared_ptr<Material> Material::Default() {
    return PerSession<DefaultMaterial>().material;
}

std::shared_ptr<Material> Material::FromNode(const Node& node) {
    auto material = std::make_shared<Material>();
    ReadRecord(*material, node);
    return material;
}

}  // namespace engine
