/*
 * Registers the components of the adventure's map with the engine: its moving figures first, then
 * the friends' marks and the drag sound.
 */
#include "Rooms.h"
#include "lobby/stagemap/ChapterDragSoundPlayer.h"
#include "lobby/stagemap/actors/PumpkinOnStageMap.h"
#include "lobby/stagemap/friends/StageMapFriendInfo.h"
#include "lobby/stagemap/friends/StageRank.h"

void Rooms::StageMap() {
    using engine::RegisterComponents;
    RegisterComponents<PumpkinOnStageMap, PlimboStoneOfPumpkin, BossOnStageMap, StageMapCharacterMover, JumpActor>();
    RegisterComponents<StageMapFriendInfo, StageRank, ChapterDragSoundPlayer>();
}
