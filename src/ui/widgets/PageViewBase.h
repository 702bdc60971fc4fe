// The base of the lists that show their records a page at a time, in a grid, with four buttons to turn the pages.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

#include <memory>
#include <string>
#include <vector>

// One cell of a page. The same cell gets another record at each page turn, so SetData has to
// overwrite whatever the last one left. It is called after the cell has been switched on.
class PageViewItemBase : public Component {
public:
    struct DataBase {
        virtual ~DataBase() = default;
    };
    using Data = std::shared_ptr<DataBase>;

    virtual void SetData(Data data) = 0;
};

class PageViewBase : public Component {
public:
    using DataList = std::vector<PageViewItemBase::Data>;

    void Init(const std::string& itemTemplatePath, DataList records);
    // The index counts through the whole list, not the page. One out of range removes nothing, yet
    // the page is drawn again.
    void RemoveItem(int dataIndex);
    void UpdateCurPage() { MovePage(curPage); }

    void OnClick_FirstPage() { MovePage(1); }
    void OnClick_LastPage() { MovePage(totalPage); }
    // On page 1 this asks for page 0, which MovePage clamps back to 1.
    void OnClick_PrevPage() { MovePage(curPage - 1); }
    void OnClick_NextPage() { MovePage(curPage + 1); }

    static void Describe(auto& d) {
        d.Field("btnFirstPage", &PageViewBase::btnFirstPage);
        d.Field("btnLastPage", &PageViewBase::btnLastPage);
        d.Field("btnPrevPage", &PageViewBase::btnPrevPage);
        d.Field("btnNextPage", &PageViewBase::btnNextPage);
        d.Field("lbPageInfo", &PageViewBase::lbPageInfo);
        d.Field("grid", &PageViewBase::grid);
        d.Field("itemMaxNumPerPage", &PageViewBase::itemMaxNumPerPage);
    }

    Ref<engine::Button> btnFirstPage, btnLastPage, btnPrevPage, btnNextPage;
    Ref<engine::Label> lbPageInfo;
    Ref<engine::Grid> grid;
    int itemMaxNumPerPage = 0;

    DataList itemDataList;
    // itemList[i] shows record (curPage - 1) * pageSize() + i, or is hidden when there is none.
    std::vector<Ref<PageViewItemBase>> itemList;
    int curPage = 1, totalPage = 1;

protected:
    /// Names in the log what the template lacks.
    virtual void CheckField();
    virtual void UpdatePageButtons();

private:
    // At least 1, since MovePage divides by it.
    int pageSize() const { return std::max(itemMaxNumPerPage, 1); }
    void CreateItems(const std::string& itemTemplatePath);
    void MovePage(int page);
};
