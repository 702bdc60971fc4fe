// The ids of sound effects, as events and templates name them.
#pragma once

#include "engine/base/Enum.h"

NAMED_ENUM(SoundType, None = -1,
           // the car and the run
           Jump = 0, DoubleJump, NitroStart, FeverStart, FeverHit, Teleport, ObstacleHit, BreakableHit, StageClear,
           StageFailOilEmpty, StageFailFall, StageFailCrash, CheckPoint, CheckPointLeftOn, CheckPointRightOn, SignBest,
           SignBestNotFirst, SignBad, SignBadNotFirst, SignNormal, SignNormalNotFirst, SignJump, SignPause, GettingCoin,
           GettingBigCoin, GettingScoreItem, GettingHeart, GettingBigScoreItem, GettingFieldItem, GettingMagnet,
           GettingScore2X, GettingGiant, GettingShield, OutOfGas, GettingMissionItem, CheckPointApper, ScenePortal,
           FootStep, FootStep_L, FootStep_R, FootStep_L_Giant, FootStep_R_Giant, FootStep_Desert, FootStep_Gravel,
           FootStep_Snow, FootStep_Water, Pause, SignResult, SignResultFanfare, StartFlyingByObstacle, EnergyOneRemain,
           UsingShield, UsingGiant, UsingScore2x, UsingMagnet, UsingFever, IgnoreObstacle, ObstacleToItem,
           // the boss
           BossIdle = 1000, BossAttackReady, BossAttack, BossCrash, BossDead,
           // pressed obstacles
           ObstaclePress_Default = 1100, ObstaclePress_Car,
           // obstacles
           ObstacleSpikePoleMoving = 2000, ObstacleCannon, ObstaclePressS, ObstaclePressL, ObstacleSpikePollRoll,
           ObstacleSnowBroken, ObstacleGearOpen, ObstacleFireBall, ObstacleSwingS, ObstacleSwingL, ObstacleCubeMove,
           ObstacleWaterUp, ObstacleLighting,
           // the interface
           LobbyRotation = 2013, ObjectButton, LobbyAdvStageSelection, HitSpinArrow, PopupOpen, PopupClose, GetKey,
           PopupDrop, PopupReward, CashUse, Move, GetPlimstal, ItemInfoOpen, ItemInfoClose, AndroidBackButton,
           ChangeChapterFocus, TutorialClick);

/// Sounds that a clip asks for. Each plays the `SoundType` of the same name.
NAMED_ENUM(ANI_SOUND_TYPE, None = -1, FootStep, FootStep_L, FootStep_R);
