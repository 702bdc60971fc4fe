// What is drawn into: colour and depth of one size, with several samples a pixel for smooth edges.
#pragma once

#include "engine/render/Image.h"

namespace engine::gl {

class Framebuffer {
public:
    explicit Framebuffer(glm::ivec2 size);
    ~Framebuffer();
    Framebuffer(const Framebuffer&) = delete;
    Framebuffer& operator=(const Framebuffer&) = delete;

    glm::ivec2 size() const { return size_; }

    /// Makes it the target, and empty.
    void Begin();
    void CopyToWindow();
    Image Read();

private:
    void Resolve();

    glm::ivec2 size_;
    unsigned sampled_ = 0;
    unsigned resolved_ = 0;
    unsigned storage_[3] = {};
};

}  // namespace engine::gl
