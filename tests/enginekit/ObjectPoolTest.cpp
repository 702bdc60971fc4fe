/*
 * Checks how copies of a template travel between a pool's waiting and spawned lists. Spawn takes
 * the oldest waiting copy or makes a new one, and Recycle switches it off and puts it back under
 * the pool object. Templates without a pool can be spawned too, but their copies are not tracked.
 * The later tests cover what happens to copies when scenes, parents or pools go, and a second,
 * separate set of pools in Zelkin.
 */
#include "KitTesting.h"
#include "engine/physics/Collider.h"
#include "enginekit/objects/ObjectPool.h"

namespace {

using engine::SphereCollider;
using testing::ElementsAre;
using testing::IsEmpty;

struct Pooling : KitTest {
    // The scale of 2 shows whether a copy keeps its template's size under a scaled parent.
    Ref<Object> coin = Template("Coin", "{scale: 2, components: {SphereCollider: }}");
    Ref<Object> puff = Template("Puff");
};

TEST_F(Pooling, CopiesGoOutOldestFirstAndThePoolGrowsByWhatComesBack) {
    ObjectPool::CreatePool(coin, 2);
    // A second CreatePool for the same template changes nothing, and one for null is ignored. That
    // leaves 2 coins and 4 puffs, the 6 counted below.
    ObjectPool::CreatePool(coin, 10);
    ObjectPool::CreatePool(puff, 4);
    ObjectPool::CreatePool(nullptr, 1);
    auto made = ObjectPool::GetPooled(coin);
    EXPECT_EQ(ObjectPool::CountAllPooled(), 6);
    EXPECT_FALSE(made[0]->activeSelf());

    // The pool holds two, so the third copy is made on the spot. It is tracked like the others and
    // joins the pool when recycled.
    Ref<Object> first = ObjectPool::Spawn(coin), second = ObjectPool::Spawn(coin), third = ObjectPool::Spawn(coin);
    EXPECT_THAT(made, ElementsAre(first, second));
    // The list passed in is dropped unless the last argument asks to append, as the GetPooled call
    // further down does.
    EXPECT_THAT(ObjectPool::GetSpawned(coin, {puff}), ElementsAre(first, second, third));
    EXPECT_TRUE(first->activeInHierarchy() && third->activeInHierarchy() && ObjectPool::IsSpawned(third));

    ObjectPool::Recycle(second);
    // Recycling a copy twice must not list it twice, or two later spawns would share one object.
    ObjectPool::Recycle(second);
    ObjectPool::Spawn(puff);
    ObjectPool::RecycleAll(coin);
    EXPECT_THAT(ObjectPool::GetPooled(coin, {puff}, true), ElementsAre(puff, second, first, third));
    EXPECT_EQ(third->path(), "_ObjectPool/Coin");
    EXPECT_FALSE(third->activeSelf() || ObjectPool::IsSpawned(third));
    EXPECT_EQ(ObjectPool::CountSpawned(puff), 1);
}

TEST_F(Pooling, ANewCopyIsCreatedEvenUnderAnInactiveParent) {
    struct Born : Component {
        void OnCreated() override { isCreated = true; }
        bool isCreated = false;
    };
    // Added to the template, so the copy carries it from the start.
    puff->Add<Born>();
    Ref<Object> hidden = Make("{active: false}");
    Ref<Object> copy = ObjectPool::Spawn(puff, hidden);
    EXPECT_TRUE(copy->Get<Born>()->isCreated && copy->parent() == hidden && !copy->activeInHierarchy());
}

TEST_F(Pooling, OldAndNewCopiesArePlacedAlikeUnderTheirParent) {
    Ref<Object> car = Make("{position: [10, 0, 0], scale: 3}");
    ObjectPool::CreatePool(coin, 1);
    // The first round takes the waiting copy and the second has to make one. Position and angles
    // are local to the parent: 10 + 3 * 1 gives 13.
    for (int i = 0; i < 2; ++i) {
        Ref<Object> copy = ObjectPool::Spawn(coin, car, Vec3(1, 0, 0), Vec3(0, 90, 0));
        EXPECT_THAT(copy->position(), IsNear(Vec3(13, 0, 0)));
        EXPECT_THAT(copy->euler(), IsNear(Vec3(0, 90, 0)));
        EXPECT_EQ(copy->localScale(), Vec3(2));
    }
    ObjectPool::RecycleAll();
    Ref<Object> again = ObjectPool::Spawn(coin, Vec3(0, 5, 0));
    EXPECT_THAT(again->position(), IsNear(Vec3(0, 5, 0)));
    EXPECT_EQ(again->rotation(), Quat());
    // The copy was under a parent scaled by 3 and turned by 90 degrees. Nothing of either may
    // remain when it goes out again.
    EXPECT_EQ(again->scale(), Vec3(2));

    car->DestroyNow();
    // A destroyed parent counts as none, for a waiting copy as well as for a new one.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(ObjectPool::Spawn(coin, car)->path(), "Coin");
}

TEST_F(Pooling, StrangersAreOnlyDeactivatedAndOrphansLeftAlone) {
    Ref<Object> stranger = ObjectPool::Spawn(puff);
    // Without a pool the copy is not tracked, so Recycle can only switch it off and has no pool
    // object to put it under.
    EXPECT_FALSE(ObjectPool::IsSpawned(stranger));
    ObjectPool::Recycle(stranger);
    EXPECT_FALSE(stranger->activeSelf() || stranger->parent());

    ObjectPool::CreatePool(coin, 2);
    Ref<Object> orphan = ObjectPool::Spawn(coin), waiting = ObjectPool::GetPooled(coin).front();
    // Clearing destroys the waiting copies and leaves those in use alone. The orphan still counts
    // as spawned, but Recycle no longer touches it.
    ObjectPool::AllClear();
    ObjectPool::Recycle(orphan);
    RunFrames();
    EXPECT_TRUE(orphan->activeSelf() && ObjectPool::IsSpawned(orphan));
    EXPECT_FALSE(waiting);
}

TEST_F(Pooling, DestroyedCopiesArePassedOverWhereverTheyWere) {
    Template("Scenes/Next");
    ObjectPool::CreatePool(coin, 3);
    auto made = ObjectPool::GetPooled(coin);
    made[0]->DestroyNow();
    EXPECT_EQ(ObjectPool::Spawn(coin), made[1]);

    engine::Scene::Load("Next");
    RunFrames();
    EXPECT_EQ(ObjectPool::CountSpawned(coin), 0);
    ObjectPool::RecycleAll();
    // The copy in use went with the old scene and is dropped from the lists, while the waiting one
    // survived the change.
    EXPECT_THAT(ObjectPool::GetPooled(coin), ElementsAre(made[2]));
}

struct Relay : Component {
    void OnDisabled() override {
        // Empties the field before spawning, so that being disabled again cannot spawn a second
        // time.
        if (successor) next = ObjectPool::Spawn(std::exchange(successor, {}));
    }
    Ref<Object> successor, next;
};

TEST_F(Pooling, ACopyOnItsWayHomeIsNotHandedOutAgain) {
    puff->Add<Relay>();
    ObjectPool::CreatePool(puff);
    Ref<Relay> relay = ObjectPool::Spawn(puff->Get<Relay>());
    relay->successor = puff;
    // Switching the copy off runs OnDisabled, which spawns from the same pool in the middle of the
    // recycling. The copy must not be on the waiting list yet, or it would be handed out while
    // still being put away.
    ObjectPool::Recycle(relay);
    EXPECT_FALSE(relay->isRunning());
    EXPECT_TRUE(relay->next->activeSelf());
    EXPECT_THAT(ObjectPool::GetSpawned(puff), ElementsAre(relay->next));
}

TEST_F(Pooling, ATypedViewGivesEachCopysOwnComponent) {
    ObjectPoolInstance<SphereCollider> coins = ObjectPoolExtensions::CreateObjectPoolInstance<SphereCollider>(coin, 1);
    Ref<SphereCollider> old = coins.Spawn(), fresh = coins.Spawn(Vec3(1, 2, 3));
    EXPECT_THAT(ObjectPool::GetSpawned(coin->Get<SphereCollider>()), ElementsAre(old, fresh));
    EXPECT_THAT(fresh->object().position(), IsNear(Vec3(1, 2, 3)));
    // The component is looked for on the template when the view is created, so a wrong type fails
    // there and not at the first spawn.
    EXPECT_THROW(ObjectPool::CreateObjectPoolInstance<SphereCollider>(puff, 0), engine::MissingObject);
}

TEST_F(Pooling, StartupPoolsAreMadeWhenTheirModeSays) {
    struct Case {
        std::string mode;
        int atCreation, afterAFrame;
    };
    for (const Case& each : {Case{"WhenCreated", 3, 3}, {"BeforeFirstFrame", 0, 3}, {"CallManually", 0, 0}}) {
        Ref<Object> pool =
            Make("components: {ObjectPool: {startupPools: [{size: 3, template: 'template:Coin'}], startupPoolMode: " +
                 each.mode + "}}");
        EXPECT_EQ(ObjectPool::CountPooled(coin), each.atCreation);
        RunFrames();
        EXPECT_EQ(ObjectPool::CountPooled(coin), each.afterAFrame);
        // Makes the pools that are still due and does not repeat those already made, so each mode
        // ends with three copies.
        ObjectPool::CreateStartupPools();
        EXPECT_EQ(pool->childCount(), 3);
        // Takes the copies along, so that the next mode starts counting from 0.
        pool->DestroyNow();
    }
}

TEST_F(Pooling, TheLibraryKeepsPoolsOfItsOwnAndClearsThemSingly) {
    for (bool unload : {false, true}) {
        Zelkin::ObjectPool::CreatePool(coin, 2);
        Ref<Object> copy = Zelkin::ObjectPool::Spawn(coin);
        EXPECT_EQ(Zelkin::ObjectPool::CountAllSpawned(), 1);
        EXPECT_EQ(ObjectPool::CountAllPooled(), 0);
        // The flag decides whether copies in use are destroyed too. Either way they are forgotten,
        // as the count of 1 in the second round shows.
        Zelkin::ObjectPool::ClearPool(coin, unload);
        EXPECT_EQ(bool(copy), !unload);
        RunFrames();
        EXPECT_THAT(Zelkin::ObjectPool::instance().object().children(), IsEmpty());
    }
}

}  // namespace
