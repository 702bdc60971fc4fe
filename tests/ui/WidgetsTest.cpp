/*
 * Checks the interface widgets by building small scenes from YAML, driving them with calls, taps
 * or elapsed time, and reading back what they show. The fixture registers two recording components
 * and the templates that name them; lists and pages then create their items from those templates.
 * Where items stand is judged by geometry, in the space of the root that the base fixture loads.
 * Engine settings such as the platform, the screen size or the time scale are set through global
 * objects, before the step that depends on them.
 */
#include "Stage.h"
#include "engine/platform/App.h"
#include "engine/platform/Device.h"
#include "engine/platform/WebTransport.h"
#include "engine/render/Camera.h"
#include "engine/render/Image.h"
#include "model/records/DUser.h"
#include "ui/widgets/NumberPlusActor.h"
#include "ui/widgets/PageViewBase.h"
#include "ui/widgets/ProfilePictureSetter.h"
#include "ui/widgets/RemainTimer.h"
#include "ui/widgets/ScrollViewBase.h"
#include "ui/widgets/StageStar.h"
#include "ui/widgets/TabView.h"
#include "ui/widgets/WidgetUtil.h"
#include "ui/widgets/small/UIHider.h"
#include "ui/widgets/small/UISpriteAnimation2.h"

#include <map>
#include <set>

// Counts how often a row is filled, which tells a row that was left alone from one that was given
// a new record. The base is still called, so the row otherwise acts as a plain item.
class CountingRow : public ScrollViewItemBase {
public:
    void SetData(Data record) override {
        ScrollViewItemBase::SetData(record);
        ++fillings;
    }
    int fillings = 0;
};

// Keeps the very pointer it was given, so a test can compare it with an entry of the view's record
// list.
class PageCell : public PageViewItemBase {
public:
    void SetData(Data record) override { shown = record; }
    Data shown;
};

namespace {

class Widgets : public Stage {
protected:
    // The components are registered before anything instantiates the templates that name them.
    // "Row" and "Cell" are the names that the tests hand to Init.
    Widgets() {
        engine::RegisterComponents<CountingRow, PageCell>();
        PutContent("templates/Row.yaml", "components: {CountingRow: }");
        PutContent("templates/Cell.yaml", "components: {PageCell: }");
    }

    /// Five items long.
    Ref<ScrollViewBase> MakeList(const std::string& movement, const std::string& more = "") {
        // A window of 500 over items of 100 shows five at a time. The extra text lands among the
        // components of Items, beside WrapContent, which is how a test adds CenterOnChild.
        return Make(
                   "components: {ScrollViewBase: {scrollView: ., wrapContent: Items}, DrawPanel: {size: 500}, "
                   "ScrollView: {movement: " +
                   movement +
                   "}}\n"
                   "children: {Items: {components: {WrapContent: {itemSize: 100}, " +
                   more + "}}}")
            ->Get<ScrollViewBase>();
    }
    // Each id equals its index, so an expected range such as "16-20" can be read as positions in
    // the list.
    static ScrollViewBase::DataList Records(int count) {
        ScrollViewBase::DataList records;
        for (int id = 0; id < count; ++id) records.push_back(std::make_shared<ScrollViewItemBase::DataBase>(id));
        return records;
    }
    /// The ids of the items whose middles are in the window, as "first-last".
    std::string InSight(const ScrollViewBase& list) const {
        // The set sorts the ids, because the items are reused and their order in itemList says
        // nothing about their places. Only the two ends are reported, so a gap between them does
        // not show.
        std::set<int> ids;
        for (const auto& item : list.itemList) {
            // The window reaches 250 to each side of the root's middle. Taking the larger of the
            // two distances lets one check serve vertical and horizontal lists alike. An item
            // whose middle is exactly on the edge does not count.
            const Vec2 place = glm::abs(Vec2(PointIn(*root, item->object())));
            if (std::max(place.x, place.y) < 250) ids.insert(item->GetDataID());
        }
        return ids.empty() ? "" : fmt::format("{}-{}", *ids.begin(), *ids.rbegin());
    }

    // The label's child name is also the name of the widget's field that the tests read
    // afterwards, such as lblNumber or lbTime.
    template <class T>
    Ref<T> WithLabel(const std::string& component, const std::string& label) {
        return Make("components: {" + component + ": }\nchildren: {" + label + ": {base: UI/Label}}")->Get<T>();
    }
};

TEST_F(Widgets, AListScrollsAsLittleAsItMustAndFillsItsFewItemsOnce) {
    for (auto movement : {"vertical", "horizontal"}) {
        SCOPED_TRACE(movement);
        const Ref<ScrollViewBase> list = MakeList(movement);
        // Coming from the top, the least movement that shows record 20 makes it the last of five,
        // hence 16-20. Nine rows are enough for all thirty records.
        list->InitWithSortToShowTarget("Row", Records(30), 20);
        RunFrames(2);
        EXPECT_EQ(list->itemList.size(), 9u);
        EXPECT_EQ(InSight(*list), "16-20");

        const Ref<CountingRow> row = list->itemList[0].As<CountingRow>();
        row->fillings = 0;
        // Record 18 is already in sight and 99 does not exist, so neither may refill the row. Only
        // the way up to 3 does, and it stops as soon as 3 is the first in sight.
        list->SortToShowPerfectly(18);
        list->SortToShowPerfectly(99);
        list->SortToShowPerfectly(3);
        EXPECT_EQ(InSight(*list), "3-7");
        EXPECT_EQ(row->fillings, 1);
        EXPECT_TRUE(list->IsItemShownPerfectly(7) && !list->IsItemShownPerfectly(8));

        // The records keep their ids when one is taken out: the window now holds 3, 5, 6, 7 and 8.
        list->RemoveData(4);
        EXPECT_EQ(InSight(*list), "3-8");
        // The list stands at its end when it shrinks to twelve records, so it has to fall back to
        // the new last five, 7-11. With three records it cannot fill the window and starts at 0.
        list->SortToShowPerfectly(29);
        list->SetDataList(Records(12));
        EXPECT_EQ(InSight(*list), "7-11");
        list->SetDataList(Records(3));
        EXPECT_EQ(InSight(*list), "0-2");
        // An empty list must leave no row behind, and the next call shows that rows can be made
        // again afterwards.
        list->SetDataList({});
        EXPECT_EQ(list->wrapContent->object().childCount(), 0);
        list->SetDataList(Records(1));
        EXPECT_EQ(InSight(*list), "0-0");
    }
}

TEST_F(Widgets, ACentringListStepsFromRecordToRecordAndSwellsInTheMiddle) {
    const Ref<ScrollViewBase> list = MakeList("horizontal", "CenterOnChild: ");
    Ref<ScrollViewItemBase> focused;
    list->onFocusItem = [&](ScrollViewItemBase& item) { focused = &item; };
    list->Init("Row", Records(30), 28, true);
    RunFrames(2);
    EXPECT_EQ(focused->GetDataID(), 28);
    // From 28 the first step reaches 29, the last record, and the second has nowhere to go. With
    // 29 in the middle nothing follows it, so only 27-29 are in sight.
    list->CenterOnNext();
    list->CenterOnNext();
    RunSeconds(1);
    EXPECT_EQ(InSight(*list), "27-29");
    EXPECT_NEAR(focused->object().localScale().x, 2, 0.01);
    // No frame runs between the step and the check: the index changes with the call, not when the
    // scrolling ends.
    list->CenterOnPrev();
    EXPECT_EQ(list->curCenterDataIndex, 28);
}

TEST_F(Widgets, CentringOnAPointStopsAtTheContentsEdge) {
    const Ref<ScrollViewBase> list = MakeList("vertical");
    list->Init("Row", Records(8));
    RunFrames(2);
    // The sideways offset must not matter to a vertical list. Record 3 gets two neighbours on each
    // side, 1-5.
    WidgetUtil::CenterOn(*list->scrollView, list->itemList[3]->object().position() + engine::Right);
    EXPECT_EQ(InSight(*list), "1-5");
    // With record 7 in the middle the window would reach past the end of the eight records, so the
    // list stops at the last five, 3-7.
    WidgetUtil::CenterOn(*list->scrollView, list->itemList[7]->object());
    EXPECT_EQ(InSight(*list), "3-7");
}

TEST_F(Widgets, ACountPausesAtItsMarksAndEndsExactly) {
    const auto counter = WithLabel<NumberPlusActor>("NumberPlusActor", "lblNumber");
    RunFrames();
    int ends = 0;
    counter->Init(1500);
    // The count runs from 1500 to 3234.4. The mark at 1000 lies behind the start and must cause no
    // pause; those at 2000 and 3000 lie on the way.
    counter->Plus(1734.4f, 1, {1000, 2000, 3000}, [&] { ++ends; });
    std::map<std::string, int> framesOf;
    // Tallies for how many frames each text stands. The limit of 200 frames keeps a count that
    // fails to end from hanging the test.
    for (int frame = 0; frame < 200 && ends == 0; ++frame, RunFrames()) ++framesOf[counter->lblNumber->text()];
    EXPECT_EQ(counter->lblNumber->text(), "3,234");
    // Texts that stood for a single frame belong to the running count. What is left are the
    // pauses, 31 frames at each mark.
    std::erase_if(framesOf, [](const auto& entry) { return entry.second == 1; });
    EXPECT_EQ(framesOf, (std::map<std::string, int>{{"2,000", 31}, {"3,000", 31}}));

    // The second call replaces the first before it has ended. The first callback must then stay
    // silent, yet its amount still counts: 3234.4 + 100 - 334.4 = 3000.
    counter->Plus(100, [] { ADD_FAILURE(); });
    counter->Plus(-334.4f, [&] { ++ends; });
    RunSeconds(1);
    EXPECT_EQ(counter->lblNumber->text(), "3,000");
    // Adding nothing reports its end within the call, without a frame, which makes this the third
    // end.
    counter->Plus(0, [&] { ++ends; });
    EXPECT_EQ(ends, 3);
}

TEST_F(Widgets, ACountThatBeginsInAFrameWithoutTimeStillEnds) {
    const auto counter = WithLabel<NumberPlusActor>("NumberPlusActor", "lblNumber");
    // With a scale of 0 the frames pass but no time does, so the count starts while time stands
    // still. It must neither end early nor get stuck once the scale is back at 1.
    engine::Time::SetScale(0);
    RunFrames(2);
    bool hasEnded = false;
    counter->Plus(50, [&] { hasEnded = true; });
    RunFrames(5);
    engine::Time::SetScale(1);
    RunSeconds(0.9);
    EXPECT_TRUE(hasEnded && counter->GetCurNumber() == 50);
}

TEST_F(Widgets, ATimerFollowsRealTimeThroughBeingHidden) {
    const auto timer = WithLabel<RemainTimer>("RemainTimer", "lbTime");
    int ends = 0;
    timer->Init([&] { ++ends; });
    // A remaining time equal to the limit hides the label, and a shorter one brings it back.
    timer->Set(timer->limit);
    EXPECT_FALSE(timer->lbTime->object().activeSelf());
    timer->Set(3600);
    EXPECT_EQ(timer->lbTime->text(), "01:00:00");
    // The timer is set while hidden and gets no frames of its own for ten seconds. Back in sight
    // it must show 12 - 10 = 2 seconds at once, so it cannot count by its own updates.
    timer->object().SetActive(false);
    timer->Set(12);
    RunSeconds(10);
    timer->object().SetActive(true);
    EXPECT_EQ(timer->lbTime->text(), "00:02");
    // Three seconds go past the two that were left. Hiding and showing the finished timer must not
    // report the end a second time.
    RunSeconds(3);
    timer->object().SetActive(false);
    timer->object().SetActive(true);
    RunSeconds(1);
    EXPECT_EQ(ends, 1);

    timer->Set(3);
    // A stopped timer does not report, even after its three seconds have passed.
    timer->Stop();
    RunSeconds(4);
    EXPECT_EQ(ends, 1);
}

TEST_F(Widgets, ALabelMaySayItInThePhonesWords) {
    // A new label is made on each call, so the words are chosen afresh for the platform that is
    // set at that moment.
    const auto text = [&] {
        return Make("components: {Label: , UiPlatformLocalize: {labelIOS: apple, labelAOS: robot}}")
            ->Get<engine::Label>()
            ->text();
    };
    EXPECT_EQ(text(), "robot");
    engine::Device::Get().platform = engine::Platform::iosPlayer;
    EXPECT_EQ(text(), "apple");
}

TEST_F(Widgets, StarsShowEarnedOrEmptyOrNotAtAll) {
    const auto stars = Make("base: Scene/Widgets/StageStars")->GetBelow<StageStar>();
    const auto shown = [&] {
        std::string looks;
        // The marks stand in this order, lit before empty for each star. After TurnOn(2) star 1 is
        // lit and star 3 is empty, "*..*", so the argument is a number of stars and not an index.
        // After Reset neither picture of a star shows.
        for (const char* name : {"SprStarOn01", "SprStarOff01", "SprStarOn03", "SprStarOff03"}) {
            looks += stars->object().FindBelow(name)->activeSelf() ? '*' : '.';
        }
        return looks;
    };
    stars->TurnOff();
    stars->TurnOn(2);
    EXPECT_EQ(shown(), "*..*");
    stars->Reset();
    EXPECT_EQ(shown(), "....");
}

TEST_F(Widgets, FitTheShapeOfTheScreen) {
    // The last figure is the screen's width to height measured against 16:9: 1500 by 1000 gives
    // 1.5 / 1.778 = 0.84. The zoom does not grow without bound: the upright screen gets the same
    // 34 as 1200 by 900.
    const std::tuple<Vec2, float, float> cases[] = {
        {{1600, 900}, 26, 1}, {{1500, 1000}, 30.52f, 0.84f}, {{1200, 900}, 34, 0.75f}, {{900, 1600}, 34, 0.32f}};
    for (const auto& [screen, zoom, scale] : cases) {
        // The size is set before the objects are made, so they meet it from their first frame on.
        engine::App::Get().screenSize = screen;
        const Ref<Object> camera = Make("components: {Camera: , ZoomCameraToScreenRatio: {cam: .}}");
        const Ref<Object> flat = Make("components: {Camera: , ZoomOrthoCameraToScreenRatio: {cam: .}}");
        const Ref<Object> scenery = Make("components: {ZoomToFitScreen: }");
        RunFrames();
        EXPECT_NEAR(camera->Get<engine::Camera>()->fieldOfView, zoom, 0.01);
        EXPECT_NEAR(flat->Get<engine::Camera>()->orthographicSize, zoom, 0.01);
        EXPECT_NEAR(scenery->localScale().x, scale, 0.01);
    }
}

TEST_F(Widgets, PagesFollowTheirRecords) {
    const auto pagesOf = [&](int size, int count) {
        // The four buttons share one YAML description through an anchor and its aliases. Braces
        // are doubled only in the formatted part, since the raw text after it does not pass
        // through fmt.
        const auto view =
            Make(fmt::format("components: {{PageViewBase: {{itemMaxNumPerPage: {}}}}}\n", size) + R"(children:
  btnFirstPage: &button {base: UI/Button}
  btnLastPage: *button
  btnPrevPage: *button
  btnNextPage: *button
  lbPageInfo: {base: UI/Label}
  grid: {components: {Grid: }})")
                ->Get<PageViewBase>();
        PageViewBase::DataList records(count);
        std::ranges::generate(records, [] { return std::make_shared<PageViewItemBase::DataBase>(); });
        view->Init("Cell", records);
        return view;
    };
    // Twenty-one records at ten a page make three pages, the last with record 20 alone. Its second
    // cell is therefore hidden, and removing record 20 takes the page itself away.
    const Ref<PageViewBase> view = pagesOf(10, 21);
    view->btnLastPage->OnClick();
    EXPECT_EQ(view->lbPageInfo->text(), "3 / 3");
    EXPECT_TRUE(view->btnPrevPage->enabled() && !view->btnNextPage->enabled());
    EXPECT_EQ(view->itemList[0].As<PageCell>()->shown, view->itemDataList[20]);
    EXPECT_FALSE(view->itemList[1]->object().activeSelf());
    view->RemoveItem(20);
    EXPECT_EQ(view->lbPageInfo->text(), "2 / 2");

    // No records still count as one page. A page size of 0 is treated as one record a page, giving
    // four pages, and leaves exactly one complaint.
    EXPECT_EQ(pagesOf(10, 0)->lbPageInfo->text(), "1 / 1");
    EXPECT_EQ(pagesOf(0, 4)->lbPageInfo->text(), "1 / 4");
    EXPECT_THAT(TakeComplaints(), testing::ElementsAre("itemMaxNumPerPage is 0"));
}

TEST_F(Widgets, ATabShowsItsViewInPlaceOfTheOthers) {
    const auto tabs = Make(R"(
components:
  TabView: {tabInfoList: [{tabButton: A, pressedTabObject: AOn, tabView: AView}, {tabButton: B, pressedTabObject: BOn, tabView: BView}]}
children: {A: {base: UI/Button}, AOn: , AView: , B: {base: UI/Button}, BOn: , BView: })")
                          ->Get<TabView>();
    std::string shown;
    tabs->onClickTab = [&](int index) { shown = std::to_string(index); };
    // The first tab is chosen by a direct call, the second by a tap through the input. The
    // callback overwrites the text, so "1" at its front is the last tab reported.
    tabs->Click_Tab(0);
    Tap("B");
    // Lists the active children in the order of the description. The chosen tab shows its pressed
    // object in place of its button, so A stays, while B gives way to BOn and BView.
    for (const Ref<Object>& child : tabs->object().children()) shown += child->activeSelf() ? " " + child->name : "";
    EXPECT_EQ(shown, "1 A BOn BView");
}

TEST_F(Widgets, OnlyTheLastPortraitOfASecondIsFetched) {
    Lines asked;
    engine::Device::Get().isOnline = true;
    // Answers in place of a server and notes each address, so the test sees what was requested as
    // well as what is shown.
    engine::WebTransport::Get().script = [&](const engine::WebRequest& request) {
        asked.push_back(request.url);
        return engine::WebAnswer::FromServer(200, engine::Image(2, 2, engine::White).EncodePng());
    };
    const auto portrait = Make(
                              "components: {ProfilePictureSetter: }\n"
                              "children: {picture: {components: {Picture: }}, defaultPicture: {base: UI/Sprite}}")
                              ->Get<ProfilePictureSetter>();
    DUser user;
    // Both portraits are set without a frame between them, and only the second address may be
    // asked for. Until its picture arrives the default one stands in.
    for (auto url : {"https://faces.test/1.png", "https://faces.test/2.png"}) {
        user.faceRemoteUrl = url;
        portrait->Set(user);
    }
    EXPECT_TRUE(portrait->defaultPicture->object().activeSelf());
    RunSeconds(2);
    EXPECT_THAT(asked, testing::ElementsAre("https://faces.test/2.png"));
    EXPECT_TRUE(portrait->picture->texture && !portrait->defaultPicture->object().activeSelf());
}

TEST_F(Widgets, AFlipBookStaysOnItsLastFrameAndAFaderGivesEachAlphaBack) {
    const Ref<Object> made = Make(R"(
components:
  Sprite: {sprite: Box, color: FFFFFF80}
  UISpriteAnimation2: {sprTarget: ., useLoop: false, frames: [Icon_Coin, Icon_Gem, Icon_Star]})");
    const Ref<engine::Sprite> sprite = made->Get<engine::Sprite>();
    int completions = 0;
    // The listener is added before any time passes, so it cannot miss the end of the three frames.
    // Without a loop the end comes once and the last icon stays.
    made->Get<UISpriteAnimation2>()->onComplete.Add([&] { ++completions; });
    const Ref<UIHider> hider = UIHider::Init(*made);
    hider->Hide(0.2f);
    RunSeconds(1);
    EXPECT_TRUE(completions == 1 && sprite->spriteName() == "Icon_Star" && hider->IsHide());
    hider->Show(0.2f);
    RunSeconds(1);
    // The sprite starts with the alpha 80 in hexadecimal, 128 of 255 or about 0.5. Showing it
    // again must lead back to that and not to full opacity.
    EXPECT_NEAR(sprite->alpha(), 0.5, 0.01);
}

}  // namespace
