#include "panels/modes/result/widgets/ResultMission.h"

#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "panels/modes/result/sequence/Steps.h"
#include "panels/modes/result/widgets/SmallWidgets.h"

void ResultMission::Init(const std::vector<DReward>& rewardList) {
    missionSuccess_ = !rewardList.empty();
    if (missionSuccess_) {
        rewardIcon->SetSpriteName(rewardList.front().icon);
        rewardAmount_ = rewardList.front().amount;
        SettleCounter(rewardAmountActor, 0);
    }
    missionReward->SetActive(missionSuccess_);
    tweenSuccessMark->object().SetActive(missionSuccess_);
    failMark->SetActive(!missionSuccess_);
    tweenShow->StopAt(0);
    tweenSuccessMark->StopAt(0);
    lblGoal->SetText(G.LOBBY_ADV->stage->descMission);
}

void ResultMission::PlayAct(Action onEnd) {
    Steps::Restart(tweenShow, {this, [this, onEnd] { missionSuccess_ ? CountReward(onEnd) : onEnd(); }});
}

void ResultMission::SkipAct(Action onEnd) {
    tweenShow->StopAt(1);
    tweenSuccessMark->StopAt(1);
    SettleCounter(rewardAmountActor, rewardAmount_);
    After(engine::Seconds(0.1), std::move(onEnd));
}

void ResultMission::CountReward(const Action& onEnd) {
    const auto mark = [this, onEnd] { Steps::Restart(tweenSuccessMark, onEnd); };
    rewardAmountActor->Plus(static_cast<float>(rewardAmount_), 0.2f, {this, mark});
}
