/*
 * Sets up the home island and turns taps on its objects into panels. Init prepares the part, finds
 * the model, adds the reward pots, registers the buttons and finally seats the car and the pet.
 * Most taps just open something; a tap on the pots starts a server claim, whose answer either
 * plays the collecting act or sends the player back to the title.
 */
#include "lobby/parts/LobbyHomeMgr.h"

#include "lobby/buttons/GatchaObjButton.h"
#include "lobby/buttons/NoticeObjectButton.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DUserMe.h"
#include "panels/collection/inven/PanelInvenBase.h"
#include "panels/rewards/pots/SkillRewardItems.h"
#include "panels/social/friends/PanelFriendInfo.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/PopupControl.h"

void LobbyHomeMgr::Init(Ref<Object> uiRoot, Ref<engine::Camera> camera) {
    // The buttons and the seats below depend on the gate, the interface root and the camera that
    // this stores.
    InitIsland(LobbySceneType::Home, LOCK_NAV::Home, uiRoot, camera);
    homeMap_ = object().FindChild("LobbyPart_MyHome");

    // This object has two roles: its children are handed over as the pots, and the object itself
    // becomes the button that claims them.
    Object& pots = *homeMap_->FindChild("RewardItemPlace");
    skillRewardItems_ = pots.Add<SkillRewardItems>();
    skillRewardItems_->Init(pots.children());

    InitObjectButtons();
    // The shadows stay off until SetActive turns the part on.
    ShowShadows(false);
    SeatPlayer(homeMap_->FindChild("UI/Plimbo_Placement"), homeMap_->FindChild("UI/Pet_Placement"));
}

void LobbyHomeMgr::SetActive(bool enabled) {
    LobbyIslandMgr::SetActive(enabled);
    // The shadows are switched apart from the base class's work, and need the gate as well: on a
    // locked island they stay hidden even while the part is active. Init must have run, since they
    // are found below `homeMap_`.
    ShowShadows(enabled && isOpen());
}

void LobbyHomeMgr::OnClick_Shop() {
    PopupControl::OpenPopup_Shop(TYPE_POPUP::eventShop);
}

void LobbyHomeMgr::OnClick_Gacha() {
    PopupControl::OpenPopup(TYPE_POPUP::gatcha);
}

void LobbyHomeMgr::OnClick_Achievement() {
    PopupControl::OpenPopup(TYPE_POPUP::achievement);
}

void LobbyHomeMgr::OnClick_DailyReward() {
    PopupControl::OpenPopup(TYPE_POPUP::rewardSpin);
}

void LobbyHomeMgr::OnClick_Home() {
    PanelFriendInfo::Open(*G.ME);
}

void LobbyHomeMgr::OnClick_Character() {
    PanelInvenBase::Open(UnitKind::cars);
}

void LobbyHomeMgr::OnClick_Pet() {
    PanelInvenBase::Open(UnitKind::pets);
}

void LobbyHomeMgr::OnClick_SkillRewardItems() {
    const auto onClaimed = [this](const Dict&) {
        Zelkin::AnalyticControl::TrackUse("POT", 1);
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        skillRewardItems_->PlayGettingAct();
    };
    const auto onError = [](TYPE_ERROR_MSG) {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        SceneChanger::ChangeToTitle();
    };
    // The event goes out before the request, so the counters have stopped following the wallet by
    // the time the answer comes. If the balance rose from 100 to 150 with the answer, the label
    // would still say 100 and count up as the pieces land.
    G.DispatchEvent(EventCreator::StartSkillRewardAct());
    // The block lasts until the server answers. Both callbacks lift it, and a further way out
    // would have to do so too.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    GSApi::impl().ClaimPotRewards({this, onClaimed}, onError);
}

void LobbyHomeMgr::InitObjectButtons() {
    using Self = LobbyHomeMgr;
    // The first path starts at the part object, the second at the part's interface. The pair of
    // numbers shifts the caption: {0, -40} changes only its vertical place.
    InitObjectBtn<EventShopObjButton>({"LobbyPart_MyHome/UI/P_a00_Btn_Shop", "Center/BtnShop", {0, -40}},
                                      {this, &Self::OnClick_Shop});
    InitObjectBtn<GatchaObjButton>({"LobbyPart_MyHome/UI/P_a00_Btn_Gatcha", "Center/BtnGacha", {0, -20}},
                                   {this, &Self::OnClick_Gacha});
    InitObjectBtn<AchievementObjButton>({"LobbyPart_MyHome/UI/P_a00_Btn_Achievement", "Center/BtnAchievement"},
                                        {this, &Self::OnClick_Achievement});
    InitObjectBtn<LuckySpinObjButton>({"LobbyPart_MyHome/UI/P_a00_Btn_DailySpin", "Center/BtnDailyReward"},
                                      {this, &Self::OnClick_DailyReward});
    InitObjectBtn({"LobbyPart_MyHome/UI/P_a00_Btn_DecoHome", "Center/BtnHome", {0, -20}}, {this, &Self::OnClick_Home});
    InitObjectBtn<InvenPlimboObjButton>({"LobbyPart_MyHome/UI/Plimbo_Placement", "Center/BtnCharacter"},
                                        {this, &Self::OnClick_Character});
    InitObjectBtn<InvenPetObjButton>({"LobbyPart_MyHome/UI/Pet_Placement", "Center/BtnPet"},
                                     {this, &Self::OnClick_Pet});
    // An empty caption means that none is looked up; the pots are tapped on the model alone.
    InitObjectBtn({"LobbyPart_MyHome/RewardItemPlace", ""}, {this, &Self::OnClick_SkillRewardItems});
}

void LobbyHomeMgr::ShowShadows(bool shown) {
    homeMap_->FindChild("UI/ProShadow_Plimbo")->SetActive(shown);
    homeMap_->FindChild("UI/ProShadow_Pet")->SetActive(shown);
}
