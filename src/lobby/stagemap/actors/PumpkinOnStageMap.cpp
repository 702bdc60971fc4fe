/*
 * Plays the pumpkin's act in steps. Fall shows it and Move runs it along the path, each with a
 * callback at its end; SendPlimboStoneToBoss then throws the stone, and Leave reports the end as
 * an event. The stone knows the boss by its tag and reports the hit as an event too, to which the
 * boss answers with a flash. The end of the act depends on the clip "Arrive" alone, not on the
 * hit.
 */
#include "lobby/stagemap/actors/PumpkinOnStageMap.h"

#include "engine/animation/Tweens.h"
#include "lobby/scene/SceneLobby.h"
#include "lobby/stagemap/actors/MapActors.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "scenes/looks/WhiteColorChanger.h"

namespace {

constexpr char BossTag[] = "boss";
constexpr float BossFlashSeconds = 0.4f;

// Stretches the duration that Move is given: 0.9 becomes 2.25 seconds.
constexpr float PumpkinSlowness = 2.5f;
constexpr float WindUpSeconds = 0.4f;  // into the clip "Arrive"

constexpr float FlightSeconds = 0.7f;
constexpr float FlightHeight = 1;
constexpr float FlightGrowth = 6;
constexpr float FlightSpin = 300;  // degrees a second

}  // namespace

void PlimboStoneOfPumpkin::Move(Ref<Object> target, float duration) {
    // This comes first, because Jump starts from where the stone is at the call.
    ChangePlimboStone();
    jumpActor->Jump(target, FlightHeight, duration, engine::Ease::inCubic, {});
    engine::Tweens::Scale(object(), object().localScale() * FlightGrowth, duration);
}

void PlimboStoneOfPumpkin::OnCreated() {
    object().SetActive(false);
    object().SetParent({});
}

void PlimboStoneOfPumpkin::OnFrame() {
    // That makes 210 degrees over the 0.7 seconds of the flight.
    object().Rotate({FlightSpin * engine::Time::Delta(), 0, 0});
}

void PlimboStoneOfPumpkin::OnTriggerEnter(engine::Collider& other) {
    if (other.object().tag != BossTag) return;
    G.DispatchEvent(EventCreator::CompletePlimboStoneSendToBoss());
    sfxHit->Play();
    object().SetActive(false);
    engine::Tween::Stop(&object());
}

void PlimboStoneOfPumpkin::ChangePlimboStone() {
    original->SetActive(false);
    object().SetPosition(original->position());
    object().SetRotation(original->rotation());
    object().SetActive(true);
}

void PumpkinOnStageMap::Init(int curPathOrder, const std::vector<Vec3>& allPathPosList) {
    object().SetLocalScale(SceneLobby::CHARACTER_SCALE);
    mover_ = object().Get<StageMapCharacterMover>();
    mover_->Init(&object(), curPathOrder, allPathPosList);
    object().SetActive(false);
}

void PumpkinOnStageMap::Fall(Action onEnd) {
    object().SetActive(true);
    PlayThen("Start", std::move(onEnd));
}

void PumpkinOnStageMap::Move(std::vector<int> targetPathOrderList, std::vector<Vec3> targetPathPosList, float duration,
                             Action onMoveEnd) {
    anim->Play("Run");
    sfxMove->Play();
    mover_->Move(std::move(targetPathOrderList), std::move(targetPathPosList), false, duration * PumpkinSlowness, {},
                 [this, onMoveEnd] {
                     sfxMove->Stop();
                     onMoveEnd();
                 });
}

void PumpkinOnStageMap::SendPlimboStoneToBoss(Ref<Object> boss) {
    // Without a boss nothing is thrown, but the clip still plays and Leave still follows. With
    // one, the flight ends 0.4 + 0.7 = 1.1 seconds after the clip's start at the latest.
    if (boss) {
        MapActors::TurnTowards(object(), boss->position());
        After(engine::Seconds(WindUpSeconds), [this, boss] { plimboStone->Move(boss, FlightSeconds); });
    }
    PlayThen("Arrive", {this, &PumpkinOnStageMap::Leave});
}

void PumpkinOnStageMap::OnDestroyed() {
    // The stone has become a root of the scene, so it would outlive the pumpkin.
    if (plimboStone) plimboStone->object().Destroy();
}

void PumpkinOnStageMap::PlayThen(const char* clip, Action onEnd) {
    anim->Play(clip);
    anim->Sample();
    // It waits for the clip to stop playing: a looping clip would never bring onEnd, and another
    // clip played in its place would bring it early.
    After(engine::Until([this, clip] { return !anim->IsPlaying(clip); }), std::move(onEnd));
}

void PumpkinOnStageMap::Leave() {
    G.DispatchEvent(EventCreator::HidePumpkinAfterSendPlimboStone());
    object().SetActive(false);
}

void BossOnStageMap::Init() {
    // Without an enabled collider the stone would pass through, and its OnTriggerEnter would not
    // come.
    object().Get<engine::BoxCollider>()->SetEnabled(true);
    object().tag = BossTag;
    G.ED->AddEventListener(PlimboEventType::COMPLETE_PLIMBO_STONE_SEND_TO_BOSS, this,
                           &BossOnStageMap::OnCompletePlimboStoneSendToBoss);
}

void BossOnStageMap::OnCompletePlimboStoneSendToBoss(const EUIEvent&) {
    object().Get<WhiteColorChanger>()->Play(BossFlashSeconds);
}
