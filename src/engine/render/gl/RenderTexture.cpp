/*
 * Makes a colour texture and a depth buffer of one size, with a framebuffer round them, and draws
 * the texture with whatever program the caller has set. A size below 1 is raised to 1.
 */
#include "engine/render/gl/RenderTexture.h"

#include <epoxy/gl.h>

namespace engine::gl {

RenderTexture::RenderTexture(glm::ivec2 size) : size_(glm::max(size, 1)) {
    glGenTextures(1, &colors_);
    glBindTexture(GL_TEXTURE_2D, colors_);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size_.x, size_.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    // The default filter for shrinking wants mipmaps; with the one level there is, the texture
    // would be incomplete.
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_NEAREST);
    for (GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);

    glGenRenderbuffers(1, &depths_);
    glBindRenderbuffer(GL_RENDERBUFFER, depths_);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, size_.x, size_.y);

    // Textures may be made in the middle of a pass, so the target in use is noted and bound again
    // below.
    const GLuint before = CurrentTarget();
    glGenFramebuffers(1, &framebuffer_);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
    glFramebufferTexture(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, colors_, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depths_);
    glBindFramebuffer(GL_FRAMEBUFFER, before);
    glGenVertexArrays(1, &emptyLayout_);
}

RenderTexture::~RenderTexture() {
    glDeleteFramebuffers(1, &framebuffer_);
    glDeleteTextures(1, &colors_);
    glDeleteRenderbuffers(1, &depths_);
    glDeleteVertexArrays(1, &emptyLayout_);
}

void RenderTexture::Draw() const {
    glBindTexture(GL_TEXTURE_2D, colors_);
    // Empty, as the three corners need no vertex data; the core profile still wants one bound.
    glBindVertexArray(emptyLayout_);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

unsigned CurrentTarget() {
    GLint target = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &target);
    return target;
}

}  // namespace engine::gl
