// Something that the player is given, with the texts and pictures that show it.
#pragma once

#include "Common.h"
#include "model/CheckedPtr.h"
#include "model/enums/Economy.h"

#include <string>
#include <vector>

/// A derived record's constructor calls its own `Init`: the one here would run only the base's.
struct DReward {
    DReward() = default;
    explicit DReward(const Dict& json);
    explicit DReward(std::string_view jsonText);
    DReward(TYPE_REWARD type, int param, int amount);
    virtual ~DReward() = default;

    /// Empty for an empty list.
    static std::vector<DReward> ParseList(const List& list);

    /// A draw that comes with its result becomes the car or pet that it gave.
    virtual void Init(const Dict& json);

    bool isCar() const { return type == TYPE_REWARD::car || type == TYPE_REWARD::carGatcha; }
    bool isPet() const { return type == TYPE_REWARD::pet || type == TYPE_REWARD::petGatcha; }

    TYPE_REWARD type = TYPE_REWARD::none;
    int param = 0;  // the product id of a unit, the grade of a draw
    int amount = 0;
    std::string name, desc, icon;  // of the kind
    std::string texture;           // of the unit
    CheckedPtr<Dict> ext;          // shared by copies
    int bube = 0;                  // paid instead of a unit that was owned already; 0 for a new one
};

/// The reward for trying another application.
struct DPromotionReward : DReward {
    DPromotionReward() = default;
    explicit DPromotionReward(const DReward& reward) : DReward(reward) {}
    explicit DPromotionReward(const Dict& json) { Init(json); }
    explicit DPromotionReward(std::string_view jsonText);
    DPromotionReward(TYPE_REWARD type, int param, int amount) : DReward(type, param, amount) {}

    void Init(const Dict& json) override;

    std::string appId;
};
