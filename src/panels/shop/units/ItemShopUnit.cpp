/*
 * Drives one item in a scrolling list of cars or pets. SetData takes a record, rebuilds the model
 * only if it must, and marks the unit in use; focus events then choose the clip and whether the
 * model turns. OnCreated stores the collider's centre and the mark's height, and has to run before
 * SetScale and MoveVisual, which work from these values so that repeated calls do not add up.
 */
#include "panels/shop/units/ItemShopUnit.h"

#include "engine/time/Time.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DUserMe.h"
#include "scenes/looks/Base3DView.h"

void ItemShopUnit::SetData(Data record) {
    ScrollViewItemBase::SetData(std::move(record));
    SetModel();
    sprSelected->object().SetActive(dataAs<UnitData>().card().pid == pidInUse());
}

void ItemShopUnit::SetScale(float scaleFactor) {
    ScrollViewItemBase::SetScale(scaleFactor);
    selectMarkRoot->SetLocalPosition(
        engine::WithY(selectMarkRoot->localPosition(), selectMarkOriginHeight_ * scaleFactor));
}

void ItemShopUnit::MoveVisual(float moveX) {
    ScrollViewItemBase::MoveVisual(moveX);
    coll_->SetCenter(colliderOriginCenter_ + Vec3(moveX, 0, 0));
}

void ItemShopUnit::SetFocus(int focusPid) {
    const Ref<Object> model = view->model();
    if (!model) return;
    focused_ = focusPid == dataAs<UnitData>().card().pid;
    // Undoes the turning, so that a model which loses the focus is not left at an angle.
    model->SetLocalRotation({});
    const char* clip = focused_ ? focusedClip_ : "Run";
    const auto anim = model->GetBelow<engine::ClipPlayer>(engine::Among::all);
    // A clip that already plays is left alone, so it does not start over.
    if (anim && anim->Has(clip) && !anim->IsPlaying(clip)) view->SetAnimation(clip);
}

void ItemShopUnit::OnCreated() {
    G.ED->AddEventListener(focusEvent_, this, &ItemShopUnit::OnFocusEvent);
    coll_ = object().Get<engine::BoxCollider>();
    colliderOriginCenter_ = coll_->center();
    // The height of the mark above the holder: 120 over a holder at 20 gives 100, which a scale of
    // 1.5 places at 150.
    selectMarkOriginHeight_ = selectMarkRoot->localPosition().y - objHolder->localPosition().y;
}

void ItemShopUnit::OnFrame() {
    if (focused_ && view->model()) view->model()->Rotate(rot * engine::Time::Delta());
}

void ItemShopUnit::SetModel() {
    UnitData& unit = dataAs<UnitData>();
    const bool isSame = view->model() && view->GetMID() == unit.card().mid;
    // The same unit is built again only when its silhouette has to give way to the owned look.
    if (isSame && !(unit.offer().has && isSilhouette_)) return;
    if (!isSame) focused_ = false;  // it was the former record's
    isSilhouette_ = !unit.offer().has;
    view->CreateModel(unit.card().mid, isSilhouette_);
}

void ItemShopUnit::OnFocusEvent(const EUIEvent& event) {
    SetFocus(event.id);
}

void ItemShopCar::OnClick_Center() {
    G.DispatchEvent(EventCreator::ClickPlimboShopItem(GetDataID()));
}

int ItemShopCar::pidInUse() const {
    return G.ME->car()->pid;
}

void ItemShopPet::OnClick_Center() {
    G.DispatchEvent(EventCreator::ClickPetShopItem(GetDataID()));
}

int ItemShopPet::pidInUse() const {
    // Gives 0 without a pet, which marks no item as long as no unit has that pid.
    return G.ME->pet() ? G.ME->pet()->pid : 0;
}
