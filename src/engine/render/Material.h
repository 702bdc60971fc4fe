// How a mesh is drawn. Renderers share materials through `shared_ptr`; a plain copy is a clone.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Ref.h"
#include "engine/math/Color.h"

#include <memory>
#include <optional>
#include <string>

namespace engine {

struct Node;
struct Reading;
class Texture;

struct Shader {
    NESTED_NAMED_ENUM(Look, lit, unlit,
                      grey,    // lit, without its colours
                      white,   // lit; the material's alpha says how far it is washed out to white
                      moonlit  // lit, and pale, for the eye sees few colours by night
    );

    /// By the name of a look, or by a name that content/settings/Shaders.yaml gives to one.
    static std::optional<Shader> Find(const std::string& name);
    void ReadFrom(const Node& node, const Reading&);

    std::string name = "lit";
    Look look = Look::lit;
};

struct Material : Tracked {
    /// White and lit: the mesh in its own colours.
    static std::shared_ptr<Material> Default();
    /// From a map of its fields. All copies of a template share the material.
    static std::shared_ptr<Material> FromNode(const Node& node);

    float opacity() const { return shader.look == Shader::Look::white ? 1 : color.a; }

    static void Describe(auto& d) {
        d.Field("name", &Material::name);
        d.Field("shader", &Material::shader);
        d.Field("color", &Material::color);
        d.Field("texture", &Material::texture);
        d.Field("renderQueue", &Material::renderQueue);
    }

    std::string name = "Default";
    Shader shader;
    Color color;  // times the colours of mesh and texture
    std::shared_ptr<Texture> texture;
    std::optional<int> renderQueue;  // unless set, solid or see-through as the colours say
};

}  // namespace engine
