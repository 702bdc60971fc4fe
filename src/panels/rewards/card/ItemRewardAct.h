// Coins or gems that burst out of a reward card and fly into the lobby's counter, each telling it of its share.
#pragma once

#include "Common.h"
#include "engine/audio/AudioSource.h"
#include "engine/ui/Sprite.h"
#include "model/enums/Economy.h"

/// One flying icon.
class ItemRewardAct : public Component {
public:
    /// Places are in the world, and times in seconds.
    struct Flight {
        Vec3 firstTargetPos;
        float firstDuration;
        Vec3 finalTargetPos;
        float finalDuration;
        float finalStartDelay;
    };

    /// Sets off from its parent's place, and hides when it has arrived.
    void Init(int perCount, TYPE_REWARD rewardType, const Flight& flight, Action onEnd);

    static void Describe(auto& d) {
        d.Field("icon", &ItemRewardAct::icon);
        d.Field("finalScale", &ItemRewardAct::finalScale);
    }

    Ref<engine::Sprite> icon;
    float finalScale = 1;

private:
    void OnArriveAtFinalTarget();

    TYPE_REWARD rewardType_{};
    int perCount_ = 0;
    Action onEnd_;
};

class ItemRewardActControl : public Component {
public:
    static Ref<ItemRewardActControl> CreateUnder(Object& card);

    /// `onEnd` comes when the last icon has arrived; at once when there is nothing to fly.
    void Play(TYPE_REWARD rewardType, int itemCount, Vec3 finalTargetPos, Action onEnd);
    int GetActItemCount(int itemCount) const { return std::clamp<int>(itemCount, 0, actList_.size()); }

    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("actCount", &ItemRewardActControl::actCount);
        d.Field("minDistToFirstTarget", &ItemRewardActControl::minDistToFirstTarget);
        d.Field("maxDistToFirstTarget", &ItemRewardActControl::maxDistToFirstTarget);
        d.Field("minDurationFirstTarget", &ItemRewardActControl::minDurationFirstTarget);
        d.Field("maxDurationFirstTarget", &ItemRewardActControl::maxDurationFirstTarget);
        d.Field("durationFinalTarget", &ItemRewardActControl::durationFinalTarget);
        d.Field("finalStartDelay", &ItemRewardActControl::finalStartDelay);
        d.Field("sfxArrive", &ItemRewardActControl::sfxArrive);
    }

    int actCount = 10;
    float minDistToFirstTarget = 1, maxDistToFirstTarget = 1;      // world units
    float minDurationFirstTarget = 1, maxDurationFirstTarget = 1;  // seconds
    float durationFinalTarget = 1;
    float finalStartDelay = 0.5f;
    Ref<engine::AudioSource> sfxArrive;

private:
    void InitActs();
    ItemRewardAct::Flight DrawFlight(Vec3 finalTargetPos) const;
    void OnEnd_ItemRewardAct();
    void EndAct();

    std::vector<Ref<ItemRewardAct>> actList_;
    TYPE_REWARD rewardType_{};
    int actItemCount_ = 0;  // icons still flying
    Action onEnd_;
};
