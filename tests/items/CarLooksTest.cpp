/*
 * Drives a car down small maps and checks how it looks and sounds: the clip its body plays, foot
 * steps, blinking, timed tweens and the pet beside it. A test builds an ItemRun, which waits until
 * the car can be controlled, then calls the animation parts directly and lets time pass with
 * RunSeconds, RunFrames or Until. Where no such call comes before a check, the effect must happen
 * within the call itself.
 */
#include "engine/animation/ClipPlayer.h"
#include "items/ItemRun.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/car/looks/AnimationManager.h"
#include "play/car/looks/CarAnimationEventListener.h"
#include "play/car/looks/CarBodyAnimation.h"
#include "play/pet/PetControl.h"
#include "play/stage/EffectEnvironment.h"
#include "scenes/animation/CTSAnimation.h"

namespace {

using Event = PlimboEventType;
using Base = TYPE_CAR_BODY_BASE_ANIM;
using Extra = TYPE_CAR_BODY_EXTRA_ANIM;

const engine::ClipState* BodyClip(const StageRun& run) {
    return run.car().bodyTransform->Get<engine::ClipPlayer>()->playing();
}

std::string BodyClipName(const StageRun& run) {
    return BodyClip(run) ? BodyClip(run)->name() : "";
}

TEST(CarBody, EveryExtraPlaysAndGivesWayToTheBaseOrTheSkill) {
    ItemRun run(ItemRun::Straight(30));
    CarBodyAnimation& body = *run.car().bodyAnim;
    RunSeconds(0.5);
    for (Extra extra : {Extra::Jump, Extra::Jump2, Extra::Crash, Extra::Clear, Extra::Cry}) {
        body.Play(extra);
        RunFrames(5);
        EXPECT_EQ(BodyClipName(run), engine::EnumName(extra));
        // The extra has to end by itself within 1.5 s and hand back to the base clip; nothing here
        // asks for Run.
        EXPECT_TRUE(run.Until([&] { return BodyClipName(run) == "Run"; }, 1.5));
    }
    body.Play(Extra::Fly);
    RunFrames(2);
    // The skill wins on both sides: it replaces a Fly already under way, and the Jump asked for
    // afterwards doesn't displace it.
    body.PlaySkill();
    body.Play(Extra::Jump);
    RunFrames(5);
    EXPECT_EQ(BodyClipName(run), "Skill");
    body.StopSkill();
    EXPECT_EQ(BodyClipName(run), "Run");
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
}

TEST(CarBody, ALockedExtraRepeatsUntilAnotherIsForced) {
    ItemRun run(ItemRun::Straight(12));
    CarBodyAnimation& body = *run.car().bodyAnim;
    // With false the clip is locked: the Pause and the skill asked for next must not change what
    // plays, and baseAnimType stays at Run.
    body.ForcePlay(Extra::Cry, false);
    body.Play(Base::Pause);
    body.PlaySkill();
    RunSeconds(1.5);
    EXPECT_TRUE(run.Until([&] { return BodyClipName(run) == "Cry"; }, 0.05));
    EXPECT_EQ(body.baseAnimType, Base::Run);

    body.ForcePlay(Base::Run, true);
    RunFrames(2);
    EXPECT_EQ(BodyClipName(run), "Run");
    EXPECT_EQ(body.ToString(), "locked=False / isSkill=False");
}

TEST(CarBody, RunsAsFastAsTheCarAndStandsInAPause) {
    ItemRun run(ItemRun::Straight(12));
    run.param().move->SetLockSpeed(2);
    // A locked speed of 2 under a time scale of 0.5 gives clip speed 1. A frame follows each
    // change before the clip is read, and leaving the pause must bring back 1 instead of keeping
    // the 0.
    Game.SetTimeScale(0.5f);
    RunFrames(3);
    EXPECT_FLOAT_EQ(BodyClip(run)->speed, 1);
    Game.SetPaused(true);
    RunFrames();
    EXPECT_EQ(BodyClip(run)->speed, 0);
    Game.SetPaused(false);
    RunFrames();
    EXPECT_FLOAT_EQ(BodyClip(run)->speed, 1);
}

TEST(CarBody, StepsAreHeardOnlyOnTheGround) {
    ItemRun run(ItemRun::Straight(20));
    run.car().UseItem(TYPE_ITEM::fever);
    ASSERT_TRUE(run.Until(Event::PLAY_FOOT_STEP_RIGHT_SOUND, 1));
    EXPECT_EQ(run.Count(Event::PLAY_FOOT_STEP_LEFT_SOUND), 1);

    CarAnimationEventListener& listener = *run.car().bodyTransform->Get<CarAnimationEventListener>();
    // The tap takes the car off the ground, which mutes the foot step. The None sound still goes
    // out as PLAY_ANI_SOUND, hence one event from two calls.
    run.Tap();
    listener.PlaySound(ANI_SOUND_TYPE::FootStep);
    listener.PlaySound(ANI_SOUND_TYPE::None);
    EXPECT_EQ(run.Count(Event::PLAY_FOOT_STEP_SOUND), 0);
    EXPECT_EQ(run.Count(Event::PLAY_ANI_SOUND), 1);
    listener.PlaySoundByName("Honk");
    EXPECT_THAT(TakeComplaints(), testing::Contains(testing::HasSubstr("There is no sound: Honk")));
}

TEST(CarBody, BlinksWhileSafeAndIsShownAfterwardsAndAtTheFinish) {
    ItemRun run(ItemRun::Straight(5));
    const Object& figure = run.car().bodyTransform->child(0);
    // Stops at the first hidden moment, so false means that the figure stayed visible for the
    // whole 0.2 s.
    const auto isEverHidden = [&] { return run.Until([&] { return !figure.activeSelf(); }, 0.2); };
    run.param().status->SetMomentaryShield(0.3f);
    EXPECT_TRUE(isEverHidden());
    EXPECT_TRUE(run.Until([&] { return figure.activeSelf(); }, 0.1));
    ASSERT_TRUE(run.Until(Event::END_UNBEATABLE_PLIMBO));
    EXPECT_FALSE(isEverHidden());

    // Thirty seconds outlast this short road, so the shield is still on at the finish and the end
    // of the game itself has to stop the blinking.
    run.param().status->SetMomentaryShield(30);
    ASSERT_TRUE(run.Until(Event::GAME_END));
    RunFrames(4);
    EXPECT_FALSE(isEverHidden());
}

TEST(CarTween, ATimedStateTakesTheButtonAwayAndEndsWithItsFirstTimer) {
    ItemRun run(ItemRun::Straight(20));
    AnimationManager& tweens = *run.car().mgrAnimation;
    tweens.PlayAnimation(1, 0, "Spin", engine::Wrap::once);
    EXPECT_TRUE(run.car().jumpAvailable());

    for (int start = 0; start < 2; ++start) {
        tweens.PlayAnimation(1, 1, "Spin", engine::Wrap::loop);
        RunSeconds(0.45);
        EXPECT_TRUE(run.car().modelAnim->isPlaying());
        EXPECT_FALSE(run.car().jumpAvailable());
    }
    // The two starts lie 0.45 s apart, so this is 1.05 s after the first and 0.6 s after the
    // second. The 1 s state is over by then: starting again doesn't extend the first timer.
    RunSeconds(0.15);
    EXPECT_TRUE(run.car().jumpAvailable());
    EXPECT_FALSE(run.car().modelAnim->isPlaying());
    EXPECT_EQ(run.car().modelTransform->localRotation(), Quat());
}

TEST(CarTween, ASlideReplacesTheLastAndHoldsInAPause) {
    ItemRun run(ItemRun::Straight(12));
    run.car().mgrAnimation->CreateTween_Slip(0.3f, 0.3f);
    RunSeconds(0.2);
    // Replaces the first slide in mid-course. The target is a place across the road and no offset:
    // the car ends at -0.2 although it sets out from beyond 0.2.
    run.car().mgrAnimation->CreateTween_Slip(0.4f, -0.2f);
    Game.SetPaused(true);
    RunSeconds(0.5);
    EXPECT_GT(run.carPosition().x, 0.2f);
    Game.SetPaused(false);
    // The 0.5 s of pause don't count towards the 0.4 s slide: it still runs after 0.3 s of play
    // and is over after 0.45 s.
    RunSeconds(0.3);
    EXPECT_TRUE(run.param().effect->hasTween);
    RunSeconds(0.15);
    EXPECT_FALSE(run.param().effect->hasTween);
    EXPECT_NEAR(run.carPosition().x, -0.2, 0.001);
}

TEST(CarTween, AFlingCarriesTheCarToItsPlace) {
    ItemRun run(ItemRun::Straight(12));
    const Vec3 place(3, 1, -4);
    run.car().mgrAnimation->CreateTween_Outside(0.5f, place);
    EXPECT_EQ(run.Count(Event::START_FLYING_BY_OBSTACLE), 1);
    EXPECT_FALSE(run.param().move->active);
    ASSERT_TRUE(run.Until([&] { return run.param().move->active; }, 0.55));
    EXPECT_LT(glm::distance(run.carPosition(), place), 0.001f);
    EXPECT_FALSE(run.param().effect->hasTween);
}

TEST(Pet, FollowsTheCarRoundACornerAndUpAHill) {
    SmallMap map;
    const Vec3 corner = map.Road(4).here();
    const Vec3 top = map.Right().Road(2).Slope(2, 2).Road(4).here();
    ItemRun run(map.Road(3).Finish());
    const Object& pet = run.car().ctlPet->object();
    run.TapAt(corner);
    run.DriveTo(top);

    const Vec3 behind = pet.position() - run.carPosition();
    // The gap grows with speed: at 4 it would be 0.5 + 4 / 4 = 1.5, give or take 0.15.
    EXPECT_NEAR(behind.x, 0.5 + run.param().move->speed / 4, 0.15);
    EXPECT_NEAR(behind.z, 0, 0.05);
    EXPECT_NEAR(pet.position().y, top.y, 0.03);
    EXPECT_LT(engine::Angle(pet.forward(), run.car().object().forward()), 5);

    run.car().ctlPet->Reset();
    EXPECT_NEAR(glm::distance(pet.position(), run.carPosition()), 0.65, 0.001);
}

TEST(Pet, LosesItsShadowWhenItFadesAndAtTheLowestQuality) {
    ItemRun run(ItemRun::Straight(6));
    PetControl& pet = *run.car().ctlPet;
    const Object& shadow = *pet.object().FindChild("PetShadowProjector");
    pet.SetAlpha(0.5f);
    EXPECT_FALSE(shadow.activeSelf());
    pet.SetAlpha(1);
    EXPECT_TRUE(shadow.activeSelf());
    // Alpha is back at 1 here, so the shadow can vanish because of the quality alone.
    G.DispatchEvent(EventCreator::ChangeGameQuality(UserStorage::QUALITY_VERY_LOW));
    EXPECT_FALSE(shadow.activeSelf());
}

}  // namespace
