// The only source of event payloads, and so the list of all that can be posted. A factory takes a payload from its pool
// and fills it; the caller dispatches it at once, which gives it back:
//
//     G.DispatchEvent(EventCreator::GameOverEvent(pos, TYPE_GAMEOVER::falling));
//
// A row below is one factory: the fields that its arguments go to, in their order; its name; the event's type.
#pragma once

#include "model/events/EventFactory.h"
#include "model/events/Payloads.h"

namespace EventCreator {

using enum PlimboEventType;
using UI = EUIEvent;
using Run = EGameEvent;
using Drive = EActionEvent;
using Total = EScoreEvent;
using Item = EHitItemEvent;
using Hit = EHitObstacleEvent;

/// Stocks the pools that are still empty.
void Init();
/// Resets and frees every payload, also one that a failed listener left in use.
void Clear();

// Panels, lobby, shops, tutorials and settings
inline constexpr With<&UI::popupType, &UI::trans> OpenPopup{OPEN_POPUP};
inline constexpr With<&UI::popupType> ClosePopup{CLOSE_POPUP};
inline constexpr With<&UI::popupType> EndOpeningWholePopup{END_OPENING_WHOLE_POPUP};
inline constexpr With<&UI::popupType> StartClosingWholePopup{START_CLOSING_WHOLE_POPUP};
inline constexpr With<&UI::popupType> StartPopupOpeningTween{START_POPUP_OPENING_TWEEN};
inline constexpr Plain<UI> EndPopupOpeningTween{END_POPUP_OPENING_TWEEN};
inline constexpr With<&UI::popupType> StartPopupClosingTween{START_POPUP_CLOSING_TWEEN};
inline constexpr Plain<UI> ItemInfoOpen{ITEM_INFO_OPEN};
inline constexpr Plain<UI> ItemInfoClose{ITEM_INFO_CLOSE};
inline constexpr With<&UI::quality> ChangeGameQuality{CHANGE_GAME_QUALITY};
inline constexpr With<&UI::quality> ChangeGameQualityBar{CHANGE_GAME_QUALITY_BAR};
inline constexpr With<&UI::languageName> ChangeLanguage{CHANGE_LANGUAGE};
inline constexpr Plain<UI> StartMoveToWorld{START_MOVE_TO_WORLD};
inline constexpr Plain<UI> ChangeMyPlimboOnUI{CHANGE_MY_PLIMBO_ON_UI};
inline constexpr With<&UI::characterOnStageMap> ChangeMyPlimboOnStageMap{CHANGE_MY_PLIMBO_ON_STAGE_MAP};
inline constexpr Plain<UI> ChangeMyPetOnUI{CHANGE_MY_PET_ON_UI};
inline constexpr With<&UI::cpeType> ChangedCPE{CHANGED_CPE};
inline constexpr With<&UI::gatchatResultJson> CompleteGatcha_Plimbo{COMPLETE_GATCHA_PLIMBO};
inline constexpr With<&UI::gatchatResultJson> CompleteGatcha_Pet{COMPLETE_GATCHA_PET};
inline constexpr With<&UI::pathOrder, &UI::stageID, &UI::usable, &UI::immediately, &UI::onMoveEnd>
    MoveCharacterOnStageMap{MOVE_CHARACTER_ON_STAGE_MAP};
inline constexpr With<&UI::num> MoveCharacterOnStageMapTo{MOVE_CHARACTER_ON_STAGE_MAP_TO};
inline constexpr With<&UI::stageID> MoveEndCharacterOnStageMap{MOVE_END_CHARACTER_ON_STAGE_MAP};
inline constexpr Plain<UI> MoveEndPetOnStageMap{MOVE_END_PET_ON_STAGE_MAP};
inline constexpr Plain<UI> CompleteStageMapCreation{COMPLETE_STAGE_MAP_CREATION};
inline constexpr With<&UI::lobbySceneType> ClickLobbyNavigation{CLICK_LOBBY_NAVIGATION};
inline constexpr Plain<UI> ClickPrevLobbyScene{CLICK_PREV_LOBBY_SCENE};
inline constexpr Plain<UI> ClickNextLobbyScene{CLICK_NEXT_LOBBY_SCENE};
inline constexpr With<&UI::lobbySceneType> ChangeLobbyScene{CHANGE_LOBBY_SCENE};
inline constexpr Plain<UI> CompleteLobbyInit{COMPLETE_LOBBY_INIT};
inline constexpr Plain<UI> CompleteLobbyInitAll{COMPLETE_LOBBY_INIT_ALL};
inline constexpr With<&UI::soundType> PlaySfxUI{PLAY_SFX_UI};
inline constexpr Plain<UI> ClickLobbyAdvStage{CLICK_LOBBY_ADV_STAGE};
inline constexpr Plain<UI> HitSpinArrow{HIT_SPIN_ARROW};
inline constexpr With<&UI::chapterID> ClickStageChapter{CLICK_STAGE_CHAPTER};
inline constexpr With<&UI::chapterID> ClickCrazyChapter{CLICK_CRAZY_CHAPTER};
inline constexpr Plain<UI> RemoveAllCollectionObj{REMOVE_ALL_COLLECTION_OBJ};
inline constexpr With<&UI::objTF, &UI::objName, &UI::usable, &UI::reward, &UI::id, &UI::grade>
    CreateObjOnCollectionStage{CREATE_OBJ_ON_COLLECTION_STAGE};
inline constexpr Plain<UI> ReceiveCollectionReward{RECEIVE_COLLECTION_REWARD};
inline constexpr With<&UI::userInfo, &UI::selected> ToggleKeySendTarget{TOGGLE_KEY_SEND_TARGET};
inline constexpr Plain<UI> ToggleKeySendAll{TOGGLE_KEY_SEND_ALL};
inline constexpr Plain<UI> CanKeySendTargetAdd{CAN_KEY_SEND_TARGET_ADD};
inline constexpr Plain<UI> CannotKeySendTargetAdd{CAN_NOT_KEY_SEND_TARGET_ADD};
inline constexpr With<&UI::userInfo, &UI::selected> ClickItem_InvitationView{CLICK_ITEM_INVITATION_VIEW};
inline constexpr Plain<UI> ClickSelectAllItemInvitationView{CLICK_SELECT_ALL_ITEM_INVITATION_VIEW};
inline constexpr Plain<UI> CanInvitationTargetAdd{CAN_INVITATION_TARGET_ADD};
inline constexpr Plain<UI> CannotInvitationTargetAdd{CAN_NOT_INVITATION_TARGET_ADD};
inline constexpr With<&UI::userInfo, &UI::selected> ClickItemKeyAskList{CLICK_ITEM_KEY_ASK_LIST};
inline constexpr Plain<UI> ClickSelectAllItemKeyAsk{CLICK_SELECT_ALL_ITEM_KEY_ASK};
inline constexpr Plain<UI> CanKeyAskTargetAdd{CAN_KEY_ASK_TARGET_ADD};
inline constexpr Plain<UI> CannotKeyAskTargetAdd{CAN_NOT_KEY_ASK_TARGET_ADD};
inline constexpr Plain<UI> ErrorAchievementReward{ERROR_ACHIEVEMENT_REWARD};
inline constexpr With<&UI::achievementID> SuccessAchievementReward{SUCCESS_ACHIEVEMENT_REWARD};
inline constexpr Plain<UI> ErrorMsgRead{ERROR_MSG_READ};
inline constexpr With<&UI::msgID> SuccessMsgRead{SUCCESS_MSG_READ};
inline constexpr Plain<UI> ClickMsgConfirm{CLICK_MSG_CONFIRM};
inline constexpr Plain<UI> ClickRetryInPausePanel{CLICK_RETRY_IN_PAUSE_PANEL};
inline constexpr Plain<UI> ClickExitInGame{CLICK_EXIT_INGAME};
inline constexpr Plain<UI> ClickCharacterOnCrazyMap{CLICK_CHARACTER_ON_CRAZY_MAP};
inline constexpr With<&UI::chapterID> RequestCreatingCrazyMap{REQUEST_CREATING_CRAZY_MAP};
inline constexpr Plain<UI> CreateCrazyMap{CREATE_CRAZY_MAP};
inline constexpr Plain<UI> SuccessEventShopPurchase{SUCCESS_EVENT_SHOP_PURCHASE};
inline constexpr Plain<UI> EventShopItemEnabled{EVENT_SHOP_ITEM_ENABLED};
inline constexpr Plain<UI> CubeShopAdItemEnabled{CUBE_SHOP_AD_ITEM_ENABLED};
inline constexpr With<&UI::num> ChangeNewAchievementNum{CHANGE_NEW_ACHIEVEMENT_NUM};
inline constexpr With<&UI::num> ChangeNewCompleteCollectionNum{CHANGE_NEW_COMPLETED_COLLECTION_NUM};
inline constexpr With<&UI::num> ChangeNewCompleteCollectionNumPlimbo{CHANGE_NEW_COMPLETED_COLLECTION_NUM_PLIMBO};
inline constexpr With<&UI::num> ChangeNewCompleteCollectionNumPet{CHANGE_NEW_COMPLETED_COLLECTION_NUM_PET};
inline constexpr With<&UI::num> ChangeLuckySpinNum{CHANGE_LUCKY_SPIN_NUM};
inline constexpr With<&UI::num> ChangeNewFreeEventShopItemNum{CHANGE_NEW_FREE_EVENT_SHOP_ITEM_NUM};
inline constexpr With<&UI::num> ChangeRaceChallengeNum{CHANGE_RACE_CHALLENGE_NUM};
inline constexpr With<&UI::num> NoticeAdPlimstalNum{NOTICE_AD_PLIMSTAL_NUM};
inline constexpr Plain<UI> CompleteNetworkRequest{COMPLETE_NETWORK_REQUEST};
inline constexpr Plain<UI> OpenRaceReadyPopup{OPEN_RACE_READY_POPUP};
inline constexpr With<&UI::lobbySceneType, &UI::objTF> CreateLobbyPlimbo{CREATE_LOBBY_PLIMBO};
inline constexpr With<&UI::lobbySceneType, &UI::objTF> CreateLobbyPet{CREATE_LOBBY_PET};
inline constexpr With<&UI::rewardType, &UI::num> MoveEndNewClearedMissionIcon{MOVE_END_NEW_CLEARED_MISSION_ICON};
inline constexpr With<&UI::id> ClickPlimboShopItem{CLICK_PLIMBO_SHOP_ITEM};
inline constexpr With<&UI::id> FocusPlimboShopItem{FOCUS_PLIMBO_SHOP_ITEM};
inline constexpr With<&UI::id> ClickPetShopItem{CLICK_PET_SHOP_ITEM};
inline constexpr With<&UI::id> FocusPetShopItem{FOCUS_PET_SHOP_ITEM};
inline constexpr With<&UI::id> ClickCollectionThumbnail{CLICK_COLLECTION_THUMBNAIL};
inline constexpr Plain<UI> ClickCollectionPrev{CLICK_COLLECTION_PREV};
inline constexpr Plain<UI> ClickCollectionNext{CLICK_COLLECTION_NEXT};
inline constexpr Plain<UI> CompleteAgreement{COMPLETE_AGREEMENT};
inline constexpr With<&UI::num> AddCoin{ADD_COIN};
inline constexpr With<&UI::num> AddCube{ADD_CUBE};
inline constexpr With<&UI::chapterID> ClosePanelCrazyWorld{CLOSE_PANEL_CRAZY_WORLD};
inline constexpr Plain<UI> StartCrazyTutorial{START_CRAZY_TUTORIAL};
inline constexpr Plain<UI> MoveEndCharacterOnCrazyMap{MOVE_END_CHARACTER_ON_CRAZY_MAP};
inline constexpr Plain<UI> CompleteStageWorldInit{COMPLETE_STAGE_WORLD_INIT};
inline constexpr Plain<UI> CompletePlimboStoneSendToBoss{COMPLETE_PLIMBO_STONE_SEND_TO_BOSS};
inline constexpr Plain<UI> HidePumpkinAfterSendPlimboStone{HIDE_PUMPKIN_AFTER_SEND_PLIMBO_STONE};
inline constexpr With<&UI::id> ClickGroupBtn{CLICK_GROUP_BTN};
inline constexpr With<&UI::id> ClickGroupListItem{CLICK_GROUP_LIST_ITEM};
inline constexpr With<&UI::id> ClickGroupDetailListItem{CLICK_GROUP_DETAIL_LIST_ITEM};
inline constexpr With<&UI::id> FocusGroupDetailListItem{FOCUS_GROUP_DETAIL_LIST_ITEM};
inline constexpr With<&UI::id> CompleteInvenReward{COMPLETE_INVEN_REWARD};
inline constexpr Plain<UI> ClickInvenCloseByTutorial{CLICK_INVEN_CLOSE_BY_TUTORIAL};
inline constexpr Plain<UI> ClickGatchaResultCloseByTutorial{CLICK_GATCHA_RESULT_CLOSE_BY_TUTORIAL};
inline constexpr Plain<UI> ClickCollectionRewardBtn{CLICK_COLLECTION_REWARD_BTN};
inline constexpr Plain<UI> CloseTutorialPopup{CLOSE_TUTORIAL_POPUP};
inline constexpr Plain<UI> GetSuccessStar_1{GET_SUCCESS_STAR_1};
inline constexpr Plain<UI> GetSuccessStar_2{GET_SUCCESS_STAR_2};
inline constexpr Plain<UI> GetSuccessStar_3{GET_SUCCESS_STAR_3};
inline constexpr With<&UI::num> UpdateAdvClearScore{UPDATE_ADV_CLEAR_SCORE};
inline constexpr Plain<UI> ClickObjectButton{CLICK_OBJECT_BUTTON};
inline constexpr With<&UI::id> ClickStageWorldItem{CLICK_STAGE_WORLD_ITEM};
inline constexpr With<&UI::id> ClickStageWorldItemLock{CLICK_STAGE_WORLD_ITEM_LOCK};
inline constexpr Plain<UI> ChangeChapterFocus{CHANGE_CHAPTER_FOCUS};
inline constexpr With<&UI::id> ClickCrazyWorldItem{CLICK_CRAZY_WORLD_ITEM};
inline constexpr With<&UI::id> ClickCrazyWorldItemLock{CLICK_CRAZY_WORLD_ITEM_LOCK};
inline constexpr With<&UI::trans, &UI::tutorialFocusType> EnableTutorialFocus{ENABLE_TUTORIAL_FOCUS};
inline constexpr With<&UI::trans> DisableTutorialFocus{DISABLE_TUTORIAL_FOCUS};
inline constexpr Plain<UI> ClickAndroidBackButton{CLICK_ANDROID_BACK_BUTTON};
inline constexpr Plain<UI> ClickCloseGatchaResult_Plimbo{CLICK_CLOSE_GATCHA_RESULT_PLIMBO};
inline constexpr Plain<UI> ClickCloseGatchaResult_Pet{CLICK_CLOSE_GATCHA_RESULT_PET};
inline constexpr With<&UI::num> ReceiveTotalRaceUserCountFromServer{RECEIVE_TOTAL_RACE_USER_COUNT_FROM_SERVER};
inline constexpr Plain<UI> ClickTutorial{CLICK_TUTORIAL};
inline constexpr Plain<UI> ClickGameStartBtn{CLICK_GAME_START_BTN};
inline constexpr Plain<UI> ClickGameReadyBtnClose{CLICK_GAME_READY_BTN_CLOSE};
inline constexpr Plain<UI> ClickGameReadyBtnBooster_1{CLICK_GAME_READY_BTN_BOOSTER_1};
inline constexpr Plain<UI> ClickGameReadyBtnBooster_2{CLICK_GAME_READY_BTN_BOOSTER_2};
inline constexpr Plain<UI> ClickGameReadyBtnBooster_3{CLICK_GAME_READY_BTN_BOOSTER_3};
inline constexpr Plain<UI> ClickGameReadyBtnRaceBronze{CLICK_GAME_READY_BTN_RACE_BRONZE};
inline constexpr Plain<UI> ClickGatchaBtn{CLICK_GATCHA_BTN};
inline constexpr Plain<UI> ClickGatchaBtnPlimbo{CLICK_GATCHA_BTN_PLIMBO};
inline constexpr Plain<UI> ClickGatchaBtnPet{CLICK_GATCHA_BTN_PET};
inline constexpr Plain<UI> ClickGatchaTutorialResultPlimbo{CLICK_GATCHA_TUTORIAL_RESULT_PLIMBO};
inline constexpr Plain<UI> ClickGatchaTutorialResultPet{CLICK_GATCHA_TUTORIAL_RESULT_PET};
inline constexpr Plain<UI> ClickInvenTutorialBtnSelectPlimbo{CLICK_INVEN_TUTORIAL_BTN_SELECT_PLIMBO};
inline constexpr Plain<UI> ClickInvenTutorialBtnSelectPet{CLICK_INVEN_TUTORIAL_BTN_SELECT_PET};
inline constexpr Plain<UI> StartSkillRewardAct{START_SKILL_REWARD_ACT};
inline constexpr Plain<UI> EndSkillRewardActGem{END_SKILL_REWARD_ACT_GEM};
inline constexpr Plain<UI> EndSkillRewardActCoin{END_SKILL_REWARD_ACT_COIN};
inline constexpr Plain<UI> OpenShop_Cube{OPEN_SHOP_CUBE};
inline constexpr Plain<UI> CloseShop_Cube{CLOSE_SHOP_CUBE};
inline constexpr Plain<UI> OpenShop_Coin{OPEN_SHOP_COIN};
inline constexpr Plain<UI> CloseShop_Coin{CLOSE_SHOP_COIN};
inline constexpr Plain<UI> TakeShareImage{TAKE_SHARE_IMAGE};

/// The volume is stored before these are posted, and listeners read it from the settings.
EUIEvent& ChangeBgmVolume(float volume);
EUIEvent& ChangeSfxVolume(float volume);

// The flow of a run
inline constexpr Plain<Run> GameSettingChangeEvent{SETTING_CHANGED};
inline constexpr With<&Run::isFirst> GameReadyEvent{GAME_READY};
inline constexpr Plain<Run> GameStartEvent{GAME_START};
inline constexpr Plain<Run> GamePauseEvent{GAME_PAUSE};
inline constexpr Plain<Run> GameResumeEvent{GAME_RESUME};
inline constexpr Plain<Run> EnergyEmpty{ENERGY_EMPTY};
inline constexpr With<&Run::pos, &Run::gameoverType> GameOverEvent{GAME_OVER};
inline constexpr With<&Run::pos, &Run::gameoverType> GameOverFxEvent{GAME_OVER_FX};
inline constexpr With<&Run::pos> LapEndEvent{LAP_END};
inline constexpr With<&Run::pos> BatteryReviveEvent{BATTERY_REVIVE};
inline constexpr With<&Run::pos> BatteryReviveShowEvent{BATTERY_REVIVE_SHOW};
inline constexpr With<&Run::pos> ReviveEvent{REVIVE};
inline constexpr With<&Run::pos> ReviveGhostEvent{REVIVE_GHOST};
inline constexpr With<&Run::pos, &Run::byEndSign> GameEndEvent{GAME_END};
inline constexpr Plain<Run> ChangeStageEvent{CHANGE_STAGE};
inline constexpr With<&Run::carActor> CarInitEvent{CAR_INIT};
inline constexpr With<&Run::carControl> GhostInitEvent{GHOST_INIT};
inline constexpr With<&Run::roadPathNum, &Run::carControl, &Run::roadPathChecker> RoadPathInit{ROAD_PATH_INIT};
inline constexpr With<&Run::roadPathNum> ArriveToRoadPath{ARRIVE_TO_ROAD_PATH};
inline constexpr With<&Run::aniSoundType> AniSoundEvent{PLAY_ANI_SOUND};
inline constexpr With<&Run::soundType, &Run::trans> PlayAniSoundObstacle{PLAY_ANI_SOUND_OBSTACLE};
inline constexpr Plain<Run> FootStepAniSoundEvent{PLAY_FOOT_STEP_SOUND};
inline constexpr Plain<Run> FootStepLeftAniSoundEvent{PLAY_FOOT_STEP_LEFT_SOUND};
inline constexpr Plain<Run> FootStepRightAniSoundEvent{PLAY_FOOT_STEP_RIGHT_SOUND};
inline constexpr With<&Run::isFirst, &Run::isFinal> FireSignResult{FIRE_SIGN_RESULT};
inline constexpr Plain<Run> FireSignResultFanfare{FIRE_SIGN_RESULT_FANFARE};
inline constexpr Plain<Run> InGameClear{INGAME_CLEAR};
inline constexpr Plain<Run> InGameFail{INGAME_FAIL};
inline constexpr Plain<Run> CompleteInGameStageLoad{COMPLETE_INGAME_STAGE_LOAD};
inline constexpr Plain<Run> StartFlyingByObstacle{START_FLYING_BY_OBSTACLE};
inline constexpr With<&Run::obstacle, &Run::soundTypeList> InitObstacle{INIT_OBSTACLE};
inline constexpr With<&Run::soundTypeList> InitObstacleControl{INIT_OBSTACLE_CONTROL};
inline constexpr With<&Run::soundTypeList> InitGimmick{INIT_GIMMICK};
inline constexpr With<&Run::bulletControl> CreateBulletControl{CREATE_BULLET_CONTROL};
inline constexpr With<&Run::trans> StartFinishAttackToBoss{START_FINISH_ATTACK_TO_BOSS};
inline constexpr Plain<Run> CrashFinishAttackToBoss{CRASH_FINISH_ATTACK_TO_BOSS};
inline constexpr Plain<Run> EndBossClearAct{END_BOSS_CLEAR_ACT};
inline constexpr With<&Run::timeScale> ChangeGameTimeScale{CHANGE_GAME_TIME_SCALE};
inline constexpr With<&Run::pause> ChangeGamePauseState{CHANGE_GAME_PAUSE_STATE};
inline constexpr With<&Run::signTutorial2> CreateSignTutorial_2{CREATE_ACTION_TUTORIAL};
inline constexpr With<&Run::pos> ChangeObstacleIntoItem{CHANGE_OBSTACLE_INTO_ITEM};
inline constexpr Plain<Run> EndChangingObstacleIntoItem{END_CHANGING_OBSTACLE_INTO_ITEM};

// Driving at signs
inline constexpr With<&Drive::pos, &Drive::result, &Drive::result10, &Drive::isPerfectAction> ActionTurnEvent{TURN};
inline constexpr With<&Drive::result> ActionTurnNotFirst{TURN_NOT_FIRST};
inline constexpr With<&Drive::pos, &Drive::combo> ActionComboEvent{COMBO};
inline constexpr With<&Drive::pos> ActionComboFailEvent{COMBO_FAIL};
inline constexpr With<&Drive::pos> ActionPauseStartEvent{PAUSE_START};
inline constexpr Plain<Drive> ActionPauseEndEvent{PAUSE_END};
inline constexpr With<&Drive::pos> ActionTeleportStartEvent{TELEPORT_START};
inline constexpr Plain<Drive> ActionTeleportEndEvent{TELEPORT_END};
inline constexpr With<&Drive::pos> ActionCheckPointEvent{CHECK_POINT};
inline constexpr Plain<Drive> CheckPointLeftOn{CHECK_POINT_LEFT_ON};
inline constexpr Plain<Drive> CheckPointRightOn{CHECK_POINT_RIGHT_ON};
inline constexpr Plain<Drive> StartUnBeatablePlimbo{START_UNBEATABLE_PLIMBO};
inline constexpr Plain<Drive> EndUnBeatablePlimbo{END_UNBEATABLE_PLIMBO};

// Jumps
inline constexpr With<&EJumpEvent::pos, &EJumpEvent::isMulti> JumpEvent{JUMP};

// Fever
inline constexpr With<&EFeverEvent::pos, &EFeverEvent::duration> FeverStartEvent{FEVER_START};
inline constexpr Plain<EFeverEvent> FeverEndEvent{FEVER_END};

// Energy
inline constexpr With<&EBatteryEvent::amount> BatteryChargeEvent{BATTERY_CHARGE};
inline constexpr With<&EBatteryEvent::amount, &EBatteryEvent::isAB> BatteryDamageEvent{BATTERY_DAMAGE};
inline constexpr Plain<EBatteryEvent> EnergyOneRemain{ENERGY_ONE_REMAIN};

// Totals
inline constexpr With<&Total::pos, &Total::total, &Total::added> ScoreEvent{INCR_SCORE};
inline constexpr With<&Total::pos, &Total::total, &Total::added> CoinEvent{INCR_COIN};
inline constexpr With<&Total::total, &Total::added, &Total::first, &Total::final> BonusScoreEvent{INCR_BONUS_SCORE};

// Stars
inline constexpr With<&EMissionEvent::count> StarEvent{STAR};

// Car parameters
inline constexpr Plain<EParamEvent> StartShield{START_SHIELD};
inline constexpr Plain<EParamEvent> EndShield{END_SHIELD};
inline constexpr Plain<EParamEvent> StartGiant{START_GIANT};
inline constexpr Plain<EParamEvent> EndGiant{END_GIANT};
inline constexpr Plain<EParamEvent> StartScore2x{START_SCORE2x};
inline constexpr Plain<EParamEvent> EndScore2x{END_SCORE2x};
inline constexpr Plain<EParamEvent> StartMagnet{START_MAGNET};
inline constexpr Plain<EParamEvent> EndMagnet{END_MAGNET};

/// `PARAM_START` or `PARAM_END`.
EParamEvent& CarParamChangeEvent(std::string type, bool isStart);

// Things picked up
inline constexpr With<&Item::pos, &Item::itemType, &Item::effDuration> HitItemEvent{FIELD_ITEM};
inline constexpr With<&Item::pos, &Item::tid> HitPickableEvent{PICKABLE};

/// `SCORE`, or `BIG_SCORE` for the big item.
EHitItemEvent& HitScoreEvent(Vec3 pos, TYPE_ITEM type);
/// `COIN`, or `BIG_COIN` for the big item.
EHitItemEvent& HitCoinEvent(Vec3 pos, TYPE_ITEM type);
/// `BATTERY`, big or not.
EHitItemEvent& HitBatteryEvent(Vec3 pos, TYPE_ITEM type);

// Obstacles
inline constexpr With<&Hit::pos, &Hit::gid, &Hit::tid> IgnoreObstacleEvent{IGNORE_OBSTACLE};
inline constexpr With<&Hit::pos, &Hit::gid, &Hit::tid, &Hit::hasDamage, &Hit::gfx> HitObstacleEvent{HIT_OBSTACLE};
inline constexpr With<&Hit::pos, &Hit::gid, &Hit::tid> ExplosionObstacleEvent{EXPLOSION_OBSTACLE};
inline constexpr With<&Hit::pos, &Hit::gid, &Hit::tid, &Hit::fever> CrashObstacleEvent{CRASH_OBSTACLE};
inline constexpr With<&Hit::pos, &Hit::gid, &Hit::tid, &Hit::soundType> PressObstacleEvent{PRESS_OBSTACLE};

// Scenes
inline constexpr With<&ESceneEvent::sceneType> ChangeSceneEvent{SCENE_CHANGE};

// The tutorial
inline constexpr With<&ETutorialEvent::actionType> TutorialActionEvent{TUTORIAL_ACTION};

}  // namespace EventCreator
