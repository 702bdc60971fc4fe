// The components that play clips without code: in a sequence, and with random pauses.
#include "KitTesting.h"
#include "enginekit/animation/AnimationRandomPlay.h"
#include "enginekit/animation/AnimationSequence.h"

namespace {

/// A slider goes from x = 0 to 1 in a second. All its copies share the one clip.
struct SelfPlayingClips : KitTest {
    // The clip does not start when its object is enabled, so any movement comes from the component
    // under test or an explicit Play.
    SelfPlayingClips() {
        Template("Slider",
                 "components: {ClipPlayer: {playOnEnable: false, clips: {Go: {tracks: {position.x: {0: 0, 1: 1}}}}}}");
    }

    // At normal speed x equals the seconds played. The tolerance allows for time advancing in
    // whole frames.
    static auto IsAt(float x) { return testing::FloatNear(x, 0.07f); }
};

struct Sequences : SelfPlayingClips {
    // Doubled braces are literal ones for fmt, and the single pair takes the fields. B starts
    // inactive, so a sequence has to switch it on to play it.
    void Lay(const std::string& fields) {
        const Ref<Object> root = Make(fmt::format(R"(
components: {{Zelkin.AnimationSequence: {{{}}}}}
children: {{A: {{base: Slider}}, B: {{base: Slider, active: false}}}})",
                                                  fields));
        sequence = root->Get<Zelkin::AnimationSequence>();
        a = root->FindChild("A");
        b = root->FindChild("B");
    }

    Ref<Zelkin::AnimationSequence> sequence;
    Ref<Object> a, b;
    int ends = 0;
    Action count = [this] { ++ends; };
};

TEST_F(Sequences, EachItemStartsAfterItsDelayAndTheLongestEndsIt) {
    Lay("autoPlay: false, items: [{anim: A}, {anim: B, delay: 0.8, eventType: Finish}, {delay: 0.2}]");
    // The length is the latest end of all items: 0 + 1 for A, 0.8 + 1 for B, and 0.2 for the item
    // without a player.
    EXPECT_FLOAT_EQ(sequence->duration(), 1.8f);
    RunSeconds(0.2);
    EXPECT_FALSE(sequence->isPlaying());

    sequence->Play(count);
    RunSeconds(0.7);
    EXPECT_THAT(a->position().x, IsAt(0.7f));
    EXPECT_FALSE(b->activeSelf());
    // This makes 1.7 seconds since Play. B started at 0.8 and is at 0.9, and the end at 1.8 is
    // still to come.
    RunSeconds(1);
    EXPECT_THAT(b->position().x, IsAt(0.9f));
    EXPECT_TRUE(sequence->isPlaying());
    EXPECT_EQ(ends, 0);
    RunSeconds(0.2);
    EXPECT_EQ(ends, 1);
    // Playing the last clip again by hand must not report the end of the sequence a second time.
    b->Get<engine::ClipPlayer>()->Play();
    RunSeconds(1.1);
    EXPECT_EQ(ends, 1);
}

TEST_F(Sequences, StoppingHoldsBackAllThatWasToCome) {
    Lay("autoPlay: false, items: [{anim: A, delay: 0.3}, {anim: B, delay: 0.3}]");
    sequence->Play(count);
    sequence->Stop();
    RunSeconds(0.5);
    EXPECT_FALSE(sequence->isPlaying());
    // After Stop the delayed items never start, and a clip finished by hand must not set off the
    // old callback.
    a->Get<engine::ClipPlayer>()->Play();
    RunSeconds(1.1);
    EXPECT_EQ(ends, 0);
}

TEST_F(Sequences, TheFirstOfEqualsEndsItEvenWithALapAndMayStartItAgain) {
    Lay("autoPlay: false, items: [{anim: A}, {anim: B}]");
    // A and B are equally long, so A, the first, decides the end. It loops and never finishes, so
    // the end of its lap has to count. B stands still and would never end the sequence.
    a->Get<engine::ClipPlayer>()->state("Go").wrap = engine::Wrap::loop;
    b->Get<engine::ClipPlayer>()->state("Go").speed = 0;
    // Plays again from within its own end callback. The first run ends after 1 second and the
    // second after 2, so nothing is counted at 1.9 and one end at 3.1.
    sequence->Play([&] { sequence->Play(count); });
    RunSeconds(1.9);
    EXPECT_EQ(ends, 0);
    RunSeconds(1.2);
    EXPECT_EQ(ends, 1);
}

TEST_F(Sequences, ItPlaysByItselfAndItsItemsOutliveIt) {
    Lay("items: [{anim: A, delay: 0.3}, {anim: B, delay: 0.3}]");
    RunFrames();
    sequence->DestroyNow();
    // B still starts after its 0.3 seconds with the sequence gone, and the destroyed A does not
    // get in its way.
    a->DestroyNow();
    RunSeconds(0.8);
    EXPECT_THAT(b->position().x, IsAt(0.5f));
}

struct RandomPlays : SelfPlayingClips {
    void Lay(engine::Wrap wrap, const std::string& fields = "delayRangeMin: 0.5, delayRangeMax: 0.5") {
        // Made inactive, so the wrap mode is set before the component wakes and reads it. Equal
        // limits make the pause exactly 0.5 seconds.
        const Ref<Object> root = Make(fmt::format(R"(
active: false
components: {{Zelkin.AnimationRandomPlay: {{anim: Slider, {}}}}}
children: {{Slider: {{base: Slider}}}})",
                                                  fields));
        play = root->Get<Zelkin::AnimationRandomPlay>();
        state().wrap = wrap;
        root->SetActive(true);
    }
    engine::ClipState& state() { return play->anim->state("Go"); }
    float After(double seconds) { return RunSeconds(seconds), play->anim->object().position().x; }

    Ref<Zelkin::AnimationRandomPlay> play;
};

TEST_F(RandomPlays, AClipComesAgainAfterEachPause) {
    using enum engine::Wrap;
    // The component plays single laps whatever the wrap, and gives the mode back when it is
    // disabled. A clip that was clamped comes back as once.
    for (const auto& [wrap, givenBack] : {std::pair(once, once), {loop, loop}, {clampForever, once}}) {
        Lay(wrap);
        EXPECT_THAT(After(0.5), IsAt(0.5f));
        // At 1.4 seconds the lap is over and the pause lasts until 1.5, with the slider resting at
        // its end. At 2.0 the second lap is half way.
        EXPECT_EQ(After(0.9), 1);
        EXPECT_THAT(After(0.6), IsAt(0.5f));
        EXPECT_EQ(After(0.7), 1);
        play->SetEnabled(false);
        // The third lap would have begun at 3.0. Disabling ends the pause for good, so nothing
        // moves at 3.3.
        EXPECT_EQ(After(0.6), 1);
        EXPECT_EQ(state().wrap, givenBack);
    }
}

TEST_F(RandomPlays, APingPongPausesOnlyAfterItsWayBack) {
    Lay(engine::Wrap::pingPong);
    EXPECT_THAT(After(1.3), IsAt(0.7f));
    // Way out and way back take 2 seconds, so 2.3 is in the pause before the next start at 2.5.
    EXPECT_EQ(After(1), 0);
    EXPECT_THAT(After(0.5), IsAt(0.3f));
    EXPECT_THAT(After(1), IsAt(0.7f));

    play->object().SetActive(false);  // on its way back
    play->object().SetActive(true);
    // Switching off and on starts a new lap from 0. It does not resume the way back.
    EXPECT_THAT(After(0.4), IsAt(0.4f));
}

TEST_F(RandomPlays, CopiesDrawTheirOwnDelays) {
    std::vector<Ref<engine::ClipPlayer>> players;
    for (int i = 0; i < 20; ++i) {
        Lay(engine::Wrap::once, "startDelayRangeMax: 0.8");
        players.push_back(play->anim);
    }
    const auto playing = [&] { return std::ranges::count_if(players, &engine::ClipPlayer::isPlaying); };
    RunSeconds(0.4);
    // Start delays spread over 0 to 0.8, so about half of the 20 play at 0.4. One delay shared by
    // all would give 0 or 20, and the wide bounds leave room for chance.
    EXPECT_THAT(playing(), testing::AllOf(testing::Gt(3), testing::Lt(17)));
    RunSeconds(0.5);
    // At 0.9 the longest delay is over and even the earliest clip, a second long, has not ended.
    EXPECT_EQ(playing(), 20);

    Lay(engine::Wrap::once, "autoStart: false");
    EXPECT_EQ(After(0.2), 0);
    play->Play();
    EXPECT_THAT(After(0.2), IsAt(0.2f));
}

}  // namespace
