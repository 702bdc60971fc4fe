/*
 * Registers the component types for animation, culling, particles, light fades and spinning with
 * the engine in one call. The includes supply the types that the template arguments name.
 */
#include "Rooms.h"
#include "scenes/animation/AniEventListenerBase.h"
#include "scenes/animation/AnimationCull.h"
#include "scenes/animation/AnimationPlayers.h"
#include "scenes/animation/CTSAnimation.h"
#include "scenes/animation/CTSLightIntensityFade.h"
#include "scenes/animation/CTSParticleSystem.h"
#include "scenes/animation/CTSTransformRotate.h"

void Rooms::Animation() {
    engine::RegisterComponents<CTSAnimation, CTSParticleSystem, CTSLightIntensityFade, CTSTransformRotate>();
    engine::RegisterComponents<AnimationCull, AniEventListenerBase>();
    engine::RegisterComponents<AnimationPlayerWithDelay, AnimationPlayerWithStop>();
}
