#include "play/stage/Nightfall.h"

#include "engine/object/Object.h"
#include "engine/render/MeshRenderer.h"

void Nightfall::OnFirstFrame() {
    const Ref<Object> track = object().parent();
    if (!track) return;
    for (const Ref<Object>& part : track->children()) {
        for (const auto& [name, dusk] : materials) {
            if (!part->name.starts_with(name)) continue;
            for (const Ref<engine::MeshRenderer>& each : part->GetAllBelow<engine::MeshRenderer>(engine::Among::all)) {
                if (each->sharedMaterial() == engine::Material::Default()) each->SetSharedMaterial(dusk);
            }
        }
    }
}
