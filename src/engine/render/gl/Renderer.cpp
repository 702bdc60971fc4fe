#include "engine/render/gl/Renderer.h"

#include "engine/object/Object.h"
#include "engine/render/Camera.h"
#include "engine/render/GlyphAtlas.h"
#include "engine/render/Light.h"
#include "engine/render/Material.h"
#include "engine/render/Solid.h"

#include <epoxy/gl.h>

namespace engine::gl {
namespace {

using Program = Shaders::Program;

// For `glViewport` and `glScissor`.
void SetPixels(void (*set)(GLint, GLint, GLsizei, GLsizei), Rect rect) {
    int x = RoundToInt(rect.x), y = RoundToInt(rect.y);
    set(x, y, std::max(RoundToInt(rect.max().x) - x, 0), std::max(RoundToInt(rect.max().y) - y, 0));
}

void Switch(GLenum feature, bool on) {
    on ? glEnable(feature) : glDisable(feature);
}

bool FillsThePicture(const Camera& camera) {
    return camera.clear != Camera::Clear::depth && camera.viewport == Rect{0, 0, 1, 1};
}

// Its product with a point of the world runs from 0 where the fog begins to 1 where it hides all.
Vec4 FogPlane(const Camera& camera) {
    const Atmosphere& air = Atmosphere::Get();
    if (!air.hasFog || camera.orthographic) return {};
    Vec3 sight = camera.object().forward();
    float start = glm::dot(sight, camera.object().position()) + air.fogStart;
    return Vec4(sight, -start) / std::max(air.fogEnd - air.fogStart, 1e-3f);
}

}  // namespace

Renderer::Renderer() : sky_(Mesh::Of({{.shape = Solid::Shape::quad, .size = Vec3(2), .position = Forward}})) {
    glDepthFunc(GL_LEQUAL);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Renderer::DrawToWindow(const std::vector<Ref<Camera>>& cameras, glm::ivec2 size) {
    if (!screen_ || screen_->size() != size) screen_.emplace(size);
    Draw(cameras, *screen_);
    screen_->CopyToWindow(shaders_);
}

Image Renderer::Photograph(const std::vector<Ref<Camera>>& cameras, glm::ivec2 size) {
    Framebuffer film(size);
    Draw(cameras, film);
    return film.Read(shaders_);
}

void Renderer::Draw(const std::vector<Ref<Camera>>& cameras, Framebuffer& target) {
    uploads_.FreeUnused();
    target.Begin();
    if (cameras.empty() || !FillsThePicture(*cameras.front())) {
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glEnable(GL_SCISSOR_TEST);
    for (const Ref<Camera>& camera : cameras) {
        Vec2 size = target.size();
        viewport_ = Rect::Between(camera->viewport.min() * size, camera->viewport.max() * size);
        if (viewport_.width >= 1 && viewport_.height >= 1) DrawView(*camera);
    }
    glDisable(GL_SCISSOR_TEST);
}

void Renderer::DrawView(const Camera& camera) {
    view_.Gather(camera, viewport_.width / viewport_.height);
    bool needsDepth = !view_.poses.empty();  // only models hide things, and the interface often has none
    view_.poses.emplace_back();              // the sky's
    uploads_.SetPoses(view_.poses);
    uploads_.SetQuads(view_.canvas.quads);

    SetPixels(glViewport, viewport_);
    SetPixels(glScissor, viewport_);
    Color fill = camera.background.WithAlpha(1) * camera.background.a;
    glClearColor(fill.r, fill.g, fill.b, fill.a);
    glDepthMask(true);
    Switch(GL_DEPTH_TEST, needsDepth);
    glClear((needsDepth ? GL_DEPTH_BUFFER_BIT : 0) | (camera.clear == Camera::Clear::color ? GL_COLOR_BUFFER_BIT : 0));

    for (const View::Models& models : view_.solid) DrawModels(models, camera);
    if (camera.clear == Camera::Clear::sky) DrawSky(camera);
    for (const auto& step : view_.blended) {
        auto* models = std::get_if<View::Models>(&step);
        models ? DrawModels(*models, camera) : DrawQuads(std::get<Canvas::Batch>(step));
    }
}

// An unlit wall at the far plane whose fog thickens upwards: the gradient costs no shader of its own.
void Renderer::DrawSky(const Camera& camera) {
    shaders_.Use(Program::model);
    shaders_.Set("worldToClip", Mat4());
    shaders_.Set("look", Vec4(1, 0, 0, 1));
    shaders_.Set("tint", camera.background.WithAlpha(1));
    shaders_.Set("fogColor", camera.skyColor.WithAlpha(1));
    shaders_.Set("fogPlane", Vec4(0, 0.5f, 0, 0.5f));
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    uploads_.DrawMesh(*sky_, view_.poses.size() - 1, 1);
}

void Renderer::DrawModels(const View::Models& models, const Camera& camera) {
    const Material& material = *models.material;
    shaders_.Use(material.texture ? Program::texturedModel : Program::model);
    if (material.texture) uploads_.Bind(material.texture.get());
    UseLight(camera);
    Shader::Look look = material.shader.look;
    shaders_.Set("look", Vec4(look == Shader::Look::unlit, look == Shader::Look::grey,
                              look == Shader::Look::white ? material.color.a : 0, models.isMirrored ? -1 : 1));

    Switch(GL_BLEND, models.isSeeThrough || material.texture);
    glEnable(GL_CULL_FACE);
    glFrontFace(models.isMirrored ? GL_CCW : GL_CW);
    // A mesh of glass hides nothing. A whole model that fades shows only its nearest skin: its depth goes first.
    glDepthMask(!models.mesh->isSeeThrough());
    if (models.isSeeThrough && !models.mesh->isSeeThrough()) {
        shaders_.Set("tint", Transparent);
        uploads_.DrawMesh(*models.mesh, models.first, models.count);
    }
    shaders_.Set("tint", material.color.WithAlpha(material.opacity()));
    uploads_.DrawMesh(*models.mesh, models.first, models.count);
}

void Renderer::DrawQuads(const Canvas::Batch& batch) {
    const Brush& brush = batch.brush;
    TextStyle text = brush.text.value_or(TextStyle{});
    shaders_.Use(Program::flat);
    shaders_.Set("worldToClip", view_.worldToClip);
    shaders_.Set("style", Vec4(brush.text.has_value(), text.grow, text.blur, !brush.additive));
    shaders_.Set("emsPerUv", Vec4(Vec2(GlyphAtlas::PageSize) / float(GlyphAtlas::PixelsPerEm), 0, 0));
    uploads_.Bind(brush.texture, brush.text.has_value());

    glEnable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    glDepthMask(false);
    if (brush.clip) SetPixels(glScissor, PixelsOf(*brush.clip, view_.canvas.quads[batch.first][0].position.z));
    uploads_.DrawQuads(batch.first, batch.count);
    if (brush.clip) SetPixels(glScissor, viewport_);
}

void Renderer::UseLight(const Camera& camera) {
    shaders_.Set("worldToClip", view_.worldToClip);
    shaders_.Set("toSun", Vec4(view_.toSun, 0));
    shaders_.Set("halfway", Vec4(Normalized(view_.toSun - camera.object().forward()), 0));
    shaders_.Set("sunlight", view_.sunlight);
    shaders_.Set("ambient", Atmosphere::Get().ambient);
    shaders_.Set("fogColor", Atmosphere::Get().fogColor.WithAlpha(1));
    shaders_.Set("fogPlane", FogPlane(camera));
}

Rect Renderer::PixelsOf(Rect clip, float z) const {
    auto pixelOf = [&](Vec2 corner) {
        Vec4 seen = view_.worldToClip * Vec4(corner, z, 1);
        return viewport_.min() + viewport_.size() * glm::clamp(Vec2(seen) / seen.w / 2.f + 0.5f, 0.f, 1.f);
    };
    return Rect::Between(pixelOf(clip.min()), pixelOf(clip.max()));
}

}  // namespace engine::gl
