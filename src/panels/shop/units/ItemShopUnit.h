// A car or a pet in a shop's list: its model, grey until it is owned, which turns while it has the focus.
#pragma once

#include "engine/physics/Collider.h"
#include "engine/ui/Sprite.h"
#include "model/events/PlimboEventType.h"
#include "model/records/DProd.h"
#include "ui/widgets/ScrollViewItemBase.h"

class Base3DView;
struct EUIEvent;

// Holds what both kinds of item share. A subclass gives the constructor its focus event and the
// clip for a focused model, and tells which pid is in use. The record passed to SetData must
// derive from UnitData, since the methods read it as one.
class ItemShopUnit : public ScrollViewItemBase {
public:
    /// What the items and their lists need of a record, whichever kind it is.
    struct UnitData : DataBase {
        using DataBase::DataBase;
        // This and `offer` return references into the record, so they hold no longer than the
        // record does.
        virtual const DUnit& card() const = 0;
        virtual DProdUnit& offer() = 0;
    };

    void SetData(Data record) override;
    void SetScale(float scaleFactor) override;
    Object& GetScaleTarget() override { return *objHolder; }
    void MoveVisual(float moveX) override;
    void SetFocus(int focusPid);
    virtual void OnClick_Center() = 0;

    void OnCreated() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("selectMarkRoot", &ItemShopUnit::selectMarkRoot);
        d.Field("objHolder", &ItemShopUnit::objHolder);
        d.Field("view", &ItemShopUnit::view);
        d.Field("sprSelected", &ItemShopUnit::sprSelected);
        d.Field("rot", &ItemShopUnit::rot);
        d.Operation("OnClick_Center", &ItemShopUnit::OnClick_Center);
    }

    Ref<Object> selectMarkRoot, objHolder;
    Ref<Base3DView> view;             // of cars or of pets, within `objHolder`
    Ref<engine::Sprite> sprSelected;  // marks the one in use
    // At -100 a full turn takes 3.6 seconds.
    Vec3 rot{0, -100, 0};             // degrees a second

protected:
    ItemShopUnit(PlimboEventType focusEvent, const char* focusedClip)
        : focusEvent_(focusEvent), focusedClip_(focusedClip) {}
    virtual int pidInUse() const = 0;

private:
    // Keeps the present model if it still fits the record, and drops the focus when the unit is
    // another one.
    void SetModel();
    void OnFocusEvent(const EUIEvent& event);

    PlimboEventType focusEvent_;
    // A bare pointer, so the text must outlive the item, as the string literals passed below do.
    const char* focusedClip_;
    bool focused_ = false;
    // How the present model was built, which tells SetModel when a unit that has since been
    // acquired needs a new one.
    bool isSilhouette_ = false;
    Ref<engine::BoxCollider> coll_;
    // Taken in OnCreated, before any move, as the base that MoveVisual adds its shift to.
    Vec3 colliderOriginCenter_{0};
    float selectMarkOriginHeight_ = 0;
};

class ItemShopCar : public ItemShopUnit {
public:
    // Takes the product by value and moves it in, so the record has its own copy for `card` and
    // `offer` to refer to.
    struct Data : UnitData {
        Data(int dataID, DProdCar product) : UnitData(dataID), plimboInfo(std::move(product)) {}
        const DUnit& card() const override { return plimboInfo.card; }
        DProdUnit& offer() override { return plimboInfo; }

        DProdCar plimboInfo;
    };

    // A focused car changes from "Run" to "Pause", if its model has that clip.
    ItemShopCar() : ItemShopUnit(PlimboEventType::FOCUS_PLIMBO_SHOP_ITEM, "Pause") {}
    void OnClick_Center() override;

protected:
    int pidInUse() const override;
};

class ItemShopPet : public ItemShopUnit {
public:
    struct Data : UnitData {
        Data(int dataID, DProdPet product) : UnitData(dataID), petInfo(std::move(product)) {}
        const DUnit& card() const override { return petInfo.card; }
        DProdUnit& offer() override { return petInfo; }

        DProdPet petInfo;
    };

    // A focused pet changes from "Run" to "Idle", under the same condition.
    ItemShopPet() : ItemShopUnit(PlimboEventType::FOCUS_PET_SHOP_ITEM, "Idle") {}
    void OnClick_Center() override;

protected:
    int pidInUse() const override;
};
