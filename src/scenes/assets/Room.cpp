#include "Rooms.h"
#include "scenes/assets/ResourcePreLoader.h"

void Rooms::SceneAssets() {
    engine::RegisterComponents<ResourcePreLoader>();
}
