/*
 * Times the interface in two sessions: a dialog that opens and closes, then a page with a long
 * list that scrolls in an unseen window. OpenInterface has to run in each of them, since it boots
 * and makes the root under which the page is hung.
 */
#include "Bench.h"
#include "Boot.h"
#include "engine/Frame.h"
#include "engine/assets/Templates.h"
#include "engine/ui/Label.h"
#include "tools/Yardsticks.h"
#include "ui/PopupControl.h"
#include "ui/widgets/ScrollViewBase.h"

namespace {

class NumberedRow : public ScrollViewItemBase {
public:
    void SetData(Data record) override {
        ScrollViewItemBase::SetData(record);
        object().GetBelow<engine::Label>()->SetText(fmt::format("Row number {}", record->dataID));
    }
};

void OpenInterface() {
    Boot();
    engine::Templates::Load("UI/Root")->Instantiate();
}

// Waits for the opening to end and then for the reference to turn empty. One call thus covers the
// dialog's whole life and leaves none behind for the next call.
void OpenAndCloseDialog() {
    const Ref<BasePanel> dialog = PopupControl::OpenPopup(TYPE_POPUP::exitApp);
    while (!dialog->isTweenCompleted()) engine::RunFrame();
    dialog->Close();
    while (dialog) engine::RunFrame();
}

// In the kit's page, with its rows: a picture, two texts, a bar and a button each.
Ref<ScrollViewBase> MakePageWithList(int rows) {
    constexpr char Row[] = "UI/Pieces/ListRow";
    // Goes onto the loaded template itself, so that the rows made from it carry the component. It
    // has to be there before Init, which is given the same template by name.
    engine::Templates::Load(Row)->Add<NumberedRow>();

    const Ref<Object> page = engine::Templates::Load("UI/Frames/Page")->Instantiate(PopupControl::FindRootUI());
    const Ref<Object> view = engine::Templates::Load("UI/Pieces/LongList")->Instantiate(page->FindBelow("Body"));
    const Ref<ScrollViewBase> list = view->Add<ScrollViewBase>();
    list->scrollView = view->Get<engine::ScrollView>();
    list->wrapContent = view->GetBelow<engine::WrapContent>();
    ScrollViewBase::DataList records;
    // The ids run from 0 to rows - 1, and each is the number that its row shows.
    for (int id = 0; id < rows; ++id) records.push_back(std::make_shared<ScrollViewItemBase::DataBase>(id));
    list->Init(Row, records);
    return list;
}

}  // namespace

void BenchPanels() {
    OpenInterface();
    OpenAndCloseDialog();  // reads its template
    Report("opening and closing a dialog, with all its frames", SecondsPerCall(OpenAndCloseDialog) * 1e3, "ms",
           "below 1");
    engine::EndSession();

    OpenUnseenWindow();
    OpenInterface();
    const Ref<ScrollViewBase> list = MakePageWithList(180);
    for (int frame = 0; frame < 30; ++frame) engine::RunFrame();  // the page slides in
    const auto scroll = [&] {
        // Asks for another 60 units before each frame, so that the list is measured while it
        // moves.
        list->scrollView->MoveRelative({0, 60});
        engine::RunFrame();
    };
    ReportPace("a page that scrolls a list of 180 rows", Pace::Of(500, scroll), "0.2");
}
