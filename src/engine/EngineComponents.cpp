/*
 * Passes the engine's built-in component types to the registry in themed groups, with the widgets
 * left to a registration function of their own.
 */
#include "engine/EngineComponents.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Object.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/CharacterController.h"
#include "engine/render/BlobShadow.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Line.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Text3D.h"
#include "engine/render/Trail.h"
#include "engine/ui/UiComponents.h"

namespace engine {

void RegisterEngineComponents() {
    // The types are template arguments, so a new component needs its header included above as well
    // as its name in one of these lists.
    RegisterComponents<BoxCollider, SphereCollider, CharacterController, Body2D>();

    RegisterComponents<ClipPlayer, Animator>();

    RegisterComponents<AudioSource, AudioListener>();

    // Drawing
    RegisterComponents<BlobShadow, Camera, Light, Line, MeshRenderer, ParticleSystem, SpriteRenderer, Text3D, Trail>();

    RegisterUiComponents();
}

}  // namespace engine
