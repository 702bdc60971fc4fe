/*
 * When it is created, a small item swaps its model for the one that the car's scoreItemId selects;
 * without a car or that asset the plain one stays.
 */
#include "track/items/ItemScore.h"

#include "constants/TemplateUtil.h"
#include "model/records/DUnit.h"
#include "play/Game.h"
#include "storage/ResourceAssetProvider.h"

void ItemScore::OnCreated() {
    ItemBase::OnCreated();
    if (isBig || !Game.car) return;
    Ref<Object> treat = Zelkin::ResourceAssetProvider::Load<Object>(TemplateUtil::GetScoreItem(Game.car->scoreItemId));
    if (!treat) return;
    Ref<Object> plain = baseModel;
    baseModel = treat->Instantiate(plain->position(), plain->rotation(), plain->parent());
    plain->DestroyNow();
}
