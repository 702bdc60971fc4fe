/*
 * Registers the component classes of a track's objects with the engine, in four calls: level of
 * detail and item blocks, signs and station parts, triggers and tutorial signs, and gimmicks. It
 * creates no objects and passes the classes purely as template arguments, which the headers above
 * declare.
 */
#include "Rooms.h"
#include "track/build/DecoControl.h"
#include "track/build/ItemStageMapBlock.h"
#include "track/gimmicks/GimmickEffectAnimation.h"
#include "track/gimmicks/GimmickEffectAnimationState.h"
#include "track/gimmicks/GimmickEffectAnimationStateToggle.h"
#include "track/gimmicks/GimmickEffectToggle.h"
#include "track/gimmicks/SimpleGimmickBlock.h"
#include "track/gimmicks/SwitchGimmickBlock.h"
#include "track/signs/SignAlignCenter.h"
#include "track/signs/SignAttack.h"
#include "track/signs/SignAttack2.h"
#include "track/signs/SignBatteryCharge.h"
#include "track/signs/SignDummyBlock.h"
#include "track/signs/SignFever.h"
#include "track/signs/SignPause.h"
#include "track/signs/SignRoadPathTrigger.h"
#include "track/signs/SignTeleport.h"
#include "track/signs/SignTurn.h"
#include "track/signs/stations/PlimDoor.h"
#include "track/signs/stations/PlimdoorEffect.h"
#include "track/signs/stations/SignCheck.h"
#include "track/signs/stations/SignEnd.h"
#include "track/signs/stations/SignStart.h"
#include "track/signs/triggers/SignRoadTrigger.h"
#include "track/signs/triggers/SignTriggerStart.h"
#include "track/signs/triggers/SignTriggerToggle.h"
#include "track/signs/tutorial/SignBlockAction.h"
#include "track/signs/tutorial/SignTutorial.h"
#include "track/signs/tutorial/SignTutorial2.h"
#include "track/signs/tutorial/SignTutorialMessage.h"

void Rooms::Track() {
    // HeavyDeco and ObjectLevelControl name their lists in `Describe`. DecoControl, from the same
    // header, is not in the list; the builder reaches it through `instance()`.
    engine::RegisterComponents<HeavyDeco, ObjectLevelControl, ItemStageMapBlock>();
    engine::RegisterComponents<PlimDoor, PlimdoorEffect, SignAlignCenter, SignAttack, SignAttack2, SignBatteryCharge,
                               SignCheck, SignDummyBlock, SignEnd, SignFever, SignPause, SignRoadPathTrigger, SignStart,
                               SignTeleport, SignTurn>();
    engine::RegisterComponents<SignRoadTrigger, SignTriggerStart, SignTriggerToggle, SignBlockAction, SignTutorial,
                               SignTutorial2, SignTutorialMessage>();
    // A class left out of these lists still compiles, so nothing here points to the omission. A
    // new gimmick component needs both its include above and its name in a list.
    engine::RegisterComponents<GimmickEffectAnimation, GimmickEffectAnimationState, GimmickEffectAnimationStateToggle,
                               GimmickEffectToggle, SimpleGimmickBlock, SwitchGimmickBlock>();
}
