/*
 * Checks when each kind of singleton is made, found and given up. The first call of instance()
 * makes or finds the object, and IsExistInstance only asks. Some last through a change of scene
 * and some go with it, while settings and plain objects are bound to the session, which
 * RestartSession ends.
 */
#include "enginekit/objects/Singleton.h"
#include "enginekit/objects/SingletonMB.h"
#include "enginekit/objects/SingletonSO.h"
#include "support/Testing.h"

using namespace testing;
namespace Scene = engine::Scene;

namespace Holders {

struct Lasting : SingletonMB<Lasting> {
    // Asks for the instance while it is still being made. It must get itself, not set off a second
    // creation.
    void OnCreated() override { sawItself = &instance() == this; }
    bool sawItself = false;
};

struct Passing : Zelkin::SingletonMB2<Passing> {};

struct Tuning : SingletonSO<Tuning> {
    static void Describe(auto& d) { d.Field("speed", &Tuning::speed); }
    int speed = 3;
};

template <template <class> class Base>
class Hidden : public Base<Hidden<Base>> {
public:
    int count = 0;

private:
    // The private constructor is open to Singleton alone, so any other Base has to leave the
    // making to it.
    friend Singleton<Hidden>;
    Hidden() = default;
};

void ChangeScene() {
    PutContent("templates/Scenes/Next.yaml", "children: []");
    Scene::Load("Next");
    // The new scene is in place only after frames have run.
    RunFrames();
}

TEST(Singletons, AComponentIsMadeOnceAndOnlyTheLastingKindSurvivesTheScene) {
    EXPECT_FALSE(Lasting::IsExistInstance());
    engine::Ref<Lasting> lasting = &Lasting::instance();
    engine::Ref<Passing> passing = &Passing::instance();
    EXPECT_EQ(lasting->object().name, "_Lasting");
    EXPECT_TRUE(lasting->sawItself);
    EXPECT_EQ(Scene::Roots().size(), 2u);

    ChangeScene();
    EXPECT_EQ(&Lasting::instance(), lasting.get());
    EXPECT_FALSE(Passing::IsExistInstance());
    // Compares ids because a new component may lie at the address of the old one.
    EXPECT_NE(Passing::instance().id(), passing.id());
}

TEST(Singletons, OfTwoInTheSceneTheFirstIsTakenAndGoesWithItsScene) {
    Object::Create("First")->Add<Passing>();
    Object::Create("Second")->Add<Passing>();
    // Its OnCreated calls instance(), which makes this placed object the instance. It belongs to
    // the scene, so it goes with it and a new _Lasting follows.
    Object::Create("Placed")->Add<Lasting>();
    EXPECT_EQ(Passing::instance().object().name, "First");
    // The second request gives the same object and adds no further complaint.
    EXPECT_EQ(Passing::instance().object().name, "First");
    EXPECT_THAT(TakeComplaints(), ElementsAre(StartsWith("[SingletonMB2] Something went really wrong  - there")));

    ChangeScene();
    EXPECT_EQ(Lasting::instance().object().name, "_Lasting");
}

TEST(Singletons, SettingsComeFromTheFileOfTheShortNameOrAreTheDefaults) {
    EXPECT_EQ(Tuning::instance().speed, 3);
    PutContent("settings/Tuning.yaml", "speed: 8");
    // The file is read once per session, so text written later has no effect until the restart.
    EXPECT_EQ(Tuning::instance().speed, 3);
    RestartSession();
    EXPECT_FALSE(Tuning::IsExistInstance());
    EXPECT_EQ(Tuning::instance().speed, 8);
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST(Singletons, APlainOneLastsAsLongAsTheSession) {
    auto count = [] {
        return ++Hidden<Singleton>::instance().count + ++Hidden<Zelkin::SingletonClass>::instance().count;
    };
    count();
    // Both counters rise by one per call: 1 + 1, then 2 + 2.
    EXPECT_EQ(count(), 4);
    RestartSession();
    EXPECT_EQ(count(), 2);
}

}  // namespace Holders

template <int number>
struct Clingy : SingletonMB2<Clingy<number>> {
    // Each of the two makes the other as it goes, so clearing the old scene would never finish by
    // itself. The load must cut this short, complain once and still arrive.
    void OnDestroyed() override { Clingy<1 - number>::instance(); }
};

TEST(Singletons, TwoThatAskForEachOtherWhileTheyGoDoNotHoldUpTheScene) {
    PutContent("templates/Scenes/Next.yaml", "{}");
    Clingy<0>::instance();
    Scene::Load("Next");
    RunFrames();
    EXPECT_EQ(Scene::Name(), "Next");
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("is made anew whenever it is destroyed")));
}
