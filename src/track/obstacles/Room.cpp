/*
 * Registers the component types of obstacles, their machines, projectiles, signs and bosses with
 * the engine, and hands it the obstacle count to restore when a session ends. It keeps no state of
 * its own.
 */
#include "Rooms.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Session.h"
#include "scenes/animation/CTSAnimation.h"
#include "scenes/looks/ScreenColorChanger.h"
#include "track/obstacles/Obstacle.h"
#include "track/obstacles/ObstacleControl.h"
#include "track/obstacles/boss/BossClearActor.h"
#include "track/obstacles/boss/BossControl.h"
#include "track/obstacles/boss/ObstacleSpawnTargets.h"
#include "track/obstacles/boss/PumpkinInBoss.h"
#include "track/obstacles/looks/ChaserControl.h"
#include "track/obstacles/looks/ObjFollower.h"
#include "track/obstacles/looks/ObstacleAniEventListener.h"
#include "track/obstacles/looks/ObstacleOptimization.h"
#include "track/obstacles/movements/ObstacleMovingFollow.h"
#include "track/obstacles/movements/WaypointPath.h"
#include "track/obstacles/npc/NpcSigns.h"
#include "track/obstacles/projectiles/BulletControl.h"
#include "track/obstacles/projectiles/MissileControl.h"

void Rooms::Obstacles() {
    using engine::RegisterComponents;
    RegisterComponents<Obstacle, ObstacleControl, WaypointPath, ObstacleMovingFollow, BulletControl, MissileControl>();
    RegisterComponents<ObstacleOptimization, ObstacleAniEventListener, ChaserControl, ObjFollower>();
    // Each sign is a type of its own and has to be named separately; `NpcSignBase`, which
    // `Obstacle::OnSignTriggerEnter` takes, is not listed.
    RegisterComponents<NpcSignTurnLeft, NpcSignTurnRight, NpcSignUTurn, NpcSignTurnCross, NpcSignJump1, NpcSignJump2,
                       NpcSignJump3, NpcSignJumpTrans, NpcSignJumpTransRand, NpcSignJumpTransEnd, NpcSignPause>();
    RegisterComponents<BossControl, ObstacleSpawnTargets, BossClearActor, PumpkinInBoss>();
    // `OBS_COUNT` is static and outlives the obstacles, so without this a new session would go on
    // from the old number.
    engine::RestoreAtSessionEnd(Obstacle::OBS_COUNT);
}
