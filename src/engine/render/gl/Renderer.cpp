/*
 * Draws the views of several cameras over one another, into a window or an image. Passes are
 * gathered from the front camera to the back one and drawn the other way round. Within a pass come
 * the solid models, the sky, the blended steps in their order, and last the command lists. Colours
 * are blended with alpha already multiplied in. While passes are drawn the scissor test is on, and
 * what narrows it must set it back to the pass's viewport; blending, culling and depth writes are
 * left as the last draw had them, so each kind of draw sets its own.
 */
#include "engine/render/gl/Renderer.h"

#include "engine/object/Object.h"
#include "engine/render/Camera.h"
#include "engine/render/GlyphAtlas.h"
#include "engine/render/Light.h"
#include "engine/render/Material.h"
#include "engine/render/Solid.h"

#include <epoxy/gl.h>

#include <ranges>

namespace engine::gl {
namespace {

using Program = Shaders::Program;

constexpr Color BarColor{0x1B / 255.f, 0x1F / 255.f, 0x4A / 255.f};  // night

// For `glViewport` and `glScissor`.
void SetPixels(void (*set)(GLint, GLint, GLsizei, GLsizei), Rect rect) {
    // Rounds the edges, not the size, so that neighbours meet without a gap. From 10.4 with a
    // width of 5.2 the edges are 10 and 16, so 6 pixels; the rounded width would give 5.
    int x = RoundToInt(rect.x), y = RoundToInt(rect.y);
    set(x, y, std::max(RoundToInt(rect.max().x) - x, 0), std::max(RoundToInt(rect.max().y) - y, 0));
}

void Switch(GLenum feature, bool on) {
    on ? glEnable(feature) : glDisable(feature);
}

void Fill(Color color) {
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

// All of them, in view or not: to clear only a part, a software driver has to draw it.
void ForgetDepths() {
    glDisable(GL_SCISSOR_TEST);
    // A clear obeys the depth mask, which `DrawQuads` leaves off.
    glDepthMask(true);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_SCISSOR_TEST);
}

// A see-through model in front of a cover keeps the cover from being drawn there.
bool PaintsEveryPixel(const Camera& camera, const View& view) {
    // Has to be asked before `DrawPass`, which adds the sky's pose to `poses`.
    return camera.clear != Camera::Clear::depth || (view.isCovered && view.poses.empty());
}

bool DriverIsSoftware() {
    constexpr std::string_view Names[] = {"llvmpipe", "softpipe", "SwiftShader", "Software Rasterizer"};
    const std::string_view driver = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return std::ranges::any_of(Names, [&](std::string_view name) { return driver.find(name) != driver.npos; });
}

float GreynessOf(Shader::Look look) {
    return look == Shader::Look::grey ? 1 : look == Shader::Look::moonlit ? 0.5f : 0;
}

// Its product with a point of the world runs from 0 where the fog begins to 1 where it hides all.
Vec4 FogPlane(const Camera& camera) {
    const Atmosphere& air = Atmosphere::Get();
    if (!air.hasFog || camera.orthographic) return {};
    Vec3 sight = camera.object().forward();
    float start = glm::dot(sight, camera.object().position()) + air.fogStart;
    // With the camera at depth 0 and fog from 10 to 60, a point at depth 35 gives (35 - 10) / 50 =
    // 0.5. The lower bound avoids a division by zero when the fog ends where it starts.
    return Vec4(sight, -start) / std::max(air.fogEnd - air.fogStart, 1e-3f);
}

}  // namespace

// The sky's quad is two units wide to span clip space from -1 to 1. `GL_LEQUAL` lets it pass at
// the far plane, where the cleared depth is the same, and lets `DrawModels` draw a model twice at
// equal depth.
Renderer::Renderer()
    : isSoftware_(DriverIsSoftware()),
      sky_(Mesh::Of({{.shape = Solid::Shape::quad, .size = Vec3(2), .position = Forward}})) {
    glDepthFunc(GL_LEQUAL);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Renderer::DrawToWindow(const std::vector<Ref<Camera>>& cameras, glm::ivec2 window, Rect place,
                            std::optional<glm::ivec2> smoothSize) {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    // The bars are filled while the scissor test is off, so over the whole window; the picture
    // then covers the middle.
    if (place.size() != Vec2(window)) Fill(BarColor);
    if (!smoothSize) {
        screen_.reset();
        return Draw(cameras, place);
    }
    if (!screen_ || screen_->size() != smoothSize) screen_.emplace(*smoothSize);
    screen_->Begin();
    Draw(cameras, Rect::Between({}, *smoothSize));
    screen_->CopyToWindow(place, shaders_);
}

Image Renderer::Photograph(const std::vector<Ref<Camera>>& cameras, glm::ivec2 size) {
    Framebuffer film(size);
    film.Begin();
    Draw(cameras, Rect::Between({}, size));
    return film.Read(shaders_);
}

// The viewport places the drawing but does not hold back a clear; the scissor does.
void Renderer::Confine(Rect pixels) {
    SetPixels(glViewport, pixels);
    SetPixels(glScissor, pixels);
}

void Renderer::Draw(const std::vector<Ref<Camera>>& cameras, Rect place) {
    uploads_.FreeUnused();
    const std::span<Pass> passes = Gather(cameras, place);
    glEnable(GL_SCISSOR_TEST);
    // The last pass is the one at the very back. Unless it paints all of `place`, what an earlier
    // frame left there would show through, for instance beside a camera that has only the right
    // half.
    if (passes.empty() || passes.back().viewport != place ||
        !PaintsEveryPixel(*passes.back().camera, passes.back().view)) {
        SetPixels(glScissor, place);
        Fill(Transparent);
    }
    for (Pass& pass : passes | std::views::reverse) DrawPass(pass);
    glDisable(GL_SCISSOR_TEST);
}

// From the front to the back, and no further than to the first that hides all the others.
std::span<Renderer::Pass> Renderer::Gather(const std::vector<Ref<Camera>>& cameras, Rect place) {
    // Only ever grows, so that the views keep their memory from frame to frame. The span returned
    // is good until the next call.
    passes_.resize(std::max(passes_.size(), cameras.size()));
    size_t count = 0;
    for (const Ref<Camera>& camera : cameras | std::views::reverse) {
        const Rect viewport = Rect::Between(place.min() + camera->viewport.min() * place.size(),
                                            place.min() + camera->viewport.max() * place.size());
        // Also keeps the aspect below from dividing by zero.
        if (viewport.width < 1 || viewport.height < 1) continue;
        Pass& pass = passes_[count++];
        pass.camera = camera.get();
        pass.viewport = viewport;
        pass.view.Gather(*camera, viewport.width / viewport.height);
        if (viewport == place && (pass.view.isCovered || camera->clear != Camera::Clear::depth)) break;
    }
    return std::span(passes_).first(count);
}

void Renderer::DrawPass(Pass& pass) {
    const Camera& camera = *pass.camera;
    View& view = pass.view;
    // Has to be worked out before the sky's pose is added, or it would always be true.
    bool needsDepth = !view.poses.empty();  // only models hide things, and the interface often has none
    view.poses.emplace_back();              // the sky's
    uploads_.SetPoses(view.poses);
    uploads_.SetQuads(view.quads);

    Switch(GL_DEPTH_TEST, needsDepth);
    // Clears the depths of earlier passes too, so a camera in front is never hidden by the models
    // of one behind. It sets the scissor aside, hence before `Confine`.
    if (needsDepth) ForgetDepths();
    Confine(pass.viewport);
    if (camera.clear == Camera::Clear::color) Fill(camera.background);

    for (size_t i = 0; i < view.solid.size(); ++i) {
        DrawModels(view.solid[i], pass);
        // A software driver's threads begin with what they have, while this one prepares the rest.
        if (isSoftware_ && (i == view.solid.size() / 2 || i + 1 == view.solid.size())) glFlush();
    }
    // After the solid models, so that the depth test spares the pixels they cover, and before all
    // that must blend with it.
    if (camera.clear == Camera::Clear::sky) DrawSky(pass);
    for (const auto& step : view.blended) {
        auto* models = std::get_if<View::Models>(&step);
        models ? DrawModels(*models, pass) : DrawQuads(std::get<Canvas::Batch>(step), pass);
    }
    RunCommands(pass);
}

// An unlit wall at the far plane whose fog thickens upwards: the gradient costs no shader of its own.
void Renderer::DrawSky(const Pass& pass) {
    shaders_.Use(Program::opaqueModel);
    shaders_.Set("worldToClip", Mat4());
    shaders_.Set("look", Vec4(1, 0, 0, 1));
    shaders_.Set("tint", pass.camera->background.WithAlpha(1));
    shaders_.Set("fogColor", pass.camera->skyColor.WithAlpha(1));
    // At the bottom, y = -1, this gives 0 and so the background colour; in the middle 0.5; at the
    // top, y = 1, it gives 1 and so the sky colour.
    shaders_.Set("fogPlane", Vec4(0, 0.5f, 0, 0.5f));
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    // The pose that `DrawPass` added last.
    uploads_.DrawMesh(*sky_, pass.view.poses.size() - 1, 1);
}

void Renderer::DrawModels(const View::Models& models, const Pass& pass) {
    const Material& material = *models.material;
    shaders_.Use(material.texture      ? Program::texturedModel
                 : models.isSeeThrough ? Program::model
                                       : Program::opaqueModel);
    if (material.texture) uploads_.Bind(*material.texture);
    UseLight(pass);
    Shader::Look look = material.shader.look;
    // In order: whether light is ignored, how grey it is, the strength of the white, and the sign
    // for mirrored copies.
    shaders_.Set("look", Vec4(look == Shader::Look::unlit, GreynessOf(look),
                              look == Shader::Look::white ? material.color.a : 0, models.isMirrored ? -1 : 1));

    // A texture is blended even on a solid model, as its pixels may have an alpha of their own.
    Switch(GL_BLEND, models.isSeeThrough || material.texture);
    glEnable(GL_CULL_FACE);
    // Mirroring turns the winding of the triangles round; without this, culling would leave the
    // inside visible.
    glFrontFace(models.isMirrored ? GL_CCW : GL_CW);
    // A mesh of glass hides nothing. A whole model that fades shows only its nearest skin: its depth goes first.
    glDepthMask(!models.mesh->isSeeThrough());
    if (models.isSeeThrough && !models.mesh->isSeeThrough()) {
        // With colour and alpha at 0 the blending leaves the picture alone while the depths are
        // written. The second drawing then passes only where it is nearest.
        shaders_.Set("tint", Transparent);
        uploads_.DrawMesh(*models.mesh, models.first, models.count);
    }
    shaders_.Set("tint", material.color.WithAlpha(material.opacity()));
    uploads_.DrawMesh(*models.mesh, models.first, models.count);
}

void Renderer::DrawQuads(const Canvas::Batch& batch, const Pass& pass) {
    const Brush& brush = batch.brush;
    TextStyle text = brush.text.value_or(TextStyle{});
    shaders_.Use(!brush.texture ? Program::plain : brush.text ? Program::text : Program::picture);
    shaders_.Set("worldToClip", pass.view.worldToClip);
    // The last number is 0 for an additive brush and 1 otherwise. One blend function serves both:
    // at an output alpha of 0 nothing is taken from what lies behind.
    shaders_.Set("style", Vec4(text.grow, text.blur, 0, !brush.additive));
    shaders_.Set("emsPerUv", Vec4(Vec2(GlyphAtlas::PageSize) / float(GlyphAtlas::PixelsPerEm), 0, 0));
    if (brush.texture) uploads_.Bind(*brush.texture, brush.text.has_value());

    glEnable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    // Quads are tested against the models' depths but write none, so their order alone decides
    // which of them is on top.
    glDepthMask(false);
    // The clip has only x and y; the depth of the batch's first corner stands for the whole batch.
    if (brush.clip) SetPixels(glScissor, pass.PixelsOf(*brush.clip, pass.view.quads[batch.first][0].position.z));
    uploads_.DrawQuads(batch.first, batch.count);
    if (brush.clip) SetPixels(glScissor, pass.viewport);
}

void Renderer::UseLight(const Pass& pass) {
    shaders_.Set("worldToClip", pass.view.worldToClip);
    shaders_.Set("toSun", Vec4(pass.view.toSun, 0));
    // Halfway between the way to the sun and the way to the eye. The line of sight stands for the
    // latter everywhere, so one value does for the whole pass.
    shaders_.Set("halfway", Vec4(Normalized(pass.view.toSun - pass.camera->object().forward()), 0));
    shaders_.Set("sunlight", pass.view.sunlight);
    shaders_.Set("ambient", Atmosphere::Get().ambient);
    shaders_.Set("fogColor", Atmosphere::Get().fogColor.WithAlpha(1));
    shaders_.Set("fogPlane", FogPlane(*pass.camera));
}

// Projects two opposite corners and keeps them within the viewport. In one that is 800 pixels wide
// from 0, a corner seen at x = 0.5 lands at 0.75 * 800 = 600.
Rect Renderer::Pass::PixelsOf(Rect clip, float z) const {
    auto pixelOf = [&](Vec2 corner) {
        Vec4 seen = view.worldToClip * Vec4(corner, z, 1);
        return viewport.min() + viewport.size() * glm::clamp(Vec2(seen) / seen.w / 2.f + 0.5f, 0.f, 1.f);
    };
    return Rect::Between(pixelOf(clip.min()), pixelOf(clip.max()));
}

}  // namespace engine::gl
