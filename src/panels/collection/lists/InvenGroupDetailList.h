// The grid of the current group's members in a collection panel. A cell that shows the focused member says so with an
// event, and that fills the detail view.
// Here are InvenGroupDetailItemSubBase, InvenGroupDetailItemSubPlimbo and InvenGroupDetailItemSubPet.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/DrawPanel.h"
#include "engine/ui/Picture.h"
#include "model/CheckedPtr.h"
#include "panels/collection/inven/InvenData.h"
#include "ui/widgets/ScrollViewBase.h"

class PanelInvenBase;
struct EUIEvent;

/// One cell. Its member knows whether it is a car or a pet.
class InvenGroupDetailItemSubBase : public Component {
public:
    enum class State { None = -1, Normal, Play, NoHave };
    struct DataBase {
        CheckedPtr<InvenData> invenData;
        bool focus = false;
    };

    void SetData(CheckedPtr<DataBase> record);
    // Each shows a part of the record again.
    void SetFocus();
    void SetNewMark();

    void OnCreated() override;

    static void Describe(auto& d) {
        using Self = InvenGroupDetailItemSubBase;
        d.Field("texList", &Self::texList);
        d.Field("stateList", &Self::stateList);
        d.Field("buttonList", &Self::buttonList);
        d.Field("gradeList", &Self::gradeList);
        d.Field("focusMark", &Self::focusMark);
        d.Field("newMark", &Self::newMark);
        d.Field("rewardMark", &Self::rewardMark);
    }

    std::vector<Ref<engine::Picture>> texList;  // by `State`,
    std::vector<Ref<Object>> stateList;         // like these
    std::vector<Ref<engine::Button>> buttonList;
    std::vector<Ref<Object>> gradeList;  // from grade 1
    Ref<Object> focusMark, newMark;
    Ref<Object> rewardMark;  // optional
    CheckedPtr<DataBase> data;
    State state = State::None;

private:
    bool isShown() const { return data && object().activeSelf(); }
    void OnClick();
};

/// One row of cells.
class InvenGroupDetailListItem : public ScrollViewItemBase {
public:
    struct RowData : DataBase {
        using DataBase::DataBase;

        std::vector<CheckedPtr<InvenGroupDetailItemSubBase::DataBase>> subDataList;
    };

    void SetData(Data record) override;

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("subList", &InvenGroupDetailListItem::subList);
    }

    std::vector<Ref<InvenGroupDetailItemSubBase>> subList;
};

class InvenGroupDetailListBase : public ScrollViewBase {
public:
    static constexpr int ITEM_SUB_NUM = 3;  // members in a row

    void Init(Ref<PanelInvenBase> panel, int gid, int pid);
    /// Shows that group, on its first member that is owned, or else on its first.
    void SetWithFirstItemFocus(int gid);
    void SetWithRewardItemFocus(int gid);
    void UpdateNewMark() { ForEachCell(&InvenGroupDetailItemSubBase::SetNewMark); }
    /// Of the row that holds the member; -1 when none does.
    int GetDataID(int pid) const;

    int GetItemVisualSize() const override { return itemVisualSize; }

    void OnCreated() override;

    static void Describe(auto& d) {
        using Self = InvenGroupDetailListBase;
        ScrollViewBase::Describe(d);
        d.Field("itemVisualSize", &Self::itemVisualSize);
        d.Field("clipAreaPanel", &Self::clipAreaPanel);
        d.Field("clipAreaScaleRefTarget", &Self::clipAreaScaleRefTarget);
        d.Field("clipAreaDeltaScale", &Self::clipAreaDeltaScale);
        d.Field("scrollDownArrow", &Self::scrollDownArrow);
    }

    int itemVisualSize = 200;
    // The grid is as high as that widget, and so much more.
    Ref<engine::DrawPanel> clipAreaPanel;
    Ref<engine::Widget> clipAreaScaleRefTarget;
    int clipAreaDeltaScale = 0;
    Ref<Object> scrollDownArrow;

    std::vector<CheckedPtr<InvenGroupDetailItemSubBase::DataBase>> invenItemSubDataList;  // in the grid's order
    Ref<PanelInvenBase> inven;
    int focusPID = -1;

private:
    /// Takes the group's members, with the focus on that one, and gives their rows.
    DataList MakeRows(int gid, int pid);
    void ShowFromTop(int gid, int pid);
    void SetFocusData(int pid);
    void InitClipAreaScale();
    void SetScrollMark();
    void ForEachCell(void (InvenGroupDetailItemSubBase::*show)());

    void OnClickMember(const EUIEvent& click);
    void OnChangeUnit(const EUIEvent&);
};

// The two kinds differ in nothing that their panel does not know.
class InvenGroupDetailItemSubPlimbo : public InvenGroupDetailItemSubBase {};
class InvenGroupDetailItemSubPet : public InvenGroupDetailItemSubBase {};
class InvenGroupDetailListPlimbo : public InvenGroupDetailListBase {};
class InvenGroupDetailListPet : public InvenGroupDetailListBase {};
