/*
 * Fills in the base panel's steps for an adventure stage. InitPanel selects the stage from
 * G.stageId and hides what depends on the server; the first reply then updates the stage record,
 * and ShowStage and ShowRanking bring those parts back with fresh values. The start request takes
 * its id from that record. Widgets that a layout may lack are tested before use.
 */
#include "panels/modes/ready/PanelGameReadyStage.h"

#include "core/text/Localization2.h"
#include "flow/login/GSSocialLogin.h"
#include "flow/tutorial/TG.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "panels/settings/account/PanelSocialLoginConfirm.h"
#include "panels/social/friends/FriendLists.h"
#include "play/Game.h"
#include "play/StageStart.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"

void PanelGameReadyStage::OnClick_Social() {
    // The callback captures nothing of this panel, so it can still open the prompt if the panel
    // has gone by then.
    GSSocialLogin::impl().LogInFriendSocial([] {
        const auto prompt = PopupControl::OpenPopup<PanelSocialLoginConfirm>(TYPE_POPUP::SocialLoginConfirm);
        if (prompt) prompt->Init(PanelSocialLoginConfirm::SocialType::Friend, true);
    });
}

void PanelGameReadyStage::OnClick_Invite() {
    if (const auto panel = PopupControl::OpenPopup<PanelFriendList>(TYPE_POPUP::friends)) panel->OpenInvitationTab();
}

void PanelGameReadyStage::InitPanel() {
    // This must come before the base's InitPanel, which calls InitGameMode, and that reads the
    // mode from the selected stage.
    G.LOBBY_ADV->SetStage(G.stageId);
    if (lblStageName) lblStageName->SetText(G.LOBBY_ADV->stage->desc);
    // The panel may have shown another stage before, whose stars and score would otherwise stand
    // until the reply is handled.
    HideStage();
    PanelGameReadyBase::InitPanel();
}

void PanelGameReadyStage::InitGameMode() {
    Game.gameMode = G.LOBBY_ADV->stage->gameMode;
}

void PanelGameReadyStage::RequestGameReady(OnReply onReply, OnError onError) {
    DRequestParam rp;
    rp.Add("stage", G.stageId);
    GSApi::impl().PrepareAdventureMode(rp, onReply, onError);
}

void PanelGameReadyStage::HandleRequestGameReady(const Dict& reply) {
    PanelGameReadyBase::HandleRequestGameReady(reply);
    DAdventureStage& stage = *G.LOBBY_ADV->stage;
    // The record is updated first because everything below reads from it: the first-play flag, the
    // goal, the stars and the score.
    stage.UpdateByJson(reply["stage"].AsDict());
    Game.isFirstPlay = stage.isFirst;
    ShowStage(stage);
    if (advStageRank) ShowRanking(reply);
    InitBooster();

    using enum TG::TUTO_FLOW;
    // All six lessons are offered in this order at every visit; the choice of which to show is
    // left to TG.
    for (const TG::TUTO_FLOW lesson : {guideStageReadyStart, guideStageReadyStart2, guideStageReadyStart3,
                                       guideBooster1, guideBooster2, guideBooster3}) {
        TG::OpenFlowTutorial(lesson);
    }
}

void PanelGameReadyStage::RequestGameStart(OnReply onReply, OnError onError) {
    DRequestParam rp;
    rp.Add("stage", G.LOBBY_ADV->stage->id);
    rp.Add("boost", OrderBoosters("ADV"));
    GSApi::impl().StartAdventureMode(false, rp, onReply, onError);
}

void PanelGameReadyStage::StartGame(const Dict& reply) {
    // The id is noted before the run starts, so it stays known apart from the lobby's selection.
    G.curPlayingAdvStage = G.stageId;
    StartStageFrom(reply);
}

void PanelGameReadyStage::HideStage() {
    if (lblStageNum) lblStageNum->object().SetActive(false);
    if (lblGoal) {
        lblGoal->object().SetActive(false);
        // The mark has no test of its own: a layout with lblGoal must have checkMission too.
        checkMission->SetActive(false);
    }
    if (stageStar) {
        stageStar->Reset();
        stageStar->TurnOff();
    }
    if (starGauge) starGauge->Clear();
    if (advStageRank) advStageRank->Reset();
}

void PanelGameReadyStage::ShowStage(const DAdventureStage& stage) {
    if (lblStageNum) {
        lblStageNum->SetText(fmt::format("{} {}", Localization2::Get("@UI_0019"), stage.id));
        lblStageNum->object().SetActive(true);
    }
    if (lblGoal) {
        lblGoal->SetText(stage.descMission);
        lblGoal->object().SetActive(true);
        checkMission->SetActive(stage.mission->isClear);
    }
    if (stageStar) stageStar->TurnOn(stage.star);
    if (starGauge) {
        // The gauge gets the stage's star mission first, then the score to show against it.
        starGauge->Init(stage.starMission);
        starGauge->SetGauge(stage.score);
    }
}

void PanelGameReadyStage::ShowRanking(const Dict& reply) {
    advStageRank->InitFromReply(reply);
    // The tween may have run at an earlier visit, so it is rewound before it plays.
    rankTween->ResetToBeginning();
    rankTween->PlayForward();
}
