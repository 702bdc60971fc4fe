// The prizes of a result: a row of slots that burst open one after another, and the lone prize of a lost crazy run.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/render/ParticleSystem.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tweener.h"
#include "model/records/DReward.h"

#include <optional>

class ResultRewardItem : public Component {
public:
    enum class State { On, Off };

    void Init(const DReward& reward);
    void SetIcon(const std::string& spriteName) { icon->SetSpriteName(spriteName); }
    void SetAmount(int amount);
    /// It shows at the next play or skip.
    void AddAmount(int amount) { amount_ += amount; }
    /// Of the longest, in seconds.
    float GetEffectDuration() const;

    /// Ends when the prize shows, while the effects go on.
    void PlayAct(Action onEnd);
    void SkipAct(Action onEnd);

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("stateList", &ResultRewardItem::stateList);
        d.Field("icon", &ResultRewardItem::icon);
        d.Field("lblAmount", &ResultRewardItem::lblAmount);
        d.Field("effects", &ResultRewardItem::effects);
        d.Field("sound", &ResultRewardItem::sound);
    }

    std::vector<Ref<Object>> stateList;  // by `State`: open, and still wrapped
    Ref<engine::Sprite> icon;
    Ref<engine::Label> lblAmount;
    std::vector<Ref<engine::ParticleSystem>> effects;
    Ref<engine::AudioSource> sound;

private:
    void SetState(State state);
    void Reveal(const Action& onEnd);

    engine::RoutineHandle revealing_;
    int amount_ = 0;
};

class ResultRewardBase : public Component {
public:
    /// Only the slots that get a reward show.
    void Init(const std::vector<DReward>& rewardList);
    void PlayAct(Action onEnd);
    void SkipAct(Action onEnd);

    /// A video's bonus: its amounts go to the slots by position, and these burst again.
    void PlayExtraRewardAct(const std::vector<DReward>& rewardList, Action onEnd);
    void SkipExtraRewardAct(Action onEnd);

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("itemTweenScaleList", &ResultRewardBase::itemTweenScaleList);
        d.Field("itemList", &ResultRewardBase::itemList);
        d.Field("grid", &ResultRewardBase::grid);
    }

    std::vector<Ref<engine::Tweener>> itemTweenScaleList;  // they grow the slots before the first one opens
    std::vector<Ref<ResultRewardItem>> itemList;
    Ref<engine::Grid> grid;

private:
    using SlotAct = void (ResultRewardItem::*)(Action);

    Routine GrowSlots(Action onEnd);
    /// On each slot from `curActIndex_` on.
    void ActOnSlots(SlotAct act, const Action& onEnd);

    size_t rewardNum_ = 0;
    size_t curActIndex_ = 0;
    engine::RoutineHandle showRoutine_;
};

class ResultRewardAdv : public ResultRewardBase {
public:
    using ResultRewardBase::Init;
    /// The chapter's reward is no part of the row: a later step shows it.
    void Init(const std::vector<DReward>& rewardList, std::optional<DReward> chapterClearReward) {
        Init(rewardList);
        chapterClearReward_ = std::move(chapterClearReward);
    }
    const std::optional<DReward>& GetChapterClearReward() const { return chapterClearReward_; }

private:
    std::optional<DReward> chapterClearReward_;
};

class ResultRewardCrazy : public ResultRewardBase {};
class ResultRewardRace : public ResultRewardBase {};

class ResultRewardLucky : public Component {
public:
    /// Without a reward nothing shows, and both acts end at once.
    void Init(const std::optional<DReward>& luckyReward);
    void PlayAct(Action onEnd);
    void SkipAct(Action onEnd);

    static void Describe(auto& d) {
        d.Field("lblAmount", &ResultRewardLucky::lblAmount);
        d.Field("icon", &ResultRewardLucky::icon);
        d.Field("tween", &ResultRewardLucky::tween);
        d.Field("sfxLucky", &ResultRewardLucky::sfxLucky);
        d.Field("effects", &ResultRewardLucky::effects);
    }

    Ref<engine::Label> lblAmount;
    Ref<engine::Sprite> icon;
    Ref<engine::Tweener> tween;
    Ref<engine::AudioSource> sfxLucky;  // on an object of its own, as is each effect
    std::vector<Ref<engine::ParticleSystem>> effects;

private:
    void Land(const Action& onEnd);

    bool hasReward_ = false;
    engine::RoutineHandle delayRoutine_;
};
