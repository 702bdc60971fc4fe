/*
 * Records a command list that draws the targets into a mask texture and copies it to the camera's
 * picture through the effect material. Adding, removing and clearing only alter the targets of
 * `instance` and set `isDirty_`; Rebuild then clears the flag and records a new list. Enabling
 * records one at once, and disabling drops it.
 */
#include "ui/kit/drawing/Outline3D.h"

#include "engine/object/Object.h"

namespace Zelkin {

bool Outline3D::AddRenderer(Ref<engine::MeshRenderer> renderer) {
    if (!instance || std::ranges::count(instance->targets, renderer) > 0) return false;
    instance->targets.push_back(renderer);
    return instance->isDirty_ = true;
}

bool Outline3D::RemoveRenderer(Ref<engine::MeshRenderer> renderer) {
    if (!instance || std::erase(instance->targets, renderer) == 0) return false;
    return instance->isDirty_ = true;
}

bool Outline3D::ClearAll() {
    if (!instance || instance->targets.empty()) return false;
    instance->targets.clear();
    return instance->isDirty_ = true;
}

bool Outline3D::Rebuild(bool force) {
    if (!instance || !(instance->isDirty_ || force)) return false;
    instance->isDirty_ = false;
    instance->Build();
    return true;
}

void Outline3D::OnEnabled() {
    instance = this;
    if (!targetCamera) targetCamera = object().Get<engine::Camera>();
    Build();
}

void Outline3D::OnDisabled() {
    instance = nullptr;
    commandBuffer_.reset();
}

void Outline3D::Build() {
    using engine::CommandList;
    if (!targetCamera) return;
    // Replaced before the materials are checked, so that without one of them an empty list stands
    // in place of the old outline.
    commandBuffer_ = std::make_unique<CommandList>("Outline3D Render", targetCamera, CameraEventTarget);
    if (!meshMaterial || !effectMaterial) return;

    auto& commands = commandBuffer_->commands;
    commands.push_back(CommandList::GetTexture{textureId, targetCamera->pixelRect().size()});
    commands.push_back(CommandList::SetTarget{textureId});
    commands.push_back(CommandList::Clear{engine::Black});
    for (const Ref<engine::MeshRenderer>& target : targets) {
        if (target) commands.push_back(CommandList::Draw{target, meshMaterial});
    }
    commands.push_back(CommandList::SetTarget{});
    commands.push_back(CommandList::Copy{textureId, visualizeRenderTarget ? nullptr : effectMaterial});
    // Released last, because the copy before it still reads the mask.
    commands.push_back(CommandList::ReleaseTexture{textureId});
}

}  // namespace Zelkin
