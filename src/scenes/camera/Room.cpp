#include "Rooms.h"
#include "scenes/camera/GameCamera.h"
#include "scenes/camera/LockRotationY.h"
#include "scenes/camera/QuadLookAtCamera.h"
#include "scenes/camera/SnapShotCamera.h"
#include "scenes/camera/SnapShotMaker.h"

void Rooms::Cameras() {
    engine::RegisterComponents<GameCamera, CamShaker, QuadLookAtCamera, LockRotationY>();
    engine::RegisterComponents<SnapShotCamera, SnapShotCamInfo, SnapShotMaker>();
}
