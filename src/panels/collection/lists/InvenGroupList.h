// The row of tabs in a collection panel, one for each group.
// Here are InvenGroupIconBase, InvenGroupIconPlimbo and InvenGroupIconPet.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ProgressBar.h"
#include "panels/collection/inven/UnitKind.h"
#include "ui/widgets/ScrollViewBase.h"

struct EUIEvent;

/// The picture of a group's prize.
class InvenGroupIconBase : public Component {
public:
    // Takes both the picture and its folder from the kind, so the two match.
    void Set(int gid);
    virtual const UnitKind& kind() const = 0;

    static void Describe(auto& d) { d.Field("tex", &InvenGroupIconBase::tex); }

    Ref<engine::Picture> tex;
};

// One tab. What it shows about its group comes from the record, so a change goes into the record
// first and the matching Set method then draws it; the select mark alone depends on the player's
// unit in use.
class InvenGroupListItemBase : public ScrollViewItemBase {
public:
    // The values index stateList: 0 for a tab that is not current, 1 for the current one. None
    // stands until the list has marked its records.
    enum class State { None = -1, NoSelected, Selected };
    struct GroupData : DataBase {
        using DataBase::DataBase;

        int groupID = 0;
        // Counted when the list is built and not afterwards. After a purchase or a prize the
        // record has to be changed through GetData and shown with UpdateAmount.
        int level = 0;     // members owned,
        int maxLevel = 0;  // and all of them
        State state = State::None;
        // True when at least one member is new. It is also a snapshot, shown again by
        // UpdateNewMark.
        bool hasNew = false;
    };

    void SetData(Data record) override;
    // Each shows a part of the record again.
    void SetState();
    void SetNewMark();
    void SetAmount();
    // False for a tab that has no record yet, so it can be asked at any time.
    bool IsSame(int gid) const { return data && realData().groupID == gid; }
    // Needs a record; test `data` first where there may be none.
    const GroupData& realData() const { return dataAs<GroupData>(); }
    virtual const UnitKind& kind() const = 0;

    void OnCreated() override;

    static void Describe(auto& d) {
        using Self = InvenGroupListItemBase;
        ScrollViewItemBase::Describe(d);
        d.Field("iconList", &Self::iconList);
        d.Field("stateList", &Self::stateList);
        d.Field("buttonList", &Self::buttonList);
        d.Field("newMarkList", &Self::newMarkList);
        d.Field("has", &Self::has);
        d.Field("noHas", &Self::noHas);
        d.Field("amountProgressBar", &Self::amountProgressBar);
        d.Field("selectMarkList", &Self::selectMarkList);
        d.Field("lblNameList", &Self::lblNameList);
    }

    std::vector<Ref<InvenGroupIconBase>> iconList;
    std::vector<Ref<Object>> stateList;  // by `State`
    std::vector<Ref<engine::Button>> buttonList;
    std::vector<Ref<Object>> newMarkList;
    Ref<Object> has, noHas;                      // any member at all
    Ref<engine::ProgressBar> amountProgressBar;  // the share that is still missing
    std::vector<Ref<Object>> selectMarkList;     // on the group of the unit in use
    std::vector<Ref<engine::Label>> lblNameList;

private:
    void SetSelectMark();
    void OnChangeUnit(const EUIEvent&) { SetSelectMark(); }
    void OnClick();
};

// Holds the group records and the current group. The panel learns of a choice through an event,
// not by a call from here.
class InvenGroupListBase : public ScrollViewBase {
public:
    using GroupData = InvenGroupListItemBase::GroupData;

    // Sets the current group without sending the event that a tap sends, so the caller must show
    // that group's members itself.
    void Init(int selectedGID);
    /// Null for a group that the list lacks.
    GroupData* GetData(int gid) const;
    // The tab's position from 0, or -1 for a group that the list lacks.
    int GetDataIndex(int gid) const;
    bool IsFirstGroup(int gid) const { return GetDataIndex(gid) == 0; }
    // With five groups the last has index 4. In an empty list the answer is true for any id, as
    // both sides are -1.
    bool IsLastGroup(int gid) const { return GetDataIndex(gid) == std::ssize(itemDataList) - 1; }

    // After a record has been changed.
    void UpdateNewMark() { ForEachItem(&InvenGroupListItemBase::SetNewMark); }
    void UpdateAmount() { ForEachItem(&InvenGroupListItemBase::SetAmount); }

    int GetItemVisualSize() const override { return itemVisualSize; }
    virtual const UnitKind& kind() const = 0;

    void OnCreated() override;

    static void Describe(auto& d) {
        ScrollViewBase::Describe(d);
        d.Field("btnPrev", &InvenGroupListBase::btnPrev);
        d.Field("btnNext", &InvenGroupListBase::btnNext);
        d.Field("itemVisualSize", &InvenGroupListBase::itemVisualSize);
    }

    Ref<engine::Button> btnPrev, btnNext;
    int itemVisualSize = 200;
    // The group being looked at, which can differ from the group of the unit in use.
    int curGID = -1;

private:
    DataList GetItemDataList() const;
    void OnClick_Move(int steps);
    void OnClickGroupListItem(const EUIEvent& click);
    void Choose(int gid);
    void MarkCurrent();
    void ForEachItem(void (InvenGroupListItemBase::*show)());
};

// Icon, tab and list each answer kind() for themselves and do not pass it on, so a scene has to
// combine parts of the same kind.
class InvenGroupIconPlimbo : public OfCars<InvenGroupIconBase> {};
class InvenGroupIconPet : public OfPets<InvenGroupIconBase> {};
class InvenGroupListItemPlimbo : public OfCars<InvenGroupListItemBase> {};
class InvenGroupListItemPet : public OfPets<InvenGroupListItemBase> {};
class InvenGroupListPlimbo : public OfCars<InvenGroupListBase> {};
class InvenGroupListPet : public OfPets<InvenGroupListBase> {};
