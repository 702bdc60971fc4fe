// The ready panel of the adventure stage that is selected in `G`: its name, stars and mission.
#pragma once

#include "panels/modes/ready/PanelGameReadyBase.h"
#include "panels/modes/world/ranking/AdvStageRank.h"
#include "ui/widgets/ResultStarGauge.h"
#include "ui/widgets/StageStar.h"

struct DAdventureStage;

// Adds the adventure stage's details to the base panel. They are shown in two parts: the name as
// the panel opens, and the number, goal, stars and ranking once the prepare reply has been
// handled. Friend login and invitation stand apart from this course.
class PanelGameReadyStage : public PanelGameReadyBase {
public:
    void OnClick_Social();
    void OnClick_Invite();

    static void Describe(auto& d) {
        using Self = PanelGameReadyStage;
        // The base's fields come first; without this call its buttons, views and battery would not
        // be described.
        PanelGameReadyBase::Describe(d);
        d.Field("lblStageNum", &Self::lblStageNum);
        d.Field("lblStageName", &Self::lblStageName);
        d.Field("lblGoal", &Self::lblGoal);
        d.Field("checkMission", &Self::checkMission);
        d.Field("stageStar", &Self::stageStar);
        d.Field("starGauge", &Self::starGauge);
        d.Field("advStageRank", &Self::advStageRank);
        d.Field("rankTween", &Self::rankTween);
        // These two clicks are described by name, while the base connects its own buttons in code.
        d.Operation("OnClick_Social", &Self::OnClick_Social);
        d.Operation("OnClick_Invite", &Self::OnClick_Invite);
    }

    // All are optional.
    Ref<engine::Label> lblStageNum;
    Ref<engine::Label> lblStageName;
    Ref<engine::Label> lblGoal;
    Ref<Object> checkMission;  // with `lblGoal`
    Ref<StageStar> stageStar;
    Ref<ResultStarGauge> starGauge;
    Ref<AdvStageRank> advStageRank;
    Ref<engine::TweenPosition> rankTween;  // with `advStageRank`

protected:
    void InitPanel() override;
    void InitGameMode() override;
    void RequestGameReady(OnReply onReply, OnError onError) override;
    void HandleRequestGameReady(const Dict& reply) override;
    void RequestGameStart(OnReply onReply, OnError onError) override;
    void StartGame(const Dict& reply) override;

private:
    void HideStage();
    // Expects the record after the reply has updated it, and undoes what HideStage switched off.
    void ShowStage(const DAdventureStage& stage);
    void ShowRanking(const Dict& reply);
};
