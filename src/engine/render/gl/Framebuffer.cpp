/*
 * Holds a multisampled colour texture and depth buffer to draw into, and turns them into plain
 * pixels for a window or an image. `Begin` makes it the target; after the drawing, `CopyToWindow`
 * or `Read` runs the resolve shader over the samples. Both leave another target bound, so `Begin`
 * has to be called again before drawing more.
 */
#include "engine/render/gl/Framebuffer.h"

#include "engine/render/gl/Shaders.h"

#include <epoxy/gl.h>

namespace engine::gl {
namespace {

// Leaves the new framebuffer bound, which is what `AttachStorage` attaches to.
GLuint BeginFramebuffer() {
    GLuint name = 0;
    glGenFramebuffers(1, &name);
    glBindFramebuffer(GL_FRAMEBUFFER, name);
    return name;
}

GLuint AttachStorage(GLenum place, GLenum format, int samples, glm::ivec2 size) {
    GLuint storage = 0;
    glGenRenderbuffers(1, &storage);
    glBindRenderbuffer(GL_RENDERBUFFER, storage);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, storage);
    return storage;
}

}  // namespace

Framebuffer::Framebuffer(glm::ivec2 size) : size_(size), name_(BeginFramebuffer()) {
    glGenTextures(1, &colors_);
    glBindTexture(GL_TEXTURE_2D_MULTISAMPLE, colors_);
    glTexImage2DMultisample(GL_TEXTURE_2D_MULTISAMPLE, Samples, GL_RGBA8, size.x, size.y, true);
    glFramebufferTexture(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, colors_, 0);
    // As fine as 24 bits and as large, but a software driver need not convert every sample.
    depths_ = AttachStorage(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT32F, Samples, size);
    glGenVertexArrays(1, &emptyLayout_);
}

Framebuffer::~Framebuffer() {
    glDeleteFramebuffers(1, &name_);
    glDeleteTextures(1, &colors_);
    glDeleteRenderbuffers(1, &depths_);
    glDeleteVertexArrays(1, &emptyLayout_);
}

void Framebuffer::Begin() {
    glBindFramebuffer(GL_FRAMEBUFFER, name_);
}

void Framebuffer::CopyToWindow(Rect place, Shaders& shaders) {
    ResolveInto(0, place, shaders);
}

Image Framebuffer::Read(Shaders& shaders) {
    Image image(size_.x, size_.y);
    // Pixels cannot be read straight from a multisampled framebuffer, so the picture is first
    // resolved into one with 0 samples.
    GLuint print = BeginFramebuffer();
    GLuint storage = AttachStorage(GL_COLOR_ATTACHMENT0, GL_RGBA8, 0, size_);
    ResolveInto(print, Rect::Between({}, size_), shaders);
    glReadPixels(0, 0, size_.x, size_.y, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels().data());
    // Deleting the bound framebuffer makes the window's the target.
    glDeleteFramebuffers(1, &print);
    glDeleteRenderbuffers(1, &storage);

    for (Pixel& pixel : image.pixels()) {
        // The colours were drawn with alpha multiplied in; this divides it out again. A red of 40
        // at alpha 102 becomes 40 * 2.5 = 100. Alpha 0 would divide by zero, and 255 changes
        // nothing.
        if (pixel.a == 0 || pixel.a == 255) continue;
        pixel = Pixel::From((pixel.color() * (255.f / pixel.a)).WithAlpha(pixel.a / 255.f));
    }
    return image;
}

// `glBlitFramebuffer` could do this, but needs a second copy to reach a window, and a software driver compiles its
// shaders for both anew at every start, which takes 80 ms. Ours it keeps on disk.
void Framebuffer::ResolveInto(unsigned target, Rect place, Shaders& shaders) {
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glViewport(GLint(place.x), GLint(place.y), GLsizei(place.width), GLsizei(place.height));
    // Left on by earlier drawing, any of these could blend, cut or drop the copy.
    for (GLenum feature : {GL_BLEND, GL_CULL_FACE, GL_DEPTH_TEST, GL_SCISSOR_TEST}) glDisable(feature);
    shaders.Use(Shaders::Program::resolve);
    shaders.Set("size", Vec4(size_, 0, 0));
    glBindTexture(GL_TEXTURE_2D_MULTISAMPLE, colors_);
    // There are no vertex data, but the core profile draws only with some vertex array bound.
    glBindVertexArray(emptyLayout_);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

}  // namespace engine::gl
