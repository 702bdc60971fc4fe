/*
 * Flies a reward from its card to a target in a handful of icons. CreateUnder makes the control
 * with its hidden icons, and Play splits the amount among as many as it needs. Each icon reports
 * back on arrival, `actItemCount_` counts them down, and the last one leads to EndAct, which sends
 * the closing event and calls back. Events go out for coins and cubes only; other types fly
 * without them.
 */
#include "panels/rewards/card/ItemRewardAct.h"

#include "engine/animation/Tweens.h"
#include "engine/input/Input.h"
#include "engine/math/Random.h"
#include "model/G.h"
#include "model/PlimboUtil.h"
#include "model/events/EventCreator.h"
#include "model/settings/GameSettings.h"
#include "storage/ResourceAssetProvider.h"

void ItemRewardAct::Init(int perCount, TYPE_REWARD rewardType, const Flight& flight, Action onEnd) {
    namespace Tweens = engine::Tweens;
    using engine::Ease;
    perCount_ = perCount;
    rewardType_ = rewardType;
    onEnd_ = std::move(onEnd);
    icon->SetSpriteName(PlimboUtil::GetRewardIconSpriteName(rewardType));

    Object& self = object();
    self.SetLocalPosition(Vec3(0));
    self.SetLocalScale(Vec3(0));
    self.SetActive(true);

    // The icon rests between its two legs. With a first leg of 1 second, a delay of 0.5 and a
    // final leg of 1, it sets off again at 1.5 and arrives at 2.5.
    const float setOff = flight.firstDuration + flight.finalStartDelay;
    // Icons are used again, and a sequence left from an earlier flight would pull against the new
    // one.
    engine::Tween::Stop(this);
    Tweens::Sequence(this)
        .Insert(0, Tweens::Move(self, flight.firstTargetPos, flight.firstDuration).SetEase(Ease::outCubic))
        .Insert(0, Tweens::Scale(self, Vec3(1), flight.firstDuration).SetEase(Ease::outBack))
        .Insert(setOff, Tweens::Move(self, flight.finalTargetPos, flight.finalDuration).SetEase(Ease::inCubic))
        .Insert(setOff, Tweens::Scale(self, Vec3(finalScale), flight.finalDuration).SetEase(Ease::inCubic))
        .OnComplete({this, &ItemRewardAct::OnArriveAtFinalTarget})
        .Play();
}

void ItemRewardAct::OnArriveAtFinalTarget() {
    object().SetActive(false);
    if (rewardType_ == TYPE_REWARD::coin) G.DispatchEvent(EventCreator::AddCoin(perCount_));
    if (rewardType_ == TYPE_REWARD::cube) G.DispatchEvent(EventCreator::AddCube(perCount_));
    // Called after the share has been sent, so the last share goes out before the closing event.
    onEnd_();
}

Ref<ItemRewardActControl> ItemRewardActControl::CreateUnder(Object& card) {
    const Ref<Object> original = Zelkin::ResourceAssetProvider::Load("LobbyKit/UI/ItemRewardActControl");
    const auto control = original->Instantiate(&card)->Get<ItemRewardActControl>();
    // Play counts on these icons: with an empty list GetActItemCount gives 0 and nothing would
    // fly.
    control->InitActs();
    return control;
}

void ItemRewardActControl::Play(TYPE_REWARD rewardType, int itemCount, Vec3 finalTargetPos, Action onEnd) {
    rewardType_ = rewardType;
    onEnd_ = std::move(onEnd);
    const int icons = actItemCount_ = GetActItemCount(itemCount);
    // An amount of zero or less ends here, which also keeps the division below from dividing by
    // zero.
    if (icons == 0) return EndAct();

    // The last icon carries what the division leaves over.
    const int share = itemCount / icons;
    for (int i = 0; i < icons; ++i) {
        // For 25 coins and 10 icons the share is 2: nine icons carry 18 and the last one 7. For 4
        // coins, four icons carry 1 each.
        actList_[i]->Init(i + 1 < icons ? share : itemCount - share * i, rewardType, DrawFlight(finalTargetPos),
                          {this, &ItemRewardActControl::OnEnd_ItemRewardAct});
    }
}

void ItemRewardActControl::OnFrame() {
    // The key does nothing while icons fly, since Play would overwrite their count and callback.
    if (!GameSettings::instance().useDebugControls || actItemCount_ > 0) return;
    if (engine::Input::WentDown(engine::Key::digit1)) Play(TYPE_REWARD::coin, actCount, Vec3(0), {});
}

void ItemRewardActControl::InitActs() {
    const Ref<Object> original = Zelkin::ResourceAssetProvider::Load("LobbyKit/UI/ItemRewardAct");
    while (std::ssize(actList_) < actCount) {
        const Ref<Object> made = original->Instantiate(&object());
        made->SetActive(false);
        actList_.push_back(made->Get<ItemRewardAct>());
    }
}

ItemRewardAct::Flight ItemRewardActControl::DrawFlight(Vec3 finalTargetPos) const {
    engine::Random& random = engine::Random::Global();
    const float angle = glm::radians(random.Float(0, 360));
    // A random point on a ring around the control: an angle of 90 degrees and a distance of 1 give
    // a place 1 unit straight above it.
    const Vec2 away = Vec2(std::cos(angle), std::sin(angle)) * random.Float(minDistToFirstTarget, maxDistToFirstTarget);
    return {.firstTargetPos = Vec3(Vec2(object().position()) + away, 0),
            .firstDuration = random.Float(minDurationFirstTarget, maxDurationFirstTarget),
            .finalTargetPos = finalTargetPos,
            .finalDuration = durationFinalTarget,
            .finalStartDelay = finalStartDelay};
}

void ItemRewardActControl::OnEnd_ItemRewardAct() {
    if (sfxArrive) sfxArrive->Play();
    if (--actItemCount_ == 0) EndAct();
}

void ItemRewardActControl::EndAct() {
    if (rewardType_ == TYPE_REWARD::coin) G.DispatchEvent(EventCreator::EndSkillRewardActCoin());
    if (rewardType_ == TYPE_REWARD::cube) G.DispatchEvent(EventCreator::EndSkillRewardActGem());
    // The callback is taken out before it runs, so it may call Play again and the new callback is
    // kept.
    std::exchange(onEnd_, {})();
}
