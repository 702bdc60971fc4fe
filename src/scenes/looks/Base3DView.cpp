/*
 * Loads the template that a subclass names, poses it under the parent object and plays clips on
 * it. CreateModel drops the old model first, then Place resets, fits and attaches the new one. The
 * last clip name outlives the model, and SetActive plays it again. An empty view is a normal
 * state, so SetAnimation and SetActive return early without a model.
 */
#include "scenes/looks/Base3DView.h"

#include "constants/TemplateUtil.h"
#include "core/space/SceneObjectExtensions.h"
#include "engine/render/MeshRenderer.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "scenes/looks/MaterialColorManager.h"
#include "storage/ResourceAssetProvider.h"

void Base3DView::CreateModel(int mid, bool grey) {
    DestroyModel();
    if (loading) loading->SetActive(true);
    // Set before loading, so GetMID gives the id asked for even when the view stays empty.
    mid_ = mid;

    std::string res = GetModelPath(mid);
    model_ = Zelkin::ResourceAssetProvider::CreateSceneObject({}, res, AssetBundleSettings::GetUnitBundleName(res));
    if (model_) {
        anim_ = model_->GetBelow<engine::ClipPlayer>();
        if (grey)
            MaterialColorManager::ChangeIntoGrey(*model_);  // now: under a hidden panel it has no active renderers
        Place();
    }
    if (loading) loading->SetActive(false);
}

void Base3DView::SetAnimation(const std::string& name) {
    if (!model_) return Log::Error("not loaded");
    if (!anim_ || !anim_->Has(name)) Log::Error("There in no {} in animation", name);
    // A missing clip is remembered too, and a later model that has it plays it at its next
    // SetActive.
    aniName_ = name;
    PlayLastClip();
}

void Base3DView::SetActive(bool on) {
    if (!model_) return;
    model_->SetActive(on);
    PlayLastClip();
}

void Base3DView::RevertColor() {
    MaterialColorManager::RevertMaterial(model_);
}

void Base3DView::OnEnabled() {
    // A frame later this also switches on a model that SetActive(false) had hidden.
    After(engine::NextFrame(), [this] { SetActive(true); });
}

void Base3DView::Place() {
    float scale = model_->scale().x;
    // Offset and rotation are cleared before FitIntoRoom, which measures in world space and would
    // count them into the box.
    model_->SetLocalPosition({});
    model_->SetLocalRotation({});
    model_->SetLocalScale(Vec3(scale));
    if (room != Vec2(0)) FitIntoRoom();
    model_->SetParent(parent, engine::Keep::localPose);
    SceneObjectExtensions::SetLayer(*model_, parent->layer);
}

// Before the model has a parent, whose scale may be anything while a panel opens.
void Base3DView::FitIntoRoom() {
    // The box starts small rather than empty, so the divisions below never meet a zero.
    engine::Bounds bounds{Vec3(0), Vec3(0.01f)};
    for (const auto& part : model_->GetAllBelow<engine::MeshRenderer>()) {
        if (part->mesh) bounds.Include(part->mesh->bounds().Transformed(part->object().localToWorld()));
    }
    const float across = glm::length(Vec2(bounds.size().x, bounds.size().z));
    // The tightest limit wins: a footprint of 3 by 4 is 5 across, so with a top at 4, a room of 10
    // by 6 and a largestScale of 2, it is min(2, 1.5, 2) = 1.5.
    const float scale = std::min({room.x / across, room.y / bounds.max().y, largestScale});
    model_->SetLocalScale(model_->localScale() * scale);
    model_->SetLocalPosition(Vec3(bounds.center.x, 0, bounds.center.z) * -scale);
}

void Base3DView::PlayLastClip() {
    if (anim_ && anim_->Has(aniName_)) anim_->Play(aniName_);
}

void Base3DView::DestroyModel() {
    // The material goes back while model_ still points to the object.
    RevertColor();
    if (model_) model_->Destroy();
    model_ = nullptr;
    anim_ = nullptr;
}

std::string Character3DView::GetModelPath(int mid) const {
    return TemplateUtil::GetCarModel(mid, TYPE_CP_MODEL::panel);
}

std::string Pet3DView::GetModelPath(int mid) const {
    return TemplateUtil::GetPetModel(mid, TYPE_CP_MODEL::panel);
}
