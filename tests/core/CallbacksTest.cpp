/*
 * Exercises relays, listener bindings, the event bus, subscriptions tied to an object, and
 * routines that can be stopped. Listeners append letters to `heard`, so a single text shows who
 * was called and in what order; `Take` reads and empties it between steps. The bus is reached
 * through static calls and keeps its subscriptions between dispatches, so the test of its warnings
 * clears it first. Routines advance only while `RunFrames` runs.
 */
#include "core/events/EventBusExtension.h"
#include "core/events/Relay.h"
#include "core/time/StoppableRoutine.h"
#include "support/Testing.h"

namespace {

using namespace Zelkin::EventBusSystem;
using Zelkin::Relays::Relay;

struct Hit {};

/// Its listeners write their letters into `heard`.
struct Callbacks : testing::Test, engine::Tracked {
    // The letter and `then` are copied into the action, but the fixture is held by pointer and
    // must outlive it. `then` is called even when left out, so an empty Action must do nothing.
    Action Say(char letter, Action then = {}) {
        return [=, this] {
            heard += letter;
            then();
        };
    }
    void OnHit(const Hit&) { heard += 'h'; }
    void OnHitWith(const Hit&, const Value& param) { heard += param.AsText(); }
    std::string Take() { return std::exchange(heard, ""); }

    std::string heard;
};

TEST_F(Callbacks, ARelayCallsTheNewestFirstAndOneTimeListenersLast) {
    Relay<> relay;
    Action a = Say('a');
    EXPECT_TRUE(relay.link().AddListener(a));
    EXPECT_FALSE(relay.AddListener(a));
    relay.AddListener(Say('b'));
    // The flag permits a second copy of `a`. Newest first gives a, b, a, and then the one-time
    // `o`.
    EXPECT_TRUE(relay.AddListener(a, true));
    // `p` is added during the dispatch and has to wait for the next one.
    relay.AddOnce(Say('o', [&] { relay.AddOnce(Say('p')); }));
    relay.Dispatch();
    EXPECT_EQ(Take(), "abao");
    // Only the older `a` goes. Were it the newer one, the next dispatch would begin with b.
    relay.RemoveListener(a);
    relay.Dispatch();
    EXPECT_EQ(Take(), "abp");

    EXPECT_TRUE(relay.AddOnce(a)) << "the persistent ones are not searched";
    EXPECT_FALSE(relay.AddOnce(a));
    EXPECT_TRUE(relay.Contains(a) && relay.RemoveOnce(a));
    EXPECT_FALSE(relay.RemoveOnce(a));
    relay.Dispatch();
    EXPECT_EQ(Take(), "ab");
}

TEST_F(Callbacks, AListenerMayRemoveItselfButNotThoseStillToCome) {
    Relay<> relay;
    // The lambda refers to `leaving` inside its own initialiser, which works because it is read
    // only at dispatch.
    Action leaving = Say('l', [&] { relay.RemoveListener(leaving); });
    relay.AddListener(Say('a'));
    relay.AddListener(leaving);
    relay.Dispatch();
    EXPECT_EQ(Take(), "la");

    // `x` runs first and removes the persistent listeners, itself included, so the step on to `a`
    // is out of range. The exception ends the dispatch before the one-time `o`, which stays
    // registered.
    relay.AddListener(Say('x', [&] { relay.RemoveAll(true, false); }));
    relay.AddOnce(Say('o'));
    EXPECT_THROW(relay.Dispatch(), std::out_of_range);
    EXPECT_EQ(Take(), "x");
    EXPECT_EQ(relay.oneTimeListenersCount(), 1u);
}

TEST_F(Callbacks, OwnersAndRelaysMayDieAtAnyTime) {
    auto relay = std::make_unique<Relay<>>();
    auto owner = std::make_unique<engine::Tracked>();
    // This listener belongs to `owner`. Once the owner is gone, the dispatch skips it and drops
    // it, leaving only the bound one.
    relay->AddListener({owner.get(), [&] { heard += 'd'; }});
    auto binding = relay->BindListener(Say('b'));
    owner.reset();
    relay->Dispatch();
    EXPECT_EQ(relay->listenerCount(), 1u);

    // `x` destroys the relay in mid-dispatch, so the older `b` is not reached; the b in the text
    // comes from the dispatch before.
    relay->AddListener(Say('x', [&] { relay.reset(); }));
    relay->Dispatch();
    EXPECT_EQ(Take(), "bx");
    // The binding outlives its relay and merely reports that nothing changed.
    EXPECT_FALSE(binding->Enable(false));
}

TEST_F(Callbacks, ABindingSwitchesItsListener) {
    Relay<const Hit&> relay;
    auto binding = relay.BindListener({this, &Callbacks::OnHit});
    // Actions made from the same object and method are equal, so the second binding is refused and
    // comes back empty.
    EXPECT_FALSE(relay.BindListener({this, &Callbacks::OnHit}));
    EXPECT_TRUE(binding->Enable(false));
    EXPECT_FALSE(binding->Enable(false));
    relay.Dispatch({});
    EXPECT_TRUE(binding->Enable(true));
    relay.Dispatch({});
    EXPECT_EQ(Take(), "h");
}

TEST_F(Callbacks, TheBusGoesByTypeTagAndParameter) {
    EventBus::Subscribe<Hit, Value>({this, &Callbacks::OnHitWith});
    EventBus::Subscribe<Hit>({this, &Callbacks::OnHit});
    EventBus::Subscribe<Hit>({this, &Callbacks::OnHit});
    EventBus::Subscribe<Hit>("boss", [&](const Hit&) { heard += 'b'; });
    EventBus::Subscribe<int>([&](int) { heard += 'i'; });
    EventBus::Dispatch(Hit{});
    EventBus::Dispatch(Hit{}, 7);
    EventBus::Dispatch("boss", Hit{}, 7);
    // The plain dispatch gives h, as the repeated subscription counts once. The one with 7 reaches
    // listeners without a parameter too and gives h7, and the tagged one reaches only b.
    EXPECT_EQ(Take(), "hh7b");
}

TEST_F(Callbacks, TheBusWarnsOnlyWhereNobodyEverListened) {
    EventBus::Clear();
    EXPECT_FALSE(EventBusInternal::IsExistInstance());
    EventBus::Dispatch(Hit{});
    EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::EndsWith("(tag:default, action:Hit, param:)")));

    // The single h comes from the first dispatch. The second one unsubscribes a listener already
    // gone, which raises no complaint.
    EventBus::Subscribe<Hit>([&](const Hit&) { EventBus::Unsubscribe<Hit>({this, &Callbacks::OnHit}); });
    EventBus::Subscribe<Hit>({this, &Callbacks::OnHit});
    EventBus::Dispatch(Hit{});
    EventBus::Dispatch(Hit{});
    EXPECT_EQ(Take(), "h");
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());

    EventBus::Clear();
    EventBus::Dispatch(Hit{});
    EXPECT_THAT(TakeComplaints(), testing::SizeIs(1));
}

TEST_F(Callbacks, BoundSubscriptionsFollowTheirObject) {
    Ref<Object> horn = Object::Create("Horn");
    EventBusExtension::BindUntilDisable<Hit>(*horn, {this, &Callbacks::OnHit});
    EventBusExtension::BindUntilDestroy<Hit, Value>(*horn, {this, &Callbacks::OnHitWith});
    EventBusExtension::BindUntilDestroy<Hit, Value>(*horn, [&](const Hit&, const Value&) { heard += ' '; });
    EventBus::Dispatch(Hit{}, 1);
    horn->SetActive(false);
    EventBus::Dispatch(Hit{}, 2);
    horn->SetActive(true);
    EventBus::Dispatch(Hit{}, 3);
    horn->DestroyNow();
    EventBus::Dispatch(Hit{}, 4);
    // Disabling silences only the first subscription, and enabling brings it back; destroying the
    // object ends all three.
    EXPECT_EQ(Take(), "h1 2 h3 ");
}

Routine EveryFrame(Action step) {
    for (;;) {
        step();
        co_await engine::NextFrame();
    }
}

Routine AwaitThen(Routine routine, Action then) {
    co_await std::move(routine);
    then();
}

TEST_F(Callbacks, WhoWaitsForAStoppedRoutineGoesOn) {
    StoppableRoutine ticking(EveryFrame(Say('t')));
    engine::Routines::Start(AwaitThen(ticking.Run(), Say('e')));
    RunFrames(2);
    ticking.Stop();
    // Drops the ticks so far, so the `e` has to arrive in a frame after `Stop` has returned.
    Take();
    RunFrames(2);
    EXPECT_EQ(Take(), "e");
    EXPECT_THROW(ticking.current(), std::logic_error);
}

TEST_F(Callbacks, ARoutineMayStopItself) {
    // `once` is used only when the step runs, after its construction. The stop comes from inside
    // the routine's own step, and no second tick may follow.
    StoppableRoutine once(EveryFrame(Say('t', [&] { once.Stop(); })));
    engine::Routines::Start(once.Run());
    RunFrames(2);
    EXPECT_EQ(Take(), "t");
}

}  // namespace
