// The driver's copies of meshes, textures and the frame's own geometry. A copy is made at first use and freed once its
// original has gone; what is left goes with the context.
#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"
#include "engine/render/View.h"

#include <unordered_map>

namespace engine::gl {

class Uploads {
public:
    Uploads();

    void SetPoses(std::span<const Mat4> poses);
    void SetQuads(std::span<const Quad> quads);

    /// An empty one is white. A picture may be shown small, and gets smaller copies too; glyphs need none.
    void Bind(const Texture& texture, bool holdsGlyphs = false);
    /// Once for each of these poses.
    void DrawMesh(const Mesh& mesh, size_t firstPose, size_t count);
    void DrawQuads(size_t first, size_t count);

    void FreeUnused();

private:
    void ForgetLastScene();

    struct MeshCopy {
        Ref<const Mesh> original;
        unsigned layout = 0;
        unsigned buffers[2] = {};
    };
    struct TextureCopy {
        Ref<const Texture> original;
        unsigned name = 0;
        int revision = -1;
        bool wasDrawn = true;  // in this scene
    };

    std::unordered_map<Id, MeshCopy> meshes_;
    std::unordered_map<Id, TextureCopy> textures_;
    std::string scene_;
    Texture white_{Image(1, 1, White)};

    unsigned poses_ = 0;
    unsigned quadLayout_ = 0;
    unsigned quadBuffers_[2] = {};
    size_t indexedQuads_ = 0;
};

}  // namespace engine::gl
