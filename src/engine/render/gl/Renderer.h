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

    /// Whether the processor does the drawing, for want of a graphics card.
    bool isSoftware() const { return isSoftware_; }

    /// Fills the window round `place`, which is in its pixels. With a `smoothSize` the frame is drawn that large, with
    /// several samples, and copied there; without, it goes straight into the window.
    void DrawToWindow(const std::vector<Ref<Camera>>& cameras, glm::ivec2 window, Rect place,
                      std::optional<glm::ivec2> smoothSize);
    Image Photograph(const std::vector<Ref<Camera>>& cameras, glm::ivec2 size);

private:
    /// One camera's share of a frame.
    struct Pass {
        Rect PixelsOf(Rect clip, float z) const;

        const Camera* camera;
        Rect viewport;  // pixels
        View view;
    };

    struct CommandRun;

    /// Draws into these pixels of the target from now on.
    static void Confine(Rect pixels);

    void Draw(const std::vector<Ref<Camera>>& cameras, Rect place);
    std::span<Pass> Gather(const std::vector<Ref<Camera>>& cameras, Rect place);
    void DrawPass(Pass& pass);
    void DrawSky(const Pass& pass);
    void DrawModels(const View::Models& models, const Pass& pass);
    void DrawQuads(const Canvas::Batch& batch, const Pass& pass);
    void UseLight(const Pass& pass);
    void RunCommands(const Pass& pass);

    bool isSoftware_;
    Shaders shaders_;
    Uploads uploads_;
    std::shared_ptr<Mesh> sky_;
    std::optional<Framebuffer> screen_;
    std::vector<Pass> passes_;  // kept for their memory
};

}  // namespace engine::gl
