// What a reward looks like, whichever widget shows it: the one place that tells cars, pets and items apart.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "model/records/DReward.h"

struct RewardLook {
    enum class Kind { car, pet, item };

    /// A draw that has not been made yet is an item, in the grade that it promises.
    static RewardLook Of(const DReward& reward);
    static RewardLook OfCar(int pid);
    static RewardLook OfPet(int pid);

    bool isUnit() const { return kind != Kind::item; }
    /// In the one of the three that is for its kind; the others are hidden.
    void ShowImage(Ref<engine::Sprite> item, Ref<engine::Picture> car, Ref<engine::Picture> pet) const;

    Kind kind = Kind::item;
    std::string name, desc;
    std::string image;  // an item's sprite, or the path of a unit's photograph
    int grade = 0;      // none for a plain item
    int amount = 0;     // of an item
    int pid = 0;        // of a unit,
    int group = 0;      // its collection,
    std::string skill;  // and the sprite of a car's ability
};
