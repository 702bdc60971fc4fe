/*
 * Drives a scrolling list that shows many records through a few reused items. MakeList builds the
 * view with its bar and buttons, Start hands over the records and lets two frames pass, and the
 * tests then move the list by code, finger, wheel, button or bar. InSight names the records on
 * show and bar() the handle's place, which must agree once the movement has come to rest. Two
 * subclasses note what the list tells its items and its owner.
 */
#include "KitTesting.h"
#include "engine/ui/Touches.h"
#include "ui/kit/lists/ScrollViewListBase.h"

#include <set>

// Counts how often it is filled, so a test can tell one refill from several. The base must get the
// record too, since data() reads it from there.
struct NotingItem : Zelkin::ScrollViewItemBase {
    void SetData(Data record) override {
        ScrollViewItemBase::SetData(record);
        ++fillings;
    }
    void SetFocus(bool focus) override { hasFocus = focus; }
    void OnBeforeDestroy() override { onGoing(); }

    int fillings = 0;
    bool hasFocus = false;
    Action onGoing;
};

// Keeps the ids the list reports as focused, in their order, so that missing and repeated reports
// both show.
struct NotingList : Zelkin::ScrollViewListBase {
    void OnFocusItem(Zelkin::ScrollViewItemBase& item) override { focused.push_back(item.GetDataId()); }

    std::vector<int> focused;
};

namespace {

using testing::ElementsAre;
using Focus = NotingList::InitialFocusType;

// The view is four items long. Record i has the id 100 + i.
class Lists : public KitTest {
protected:
    // The components are registered before any list is built from a template that names them. The
    // distance of moveLimitMark, 40, is the furthest that Face can be pushed aside.
    Lists() {
        engine::RegisterComponents<NotingItem, NotingList>();
        PutContent("templates/Item.yaml", R"(
components: {NotingItem: }
children: {moveLimitMark: {position: [-40, 0, 0]}, Face: {position: [5, 0, 0]}}
)");
    }

    // The view is 400 long and an item 100. Bar and buttons lie well outside it, so that a tap on
    // them cannot hit an item. Doubled braces are those of the template, single ones take the
    // arguments.
    void MakeList(const std::string& view = "", const std::string& content = "", const std::string& fields = "") {
        // A former list goes first; otherwise its buttons and bar would lie under the new ones and
        // share their touches.
        if (list) list->object().DestroyNow();
        list = Show(fmt::format(R"(
components: {{NotingList: {{{}}}}}
children:
  scrollView:
    components: {{DrawPanel: {{size: 400}}, ScrollView: {{{}}}}}
    children: {{wrapContent: {{components: {{Zelkin.UIWrapContentExtend: {{itemSize: 100}}, {}}}}}}}
  scrollbar: {{base: UI/ScrollBar, with: {{height: 1000}}, position: [400, 0, 0]}}
  btnScrollUp: {{base: UI/Button, position: [0, 700, 0]}}
  btnScrollDn: {{base: UI/Button, position: [0, -700, 0]}}
  centerMark:
  maxDistanceMark: {{position: [200, 0, 0]}}
)",
                                fields, view, content))
                   ->Get<NotingList>();
    }
    // Each call makes new records with the same ids, so a test can tell by the pointer which list
    // an item was filled from.
    static NotingList::DataList Records(int count) {
        const auto records = std::make_shared<std::vector<NotingList::Data>>();
        for (int i = 0; i < count; ++i) records->push_back(std::make_shared<NotingItem::DataBase>(100 + i));
        return records;
    }
    void Start(int count, Focus focus = Focus::DirectMove, int dataIndex = 0) {
        list->Init(Records(count), {"Item", {}, focus, dataIndex});
        RunFrames(2);
    }

    /// The records whose middles are in the view, as "first-last" without the hundred.
    std::string InSight() const {
        std::set<int> ids;
        for (const auto& item : list->GetVisibleItems()) {
            const Vec2 place = glm::abs(Vec2(PointIn(*root, item->object())));
            // An item with its middle on the edge, at 200, counts as out of sight; 199 leaves a
            // little room for rounding. The set keeps the ids in order, and a gap between first
            // and last does not show in the result.
            if (std::max(place.x, place.y) < 199) ids.insert(item->GetDataId() - 100);
        }
        return ids.empty() ? "" : fmt::format("{}-{}", *ids.begin(), *ids.rbegin());
    }
    NotingItem& ItemOf(int dataId) const { return *list->itemList.at(list->GetItemIndex(dataId)).As<NotingItem>(); }
    float bar() const { return list->scrollbar->value(); }

    Ref<NotingList> list;
};

TEST_F(Lists, MakesNoMoreItemsThanItNeeds) {
    MakeList();
    // An empty list does not start, and a later Init with records must still work.
    Start(0);
    EXPECT_FALSE(list->started());
    Start(10);
    // Eight items, twice what the view holds, serve ten records. The bar shows 400 / 1000 = 0.4 of
    // the content.
    EXPECT_EQ(list->itemList.size(), 8u);
    EXPECT_EQ(list->itemList[7]->object().name, "07");
    EXPECT_FLOAT_EQ(list->scrollbar->barSize(), 0.4f);

    list->Move(300);
    int gone = 0;
    for (const auto& item : list->itemList) item.As<NotingItem>()->onGoing = [&] { ++gone; };
    // A second Init destroys the old items and makes new ones, and the earlier Move is forgotten.
    Start(3);
    EXPECT_EQ(gone, 8);
    EXPECT_EQ(InSight(), "0-2");
    // Three items do not fill the view, so the drag must leave it at its origin.
    Drag({}, {0, 150});
    EXPECT_EQ(list->scrollView->object().localPosition(), list->originScrollViewLocalPos());
}

TEST_F(Lists, BeginsNearTheWantedRecord) {
    const struct {
        int dataIndex;
        const char* inSight;
    } cases[] = {{3, "0-3"}, {4, "2-5"}, {20, "18-21"}, {29, "26-29"}, {99, "26-29"}};
    // A wanted record comes third in the view: 4 gives 2-5 and 20 gives 18-21. Record 3 is in
    // sight from the start and moves nothing, and near the end the view stops at 26-29, also for
    // an index past the last record.
    for (auto movement : {"movement: vertical", "movement: horizontal"}) {
        for (auto [dataIndex, inSight] : cases) {
            MakeList(movement);
            Start(30, Focus::DirectMove, dataIndex);
            EXPECT_EQ(InSight(), inSight) << movement;
            EXPECT_THAT(list->focused, ElementsAre(list->itemList[0]->GetDataId()));
        }
    }
    MakeList();
    Start(3, Focus::DirectMove, 9);
    EXPECT_THAT(list->focused, ElementsAre()) << "no jump and no report when the first record would stay first";
}

TEST_F(Lists, KeepsItsPlaceWhenTheRecordsChange) {
    for (auto movement : {"movement: vertical", "movement: horizontal"}) {
        SCOPED_TRACE(movement);
        MakeList(movement);
        Start(30, Focus::DirectMove, 20);
        const NotingList::DataList mine = Records(30);
        ItemOf(119).fillings = 0;
        // The same number of records leaves the view where it is, and each item is filled once,
        // from the new list.
        list->SetDataList(mine);
        EXPECT_EQ(ItemOf(119).fillings, 1);
        EXPECT_EQ(ItemOf(119).data(), mine->at(19));

        list->RemoveData(119);
        // The second removal finds nothing and must not take a neighbour. The caller's own vector
        // shrinks to 29, as the list works on it and not on a copy.
        list->RemoveData(119);
        EXPECT_EQ(mine->size(), 29u);
        // Still four items: 18, 20, 21 and 22.
        EXPECT_EQ(InSight(), "18-22");
        EXPECT_FALSE(list->GetData(119));

        // Place 18 no longer exists among 12 records, so the view moves back to the end. The bar's
        // size is 400 / 1200. With true as second argument the list returns to its beginning.
        list->SetDataList(Records(12));
        EXPECT_EQ(InSight(), "8-11");
        EXPECT_EQ(bar(), 1);
        EXPECT_FLOAT_EQ(list->scrollbar->barSize(), 1 / 3.f);
        list->SetDataList(Records(12), true);
        EXPECT_EQ(InSight(), "0-3");
        list->SetDataList(Records(0));
        list->SetDataList(Records(1));
        EXPECT_EQ(InSight(), "0-0");
        EXPECT_EQ(bar(), 0);

        const auto newer = std::make_shared<NotingItem::DataBase>(100);
        // Only the item on show gets the newer record and the focus; the list's own record stays
        // the old one.
        list->UpdateData(newer, true);
        EXPECT_TRUE(ItemOf(100).data() == newer && ItemOf(100).hasFocus && list->GetData(100) != newer);
    }
}

TEST_F(Lists, CentresARecordWhateverThePivotAndStepsToItsNeighbours) {
    for (auto view : {"movement: horizontal, contentPivot: center", "contentPivot: top"}) {
        SCOPED_TRACE(view);
        MakeList(view, "CenterOnChild: ");
        // Record 128 is centred although it is the last but one, where a direct move would stop at
        // 26-29.
        Start(30, Focus::UseChildCentring, 128);
        RunSeconds(1);
        EXPECT_THAT(PointIn(*root, ItemOf(128).object()), IsAt(0, 0));
        list->CenterOnNext();
        // There is no record after 129 and none with the id 5, so neither call reports a focus.
        // The same goes for the second step back from 100. The reports come with the calls, before
        // the list has moved.
        list->CenterOnNext();
        list->CenterOnDirectly(5);
        list->CenterOnDirectly(101);
        list->CenterOnPrev();
        list->CenterOnPrev();
        RunSeconds(1);
        EXPECT_THAT(list->focused, ElementsAre(128, 129, 101, 100));
        EXPECT_THAT(PointIn(*root, ItemOf(100).object()), IsAt(0, 0));
    }
    MakeList();
    // An index below 0 counts as the first record.
    Start(30, Focus::UseChildCentring, -1);
    EXPECT_EQ(InSight(), "0-3");
    EXPECT_EQ(list->focusedDataIndex, 0);
}

TEST_F(Lists, MovesToAPlaceOrByAWay) {
    MakeList();
    Start(30);
    // A vector names a place, 500 / 100 = 5 records from the start. A number is a way to go from
    // wherever the list is.
    list->Move(Vec3(0, 500, 0));
    RunFrames(2);
    EXPECT_EQ(InSight(), "5-8");
    list->Move(100);
    RunFrames(2);
    EXPECT_EQ(InSight(), "6-9");
}

TEST_F(Lists, TurnsPagesLessOneItem) {
    MakeList();
    Start(9);
    // Started twice on purpose: if the buttons were hooked up again, one tap would turn two pages.
    Start(9);
    Lines pages;
    // A page is 4 - 1 = 3 records, so that one stays in sight. Nine records leave 5 to scroll: 3 /
    // 5 = 0.6, then the end at 1.0, where a further tap does nothing. Back up it is 2 / 5 = 0.4,
    // then the start.
    for (float y : {-700, -700, -700, 700, 700}) {
        Tap({0, y});
        pages.push_back(fmt::format("{} {:.1f}", InSight(), bar()));
    }
    EXPECT_THAT(pages, ElementsAre("3-6 0.6", "5-8 1.0", "5-8 1.0", "2-5 0.4", "0-3 0.0"));
}

TEST_F(Lists, TheBarFollowsDragAndWheel) {
    MakeList("movement: horizontal");
    // Moved before Init, which takes this as the origin; the 30 must not count as scrolling.
    list->scrollView->object().SetLocalPosition({30, 0, 0});
    Start(14);
    // Fourteen records leave 1400 - 400 = 1000 to scroll, and a drag of 300 brings the bar to 0.3.
    Touch(Kind::pointerDown, {150, 0});
    Touch(Kind::pointerMove, {-150, 0});
    RunFrames(2);
    EXPECT_THAT(bar(), testing::AllOf(testing::Gt(0), testing::Lt(0.25f))) << "it glides";
    RunFrames(40);
    EXPECT_NEAR(bar(), 0.3f, 0.002f);
    Touch(Kind::pointerUp, {-150, 0});

    // Far more than what is left, so the list must stop at the end and the bar at exactly 1.
    engine::Input::Post({.kind = Kind::wheel, .wheel = -20});
    RunFrames(10);
    EXPECT_GT(bar(), 0.4f);
    RunSeconds(1);
    EXPECT_EQ(bar(), 1);
}

TEST_F(Lists, TheListFollowsTheBar) {
    MakeList();
    Start(20);
    const Ref<engine::Widget> handle = list->scrollbar->foreground;
    EXPECT_THAT(handle->size(), IsAt(96, 200));
    // The handle is 200 of 1000 long and has 800 to go. It is held 60 above its middle, and a drag
    // of 400 still gives 400 / 800 = 0.5, because that distance is kept. The list then follows to
    // 0.5 * 1600 = 800, record 8.
    Drag({400, 460}, {400, 60}, 0);  // held off its middle
    RunFrames(5);
    EXPECT_NEAR(bar(), 0.5f, 0.001f) << "the list on its way does not pull the handle back";
    RunSeconds(1.5);
    EXPECT_EQ(InSight(), "8-11");
    EXPECT_THAT(handle->object().localPosition(), IsAt(0, 0));

    // Below the handle, on the bare bar: the handle comes to the finger as far as it can, which is
    // the end.
    Tap({400, -480});
    RunSeconds(1.5);
    EXPECT_EQ(InSight(), "16-19");
}

TEST_F(Lists, AHandleThatIsGrabbedWhileTheListGlidesStaysUnderTheFinger) {
    MakeList();
    Start(20);
    // The pointer is placed over the view first, since the wheel acts on what lies under it.
    engine::Input::Post({.kind = Kind::pointerMove, .position = OnScreen({})});
    engine::Input::Post({.kind = Kind::wheel, .wheel = -3});
    RunFrames(3);
    // At -400 the middle of the handle is at its lowest, so the list must end on 16-19. The glide
    // from the wheel is still running and must not carry the handle away from the finger.
    Touch(Kind::pointerDown, {400, -400});
    RunFrames(10);
    Touch(Kind::pointerUp, {400, -400});
    RunSeconds(1.5);
    EXPECT_EQ(InSight(), "16-19");
}

TEST_F(Lists, ItemsSwellAndSpreadWhileTheListIsEnabled) {
    MakeList("movement: horizontal, contentPivot: center",
             "CenterOnChild: ", "itemScaleAct: true, itemDistanceAct: true, distLimit: 0.2083333, scaleMax: 0.4");
    Start(30, Focus::UseChildCentring, 110);
    const auto looks = [&](int id) {
        return Vec2(ItemOf(id).object().localScale().x, ItemOf(id).object().FindChild("Face")->localPosition().x);
    };
    // In the middle an item has its full extra scale of 0.4 and its Face stays at 5. Record 109
    // lies 100 to the left, half of the 200 to maxDistanceMark, so Face moves by half of 40: 5 -
    // 20 = -15. Record 113 is beyond the mark and gets the whole 40.
    EXPECT_THAT(looks(110), IsAt(1.4, 5));
    EXPECT_THAT(looks(109), IsAt(1.1, -15));
    EXPECT_THAT(looks(113), IsAt(1, 45));

    list->SetEnabled(false);
    // Brings record 109 to the middle, but a disabled list leaves the looks as they were. Enabling
    // it must put them right at once, without a frame.
    list->Move(100);
    RunFrames(2);
    EXPECT_THAT(looks(109), IsAt(1.1, -15));
    list->SetEnabled(true);
    EXPECT_THAT(looks(109), IsAt(1.4, 5));
}

TEST_F(Lists, WaitsUntilItIsShownAndMayGoBeforeThat) {
    MakeList();
    list->object().SetActive(false);
    // Init on a hidden list only keeps what it was given; the items are made after the list is
    // shown.
    Start(5);
    EXPECT_FALSE(list->started());
    list->object().SetActive(true);
    RunFrames(2);
    EXPECT_EQ(InSight(), "0-3");

    MakeList();
    list->Init(Records(5), {"Item"});
    // Destroyed between Init and its start. The frames that follow would show up a start that was
    // still pending.
    list->object().DestroyNow();
    RunFrames(2);
}

}  // namespace
