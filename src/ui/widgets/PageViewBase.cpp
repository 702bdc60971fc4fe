/*
 * Shows a list of records through a small set of grid items, made once in Init and refilled at
 * each page turn. Init, the buttons and RemoveItem all end in MovePage, which counts the pages
 * anew, clamps the page number and refreshes the buttons.
 */
#include "ui/widgets/PageViewBase.h"

#include "core/text/Format.h"
#include "storage/ResourceAssetProvider.h"
#include "ui/widgets/MissingWidgets.h"
#include "ui/widgets/WidgetUtil.h"

#include <algorithm>

void PageViewBase::Init(const std::string& itemTemplatePath, DataList records) {
    CheckField();
    btnFirstPage->onClick.Set({this, &PageViewBase::OnClick_FirstPage});
    btnLastPage->onClick.Set({this, &PageViewBase::OnClick_LastPage});
    btnPrevPage->onClick.Set({this, &PageViewBase::OnClick_PrevPage});
    btnNextPage->onClick.Set({this, &PageViewBase::OnClick_NextPage});
    itemDataList = std::move(records);
    CreateItems(itemTemplatePath);
    MovePage(1);
}

void PageViewBase::RemoveItem(int dataIndex) {
    if (dataIndex >= 0 && dataIndex < std::ssize(itemDataList)) itemDataList.erase(itemDataList.begin() + dataIndex);
    // When the last page has lost its only record, the clamp in MovePage steps back a page.
    UpdateCurPage();
}

void PageViewBase::CheckField() {
    ReportMissing({
        {"btnFirstPage", btnFirstPage},
        {"btnLastPage", btnLastPage},
        {"btnPrevPage", btnPrevPage},
        {"btnNextPage", btnNextPage},
        {"lbPageInfo", lbPageInfo},
        {"grid", grid},
    });
    if (itemMaxNumPerPage == 0) Log::Error("itemMaxNumPerPage is 0");
}

void PageViewBase::UpdatePageButtons() {
    for (const auto& back : {btnFirstPage, btnPrevPage}) back->SetEnabled(curPage > 1);
    for (const auto& on : {btnNextPage, btnLastPage}) on->SetEnabled(curPage < totalPage);
    lbPageInfo->SetText(Format("{0} / {1}", curPage, totalPage));
}

void PageViewBase::CreateItems(const std::string& itemTemplatePath) {
    for (const auto& old : std::exchange(itemList, {})) old->object().DestroyNow();
    const Ref<Object> original = Zelkin::ResourceAssetProvider::Load(itemTemplatePath);
    // No more than a page of items: at 8 a page, 3 records make 3 items and 20 make 8.
    for (int i = 0; i < std::min<int>(itemDataList.size(), pageSize()); ++i) {
        const Ref<Object> made = WidgetUtil::AddChild(&grid->object(), *original);
        made->name = Format("F_{0:00}", i + 1);
        itemList.push_back(made->Get<PageViewItemBase>());
    }
    grid->Reposition();
}

void PageViewBase::MovePage(int page) {
    for (const auto& item : itemList) item->object().SetActive(false);
    const int records = std::ssize(itemDataList);
    // Rounds up: 17 records at 8 a page give (17 + 7) / 8 = 3 pages. An empty list still has 1,
    // which keeps the clamp's range valid.
    totalPage = std::max(1, (records + pageSize() - 1) / pageSize());
    curPage = std::clamp(page, 1, totalPage);

    // Page 3 at 8 a page starts at record 16; of 17 records it shows one, and the other items stay
    // hidden.
    const int first = (curPage - 1) * pageSize();
    for (int i = 0; i < std::ssize(itemList) && first + i < records; ++i) {
        itemList[i]->object().SetActive(true);
        itemList[i]->SetData(itemDataList[first + i]);
    }
    UpdatePageButtons();
}
