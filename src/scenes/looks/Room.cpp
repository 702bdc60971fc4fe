/*
 * Registers the components for looks and shadows with the engine, all from Rooms::Looks.
 */
#include "Rooms.h"
#include "scenes/looks/Base3DView.h"
#include "scenes/looks/BrightnessChanger.h"
#include "scenes/looks/RenderQueueModifier.h"
#include "scenes/looks/ScreenColorChanger.h"
#include "scenes/looks/WeatherLightDeviceSelector.h"
#include "scenes/looks/WhiteColorChanger.h"
#include "scenes/looks/shadows/ShadowFollower.h"
#include "scenes/looks/shadows/ShadowProjector.h"
#include "scenes/looks/shadows/ShadowReceiverControl.h"
#include "scenes/looks/shadows/ShadowRotationFix.h"

void Rooms::Looks() {
    engine::RegisterComponents<BrightnessChanger, WhiteColorChanger, ScreenColorChanger>();
    // Base3DView is abstract, since its GetModelPath is pure, so its two concrete views stand here
    // in its place.
    engine::RegisterComponents<RenderQueueModifier, WeatherLightDeviceSelector, Character3DView, Pet3DView>();
    engine::RegisterComponents<ShadowProjector, ExtendShadowReceiver, ShadowFollower, ShadowRotationFix>();
}
