// What the shops offer: packs of coins and cubes, draws, single cars and pets, boosters.
#pragma once

#include "model/enums/Economy.h"
#include "model/records/DUnit.h"

struct RowCardCar;
struct RowCardPet;

/// A derived record's constructor calls its own `Init`: the one here would run only the base's.
struct DProd {
    DProd() = default;
    explicit DProd(const Dict& json) { Init(json); }
    explicit DProd(std::string_view jsonText) { Init(jsonText); }
    virtual ~DProd() = default;

    virtual void Init(const Dict& json);
    void Init(std::string_view jsonText);

    std::string id;  // the product code, sent back when buying
    std::string name, desc;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
    std::string formattedPrice;  // the store's own text, for what costs real money
    int price = 0;
    int amount = 0;
};

/// A product that a shop shows with icon, name and description.
struct DProdShown : DProd {
    DProdShown() = default;
    explicit DProdShown(const Dict& json) { Init(json); }
    explicit DProdShown(std::string_view jsonText) { Init(jsonText); }

    using DProd::Init;
    void Init(const Dict& json) override;

    std::string icon;
};

struct DProdCoin : DProdShown {
    using DProdShown::DProdShown;
};

struct DProdGatcha : DProdShown {
    using DProdShown::DProdShown;
};

struct DProdCube : DProdShown {
    explicit DProdCube(const Dict& json) { Init(json); }
    explicit DProdCube(std::string_view jsonText) { Init(jsonText); }

    using DProd::Init;
    void Init(const Dict& json) override;
};

/// What the entries of the car and pet shops share. Their cards hold only a pid until the list has them injected.
struct DProdUnit {
    bool has = false;  // the player owns it
    bool locked = false;
    int usedMoney = 0;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
    int price = 0;
};

struct DProdCar : DProdUnit {
    explicit DProdCar(const Dict& json, bool has = false) { Init(json, has); }
    DProdCar(const RowCardCar& row, bool has);

    void Init(const Dict& json, bool has);

    DCar card;
};

struct DProdPet : DProdUnit {
    explicit DProdPet(const Dict& json, bool has = false) { Init(json, has); }
    DProdPet(const RowCardPet& row, bool has);

    void Init(const Dict& json, bool has);

    DPet card;
};

/// A booster offered before a run, as the price table and the player's items stand now.
struct DProdItemBoost {
    /// Throws for a type that is no booster.
    explicit DProdItemBoost(TYPE_REWARD type);
    explicit DProdItemBoost(std::string_view) {}
    void Reset(std::string_view) {}

    int id = 0;  // the number of `type`
    TYPE_REWARD type = TYPE_REWARD::none;
    int random = 0;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
    int price = 0;
    int count = 0;  // held by the player
};
