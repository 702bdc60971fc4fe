// What a reward looks like, whichever widget shows it: the one place that tells cars, pets and items apart.
#pragma once

#include "model/records/DReward.h"

#include <memory>

namespace engine {
class Texture;
}

struct RewardLook {
    enum class Kind { car, pet, item };

    /// A draw that has not been made yet is an item, in the grade that it promises.
    static RewardLook Of(const DReward& reward);
    static RewardLook OfCar(int pid);
    static RewardLook OfPet(int pid);

    bool isUnit() const { return kind != Kind::item; }
    /// A unit's photograph.
    std::shared_ptr<engine::Texture> LoadPicture() const;

    Kind kind = Kind::item;
    std::string name, desc;
    std::string image;  // an item's sprite, or the path of a unit's photograph
    int grade = 1;
    int amount = 0;     // of an item
    int pid = 0;        // of a unit,
    int group = 0;      // its collection,
    std::string skill;  // and the sprite of a car's ability
};
