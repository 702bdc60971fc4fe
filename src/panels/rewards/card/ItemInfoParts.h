// The small widgets of a reward card (`ItemInfo`). Each turns the reward into one thing that can be seen.
// Here are ItemTitle, ItemImage, ItemIcon, ItemGrade, ItemDesc, ItemZoom and ItemSkill.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "panels/rewards/card/RewardLook.h"

class ItemInfoPart : public Component {
public:
    void Init(const DReward& reward) { Show(RewardLook::Of(reward)); }
    void Init_Plimbo(int pid) { Show(RewardLook::OfCar(pid)); }
    void Init_Pet(int pid) { Show(RewardLook::OfPet(pid)); }

    /// Leaves nothing of the reward before.
    virtual void Show(const RewardLook& look) = 0;
};

class ItemTitle : public ItemInfoPart {
public:
    void Show(const RewardLook& look) override { lblTitle->SetText(look.name); }

    static void Describe(auto& d) { d.Field("lblTitle", &ItemTitle::lblTitle); }

    Ref<engine::Label> lblTitle;
};

class ItemImage : public ItemInfoPart {
public:
    void Show(const RewardLook& look) override { look.ShowImage(itemImg, plimboImg, petImg); }

    static void Describe(auto& d) {
        d.Field("plimboImg", &ItemImage::plimboImg);
        d.Field("petImg", &ItemImage::petImg);
        d.Field("itemImg", &ItemImage::itemImg);
    }

    Ref<engine::Picture> plimboImg, petImg;
    Ref<engine::Sprite> itemImg;
};

/// Says whether it is a car, a pet or an item.
class ItemIcon : public ItemInfoPart {
public:
    void Show(const RewardLook& look) override;

    static void Describe(auto& d) {
        d.Field("icon_Plimbo", &ItemIcon::icon_Plimbo);
        d.Field("icon_Pet", &ItemIcon::icon_Pet);
        d.Field("icon_Item", &ItemIcon::icon_Item);
    }

    Ref<Object> icon_Plimbo, icon_Pet, icon_Item;
};

class ItemGrade : public ItemInfoPart {
public:
    void Show(const RewardLook& look) override;

    static void Describe(auto& d) {
        d.Field("gradeList", &ItemGrade::gradeList);
        d.Field("noGrade", &ItemGrade::noGrade);
    }

    std::vector<Ref<Object>> gradeList;  // from grade 1 on
    Ref<Object> noGrade;
};

class ItemDesc : public ItemInfoPart {
public:
    void Show(const RewardLook& look) override;

    static void Describe(auto& d) {
        d.Field("lblDesc", &ItemDesc::lblDesc);
        d.Field("lblItemAmount", &ItemDesc::lblItemAmount);
    }

    Ref<engine::Label> lblDesc, lblItemAmount;
};

/// Opens the collection at a car or a pet.
class ItemZoom : public ItemInfoPart {
public:
    void Show(const RewardLook& look) override;

    static void Describe(auto& d) { d.Field("btnZoom", &ItemZoom::btnZoom); }

    Ref<engine::Button> btnZoom;

private:
    void OpenCollection();

    RewardLook unit_;
};

class ItemSkill : public ItemInfoPart {
public:
    void Show(const RewardLook& look) override;

    static void Describe(auto& d) { d.Field("skill01", &ItemSkill::skill01); }

    Ref<engine::Sprite> skill01;
};
