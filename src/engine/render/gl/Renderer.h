// Draws what cameras see with OpenGL 3.3. It needs a current context for all of its life.
#pragma once

#include "engine/render/View.h"
#include "engine/render/gl/Framebuffer.h"
#include "engine/render/gl/Shaders.h"
#include "engine/render/gl/Uploads.h"

namespace engine::gl {

class Renderer {
public:
    Renderer();

    void DrawToWindow(const std::vector<Ref<Camera>>& cameras, glm::ivec2 size);
    Image Photograph(const std::vector<Ref<Camera>>& cameras, glm::ivec2 size);

private:
    void Draw(const std::vector<Ref<Camera>>& cameras, Framebuffer& target);
    void DrawView(const Camera& camera);
    void DrawSky(const Camera& camera);
    void DrawModels(const View::Models& models, const Camera& camera);
    void DrawQuads(const Canvas::Batch& batch);
    void UseLight(const Camera& camera);
    Rect PixelsOf(Rect clip, float z) const;

    Shaders shaders_;
    Uploads uploads_;
    std::shared_ptr<Mesh> sky_;
    std::optional<Framebuffer> screen_;

    View view_;
    Rect viewport_;  // pixels
};

}  // namespace engine::gl
