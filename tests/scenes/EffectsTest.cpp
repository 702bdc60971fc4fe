// The effects manager with its real templates, and the particle helpers.
#include "engine/assets/Templates.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "enginekit/objects/ObjectPool.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "play/Game.h"
#include "scenes/effects/GameFX.h"
#include "scenes/effects/ParticleBurstControl.h"
#include "scenes/effects/ParticleEndChecker.h"
#include "scenes/effects/ParticleTimer.h"
#include "support/Testing.h"
#include "ui/ingame/texts/FloatingTexts.h"
#include "ui/ingame/texts/ItemEffectAlerts.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Fx = GameFX::FxType;

// The text is stored as the template `Made` and instantiated from there, so its components read
// their fields the way those of a real template do. The name is the same on every call.
Ref<Object> MakeFrom(const std::string& yaml) {
    PutContent("templates/Made.yaml", yaml);
    return Templates::Load("Made")->Instantiate();
}

// Adds up the live particles of the systems found below the effect. Zero therefore means that none
// of them shows anything, not merely that the first is empty.
int CountParticles(Object& effect) {
    int count = 0;
    for (const auto& each : effect.GetAllBelow<ParticleSystem>()) count += each->particleCount();
    return count;
}

// The constructor does no more than call `Enter`, so that a test which has torn the scene down can
// build the same surroundings again without a new fixture.
struct Effects : testing::Test {
    Effects() { Enter(); }

    // The order matters. The dispatcher is replaced first, so that whatever the templates and
    // `Init` subscribe belongs to the new one; the effects manager comes last, when the core and
    // the interface already stand in the scene.
    void Enter() {
        G.ED = MakeChecked<EventDispatcher>();
        Game.SetReady(true);
        Templates::Load("Game/GamePlayCore")->Instantiate();
        hud = Templates::Load("UI/Root")->Instantiate();
        car = Object::Create("Car");
        rival = Object::Create("Rival");
        fx = Templates::Load("Game/GamePlayFX")->Instantiate()->Get<GameFX>();
        fx->Init();
    }

    // An effect that has been returned to its pool is expected to drop out of this list, so its
    // size is the number of effects now on show.
    static std::vector<Ref<AutoRecycleAfterSecond>> Live() { return Scene::FindComponents<AutoRecycleAfterSecond>(); }
    // Looks below one parent instead of in the whole scene, which tells whose trail or alert an
    // effect is. What has been returned must no longer hang there.
    static std::vector<std::string> NamesBelow(Object& parent) {
        std::vector<std::string> names;
        for (const auto& each : parent.GetAllBelow<AutoRecycleAfterSecond>()) names.push_back(each->object().name);
        return names;
    }

    // Alerts and floating texts hang from `hud`. Trails hang from the cars, of which there are two
    // so that a mix-up between owners can show.
    Ref<Object> hud, car, rival;
    Ref<GameFX> fx;
};

}  // namespace

TEST_F(Effects, EveryKindHasATemplateThatShowsSomethingEachTimeItIsUsed) {
    // Kinds are made from their bare numbers, so the loop also checks that the numbering has no
    // gap: each number must have a template named exactly like its enumerator.
    for (int number = 0; number < 30; ++number) {
        auto kind = static_cast<Fx>(number);
        SCOPED_TRACE(EnumName(kind));
        Ref<Object> original = fx->TemplateOf(kind);
        ASSERT_EQ(original->name, EnumName(kind));
        // One use more than the pool holds, so that the last one gets an object that has been used
        // before. With two pooled, the third use shows whether an effect starts properly a second
        // time.
        for (int use = 0, uses = ObjectPool::CountPooled(original) + 1; use < uses; ++use) {
            // It is given 0.2 seconds, looked at after 0.15 and expected to be gone after 0.25.
            // Each use is thus over before the next begins, and the pool is never short.
            Object& effect = fx->PlayNormalFX(kind, Vec3(0), 0.2f)->object();
            RunSeconds(0.15);
            // Some kinds are words and not sparks, so a label counts as showing something too.
            EXPECT_TRUE(CountParticles(effect) > 0 || effect.GetBelow<Label>());
            EXPECT_LE(CountParticles(effect), 40);
            RunSeconds(0.1);
            EXPECT_FALSE(effect.activeSelf());
        }
    }
    EXPECT_EQ(fx->Instantiate().size(), 29u);
    // These are loaded by their paths, not through a kind. Nothing is asserted of them directly:
    // the few frames let their components start, and whatever goes wrong ends up among the
    // complaints taken below.
    for (const char* path :
         {"GameKit/Effect/P_VFX_Car_Smoke", "GameKit/Effect/P_VFX_Car_Stun", "Game/PetShadowProjector",
          "GameKit/Effect/P_VFX_Car_MomentaryShield", "Game/PlimboShadowProjector"})
        Templates::Load(path)->Instantiate();
    RunFrames(5);
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST_F(Effects, EachEventShowsItsEffectWhereAndForAsLongAsItShouldIfTheQualityAllows) {
    using namespace EventCreator;
    using enum ACTION_RESULT;
    // A row is expected to show when the quality is at least its own number. `Never` is 2, above
    // the highest quality of 1, so such a row stays empty in all three passes.
    constexpr float Low = 0, Normal = 2 / 3.f, High = 1, Never = 2;
    const Vec3 at{1, 2, 3};
    // Wraps an event factory and its further arguments into a function that builds and dispatches
    // the event only when called. Everything is captured by value, so the table can be filled once
    // and its rows posted again at each quality.
    auto post = [at](auto factory, auto... more) { return [=] { G.DispatchEvent(factory(at, more...)); }; };
    // The height is added to that of the event: `at.y` is 2, so a row with 0.5 expects its effect
    // at 2.5. Rows marked `Never` leave the last three fields at their defaults, since they are
    // not read.
    const struct {
        std::function<void()> post;
        float leastQuality;
        std::string name = "";
        float height = 0, seconds = 0;
    } rows[] = {
        {post(GameOverEvent, TYPE_GAMEOVER::falling), Low, "InstantDeath", 0.5f, 3},
        {post(GameOverFxEvent, TYPE_GAMEOVER::hitWall), Low, "InstantDeath", 0.5f, 3},
        {post(GameOverEvent, TYPE_GAMEOVER::exit), Never},
        {post(GameOverEvent, TYPE_GAMEOVER::emptyEnergy), Never},
        {post(ReviveGhostEvent), Low, "CheckPointApper", 0.05f, 0.6f},
        {post(BatteryReviveShowEvent), Low, "CheckPointApper", 0.05f, 2},
        {post(JumpEvent, true), High, "JumpDouble", 0.2f, 0.5f},
        {post(JumpEvent, false), Never},
        {post(FeverStartEvent, 3.f), Low, "Fever", 0, 0.5f},
        {post(ActionTurnEvent, great, 0, true), Low, "SignPerfectAction", 1, 1.2f},
        {post(ActionTurnEvent, great, 0, false), Low, "SignBest", 1, 1},
        {post(ActionTurnEvent, good, 0, true), Low, "SignNormal", 1, 0.5f},
        {post(ActionTurnEvent, bad, 0, false), Low, "SignBad", 1, 2},
        {post(ActionCheckPointEvent), High, "CheckPoint", 0, 4},
        {post(HitCoinEvent, TYPE_ITEM::coinBig), High, "GetCoin", 0.2f, 0.4f},
        {post(HitBatteryEvent, TYPE_ITEM::battery), High, "GetCoin", 0.2f, 0.4f},
        {post(IgnoreObstacleEvent, 0, 0), Normal, "ObstacleIgnore", 0.5f, 1.2f},
        {post(ExplosionObstacleEvent, 0, 0), High, "ObstacleExplosion", 0.5f, 2.6f},
        {post(HitObstacleEvent, 0, 0, true, TYPE_OBSTACLE_GFX::commonDeath), High, "InstantDeath", 0.5f, 3},
        {post(HitObstacleEvent, 0, 0, true, TYPE_OBSTACLE_GFX::commonHit), High, "ObstacleHit", 0.5f, 3},
        {post(HitObstacleEvent, 0, 0, true, TYPE_OBSTACLE_GFX::none), Never},
        {post(CrashObstacleEvent, 0, 0, true), Normal, "FeverHit", 0.5f, 1.2f},
        {post(CrashObstacleEvent, 0, 0, false), Never},
        {post(PressObstacleEvent, 0, 0, SoundType::None), Normal, "NpcPress", 0.5f, 1},
        {post(ChangeObstacleIntoItem), High, "ObstacleToItem", 0.5f, 2.6f},
    };
    for (float quality : {Low, Normal, High}) {
        G.DispatchEvent(ChangeGameQuality(quality));
        for (const auto& row : rows) {
            // The difference of the two pointers is the row's index in the table, which names the
            // failing row in the message.
            SCOPED_TRACE(fmt::format("row {} at quality {}", &row - rows, quality));
            row.post();
            // Exactly one also proves that the effect of the row before has gone. The test has to
            // stop here on a failure, because the next lines take the first element.
            ASSERT_EQ(Live().size(), quality >= row.leastQuality ? 1u : 0u);
            if (Live().empty()) continue;
            Object& effect = Live()[0]->object();
            EXPECT_EQ(effect.name, row.name);
            EXPECT_FLOAT_EQ(effect.position().y, at.y + row.height);
            // The effect is looked at 0.02 seconds before its time and again 0.04 after it. Just
            // before the end the object must still be there but its particles already gone;
            // otherwise recycling would cut them off in view. A row of 3 seconds is checked at
            // 2.98 and 3.04.
            RunSeconds(row.seconds - 0.02);
            EXPECT_TRUE(effect.activeSelf());
            EXPECT_EQ(CountParticles(effect), 0) << "it is cut off";
            RunSeconds(0.06);
            EXPECT_FALSE(effect.activeSelf());
        }
    }
}

TEST_F(Effects, APauseKeepsAnEffectButADeathPlaysOut) {
    auto turn = fx->PlayNormalFX(Fx::SignBest, Vec3(0), 1);
    auto death = fx->PlayNormalFX(Fx::InstantDeath, Vec3(0), 3);
    RunSeconds(0.1);
    Game.SetPaused(true);
    // Longer than either effect lasts. The sign must still have its particles afterwards, while
    // the death has run to its end during the pause.
    RunSeconds(5);
    EXPECT_GT(CountParticles(turn->object()), 0);
    EXPECT_EQ(CountParticles(death->object()), 0);
    Game.SetPaused(false);
    // The sign has now had 0.1 and 0.8 seconds of its 1, so it is still due. Had the pause
    // counted, it would have been recycled long ago.
    RunSeconds(0.8);
    EXPECT_TRUE(turn->object().activeSelf());
}

TEST_F(Effects, ATrailGoesByItsItemOrByNoneAndAGhostHasOnlyOne) {
    fx->AddTrail(TYPE_ITEM::magnet, car, 5);
    // Adding the same trail again must replace the first, not stack a second on it; the list below
    // has one name.
    fx->AddTrail(TYPE_ITEM::magnet, car, 5);
    // The car bears a magnet trail, so a request to remove the shield's must leave it alone.
    // Further down, `none` takes off the trail whatever its item.
    fx->RemoveTrail(TYPE_ITEM::shield, car);
    EXPECT_THAT(NamesBelow(*car), ElementsAre("TrailMagnet"));
    fx->RemoveTrail(TYPE_ITEM::none, car);
    EXPECT_THAT(NamesBelow(*car), IsEmpty());

    fx->AddTrail_FeverGhost(rival, 5);
    fx->AddTrail_FeverGhost(rival, 5);
    EXPECT_THAT(NamesBelow(*rival), ElementsAre("TrailFeverGhost"));
    fx->RemoveTrail_FeverGhost(rival);
    EXPECT_THAT(NamesBelow(*rival), IsEmpty());
}

TEST_F(Effects, RemovingATrailThatHasRunOutLeavesAnotherCarsAlone) {
    fx->AddTrail(TYPE_ITEM::shield, car, 0.1f);
    fx->AddTrail_FeverGhost(car, 0.1f);
    // Keeps the very objects while they still hang below the car, so that they can be recognised
    // when the pools hand them to the rival.
    auto first = car->children();
    RunSeconds(0.2);
    // Every new trail replaces the rival's last one and takes the next object of its pool. Three
    // and four turns are what it takes to get back to the two that the car had. If the pool sizes
    // change, the assertion below fails and these counts need adjusting.
    for (int i = 0; i < 3; ++i) fx->AddTrail(TYPE_ITEM::shield, rival, 5);
    for (int i = 0; i < 4; ++i) fx->AddTrail_FeverGhost(rival, 5);
    ASSERT_EQ(rival->children(), first);  // the pools have come round

    // The car's trails ran out by themselves, and their objects now belong to the rival. Removal
    // has to notice that, or it would strip the wrong car.
    fx->RemoveTrail(TYPE_ITEM::shield, car);
    fx->RemoveTrail_FeverGhost(car);
    EXPECT_EQ(rival->children(), first);
}

TEST_F(Effects, ThreeAlertsStandNewestFirstAndThoseThatHaveRunOutDoNotCount) {
    // Shows an alert, gives it 0.3 seconds to settle and lists what stands, as name and height in
    // tens. A height of about 210 reads as 21, so small differences in position do not matter.
    auto show = [&](TYPE_ITEM item, float seconds) {
        fx->ShowItemAlert(item, hud, seconds);
        RunSeconds(0.3);
        std::vector<std::string> shown;
        for (const auto& each : hud->GetAllBelow<AlertInGame>())
            shown.push_back(
                fmt::format("{} {}", each->object().name, RoundToInt(each->object().localPosition().y / 10)));
        return shown;
    };
    show(TYPE_ITEM::fever, 9);
    // This one is over before its own 0.3 seconds of waiting are, so it must not take up one of
    // the three places.
    show(TYPE_ITEM::shield, 0.1f);
    // Zero seconds does not mean gone at once: the alert is still listed 0.9 seconds later and has
    // left by 5.1.
    show(TYPE_ITEM::magnet, 0);
    EXPECT_THAT(show(TYPE_ITEM::giant, 9), ElementsAre("widFever 60", "widMagnet 42", "widGiant 21"));
    // With three standing, a fourth pushes out the oldest, although the fever alert had most of
    // its 9 seconds left. The others move up from 42 to 60 and from 21 to 42, and the new one
    // enters at 21.
    EXPECT_THAT(show(TYPE_ITEM::startBoost, 9), ElementsAre("widMagnet 60", "widGiant 42", "widBoost 21"));
    RunSeconds(4.2);
    EXPECT_EQ(NamesBelow(*hud).size(), 2u);
    fx->HideItemAlert();
    EXPECT_THAT(NamesBelow(*hud), IsEmpty());

    RunSeconds(1);
    // The same item three times over has to count as three alerts, and the next one again drops
    // only the oldest.
    for (int i = 0; i < 3; ++i) show(TYPE_ITEM::magnet, 9);
    EXPECT_THAT(show(TYPE_ITEM::fever, 9), ElementsAre("widMagnet 60", "widMagnet 42", "widFever 21"));
}

TEST_F(Effects, FloatingTextsReadTheirNumbersAndSparkleOnlyAtTheHighestQuality) {
    fx->PlayBigScores(150, hud, {});
    fx->PlayComboMessage(12, hud);
    fx->PlayBatteryLoss(-2, hud);
    fx->PlayBatteryLoss(3, hud);
    std::vector<std::string> texts;
    for (const auto& label : hud->GetAllBelow<Label>()) {
        // Other labels may hang in the interface as well; the prefix picks those whose text is
        // compared here.
        if (label->object().name.starts_with("lbl")) texts.push_back(label->text());
    }
    EXPECT_THAT(texts, ElementsAre("+150", "12", "-1"));

    RunFrames(3);
    EXPECT_GT(CountParticles(*hud), 0);
    // The particles have to vanish with the event itself, as no frame runs before the next check.
    // The texts stay and leave later in their own time.
    G.DispatchEvent(EventCreator::ChangeGameQuality(UserStorage::QUALITY_NORMAL));
    EXPECT_EQ(CountParticles(*hud), 0);
    RunSeconds(1.2);
    EXPECT_THAT(NamesBelow(*hud), IsEmpty());
}

TEST_F(Effects, NothingOutlivesItsScene) {
    PutContent("templates/Scenes/Empty.yaml", "children: {}");
    // The later rounds run on whatever the earlier ones left behind, such as a pool or a listener
    // that still points into a scene that is gone.
    for (int round = 0; round < 3; ++round) {
        // Nine seconds each, so that the effect, the trail and the alert are all still in use when
        // the scene changes.
        fx->PlayNormalFX(Fx::CheckPoint, Vec3(0), 9);
        fx->AddTrail(TYPE_ITEM::shield, car, 9);
        fx->ShowItemAlert(TYPE_ITEM::shield, hud, 9);
        Scene::Load("Empty");
        RunFrames();
        G.DispatchEvent(EventCreator::ActionCheckPointEvent(Vec3(0)));  // to listeners that are gone
        ObjectPool::AllClear();                                         // as every scene begins
        RunFrames();
        // The pool's own object is the one root that may remain, and nothing may hang below it.
        ASSERT_THAT(Scene::Roots(), ElementsAre(Ref(&ObjectPool::instance().object())));
        EXPECT_EQ(Scene::Roots()[0]->childCount(), 0);
        Enter();
    }
}

TEST(ParticleTimer, CyclesOnTheGameClockAndBeginsAgainWhenShown) {
    Game.SetReady(true);
    Ref<Object> geyser = MakeFrom(R"(
components:
  BoxCollider: {enabled: false}
  ParticleTimer: {startDelay: 1, duration: 2, endDelay: 0.5}
children: {effect: }
)");
    // Takes one sample in the middle of each half second, away from the moments at which the state
    // changes. A `#` needs both the collider and the child to be on; a single one of them gives a
    // dot.
    auto watch = [&](int halves) {
        std::string seen;
        for (int i = 0; i < halves; ++i) {
            RunSeconds(0.25);
            seen += geyser->Get<Collider>()->enabled() && geyser->child(0).activeSelf() ? '#' : '.';
            RunSeconds(0.25);
        }
        return seen;
    };
    // Two seconds pass and the start delay is only 1, so the timer does not run until `LazyStart`
    // is called.
    EXPECT_EQ(watch(4), "....");
    geyser->Get<ParticleTimer>()->LazyStart();
    // Off for 1 second, on for 2, then off for 1.5, which is the end delay and the next start
    // delay together. The second turn begins at 4.5, hence the last sign.
    EXPECT_EQ(watch(10), "..####...#");
    Game.SetPaused(true);
    EXPECT_EQ(watch(6), "######");
    Game.SetPaused(false);
    // The second turn was 0.5 seconds old when the pause began, so 1.5 seconds of it remain: three
    // samples.
    EXPECT_EQ(watch(5), "###..");
    geyser->SetActive(false);
    geyser->SetActive(true);
    // Showing the object starts the cycle afresh with the full delay of 1 second. Had it gone on
    // from where it was, the next turn would have come after 0.5 and given `.##`.
    EXPECT_EQ(watch(3), "..#");
}

TEST(ParticleBurst, EveryParticleOfEveryBurstArrives) {
    Ref<Object> purse = MakeFrom(R"(
components:
  ParticleSystem: {playWhenShown: false, duration: 0.1, maxParticles: 12}
  VacuumParticles: {autoPlay: false}
  ParticleBurstControl: {ps: ., vp: .}
  ParticleEndChecker: {target: .}
)");
    auto burst = purse->Get<ParticleBurstControl>();
    // The same purse is used for all the bursts, so nothing may be left over from the one before.
    // An amount of 100 is cut to 15 particles, of which the system's limit of 12 lets 12 arrive.
    for (auto [amount, particles, arrivals] : {std::tuple{3, 3, 3}, {100, 15, 12}, {0, 0, 5}}) {
        int arrived = 0, finishes = 0, ends = 0;
        // `arrived` keeps the last count reported and is not a sum. The callbacks refer to the
        // counters of this round, so the burst must be over before the round ends.
        burst->Init(
            amount, true, [&](int count) { arrived = count; }, {}, [&] { ++finishes; });
        purse->Get<ParticleEndChecker>()->Check([&] { ++ends; });
        EXPECT_EQ(burst->amount(), particles);
        RunSeconds(1.9);
        // Nothing is reported before 1.9 seconds; by 2.2 the count is complete, and both the
        // control and the end checker have reported exactly once.
        EXPECT_EQ(arrived + ends, 0);
        RunSeconds(0.3);
        EXPECT_EQ(std::tuple(arrived, finishes, ends), std::tuple(arrivals, 1, 1));
    }
}
