#include "panels/modes/result/widgets/ResultReward.h"

#include "core/text/Format.h"
#include "panels/modes/result/sequence/Steps.h"

#include <algorithm>

namespace {

constexpr float RevealShare = 0.3f;  // of a slot's effect, which covers the change

void SwitchOff(const std::vector<Ref<engine::ParticleSystem>>& effects) {
    for (const auto& effect : effects) {
        effect->Stop();
        effect->object().SetActive(false);
    }
}

/// For a sound or an effect whose object is off until then.
void PlayOnce(const auto& player) {
    if (player->object().activeSelf()) return;
    player->object().SetActive(true);
    player->Play();
}

}  // namespace

// A slot

void ResultRewardItem::Init(const DReward& reward) {
    SetIcon(reward.icon);
    SetAmount(reward.amount);
}

void ResultRewardItem::SetAmount(int amount) {
    amount_ = amount;
    lblAmount->SetText(ToText(amount, "N0"));
}

float ResultRewardItem::GetEffectDuration() const {
    float longest = 0;
    for (const auto& effect : effects) longest = std::max(longest, effect->duration);
    return longest;
}

void ResultRewardItem::PlayAct(Action onEnd) {
    for (const auto& effect : effects) {
        effect->object().SetActive(true);
        effect->SetTime(0);
        effect->Play();
    }
    sound->Play();
    revealing_ = After(engine::Seconds(GetEffectDuration() * RevealShare), [this, onEnd] { Reveal(onEnd); });
}

void ResultRewardItem::SkipAct(Action onEnd) {
    revealing_.Stop();
    if (!sound->isPlaying()) sound->Play();
    SwitchOff(effects);
    Reveal(onEnd);
}

void ResultRewardItem::OnCreated() {
    SwitchOff(effects);
    SetState(State::Off);
}

void ResultRewardItem::SetState(State state) {
    for (size_t i = 0; i < stateList.size(); ++i) stateList[i]->SetActive(i == static_cast<size_t>(state));
}

void ResultRewardItem::Reveal(const Action& onEnd) {
    SetAmount(amount_);
    SetState(State::On);
    onEnd();
}

// The row

void ResultRewardBase::Init(const std::vector<DReward>& rewardList) {
    rewardNum_ = std::min(rewardList.size(), itemList.size());
    curActIndex_ = 0;
    for (size_t i = 0; i < itemList.size(); ++i) {
        Object& slot = itemList[i]->object();
        slot.SetParent(&grid->object(), engine::Keep::localPose);
        slot.SetLocalPosition({Vec2(slot.localPosition()), 0});
        slot.SetActive(i < rewardNum_);
        if (i < rewardNum_) itemList[i]->Init(rewardList[i]);
    }
    grid->Reposition();
}

void ResultRewardBase::PlayAct(Action onEnd) {
    if (rewardNum_ == 0) return SkipAct(std::move(onEnd));
    showRoutine_ = StartRoutine(GrowSlots(std::move(onEnd)));
}

void ResultRewardBase::SkipAct(Action onEnd) {
    showRoutine_.Stop();
    for (const auto& tween : itemTweenScaleList) tween->StopAt(1);
    ActOnSlots(&ResultRewardItem::SkipAct, onEnd);
}

void ResultRewardBase::PlayExtraRewardAct(const std::vector<DReward>& rewardList, Action onEnd) {
    curActIndex_ = 0;
    rewardNum_ = std::min(rewardList.size(), rewardNum_);
    for (size_t i = 0; i < rewardNum_; ++i) itemList[i]->AddAmount(rewardList[i].amount);
    ActOnSlots(&ResultRewardItem::PlayAct, onEnd);
}

void ResultRewardBase::SkipExtraRewardAct(Action onEnd) {
    ActOnSlots(&ResultRewardItem::SkipAct, onEnd);
}

void ResultRewardBase::OnCreated() {
    for (const auto& tween : itemTweenScaleList) tween->StopAt(0);
}

Routine ResultRewardBase::GrowSlots(Action onEnd) {
    for (const auto& tween : itemTweenScaleList) {
        Steps::Restart(tween);
        if (tween->isRunning()) co_await engine::Seconds(tween->duration);
    }
    ActOnSlots(&ResultRewardItem::PlayAct, onEnd);
}

void ResultRewardBase::ActOnSlots(SlotAct act, const Action& onEnd) {
    if (curActIndex_ >= rewardNum_) {
        curActIndex_ = 0;
        return onEnd();
    }
    const auto next = [this, act, onEnd] {
        ++curActIndex_;
        ActOnSlots(act, onEnd);
    };
    std::invoke(act, *itemList[curActIndex_], Action{this, next});
}

// The lone prize

void ResultRewardLucky::Init(const std::optional<DReward>& luckyReward) {
    hasReward_ = luckyReward.has_value();
    if (luckyReward) {
        icon->SetSpriteName(luckyReward->icon);
        lblAmount->SetText(ToText(luckyReward->amount, "N0"));
    }
    sfxLucky->object().SetActive(false);
    SwitchOff(effects);
    tween->StopAt(0);
}

void ResultRewardLucky::PlayAct(Action onEnd) {
    if (!hasReward_) return onEnd();
    delayRoutine_ = After(engine::Seconds(0.2), [this, onEnd] {
        PlayOnce(sfxLucky);
        Steps::Restart(tween, {this, [this, onEnd] { Land(onEnd); }});
    });
}

void ResultRewardLucky::SkipAct(Action onEnd) {
    if (!hasReward_) return onEnd();
    delayRoutine_.Stop();
    PlayOnce(sfxLucky);
    tween->StopAt(1);
    Land(onEnd);
}

void ResultRewardLucky::Land(const Action& onEnd) {
    for (const auto& effect : effects) PlayOnce(effect);
    onEnd();
}
