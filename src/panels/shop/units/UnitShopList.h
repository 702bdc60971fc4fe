// A row of cars or of pets to leaf through, in the order of their table. A tap brings one to the middle.
#pragma once

#include "model/events/PlimboEventType.h"
#include "ui/widgets/ScrollViewBase.h"

struct EUIEvent;

class UnitShopList : public ScrollViewBase {
public:
    /// None of the products counts as owned, unless it says so. A pid that is not among them centres nothing.
    void Init(const List& jsonInfo, int centerPid, Delegate<void(ScrollViewItemBase&)> onFocus);
    virtual DataList GetItemDataList(const List& json) const = 0;
    /// -1 when there is none.
    static int GetDataIndexAboutPid(int pid, const DataList& records);
    void CenterOnByPid(int pid) { CenterOnDirectly(GetDataIndexAboutPid(pid, itemDataList)); }

    void OnCreated() override;

protected:
    UnitShopList(const char* itemTemplate, PlimboEventType clickEvent)
        : itemTemplate_(itemTemplate), clickEvent_(clickEvent) {}

    void MarkOwned(int pid);
    int ownedCount() const;

private:
    void OnClickItem(const EUIEvent& event);

    const char* itemTemplate_;
    PlimboEventType clickEvent_;
};

class PlimboShopList : public UnitShopList {
public:
    PlimboShopList() : UnitShopList("Scene/PanelItems/ItemShopCar", PlimboEventType::CLICK_PLIMBO_SHOP_ITEM) {}

    DataList GetItemDataList(const List& json) const override;
    void UpdatePlimboByGatcha(const Dict& json);
    int GetCurPlimboCount() const { return ownedCount(); }
    int GetTotalPlimboCount() const { return recordCount(); }
};

class PetShopList : public UnitShopList {
public:
    PetShopList() : UnitShopList("Scene/PanelItems/ItemShopPet", PlimboEventType::CLICK_PET_SHOP_ITEM) {}

    DataList GetItemDataList(const List& json) const override;
    void UpdatePetByGatcha(const Dict& json);
    int GetCurPetCount() const { return ownedCount(); }
    int GetTotalPetCount() const { return recordCount(); }
};
