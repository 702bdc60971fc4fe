#include "server/balance/Races.h"

namespace {

struct Band {
    int lastPlace;
    int share;
};

/// The share is in cubes; every league adds five.
constexpr Band CubeBands[] = {{1, 25}, {2, 15}, {3, 5}, {4, 4}, {5, 3}, {7, 2}, {10, 1}};
/// The share is in tenths of the league's coins.
constexpr Band CoinBands[] = {{15, 10}, {20, 9}, {25, 8}, {30, 7}, {35, 6}, {40, 5}, {45, 2}, {50, 1}};
constexpr int LeagueCoins[] = {500, 1000, 1500, 2000, 2250, 2500, 2750, 3000, 3500};

std::map<int, CReward> RewardsByPlace(int league) {
    std::map<int, CReward> rewards;
    int place = 1;
    for (auto [lastPlace, cubes] : CubeBands) {
        while (place <= lastPlace) rewards[place++] = {TYPE_REWARD::cube, 0, cubes + 5 * league};
    }
    for (auto [lastPlace, tenths] : CoinBands) {
        while (place <= lastPlace) rewards[place++] = {TYPE_REWARD::coin, 0, LeagueCoins[league - 1] * tenths / 10};
    }
    return rewards;
}

}  // namespace

const std::map<int, std::map<int, CReward>>& Balance::LEAGUE_REWARDS() {
    static const auto rewards = [] {
        std::map<int, std::map<int, CReward>> byLeague;
        for (int league = 1; league <= std::ssize(LeagueCoins); ++league) byLeague[league] = RewardsByPlace(league);
        return byLeague;
    }();
    return rewards;
}
