#include "scenes/looks/Base3DView.h"

#include "constants/TemplateUtil.h"
#include "core/space/SceneObjectExtensions.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "scenes/looks/MaterialColorManager.h"
#include "storage/ResourceAssetProvider.h"

void Base3DView::CreateModel(int mid, bool grey) {
    DestroyModel();
    if (loading) loading->SetActive(true);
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
    After(engine::NextFrame(), [this] { SetActive(true); });
}

void Base3DView::Place() {
    float scale = model_->scale().x;
    model_->SetParent(parent, engine::Keep::localPose);
    model_->SetLocalPosition({});
    model_->SetLocalRotation({});
    model_->SetLocalScale(Vec3(scale));
    SceneObjectExtensions::SetLayer(*model_, parent->layer);
}

void Base3DView::PlayLastClip() {
    if (anim_ && anim_->Has(aniName_)) anim_->Play(aniName_);
}

void Base3DView::DestroyModel() {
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
