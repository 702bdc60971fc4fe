/*
 * Turns meshes, textures and the frame's poses and quads into OpenGL objects and draws from them.
 * A frame's poses and quads are handed over first, and the draw calls then pick ranges out of them
 * by index. Mesh and texture copies are kept in maps by id, each with a reference to its original.
 * When that reference is null, because the original has gone or a scene change cleared it,
 * FreeUnused deletes the driver's objects. The context must be current from the constructor on.
 */
#include "engine/render/gl/Uploads.h"

#include "engine/object/Scene.h"
#include "engine/render/gl/Shaders.h"

#include <epoxy/gl.h>
#include <stb_image_resize.h>

namespace engine::gl {
namespace {

// The bound layout records this together with the buffer bound to GL_ARRAY_BUFFER, so both must be
// bound beforehand. Types other than float are normalised: a byte of 255 reaches the shader as
// 1.0.
void Point(int attribute, int count, GLenum type, size_t stride, size_t offset) {
    glEnableVertexAttribArray(attribute);
    glVertexAttribPointer(attribute, count, type, type != GL_FLOAT, GLsizei(stride), reinterpret_cast<void*>(offset));
}

// Makes and binds a layout with a buffer of vertices and one of indices.
void BeginLayout(GLuint& layout, GLuint (&buffers)[2]) {
    glGenVertexArrays(1, &layout);
    // The layout comes first because it remembers the index buffer's binding. It does not remember
    // that of GL_ARRAY_BUFFER, which Point picks up.
    glBindVertexArray(layout);
    glGenBuffers(2, buffers);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
}

template <class Items>
void Fill(GLenum target, const Items& items, GLenum usage) {
    glBufferData(target, std::span(items).size_bytes(), items.data(), usage);
}

// So that the colour of what cannot be seen does not bleed into the edges.
Image Premultiplied(Image image) {
    for (Pixel& pixel : image.pixels()) {
        if (pixel.a == 255 || pixel == Pixel{}) continue;
        // Adding 127 rounds to the nearest: 200 at alpha 127 gives 25527 / 255 = 100, where plain
        // division would give 99.
        for (std::uint8_t* channel : {&pixel.r, &pixel.g, &pixel.b}) *channel = (*channel * pixel.a + 127) / 255;
    }
    return image;
}

// The driver could do this, but a software one would first compile shaders for it.
Image Halved(const Image& image) {
    // Rounds down but stays at 1 or more, as OpenGL demands of each next level: 5x1 becomes 2x1.
    Image half(std::max(image.width() / 2, 1), std::max(image.height() / 2, 1));
    // The colours are premultiplied by now, so alpha is averaged like any other channel.
    stbir_resize_uint8_generic(&image.pixels()[0].r, image.width(), image.height(), 0, &half.pixels()[0].r,
                               half.width(), half.height(), 0, 4, STBIR_ALPHA_CHANNEL_NONE, 0, STBIR_EDGE_CLAMP,
                               STBIR_FILTER_BOX, STBIR_COLORSPACE_LINEAR, nullptr);
    return half;
}

void UploadAllLevels(Image image) {
    // Goes down to a single pixel, or the texture would be incomplete and could not be sampled
    // with mipmaps. 8x2 gives 4x1, 2x1 and 1x1.
    for (int level = 0;; ++level, image = Halved(image)) {
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, image.width(), image.height(), 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     image.pixels().data());
        if (image.pixels().size() == 1) break;
    }
}

// As the one channel, red.
void UploadAlpha(const Image& image) {
    std::vector<std::uint8_t> alpha(image.pixels().size());
    std::ranges::transform(image.pixels(), alpha.begin(), &Pixel::a);
    // Rows of single bytes follow one another without padding. With the default of 4, a row of 5
    // would be read as 8. RGBA rows are multiples of 4 anyway, so this can stay set.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, image.width(), image.height(), 0, GL_RED, GL_UNSIGNED_BYTE, alpha.data());
}

void Upload(const Image& image, bool holdsGlyphs) {
    holdsGlyphs ? UploadAlpha(image) : UploadAllLevels(Premultiplied(image));
    // Glyphs have level 0 alone, and a filter that uses mipmaps would make their texture
    // incomplete.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, holdsGlyphs ? GL_LINEAR : GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

}  // namespace

Uploads::Uploads() {
    glGenBuffers(1, &poses_);
    // The layout refers to the buffer by name, so SetQuads can replace the contents without
    // describing them again.
    BeginLayout(quadLayout_, quadBuffers_);
    Point(PositionAttribute, 3, GL_FLOAT, sizeof(FlatVertex), offsetof(FlatVertex, position));
    Point(UvAttribute, 2, GL_FLOAT, sizeof(FlatVertex), offsetof(FlatVertex, uv));
    Point(ColorAttribute, 4, GL_FLOAT, sizeof(FlatVertex), offsetof(FlatVertex, color));
}

void Uploads::SetPoses(std::span<const Mat4> poses) {
    glBindBuffer(GL_ARRAY_BUFFER, poses_);
    // Replaces the whole store, so pose numbers in DrawMesh count from the start of the latest
    // span.
    Fill(GL_ARRAY_BUFFER, poses, GL_STREAM_DRAW);
}

void Uploads::SetQuads(std::span<const Quad> quads) {
    glBindBuffer(GL_ARRAY_BUFFER, quadBuffers_[0]);
    Fill(GL_ARRAY_BUFFER, quads, GL_STREAM_DRAW);
    // The indices follow the same pattern for any quads, so they are rebuilt just when there are
    // too few.
    if (quads.size() <= indexedQuads_) return;

    // Room for twice as many makes rebuilding rare: 100 quads prepare for 200, and the next growth
    // comes at 201.
    indexedQuads_ = 2 * quads.size();
    std::vector<std::uint32_t> indices;
    for (std::uint32_t corner = 0; corner < 4 * indexedQuads_; corner += 4) {
        indices.insert(indices.end(), {corner, corner + 1, corner + 2, corner, corner + 2, corner + 3});
    }
    // Without this the indices would go into the index buffer of whichever layout was bound last,
    // perhaps a mesh's.
    glBindVertexArray(quadLayout_);
    Fill(GL_ELEMENT_ARRAY_BUFFER, indices, GL_STATIC_DRAW);
}

void Uploads::Bind(const Texture& texture, bool holdsGlyphs) {
    if (texture.width() * texture.height() == 0) return Bind(white_);
    TextureCopy& copy = textures_[texture.id()];
    if (!copy.name) glGenTextures(1, &copy.name);
    glBindTexture(GL_TEXTURE_2D, copy.name);
    // Must come before the early return, or a texture that never changes would count as not drawn.
    copy.wasDrawn = true;
    if (copy.revision == texture.revision()) return;

    copy.original = &texture;
    copy.revision = texture.revision();
    // The kind of content matters just here: binding the same revision with another flag keeps the
    // first format. The pixels are read before they are put away.
    Upload(texture.image(), holdsGlyphs);
    texture.PutPixelsAway();
}

void Uploads::DrawMesh(const Mesh& mesh, size_t firstPose, size_t count) {
    using Vertex = Mesh::Vertex;
    MeshCopy& copy = meshes_[mesh.id()];
    // Vertices and indices are copied once per mesh id; later changes to them are not looked for.
    if (!copy.layout) {
        copy.original = &mesh;
        BeginLayout(copy.layout, copy.buffers);
        Fill(GL_ARRAY_BUFFER, mesh.vertices(), GL_STATIC_DRAW);
        Fill(GL_ELEMENT_ARRAY_BUFFER, mesh.indices(), GL_STATIC_DRAW);
        Point(PositionAttribute, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, position));
        Point(UvAttribute, 2, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, uv));
        Point(ColorAttribute, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, color));
        Point(NormalAttribute, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, normal));
        // A pose column moves on once per instance, not once per vertex.
        for (int column = 0; column < 4; ++column) glVertexAttribDivisor(PoseAttribute + column, 1);
    }
    glBindVertexArray(copy.layout);
    glBindBuffer(GL_ARRAY_BUFFER, poses_);
    // The first pose differs between calls, so the pointers are set anew for each draw. With
    // matrices of 64 bytes, column 2 of pose 10 starts at 640 + 32 = 672.
    for (int column = 0; column < 4; ++column) {
        Point(PoseAttribute + column, 4, GL_FLOAT, sizeof(Mat4), firstPose * sizeof(Mat4) + column * sizeof(Vec4));
    }
    glDrawElementsInstanced(GL_TRIANGLES, GLsizei(mesh.indices().size()), GL_UNSIGNED_INT, nullptr, GLsizei(count));
}

void Uploads::DrawQuads(size_t first, size_t count) {
    glBindVertexArray(quadLayout_);
    // The indices are read from the start and the base vertex shifts them: quad 10 begins at
    // vertex 40.
    glDrawElementsBaseVertex(GL_TRIANGLES, GLsizei(6 * count), GL_UNSIGNED_INT, nullptr, GLint(4 * first));
}

void Uploads::FreeUnused() {
    // Goes before the erasing, so that what it lets go of is deleted in this same call.
    if (scene_ != Scene::Name()) ForgetLastScene();
    std::erase_if(meshes_, [](const auto& entry) {
        if (entry.second.original) return false;
        glDeleteVertexArrays(1, &entry.second.layout);
        glDeleteBuffers(2, entry.second.buffers);
        return true;
    });
    std::erase_if(textures_, [](const auto& entry) {
        if (entry.second.original) return false;
        glDeleteTextures(1, &entry.second.name);
        return true;
    });
}

// What one scene has not drawn, the next hardly will, and a large picture takes 4 MB.
void Uploads::ForgetLastScene() {
    scene_ = Scene::Name();
    for (auto& [id, copy] : textures_) {
        // Clears the mark as it reads it, so a texture must be bound again in the new scene to
        // outlast the next change.
        if (!std::exchange(copy.wasDrawn, false)) copy.original = nullptr;
    }
}

}  // namespace engine::gl
