/*
 * Plays the clips of a small toy and checks what they move, which events they call and how they
 * end. Clips makes a toy from the text in Toy, and Puppet is what its clips act on: it holds the
 * tint and writes down the words of the events, with a dot for each end of a clip. Tests either
 * set a moment with SampleAt or play through frames, which last a sixtieth of a second unless a
 * test sets its own clock.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tintable.h"
#include "engine/assets/Templates.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/Widget.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Puppet : Component, Tintable {
    Color tint() const override { return paint; }
    void SetTint(Color color) override { paint = color; }
    void Say(std::string word) {
        said += word;
        onSaid(word);
    }
    static void Describe(auto& d) { d.Operation("Say", &Puppet::Say); }

    Color paint;
    std::string said;
    Delegate<void(std::string)> onSaid;
};

// Hop ends with its last key at one second. Its events stand out of time order, and one of them
// calls an operation that nobody has.
constexpr const char* Toy = R"(
components:
  ClipPlayer:
    playOnEnable: false
    clips:
      Hop:
        tracks:
          Body.position.y: {0: 0, 0.5: [4, inQuad], 1: 2}
          Body/Hat.scale: {0: 1, 1: [3, 5, 7, linear]}
          Hat.active: {0: true, 0.75: false}
          alpha: {0: 1, 1: 0}
        events:
          - {time: 1, call: Say, argument: c}
          - {time: 0, call: Say, argument: a}
          - {time: 0.5, call: Say, argument: b}
          - {time: 0.5, call: NobodyHasThis}
      Roll:
        wrap: loop
        tracks:
          Body.rotation.x: {0: 0, 2: 360}
          Body.position.y: {0: 10}
          color: {0: "000000", 2: [FF0000, linear]}
      Rest: {length: 1}
children:
  Body:
    position: [7, 0, 0]
    children: {Hat: {}}
)";

struct Clips : testing::Test {
    Clips() {
        PutContent("templates/Toy.yaml", Toy);
        Renew();
    }
    void Renew() {
        toy = Templates::Load("Toy")->Instantiate();
        body = toy->FindChild("Body");
        hat = body->FindChild("Hat");
        puppet = toy->Add<Puppet>();
        player = toy->Get<ClipPlayer>();
        // The puppet is captured by value, so a player keeps writing to its own puppet after Renew
        // has given the member a new one.
        player->onEnded.Add([puppet = puppet](const std::string&) { puppet->said += "."; });
    }

    Ref<Object> toy, body, hat;
    Ref<Puppet> puppet;
    Ref<ClipPlayer> player;
};

}  // namespace

TEST_F(Clips, TracksMoveOnlyWhatTheyName) {
    // At 0.25 the y track is halfway to its key of 4, and inQuad turns the half into a quarter: 1.
    // The hat's scale is a quarter of the way from 1 to 3, 5 and 7.
    player->SampleAt("Hop", 0.25f);
    EXPECT_EQ(body->localPosition(), Vec3(7, 1, 0));
    EXPECT_EQ(hat->localScale(), Vec3(1.5f, 2, 2.5f));
    EXPECT_EQ(puppet->paint, White.WithAlpha(0.75f));
    EXPECT_TRUE(hat->activeSelf());
    player->SampleAt("Hop", 1);
    EXPECT_FALSE(hat->activeSelf());

    player->Play("Roll");
    // The loop lasts 2 seconds, so 3.25 is 1.25 into the second lap: 0.625 of 360 degrees is 225,
    // and red is 0.625.
    RunSeconds(3.25);
    EXPECT_LT(glm::distance(body->forward(), FromEuler({225, 0, 0}) * Forward), 1e-3);
    EXPECT_NEAR(puppet->paint.r, 0.625f, 1e-4);
    EXPECT_EQ(puppet->said, "");
    EXPECT_THAT(TakeComplaints(), ElementsAre());
}

TEST_F(Clips, APartThatTakesAnothersPlaceMovesToo) {
    player->SampleAt("Hop", 0.25f);
    body->DestroyNow();
    // Sampling while the part is gone must not complain, and the new Body is then found by its
    // name.
    player->SampleAt("Hop", 0.25f);
    body = Object::Create("Body", toy);
    player->SampleAt("Hop", 0.25f);
    EXPECT_EQ(body->localPosition().y, 1);
    EXPECT_THAT(TakeComplaints(), ElementsAre());
}

TEST_F(Clips, EventsAndTheEndComeOnceHoweverLongTheFrame) {
    const std::tuple<Wrap, float, const char*, bool> cases[] = {
        {Wrap::once, 1, "abc.", false},   {Wrap::once, -1, "cba.", false},   {Wrap::clampForever, 1, "abc.", true},
        {Wrap::loop, 1, "abcabca", true}, {Wrap::loop, -1, "cbacbac", true}, {Wrap::pingPong, 1, "abcba", true}};
    for (auto [wrap, speed, said, stillPlaying] : cases) {
        for (int frames : {135, 9, 1}) {
            Renew();
            ClipState& hop = player->state("Hop");
            hop.wrap = wrap;
            // Each run covers 2.25 seconds of clip time: 135 frames at speed 1, 9 at 15 or a
            // single one at 135. A loop thus gets two laps and the first event of a third, and
            // pingPong calls the event at each turn once.
            hop.speed = speed * 135 / frames;
            hop.SetNormalizedTime(speed < 0 ? 1 : 0);
            player->Play();
            RunFrames(frames);
            EXPECT_EQ(puppet->said, said) << EnumName(wrap) << " in " << frames;
            EXPECT_EQ(player->isPlaying(), stillPlaying);
            if (wrap == Wrap::once) {
                EXPECT_EQ(body->localPosition().y, speed < 0 ? 0 : 2);
            }
        }
    }
}

TEST_F(Clips, LastsItsLengthAndMayBePlayedAgainFromItsEnd) {
    player->onEnded.Add([&](const std::string& name) { player->Play(name); });
    player->Play("Hop");
    RunFrames(59);
    EXPECT_EQ(puppet->said, "ab");
    // 120 frames are exactly two lengths, so playing again from the end may lose no frame.
    RunFrames(61);
    EXPECT_EQ(puppet->said, "abc.abc.");
}

TEST_F(Clips, AnEventMayStopTheClipOrDestroyTheObject) {
    for (bool destroy : {false, true}) {
        Renew();
        // Kept outside the puppet, which is destroyed in the second round. At speed 1000 one frame
        // reaches past the end, yet c must not follow b.
        std::string said;
        puppet->onSaid = [&](std::string word) {
            said += word;
            if (word == "b") destroy ? toy->DestroyNow() : player->Stop();
        };
        player->state("Hop").speed = 1000;
        player->Play();
        RunFrames(3);
        EXPECT_EQ(said, "ab");
    }
}

TEST_F(Clips, AnEventThatSwitchesThePlayerOffHoldsItThereInALongFrameToo) {
    // One frame of five seconds would reach the end of Hop; it must halt at b and go on from there
    // once the player is on again.
    Time::Use(std::make_unique<VirtualTime>(5));
    puppet->onSaid = [&](std::string word) { player->SetEnabled(word != "b"); };
    player->Play("Hop");
    RunFrames(2);
    EXPECT_EQ(puppet->said, "ab");
    player->SetEnabled(true);
    RunFrames();
    EXPECT_EQ(puppet->said, "abc.");
}

TEST_F(Clips, ALoopAtAnEndlessSpeedDoesNotHoldUpTheFrame) {
    player->state("Roll").speed = std::numeric_limits<float>::infinity();
    player->Play("Roll");
    RunFrames();
    EXPECT_TRUE(player->isPlaying());
}

TEST_F(Clips, StateAndEventsBelongToOnePlayer) {
    Ref<ClipPlayer> first = player;
    first->state("Hop").events.clear();
    first->state("Hop").speed = 0;
    first->Play();
    Renew();
    // Starts behind the event at 0.5, so c alone is left. It must still be there, though the first
    // player's events were cleared.
    player->state("Hop").time = 0.6f;
    player->Play();
    RunSeconds(2);
    EXPECT_EQ(puppet->said, "c.");
    EXPECT_TRUE(first->IsPlaying("Hop"));
    EXPECT_THROW(player->Play("Dance"), std::out_of_range);
}

TEST_F(Clips, DeactivationStopsAndActivationStartsTheDefault) {
    player->playOnEnable = true;
    player->Play("Roll");
    RunSeconds(1);
    // Disabling the player holds the clip at 1 second, whereas deactivating the object below ends
    // it, and activating it starts Hop from its beginning.
    player->SetEnabled(false);
    RunSeconds(0.5);
    player->SetEnabled(true);
    EXPECT_NEAR(player->state("Roll").time, 1, 1e-4);

    toy->SetActive(false);
    EXPECT_FALSE(player->isPlaying());
    RunFrames();
    toy->SetActive(true);
    RunSeconds(1);
    EXPECT_EQ(puppet->said, "abc.");
}

TEST_F(Clips, ACrossFadeGlidesOverAndPutsBackWhatTheOldClipMoved) {
    player->Play("Hop");
    RunSeconds(0.5);
    player->CrossFade("Roll", 1);
    RunSeconds(0.5);
    // Hop stays where the fade met it, with y at 4 and the hat's x scale at 2. Halfway to Roll's
    // 10 makes 7, and halfway back to the hat's own scale of 1 makes 1.5.
    EXPECT_NEAR(body->localPosition().y, 7, 1e-3);
    EXPECT_NEAR(hat->localScale().x, 1.5f, 1e-3);
    RunSeconds(0.6);
    EXPECT_EQ(body->localPosition().y, 10);
    EXPECT_EQ(hat->localScale(), Vec3(1));
    EXPECT_EQ(puppet->said, "ab");
}

TEST_F(Clips, AFadeThatIsCutShortStillPutsBackWhatWasMoved) {
    player->Play("Hop");
    RunSeconds(0.5);
    player->CrossFade("Roll", 1);
    RunSeconds(0.2);
    // Rest moves nothing, so the scale left by Hop and the turn begun by Roll both have to go
    // back.
    player->CrossFade("Rest", 0.2f);
    RunSeconds(0.3);
    EXPECT_EQ(hat->localScale(), Vec3(1));
    EXPECT_EQ(body->localRotation(), Quat());
}

TEST_F(Clips, AFadeTouchesNoOtherRenderer) {
    puppet->DestroyNow();
    Ref<MeshRenderer> fading = toy->Add<MeshRenderer>(), other = body->Add<MeshRenderer>();
    player->SampleAt("Hop", 0.5f);
    EXPECT_EQ(fading->sharedMaterial()->opacity(), 0.5f);
    EXPECT_EQ(other->sharedMaterial()->opacity(), 1);
}

TEST_F(Clips, AWidgetFadesAndKeepsItsColour) {
    puppet->DestroyNow();
    Ref<Widget> widget = toy->Add<Widget>();
    widget->color = Black;
    player->SampleAt("Hop", 0.5f);
    EXPECT_EQ(widget->color, Black.WithAlpha(0.5f));
}

TEST_F(Clips, MistakesAreNamedAndTheRestPlays) {
    PutContent("templates/Bad.yaml", R"(components:
  ClipPlayer:
    clips:
      Wobble:
        tracks:
          size: {0: 1}
          scale: {soon: 1}
          rotation.y: {0: [1, wobbly]}
          Nose.scale: {0: 1}
          position.x: {0: 0, 1: 5}
      Empty: {wrap: loop}
)");
    Ref<Object> bad = Templates::Load("Bad")->Instantiate();
    RunSeconds(2);
    EXPECT_EQ(bad->position().x, 5);
    // A loop without tracks or a length must not keep the frame from ending.
    bad->Get<ClipPlayer>()->Play("Empty");
    RunFrames(2);
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("Bad.yaml:6: 'size'"), HasSubstr(":7: 'soon'"),
                                              HasSubstr(":8: 'wobbly'"), HasSubstr(":9: there is no object 'Nose'")));
}
