/*
 * Keeps the lobby's permanent interface in step with the game's events. Setup finds the widgets
 * below "Common" and registers callbacks and listeners. A press on a navigation button only sends
 * an event; the check mark moves when CHANGE_LOBBY_SCENE arrives, so the bar shows the part that
 * was announced, not the one asked for. News counts come by events too: each is stored, then both
 * badges are worked out afresh.
 */
#include "lobby/parts/LobbyCommonMgr.h"

#include "engine/ui/Grid.h"
#include "flow/login/GSStatus.h"
#include "flow/tutorial/TG.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DNoticeList.h"
#include "panels/rewards/attendance/EventButton.h"
#include "panels/settings/PanelSetting.h"
#include "panels/settings/outside/PanelWebViewBase.h"
#include "panels/shop/packs/EventShopButton.h"
#include "panels/social/mail/MessageButton.h"
#include "services/ads/AdTicketBadge.h"
#include "ui/PopupControl.h"
#include "ui/widgets/WidgetUtil.h"

#include <algorithm>

void LobbyCommonMgr::Init(Ref<Object> uiRoot) {
    // The root comes first, as the three steps search below it.
    commonRoot_ = uiRoot->FindChild("Common");
    InitNavigation();
    InitBadges();
    InitCorners();
}

// One kind of news is enough: counts of 0, 0, 2 and 0 give true. With no entries, or only zeros,
// the answer is false.
bool LobbyCommonMgr::IsNewHomeNotice() const {
    return std::ranges::any_of(newHomeNums_, [](const auto& news) { return news.second > 0; });
}

void LobbyCommonMgr::OnClick_PrevScene() {
    G.DispatchEvent(EventCreator::ClickPrevLobbyScene());
}

void LobbyCommonMgr::OnClick_NextScene() {
    G.DispatchEvent(EventCreator::ClickNextLobbyScene());
}

void LobbyCommonMgr::OnClick_Setting() {
    PanelSetting::Open(PanelSetting::TabType::Game);
}

void LobbyCommonMgr::OnClick_Friends() {
    PopupControl::OpenPopup(TYPE_POPUP::friends);
}

void LobbyCommonMgr::OnClick_Event() {
    commonRoot_->Get<EventButton>()->OnClickBtn();
}

void LobbyCommonMgr::OnClick_Notice() {
    DNoticeList::UpdateLatestStamp();
    PanelWebViewBase::Open(GSStatus::impl().GetNoticePopupUrl(), true);
}

void LobbyCommonMgr::InitNavigation() {
    struct Names {
        const char *button, *marker, *badge;
        void (LobbyCommonMgr::*onClick)();
    };
    // Row i fills `tabs_[i]`, which is later read by `int(LobbySceneType)`. The rows must
    // therefore follow the enum's values, or the mark and the badges would land on the wrong tab.
    constexpr Names names[] = {
        {"BtnHome", "SprHome", "NewNoticeHome", &LobbyCommonMgr::OnClick_Home},
        {"BtnStage", "SprStage", "NewNoticeAdventure", &LobbyCommonMgr::OnClick_Stage},
        {"BtnCrazy", "SprCrazy", "NewNoticeCrazy", &LobbyCommonMgr::OnClick_Crazy},
        {"BtnRace", "SprRace", "NewNoticeRace", &LobbyCommonMgr::OnClick_Race},
    };

    Object& nav = *commonRoot_->FindChild("BottomCenter/SceneNav");
    nav.SetActive(true);
    checkMark_ = nav.FindChild("SprCheckMarker");
    for (size_t i = 0; i < tabs_.size(); ++i) {
        const auto& [button, marker, badge, onClick] = names[i];
        tabs_[i] = {nav.FindChild(button), checkMark_->FindChild(marker), nav.FindChild(badge)};
        WidgetUtil::SetButtonCallback(nav, button, {this, onClick});
    }
    WidgetUtil::SetButtonCallback(nav, "BtnLeftScene", {this, &LobbyCommonMgr::OnClick_PrevScene});
    WidgetUtil::SetButtonCallback(nav, "BtnRightScene", {this, &LobbyCommonMgr::OnClick_NextScene});

    const auto onChange = [this](const EUIEvent& change) { UpdateCheckMark(change.lobbySceneType); };
    G.ED->AddEventListener<EUIEvent>(PlimboEventType::CHANGE_LOBBY_SCENE, {this, onChange});
}

void LobbyCommonMgr::InitBadges() {
    const auto follow = [this](PlimboEventType type, int& count) {
        // `count` is held by reference long after this call, so it has to be a member. A std::map
        // keeps its elements in place while others are inserted; erasing one would leave its
        // listener with a dangling reference.
        const auto onCount = [this, &count](const EUIEvent& event) {
            // The event carries the whole count, not a change: 3 followed by 1 leaves 1.
            count = event.num;
            UpdateBadges();
        };
        G.ED->AddEventListener<EUIEvent>(type, {this, onCount});
    };
    using enum PlimboEventType;
    for (const auto type : {CHANGE_NEW_ACHIEVEMENT_NUM, CHANGE_NEW_COMPLETED_COLLECTION_NUM, CHANGE_LUCKY_SPIN_NUM,
                            CHANGE_NEW_FREE_EVENT_SHOP_ITEM_NUM}) {
        // The lookup creates the entry with 0, so a kind that has not reported yet raises no
        // badge.
        follow(type, newHomeNums_[type]);
    }
    follow(CHANGE_RACE_CHALLENGE_NUM, newRaceChallengeNum_);
}

void LobbyCommonMgr::InitCorners() {
    for (const auto& counter : commonRoot_->GetAllBelow<LobbyCounter>(engine::Among::all)) counter->Init();
    WidgetUtil::SetButtonCallback(*commonRoot_, "TopRight/Notch_Container/Setting",
                                  {this, &LobbyCommonMgr::OnClick_Setting});
    commonRoot_->Get<AdPlimstalNumChangeReceiver>()->Init();
    commonRoot_->Get<EventShopButton>()->Init();
    commonRoot_->Get<MessageButton>()->Init();
    commonRoot_->Get<EventButton>()->Init();
    commonRoot_->FindChild("TopLeft/Notch_Container/GridButtons")->Get<engine::Grid>()->Reposition();
}

void LobbyCommonMgr::Navigate(LobbySceneType part) {
    G.DispatchEvent(EventCreator::ClickLobbyNavigation(part));
}

void LobbyCommonMgr::UpdateCheckMark(LobbySceneType part) {
    // `at` throws for a part outside the four tabs, before anything on the bar has changed.
    const Tab& current = tabs_.at(int(part));
    checkMark_->SetPosition(current.button->position());
    for (const Tab& tab : tabs_) {
        // The comparison is by address, so `current` must refer into `tabs_` and not be a copy.
        // With Race current, SprRace shows and BtnRace hides, and the other three tabs do the
        // opposite.
        tab.marker->SetActive(&tab == &current);
        tab.button->SetActive(&tab != &current);
    }
}

void LobbyCommonMgr::UpdateBadges() {
    // News alone lights no badge: the part must be open as well, and that is asked again with each
    // count.
    tabs_[int(LobbySceneType::Home)].badge->SetActive(IsNewHomeNotice() && TG::IsOpenedHome());
    tabs_[int(LobbySceneType::Race)].badge->SetActive(IsNewRaceNotice() && TG::IsOpenedRace());
}
