// How the renderer carries out a camera's command lists.
#include "engine/object/Object.h"
#include "engine/render/CommandList.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/gl/RenderTexture.h"
#include "engine/render/gl/Renderer.h"

#include <epoxy/gl.h>

namespace engine::gl {

/// One run through one list. A command that names an unknown texture does nothing.
struct Renderer::CommandRun {
    // Gives the target and its pixels back to the pass, however the list ended. This runs before
    // `textures` is destroyed, so no deleted framebuffer stays bound.
    ~CommandRun() { (*this)(CommandList::SetTarget{}); }

    // A name already in use keeps its texture, with its size and contents. `try_emplace` builds in
    // place, as a `RenderTexture` cannot be copied.
    void operator()(const CommandList::GetTexture& command) { textures.try_emplace(command.name, command.size); }
    void operator()(const CommandList::ReleaseTexture& command) { textures.erase(command.name); }

    // A name that is not found leads back to the picture. Viewport and scissor change with the
    // target, since the sizes differ.
    void operator()(const CommandList::SetTarget& command) {
        const RenderTexture* texture = Find(command.texture);
        glBindFramebuffer(GL_FRAMEBUFFER, texture ? texture->framebuffer() : picture);
        Confine(texture ? Rect::Between({}, texture->size()) : pass.viewport);
    }

    void operator()(const CommandList::Clear& command) {
        const Color color = command.color;
        glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
        // Earlier quads may have left depth writes off, and the clear would then skip the depths.
        glDepthMask(true);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    }

    void operator()(const CommandList::Draw& command) {
        const MeshRenderer* model = command.renderer.get();
        if (!model || !model->isRunning() || !model->mesh || !command.material) return;
        const Mat4& pose = model->object().localToWorld();
        // The one pose has index 0, hence first 0 and count 1 below.
        renderer.uploads_.SetPoses({&pose, 1});
        // A pass without models of its own has switched this off.
        glEnable(GL_DEPTH_TEST);
        const bool isMirrored = glm::determinant(glm::mat3(pose)) < 0;
        renderer.DrawModels({model->mesh.get(), command.material.get(), isMirrored, false, 0, 1}, pass);
    }

    void operator()(const CommandList::Copy& command) {
        const RenderTexture* texture = Find(command.texture);
        if (!texture) return;
        const RimMaterial* rim = command.through.get();
        // Narrowed in x so that the rim is equally thick both ways: a width of 0.01 in a viewport
        // of 800 by 400 gives 0.005 * 800 = 4 pixels across and 0.01 * 400 = 4 up.
        const Vec2 reach = rim ? rim->width * Vec2(pass.viewport.height / pass.viewport.width, 1) : Vec2(0);
        Shaders& shaders = renderer.shaders_;
        shaders.Use(Shaders::Program::copy);
        shaders.Set("size", Vec4(1));
        shaders.Set("rim", Vec4(reach, 0, rim != nullptr));
        shaders.Set("tint", rim ? rim->color : White);
        glEnable(GL_BLEND);
        for (GLenum feature : {GL_CULL_FACE, GL_DEPTH_TEST}) glDisable(feature);
        texture->Draw();
    }

    const RenderTexture* Find(const std::string& name) const {
        const auto found = textures.find(name);
        return found == textures.end() ? nullptr : &found->second;
    }

    Renderer& renderer;
    const Pass& pass;
    // Noted as the run begins, before a command can change it: the window, or the framebuffer the
    // frame is drawn into.
    GLuint picture = CurrentTarget();
    // Those not released go when the run ends, so lists share none.
    std::map<std::string, RenderTexture> textures;
};

void Renderer::RunCommands(const Pass& pass) {
    for (const CommandList* list : CommandList::Of(*pass.camera, CameraEvent::afterSeeThrough)) {
        // Made anew for each list, so the next one starts with the pass's own target again.
        CommandRun run{*this, pass};
        for (const CommandList::Command& command : list->commands) std::visit(run, command);
    }
}

}  // namespace engine::gl
