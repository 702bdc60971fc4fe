/*
 * Turns a reward, or the id of a car or pet, into one `RewardLook` that widgets can show without
 * asking for the type again. Units are looked up by id, while everything else takes its texts and
 * icon from the reward itself.
 */
#include "panels/rewards/card/RewardLook.h"

#include "constants/TemplateUtil.h"
#include "model/records/DUnit.h"
#include "storage/ResourceAssetProvider.h"

#include <algorithm>

namespace {

// Sets what cars and pets share. The amount stays 0, and OfCar adds the skill afterwards.
RewardLook LookOfUnit(RewardLook::Kind kind, const DUnit& unit, std::string picture) {
    RewardLook look;
    look.kind = kind;
    look.name = unit.name;
    look.desc = unit.descShort;
    look.image = std::move(picture);
    look.grade = unit.grade;
    look.pid = unit.pid;
    look.group = unit.group;
    return look;
}

}  // namespace

RewardLook RewardLook::Of(const DReward& reward) {
    if (reward.type == TYPE_REWARD::car) return OfCar(reward.param);
    if (reward.type == TYPE_REWARD::pet) return OfPet(reward.param);

    RewardLook look;
    look.name = reward.name;
    look.desc = reward.desc;
    look.image = reward.icon;
    // The exact unit types have returned above, so `param` is a grade here and not an id. With a
    // `param` of 3 the look is an item of grade 3 with no amount.
    if (reward.isCar() || reward.isPet()) {
        look.grade = reward.param;
    } else {
        look.amount = reward.amount;
    }
    return look;
}

RewardLook RewardLook::OfCar(int pid) {
    const DCar car(pid, true);
    RewardLook look = LookOfUnit(Kind::car, car, "image/car/" + TemplateUtil::GetCarImg(pid));
    std::ranges::replace(look.desc, '\n', ' ');
    look.skill = car.abIcon;
    return look;
}

RewardLook RewardLook::OfPet(int pid) {
    // The temporary DPet lives until the call returns, by which time its texts have been copied.
    return LookOfUnit(Kind::pet, DPet(pid, true), "image/pet/" + TemplateUtil::GetPetImg(pid));
}

void RewardLook::ShowImage(Ref<engine::Sprite> item, Ref<engine::Picture> car, Ref<engine::Picture> pet) const {
    // All three widgets have to exist, as each is switched on or off whatever the kind.
    item->object().SetActive(kind == Kind::item);
    car->object().SetActive(kind == Kind::car);
    pet->object().SetActive(kind == Kind::pet);
    if (isUnit()) {
        Zelkin::ResourceAssetProvider::SetTexture(kind == Kind::car ? car : pet, image);
    } else {
        item->SetSpriteName(image);
    }
}
