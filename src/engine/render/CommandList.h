// Further drawing that a camera does in every picture, for as long as the list lives: models into a texture of their
// own, and that texture over the picture.
#pragma once

#include "engine/render/Camera.h"

#include <memory>
#include <string>
#include <variant>

namespace engine {

struct Material;
struct Node;
class MeshRenderer;

enum class CameraEvent { afterSeeThrough = 17 };

/// Lets nothing of a texture through but a line round all that is not black in it.
struct RimMaterial {
    static std::shared_ptr<RimMaterial> FromNode(const Node& node);

    static void Describe(auto& d) {
        d.Field("color", &RimMaterial::color);
        d.Field("width", &RimMaterial::width);
    }

    Color color;
    float width = 0.005f;  // a share of the picture's height
};

class CommandList : public Tracked {
public:
    /// With depths, and not smoothed. It holds anything at all until it is cleared.
    struct GetTexture {
        std::string name;
        glm::ivec2 size;
    };
    struct ReleaseTexture {
        std::string name;
    };
    struct SetTarget {
        std::string texture;  // empty for the camera's own picture
    };
    /// The depths too.
    struct Clear {
        Color color;
    };
    /// As the camera would see it, on whatever layer it is.
    struct Draw {
        Ref<MeshRenderer> renderer;
        std::shared_ptr<Material> material;
    };
    /// Stretched over the whole target.
    struct Copy {
        std::string texture;
        std::shared_ptr<RimMaterial> through;  // none copies it as it is
    };
    using Command = std::variant<GetTexture, ReleaseTexture, SetTarget, Clear, Draw, Copy>;

    CommandList(std::string name, Ref<Camera> camera, CameraEvent event);
    CommandList(const CommandList&) = delete;

    /// Oldest first.
    static std::vector<const CommandList*> Of(const Camera& camera, CameraEvent event);

    std::string name;
    std::vector<Command> commands;

private:
    Ref<Camera> camera_;
    CameraEvent event_;
};

}  // namespace engine
