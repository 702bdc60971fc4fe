#include "engine/assets/Templates.h"
#include "engine/base/Session.h"
#include "engine/object/Object.h"
#include "engine/object/Scene.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Diary : std::vector<std::string> {};

std::vector<std::string> TakeDiary() {
    return std::exchange(PerSession<Diary>(), {});
}

/// Notes every hook as "<object> <hook>", then does what the test has planned for it.
struct Witness : Component {
    std::map<std::string, std::function<void()>> on;
    Vec3 createdAt;

    void Note(const std::string& hook) {
        PerSession<Diary>().push_back(object().name + " " + hook);
        if (on.contains(hook)) on[hook]();
    }
    void OnCreated() override {
        createdAt = object().position();
        Note("created");
    }
    void OnEnabled() override { Note("enabled"); }
    void OnFirstFrame() override { Note("first"); }
    void OnFrame() override { Note("frame"); }
    void OnLateFrame() override { Note("late"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }
};

Ref<Witness> MakeWitness(const std::string& name, Ref<Object> parent = {}) {
    return Object::Create(name, parent)->Add<Witness>();
}

MATCHER_P(IsNear, expected, "") {
    return glm::distance(arg, expected) < 1e-4f;
}

TEST(Object, AComponentLivesThroughItsHooksInOrder) {
    Ref<Witness> witness = MakeWitness("a");
    EXPECT_THAT(TakeDiary(), ElementsAre("a created", "a enabled"));

    RunFrames(2);
    EXPECT_THAT(TakeDiary(), ElementsAre("a first", "a frame", "a late", "a frame", "a late"));

    witness->object().SetActive(false);
    RunFrames();
    witness->object().SetActive(true);
    witness->SetEnabled(false);
    witness->SetEnabled(true);
    witness->object().Destroy();
    EXPECT_THAT(TakeDiary(), ElementsAre("a disabled", "a enabled", "a disabled", "a enabled"));

    EXPECT_TRUE(witness);
    RunFrames();
    EXPECT_THAT(TakeDiary(), ElementsAre("a frame", "a late", "a disabled", "a destroyed"));
    EXPECT_FALSE(witness);
    EXPECT_THROW(witness->object(), MissingObject);
}

TEST(Object, AnInactiveObjectIsCreatedAtItsFirstActivationOrNever) {
    Ref<Object> parent = Object::Create("parent");
    parent->SetActive(false);
    Ref<Witness> late = MakeWitness("late", parent);
    MakeWitness("never", parent)->object().SetActive(false);
    RunFrames();
    EXPECT_THAT(TakeDiary(), IsEmpty());
    EXPECT_TRUE(late->object().activeSelf());

    parent->SetActive(true);
    parent->DestroyNow();
    EXPECT_THAT(TakeDiary(), ElementsAre("late created", "late enabled", "late disabled", "late destroyed"));
}

TEST(Object, ACopyHasItsPlaceBeforeItIsCreated) {
    Ref<Object> original = Object::CreateTemplate("sign");
    original->Add<Witness>();
    MakeWitness("arrow", original)->object().SetLocalPosition({0, 0, 1});
    Ref<Object> parent = Object::Create("track");
    parent->SetLocalScale(Vec3(2));
    EXPECT_THAT(TakeDiary(), IsEmpty());

    auto copies = original->Instantiate({3, 0, 0}, FromEuler({0, 90, 0}), parent)->GetAllBelow<Witness>();

    EXPECT_THAT(TakeDiary(), ElementsAre("sign created", "arrow created", "sign enabled", "arrow enabled"));
    EXPECT_THAT(copies[0]->createdAt, IsNear(Vec3(3, 0, 0)));
    EXPECT_THAT(copies[1]->createdAt, IsNear(Vec3(5, 0, 0)));
}

TEST(Object, ChildrenThatAParentHidesInItsCreationAreCreatedAllTheSame) {
    Ref<Object> panel = Object::Create("panel");
    panel->SetActive(false);
    panel->Add<Witness>()->on["created"] = [&] { panel->child(0).SetActive(false); };
    MakeWitness("star", panel);

    panel->SetActive(true);

    EXPECT_THAT(TakeDiary(), ElementsAre("panel created", "star created", "panel enabled"));
}

TEST(Object, AnyHookMayDestroyAnythingAroundIt) {
    for (const char* hook : {"created", "enabled", "first", "frame", "late", "disabled", "destroyed"}) {
        for (std::string victim : {"parent", "self", "component", "child", "sibling"}) {
            SCOPED_TRACE(hook + (" destroys " + victim));
            Ref<Object> parent = Object::Create("parent");
            parent->SetActive(false);
            Ref<Witness> self = MakeWitness("self", parent);
            Ref<Witness> child = MakeWitness("child", &self->object());
            Ref<Witness> sibling = MakeWitness("sibling", parent);
            self->on[hook] = [&] {
                if (victim == "component") return self->DestroyNow();
                if (Ref<Object> found = victim == "parent" ? parent : parent->FindBelow(victim)) found->DestroyNow();
            };

            parent->SetActive(true);
            RunFrames();
            if (parent) parent->DestroyNow();
            RunFrames();

            EXPECT_FALSE(self || child || sibling);
            auto diary = TakeDiary();
            for (std::string name : {"self", "child", "sibling"}) {
                EXPECT_EQ(std::ranges::count(diary, name + " created"), std::ranges::count(diary, name + " destroyed"));
                EXPECT_EQ(std::ranges::count(diary, name + " enabled"), std::ranges::count(diary, name + " disabled"));
            }
        }
    }
}

TEST(Object, AnErrorInAStepIsLoggedOnceWithItsPlaceAndTheFrameGoesOn) {
    MakeWitness("a")->on["frame"] = [] { Ref<Object>()->SetActive(true); };
    MakeWitness("b");
    RunFrames(3);
    EXPECT_THAT(TakeDiary(), testing::IsSupersetOf({"b frame", "a late"}));
    EXPECT_THAT(TakeComplaints(), ElementsAre("Witness of 'a': an empty reference was used"));
}

TEST(Object, AReferenceStaysNoneWhenItsSlotIsUsedAgain) {
    Ref<Object> old = Object::Create("old");
    old->DestroyNow();
    RunFrames();
    Ref<Object> next = Object::Create("next");
    EXPECT_FALSE(old);
    EXPECT_NE(old.id(), next.id());
    EXPECT_THROW(next->SetParent(old), MissingObject);
}

TEST(Object, ANewParentKeepsTheWorldPoseOrTheLocalOne) {
    Ref<Object> parent = Object::Create("parent");
    parent->SetLocalPosition({1, 0, 0});
    parent->SetLocalEuler({0, 90, 0});
    parent->SetLocalScale(Vec3(0.5f));
    Ref<Object> stays = Object::Create("stays"), moves = Object::Create("moves");
    for (Ref<Object> each : {stays, moves}) each->SetPosition({0, 0, 2});

    stays->SetParent(parent, Keep::worldPose);
    moves->SetParent(parent, Keep::localPose);

    EXPECT_THAT(stays->position(), IsNear(Vec3(0, 0, 2)));
    EXPECT_THAT(stays->forward(), IsNear(Forward));
    EXPECT_THAT(stays->localScale(), IsNear(Vec3(2)));
    EXPECT_THAT(moves->position(), IsNear(Vec3(2, 0, 0)));
    EXPECT_THAT(moves->scale(), IsNear(Vec3(0.5f)));

    parent->SetLocalPosition({1, 5, 0});
    EXPECT_THAT(moves->position(), IsNear(Vec3(2, 5, 0)));
    EXPECT_THROW(parent->SetParent(moves), std::logic_error);
}

TEST(Object, SceneSearchesSeeOnlyActiveObjectsAndPathsSeeAll) {
    Ref<Object> root = Object::Create("root");
    Ref<Witness> hidden = MakeWitness("door", root);
    Ref<Witness> deep = MakeWitness("knob", Object::Create("door", root));
    Ref<Witness> shallow = MakeWitness("knob", root);
    hidden->object().SetActive(false);
    hidden->object().tag = shallow->object().tag = "boss";

    EXPECT_EQ(Scene::Find("knob"), &deep->object()) << "depth first";
    EXPECT_EQ(Scene::Find("root/knob"), &shallow->object());
    EXPECT_EQ(Scene::FindWithTag("boss"), &shallow->object());
    EXPECT_EQ(root->FindChild("door"), &hidden->object());
    EXPECT_EQ(root->FindChild("door/knob"), &deep->object());
    EXPECT_EQ(Scene::FindComponent<Component>(), Ref<Component>(deep)) << "derived classes match";
    EXPECT_THAT(root->GetAllBelow<Witness>(), ElementsAre(deep, shallow));
    EXPECT_THAT(root->GetAllBelow<Witness>(Among::all), ElementsAre(hidden, deep, shallow));
}

TEST(Scene, AChangeWaitsForTheEndOfTheFrameAndTheOldGoesBeforeTheNewComes) {
    RegisterComponents<Witness>();
    PutContent("templates/Scenes/Next.yaml", "children: {b: {components: {Witness: }}, c: {components: {Witness: }}}");
    Ref<Witness> old = MakeWitness("old");
    Ref<Object> kept = Object::Create("kept"), straggler;
    Scene::KeepAcrossScenes(*kept);
    old->on["frame"] = [] { Scene::Load("Next", [] { PerSession<Diary>().push_back("loaded " + Scene::Name()); }); };
    old->on["destroyed"] = [&] { straggler = Object::Create("straggler"); };
    TakeDiary();

    RunFrames();

    EXPECT_THAT(TakeDiary(), ElementsAre("old first", "old frame", "old late", "old disabled", "old destroyed",
                                         "b created", "c created", "b enabled", "c enabled", "loaded Next"));
    EXPECT_TRUE(kept);
    EXPECT_FALSE(straggler);
    EXPECT_FALSE(Scene::Find("b")->parent());
}

}  // namespace
