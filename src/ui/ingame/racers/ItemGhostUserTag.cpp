/*
 * Puts a racer's default car picture on a floating tag and moves the tag along with its owner in
 * each late frame. Until Init has set an owner, the tag stays where it is.
 */
#include "ui/ingame/racers/ItemGhostUserTag.h"

#include "constants/TemplateUtil.h"
#include "engine/render/Camera.h"
#include "model/records/DUser.h"
#include "storage/ResourceAssetProvider.h"
#include "ui/ingame/coach/FocusMarks.h"

void ItemGhostUserTag::Init(Ref<Object> owner, const DUser& info, int depth) {
    owner_ = owner;
    Zelkin::ResourceAssetProvider::SetTexture(sprFace, TemplateUtil::GetCarDefaultProfileImg(info.carMid), "image/car");
    // With a depth of 5 the layers get 6, 7 and 8. The cast gives the list a single element type.
    for (engine::Widget* layer : {static_cast<engine::Widget*>(sprFace.get()), sprFrame.get(), sprArrow.get()}) {
        layer->depth = ++depth;
    }
}

void ItemGhostUserTag::SetAlpha(float alpha) {
    sprFace->SetAlpha(alpha);
    sprFrame->SetAlpha(alpha);
    sprArrow->SetAlpha(alpha);
}

// Late, so that the car has driven and the camera has followed.
void ItemGhostUserTag::OnLateFrame() {
    if (owner_) FocusMarks::SetPos(object(), *engine::Camera::Main(), *owner_);
}
