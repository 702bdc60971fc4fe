// A texture that is drawn into and then read, pixel for pixel: what a command list works with.
#pragma once

#include "engine/math/Math.h"

namespace engine::gl {

class RenderTexture {
public:
    /// Leaves the target as it was.
    explicit RenderTexture(glm::ivec2 size);
    ~RenderTexture();
    RenderTexture(const RenderTexture&) = delete;
    RenderTexture& operator=(const RenderTexture&) = delete;

    glm::ivec2 size() const { return size_; }
    unsigned framebuffer() const { return framebuffer_; }

    /// Over the whole viewport, with the program in use.
    void Draw() const;

private:
    glm::ivec2 size_;
    unsigned framebuffer_ = 0;
    unsigned colors_ = 0;
    unsigned depths_ = 0;
    unsigned emptyLayout_ = 0;
};

/// The framebuffer that is being drawn into.
unsigned CurrentTarget();

}  // namespace engine::gl
