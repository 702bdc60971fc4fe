// The part of a reward card (`ItemInfo`) that shows a car or a pet alive, in place of its photograph.
#pragma once

#include "model/records/DUnit.h"
#include "panels/rewards/card/ItemInfoParts.h"
#include "scenes/looks/Base3DView.h"

class ItemModel : public ItemInfoPart {
public:
    void Show(const RewardLook& look) override {
        carView->object().SetActive(look.kind == RewardLook::Kind::car);
        petView->object().SetActive(look.kind == RewardLook::Kind::pet);
        itemImg->object().SetActive(!look.isUnit());
        if (look.kind == RewardLook::Kind::car) return carView->ShowModel(DCar(look.pid, true).mid);
        if (look.kind == RewardLook::Kind::pet) return petView->ShowModel(DPet(look.pid, true).mid);
        itemImg->SetSpriteName(look.image);
    }

    static void Describe(auto& d) {
        d.Field("carView", &ItemModel::carView);
        d.Field("petView", &ItemModel::petView);
        d.Field("itemImg", &ItemModel::itemImg);
    }

    Ref<Character3DView> carView;
    Ref<Pet3DView> petView;
    Ref<engine::Sprite> itemImg;  // for any other reward
};
