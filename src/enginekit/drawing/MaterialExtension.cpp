#include "enginekit/drawing/MaterialExtension.h"

namespace Zelkin::MaterialExtension {

std::shared_ptr<engine::Material> CloneWithShader(const engine::Material& m, const std::string& shaderName) {
    std::optional<engine::Shader> shader = engine::Shader::Find(shaderName);
    if (!shader) throw std::out_of_range(fmt::format("there is no shader '{}'", shaderName));
    auto clone = std::make_shared<engine::Material>(m);
    clone->name += "_Clone";
    clone->shader = *shader;
    return clone;
}

}  // namespace Zelkin::MaterialExtension
