#include "engine/render/gl/Framebuffer.h"

#include <epoxy/gl.h>

namespace engine::gl {
namespace {

constexpr int Samples = 4;  // in software this takes a frame about twice as long as one sample does

void Attach(GLuint storage, GLenum place, GLenum format, int samples, glm::ivec2 size) {
    glBindRenderbuffer(GL_RENDERBUFFER, storage);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, storage);
}

void Copy(GLuint from, GLuint to, glm::ivec2 size) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

}  // namespace

Framebuffer::Framebuffer(glm::ivec2 size) : size_(size) {
    glGenRenderbuffers(3, storage_);
    glGenFramebuffers(1, &sampled_);
    glBindFramebuffer(GL_FRAMEBUFFER, sampled_);
    Attach(storage_[0], GL_COLOR_ATTACHMENT0, GL_RGBA8, Samples, size);
    Attach(storage_[1], GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, Samples, size);
    glGenFramebuffers(1, &resolved_);
    glBindFramebuffer(GL_FRAMEBUFFER, resolved_);
    Attach(storage_[2], GL_COLOR_ATTACHMENT0, GL_RGBA8, 0, size);
}

Framebuffer::~Framebuffer() {
    glDeleteFramebuffers(1, &sampled_);
    glDeleteFramebuffers(1, &resolved_);
    glDeleteRenderbuffers(3, storage_);
}

void Framebuffer::Begin() {
    glBindFramebuffer(GL_FRAMEBUFFER, sampled_);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Framebuffer::CopyToWindow() {
    Resolve();
    Copy(resolved_, 0, size_);
}

Image Framebuffer::Read() {
    Resolve();
    Image image(size_.x, size_.y);
    glBindFramebuffer(GL_FRAMEBUFFER, resolved_);
    glReadPixels(0, 0, size_.x, size_.y, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels().data());
    for (Pixel& pixel : image.pixels()) {
        if (pixel.a == 0 || pixel.a == 255) continue;
        pixel = Pixel::From((pixel.color() * (255.f / pixel.a)).WithAlpha(pixel.a / 255.f));
    }
    return image;
}

void Framebuffer::Resolve() {
    Copy(sampled_, resolved_, size_);
}

}  // namespace engine::gl
