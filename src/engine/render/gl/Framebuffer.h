// What is drawn into: colour and depth of one size, with several samples a pixel for smooth edges.
#pragma once

#include "engine/math/Shapes.h"
#include "engine/render/Image.h"

namespace engine::gl {

class Shaders;

class Framebuffer {
public:
    explicit Framebuffer(glm::ivec2 size);
    ~Framebuffer();
    Framebuffer(const Framebuffer&) = delete;
    Framebuffer& operator=(const Framebuffer&) = delete;

    glm::ivec2 size() const { return size_; }

    /// Makes it the target. What it holds is left over, or anything at all when it is new.
    void Begin();
    /// Stretched to fill that part of it.
    void CopyToWindow(Rect place, Shaders& shaders);
    Image Read(Shaders& shaders);

private:
    void ResolveInto(unsigned target, Rect place, Shaders& shaders);

    glm::ivec2 size_;
    unsigned name_ = 0;
    unsigned colors_ = 0;  // a texture
    unsigned depths_ = 0;
    unsigned emptyLayout_ = 0;
};

}  // namespace engine::gl
