// The operations of `TemplateUtil` that spawn pooled copies.
#pragma once

#include "engine/audio/AudioSource.h"
#include "enginekit/objects/ObjectPool.h"

namespace TemplateUtil {

/// Under the sound manager, and not yet playing. None for no template, or one without a source.
Ref<engine::AudioSource> CreateSfx(Ref<Object> soundTemplate);

}  // namespace TemplateUtil
