#include "engine/object/Object.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcherComponent.h"
#include "support/Testing.h"

namespace {

using enum PlimboEventType;

/// Three listeners to ADD_COIN, who sign a list when they hear and then do what the test gave them to do.
class Events : public testing::Test {
protected:
    struct Ear : engine::Tracked {
        Ear(char name, std::string& heard) : name(name), heard(heard) {}
        void Hear(const EUIEvent& event) {
            heard += name;
            num = event.num;
            std::exchange(once, nullptr)();
        }

        char name;
        std::string& heard;
        int num = 0;
        Action once;
    };

    Events() {
        for (Ear* ear : {&a, &b, &c}) Add(*ear);
    }
    void Add(Ear& ear) { bus->AddEventListener(ADD_COIN, &ear, &Ear::Hear); }
    void Remove(Ear& ear) { bus->RemoveEventListener(ADD_COIN, &ear, &Ear::Hear); }
    std::string Post(int num = 1) {
        heard.clear();
        bus->DispatchEvent(EventCreator::AddCoin(num));
        return heard;
    }

    std::unique_ptr<EventDispatcher> bus = std::make_unique<EventDispatcher>();
    std::string heard;
    Ear a{'a', heard}, b{'b', heard}, c{'c', heard}, d{'d', heard};
};

TEST_F(Events, AListenerIsKnownByOwnerAndMethod) {
    Add(a);
    Remove(d);
    EXPECT_EQ(Post(), "abc");
    Remove(a);
    Remove(c);
    EXPECT_EQ(Post(), "b");
    Remove(b);
    EXPECT_FALSE(bus->HasEventListener(ADD_COIN));
}

TEST_F(Events, AnOwnerThatHasGoneIsSkipped) {
    auto brief = std::make_unique<Ear>('x', heard);
    Add(*brief);
    Add(d);
    brief.reset();
    EXPECT_EQ(Post(), "abcd");
}

TEST_F(Events, TheListenerAfterOneThatRemovesItselfMissesThatEvent) {
    a.once = [&] { Remove(a); };
    EXPECT_EQ(Post(), "ac");
    EXPECT_EQ(Post(), "bc");
}

TEST_F(Events, AListenerAddedDuringADispatchHearsItUnlessTheListWasEmptied) {
    a.once = [&] { Add(d); };
    EXPECT_EQ(Post(), "abcd");

    a.once = [&] {
        bus->RemoveAllListeners(ADD_COIN);
        Add(b);
    };
    EXPECT_EQ(Post(), "a");
    EXPECT_EQ(Post(), "b");
}

TEST_F(Events, ADispatchOutlivesItsDispatcher) {
    a.once = [&] {
        bus->Dispose();
        EXPECT_FALSE(bus->HasEventListener(ADD_COIN));
        bus.reset();
    };
    EXPECT_EQ(Post(), "abc");
}

TEST_F(Events, ANestedEventRunsToItsEndInAPayloadOfItsOwn) {
    a.once = [&] { bus->DispatchEvent(EventCreator::AddCoin(2)); };
    EXPECT_EQ(Post(1), "aabcbc");
    EXPECT_EQ(a.num, 2);
    EXPECT_EQ(c.num, 1);
}

TEST_F(Events, AFailingListenerEndsTheDispatchAndHoldsItsPayloadUntilThePoolsAreCleared) {
    const EUIEvent* first = &EventCreator::ItemInfoOpen();
    b.once = [] { throw std::runtime_error("oops"); };
    EXPECT_THROW(Post(), std::runtime_error);
    EXPECT_EQ(heard, "ab");
    EXPECT_NE(&EventCreator::ItemInfoOpen(), first);

    EventCreator::Clear();
    EXPECT_EQ(&EventCreator::ItemInfoOpen(), first);
}

TEST_F(Events, ClearingThePoolsDuringADispatchShowsLaterListenersResetValues) {
    b.once = [] { EventCreator::Clear(); };
    EXPECT_EQ(Post(7), "abc");
    EXPECT_EQ(b.num, 7);
    EXPECT_EQ(c.num, -1);
}

TEST_F(Events, AListenerForTheWrongPayloadClassIsAnError) {
    bus->AddEventListener<EJumpEvent>(ADD_COIN, [](const EJumpEvent&) { ADD_FAILURE(); });
    EXPECT_THROW(Post(), std::bad_cast);
}

TEST_F(Events, APoolGrowsOnlyWithTheDepthOfNesting) {
    EventCreator::StarEvent(1);
    EventCreator::Init();
    EXPECT_EQ(EventCreator::Pool<EMissionEvent>().size(), 1);
    EXPECT_EQ(EventCreator::Pool<EBatteryEvent>().size(), 5);

    bus->AddEventListener<EBatteryEvent>(BATTERY_CHARGE, [&](const EBatteryEvent& event) {
        if (event.amount > 1) bus->DispatchEvent(EventCreator::BatteryChargeEvent(event.amount - 1));
    });
    for (int depth : {6, 6, 2}) bus->DispatchEvent(EventCreator::BatteryChargeEvent(depth));
    EXPECT_EQ(EventCreator::Pool<EBatteryEvent>().size(), 6);
}

TEST_F(Events, ADispatchResetsThePayloadEvenWhenNobodyListens) {
    auto held = std::make_shared<int>();
    EUIEvent& move = EventCreator::MoveCharacterOnStageMap(3, 14, true, false, [held](int) {});
    EXPECT_EQ(std::tuple(move.type, move.pathOrder, move.stageID, move.usable, move.immediately),
              std::tuple(MOVE_CHARACTER_ON_STAGE_MAP, 3, 14, true, false));

    bus->DispatchEvent(move);
    EXPECT_EQ(std::tuple(move.type, move.isUsing, move.stageID, move.usable), std::tuple(None, false, -1, false));
    EXPECT_EQ(held.use_count(), 1);
    EXPECT_NO_THROW(move.onMoveEnd(1));
}

TEST_F(Events, AComponentKeepsListenersApartFromTheScenes) {
    auto own = Object::Create("Holder")->Add<EventDispatcherComponent>();
    own->AddEventListener(ADD_COIN, &d, &Ear::Hear);
    EXPECT_EQ(Post(), "abc");
    own->dispatcher.DispatchEvent(EventCreator::AddCoin(4));
    EXPECT_EQ(d.num, 4);
    own->RemoveEventListener(ADD_COIN, &d, &Ear::Hear);
    EXPECT_FALSE(own->HasEventListener(ADD_COIN));
}

TEST(EventCreator, SomeFactoriesChooseTheTypeFromTheirArguments) {
    auto seen = [](const EHitItemEvent& event) { return std::pair(event.type, event.isBig); };
    EXPECT_EQ(seen(EventCreator::HitScoreEvent({}, TYPE_ITEM::score)), std::pair(SCORE, false));
    EXPECT_EQ(seen(EventCreator::HitScoreEvent({}, TYPE_ITEM::scoreBig)), std::pair(BIG_SCORE, true));
    EXPECT_EQ(seen(EventCreator::HitCoinEvent({}, TYPE_ITEM::coin)), std::pair(COIN, false));
    EXPECT_EQ(seen(EventCreator::HitCoinEvent({}, TYPE_ITEM::coinBig)), std::pair(BIG_COIN, true));
    EXPECT_EQ(seen(EventCreator::HitBatteryEvent({}, TYPE_ITEM::batteryBig)), std::pair(BATTERY, true));
    EXPECT_EQ(EventCreator::CarParamChangeEvent("fever", true).type, PARAM_START);
    EXPECT_EQ(EventCreator::CarParamChangeEvent("fever", false).type, PARAM_END);
}

}  // namespace
