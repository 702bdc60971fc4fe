#include "Rooms.h"
#include "scenes/camera/GameCamera.h"
#include "scenes/camera/LockRotationY.h"
#include "scenes/camera/QuadLookAtCamera.h"
#include "scenes/camera/SnapShotCamera.h"
#include "scenes/camera/SnapShotMaker.h"
#include "scenes/camera/StayInView.h"

void Rooms::Cameras() {
    engine::RegisterComponents<GameCamera, CamShaker, QuadLookAtCamera, LockRotationY, StayInView>();
    engine::RegisterComponents<SnapShotCamera, SnapShotCamInfo, SnapShotMaker>();
}
