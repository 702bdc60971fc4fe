// The operations of `TemplateUtil` that spawn pooled copies.
#pragma once

#include "engine/audio/AudioSource.h"
#include "enginekit/objects/ObjectPool.h"
#include "scenes/effects/AutoRecycleAfterSecond.h"

namespace TemplateUtil {

/// In the forms of `Placement`. None when the effect does not recycle itself.
Ref<AutoRecycleAfterSecond> CreateGfx(Ref<Object> gfx, const auto&... placement) {
    return ObjectPool::Spawn(gfx, placement...)->template Get<AutoRecycleAfterSecond>();
}

/// Under the sound manager, and not yet playing. None for no template, or one without a source.
Ref<engine::AudioSource> CreateSfx(Ref<Object> soundTemplate);

}  // namespace TemplateUtil
