// A visit to the shops, and what it does to the player's account.
#pragma once

#include "engine/platform/services/Analytics.h"
#include "engine/platform/services/Store.h"
#include "model/G.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

#include <map>
#include <regex>

using testing::ElementsAre;
using testing::IsEmpty;

/// Amounts by the name of their reward type; a car or a pet is "car 12".
using Goods = std::map<std::string, int>;

inline Goods Belongings() {
    using enum TYPE_REWARD;
    Goods goods{{"coin", G.MONEY->coin}, {"cube", G.MONEY->cube}, {"bube", G.MONEY->bube}};
    for (const TYPE_REWARD item : {booster1, booster2, booster3, revive, carGatchaTicket, petGatchaTicket}) {
        goods[engine::EnumName(item)] = G.ME->GetItemCount(item);
    }
    for (const DCar& each : G.ME->purchasedCarList) goods[fmt::format("car {}", each.pid)] = 1;
    for (const DPet& each : G.ME->purchasedPetList) goods[fmt::format("pet {}", each.pid)] = 1;
    return goods;
}

template <class Panel>
Ref<Panel> OnTop() {
    return PopupControl::GetTopPopup().As<Panel>();
}

/// From now on every delivery comes a second time, with the same receipt.
inline void LetTheStoreAnswerTwice() {
    auto& onDelivered = engine::Store::Get().onDelivered;
    onDelivered = [once = onDelivered](const engine::Product& product) {
        once(product);
        once(product);
    };
}

class Shopping : public Visit {
public:
    explicit Shopping(const Account& account = {}) : Visit(account) { TakeStock(); }

    /// From the lobby, until the shelves are filled.
    void Enter(const std::string& shop) {
        Tap(shop == "coinShop" ? "Coins" : shop == "cubeShop" ? "Gems" : "BtnEventShop");
        Arrive(shop);
    }
    void Arrive(const std::string& shop) {
        Until("opened " + shop);
        RunSeconds(0.2);
    }
    /// Scrolls there, and taps its price.
    void Choose(int product, const std::string& button = "btnBuy") {
        const std::string name = fmt::format("Product{}", product);
        const Ref<Object> row = PopupControl::GetTopPopup()->object().FindBelow(name);
        const auto x = [&] { return row->root().ToLocal(row->position()).x; };
        for (int turns = 0; std::abs(x()) > 400 && turns < 20; ++turns) {
            Take("hover Goods");
            Take(x() > 0 ? "wheel -1" : "wheel 1");
            RunSeconds(0.4);
        }
        Tap(name + "/" + button);
    }
    void AtTheTill(const std::string& button) {
        Until("card opened Checkout");
        RunSeconds(0.5);
        Tap(button);
    }
    void LeaveResult() {
        Until("opened packagePurchaseResult");
        Take("key escape");  // too early
        RunSeconds(3.5);     // the cards are dealt, and the thanks come and go
        EXPECT_FALSE(Heard("closed packagePurchaseResult")) << "before its cards were dealt";
        Escape();
        Until("closed packagePurchaseResult");
    }

    void TakeStock() { stock_ = Belongings(); }
    /// Since the stock was taken.
    Goods Change() {
        Goods change = Belongings();
        for (const auto& [name, amount] : stock_) change[name] -= amount;
        std::erase_if(change, [](const auto& entry) { return entry.second == 0; });
        return change;
    }

    /// What the analytics have heard of goods since the last call: "BUY COIN_1".
    std::vector<std::string> Reports() {
        std::vector<std::string> reports;
        const std::vector<std::string> lines = engine::Analytics::Get().lines();
        for (; read_ < lines.size(); ++read_) {
            std::smatch words;
            if (std::regex_match(lines[read_], words, std::regex("event ((BUY|USE|WATCH).*) cid=\"(.*?)\".*")))
                reports.push_back(words.str(1) + " " + words.str(3));
        }
        return reports;
    }

private:
    Goods stock_;
    size_t read_ = 0;
};
