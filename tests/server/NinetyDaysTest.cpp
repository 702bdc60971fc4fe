// One player's first three months, through the server's interface alone. The player keeps books from nothing but the
// replies, and the wallet has to agree with them after every request.
#include "ServerFixture.h"
#include "engine/math/Random.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DPrice.h"
#include "model/records/DProd.h"
#include "model/records/DRaceLobby.h"
#include "storage/EncryptedPrefs.h"

namespace {

struct NinetyDays : SignedIn {
    int& Booked(TYPE_MONEY money) { return books.amounts[TYPE_REWARD{static_cast<int>(money)}]; }

    /// Books what the reply says was earned, and the price that the shop had named.
    Dict Do(const Operation& operation, const Dict& params = {}, DPrice price = {}, const Value& bought = {}) {
        const Dict reply = Ask(operation, params);
        for (const char* key : {"rewardGame", "rewardMission", "rewardLobby", "rewardTournament", "reward", "result"}) {
            if (reply.Has(key) && reply[key].Is<List>()) books.Add(reply[key]);
        }
        if (reply.Has("coin")) Booked(TYPE_MONEY::coin) += reply["coin"].AsInt();
        if (reply.Has("rewardLeague")) BookLeagueResult(At(reply, "rewardLeague.reward").AsText());
        Booked(price.type) -= price.price;
        books.Add(bought);
        if (!books.MatchesTheClient() || std::min({G.MONEY->coin, G.MONEY->cube, G.MONEY->bube}) < 0) {
            throw std::logic_error("the books are off after " + engine::ToJson(params) + ": " + ClientView());
        }
        return reply;
    }

    void BookLeagueResult(const std::string& text) {
        if (text.empty()) return;
        const List result = Reading::Pieces(text, "|");
        if (result[2] != "") books.Add(List{engine::ParseJson(result[2].AsText())});
        leagues.push_back(result[4].AsInt());
    }

    void Watch(TYPE_AD_SCENE scene, int pcode = 0, const Value& promised = {}) {
        Do(&GSApiImpl::ReportWatchAd, {{"scene", static_cast<int>(scene)}, {"pcode", pcode}}, {}, promised);
    }

    static DPrice PriceOf(const Value& product) {
        return DPrice(At(product, "mt").AsText() + ":" + At(product, "price").AsText());
    }
    static List Money(TYPE_REWARD type, const Value& product) {
        return List{CReward{type, 0, At(product, "amount").AsInt()}.ToJson()};
    }

    void Arrive() {
        const Dict lobby = Do(Lobby, {{"chapter", 1}});
        G.LOBBY_CRA->UpdateByJson(lobby["cra"].AsDict());
        if (const CheckedPtr<DReward> gift = GSApi::local().ClaimEventRewards_Direct()) {
            books.amounts[gift->type] += gift->amount;
            ++done["attendance"];
        }
        if (G.ME->GetPotCount(TYPE_REWARD::coin) > 0) done["pots"] += !Do(Pots)["result"].AsList().empty();
        Do(Spin);
    }

    void Adventure() {
        const int stage = std::min(G.ME->lastUnlockStageID(), Balance::LAST_STAGE);
        const bool boosted = G.ME->GetItemCount(TYPE_REWARD::booster1) > 0 || G.MONEY->IsBuyable(G.PRICE->booster1);
        const DPrice price = boosted && G.ME->GetItemCount(TYPE_REWARD::booster1) == 0 ? G.PRICE->booster1 : DPrice();
        EXPECT_EQ(Do(Start, {{"stage", stage}, {"boost", "100"}}, price)["boost"], boosted ? "100" : "000");
        Watch(TYPE_AD_SCENE::advClear, 0, Do(Clear, Play(stage))["lucky"]);
        if (stage < Balance::LAST_STAGE) Do(Clear, Play(stage + 1));
    }

    /// The first open chapter that is not completed yet, with a fall and a retry on the way.
    void Crazy() {
        const auto chapter =
            std::ranges::find_if(G.LOBBY_CRA->states, [](auto each) { return each.second == CrazyChapterState::Play; });
        if (chapter == G.LOBBY_CRA->states.end()) return;
        const Dict play{{"crazy", chapter->first}, {"coin", 9}};
        Do(&GSApiImpl::PrepareCrazyMode, play);
        for (int step = 1; step <= 4; ++step) {
            if (step == 3) {
                Do(CrazyFail, play);
                Watch(TYPE_AD_SCENE::retryCrazy, chapter->first);
            }
            Do(&GSApiImpl::StartCrazyMode, play);
            done["crazy chapters"] += !Do(CrazyClear, play)["rewardLobby"].AsList().empty();
        }
    }

    Dict Race(const Operation& start, const Operation& report, int place) {
        if (G.BATTERY->GetCount(TYPE_BATTERY::race) == 0) Watch(TYPE_AD_SCENE::battery, 3);
        G.LOBBY_RAC->UpdateByJson(Do(start)["rac"].AsDict());
        const DRaceStage& race = *G.LOBBY_RAC->stage;
        EXPECT_EQ(race.ghostMax, race.type == TYPE_PVP::vs5 ? 4 : 1);
        clock->utc += 200;
        return Do(report, {{"stage", race.id}, {"rank", place}, {"coin", 11}, {"time", "42.5"}, {"ghost", "i|1|1@"}});
    }

    void Tournament(int wins) {
        Do(PrepareDuel);
        for (int step = 1; step <= std::min(wins + 1, 4); ++step) {
            const Dict reply =
                Race(&GSApiImpl::StartRace2Mode, &GSApiImpl::ReportRace2ModeResult, step <= wins ? 1 : 2);
            done["cups"] += !reply["rewardTournament"].isNull();
        }
    }

    /// With as many wins as the top ten of this league take. Tomorrow's lobby closes the week.
    void LeagueWeek() {
        Do(Ranks);
        Do(PrepareLeagueRace);
        for (int wins = 10 + 3 * leagues.back(); wins > 0; --wins) {
            Race(&GSApiImpl::StartRace5Mode, &GSApiImpl::ReportRace5ModeResult, 1);
        }
    }

    void Draw(int kind, TYPE_REWARD ticket) {
        const DPrice price = PriceOf(Do(Bare(&GSApiImpl::GetGatchaShopProducts))["items"].AsList()[kind - 1]);
        const bool hasTicket = G.ME->GetItemCount(ticket) > 0;
        if (!hasTicket && !G.MONEY->IsBuyable(price)) return ExpectRefused(&GSApiImpl::BuyGatcha, {{"gt", kind}});
        Do(&GSApiImpl::BuyGatcha, {{"gt", kind}}, hasTicket ? DPrice() : price);
        ++done["draws"];
    }

    void Shop() {
        Watch(TYPE_AD_SCENE::cubeShop, 0,
              Money(TYPE_REWARD::cube, At(Do(Bare(&GSApiImpl::GetCubeShopProducts)), "items.0")));
        const Value coins = At(Do(Bare(&GSApiImpl::GetCoinShopProducts)), "items.0");
        if (G.MONEY->IsBuyable(PriceOf(coins))) {
            Do(&GSApiImpl::BuyCoin, {{"pcode", At(coins, "id")}}, PriceOf(coins), Money(TYPE_REWARD::coin, coins));
        }
        ClaimClearedQuests(books);
    }

    /// What the event shop showed before the restart.
    void BuyWhatWasOnOffer(const Dict& shop) {
        const auto buy = [&](const Value& pack, const std::string& cache) {
            const Dict params{{"pcode", At(pack, "id")},
                              {"dKey", Zelkin::EncryptedPrefs::GetInt(cache + "_DK", -1)},
                              {"mKey", Zelkin::EncryptedPrefs::GetInt(cache + "_MK", -1)}};
            Do(&GSApiImpl::BuyEvent, params, PriceOf(pack), At(pack, "packages"));
        };
        buy(At(shop, "items.0"), "_API_CACHE_FREE");

        const Value pack = At(shop, "items.3");
        const auto isOwned = [&] {
            return std::ranges::count(G.ME->purchasedPetList, At(pack, "packages.0.rp").AsInt(), &DPet::pid);
        };
        if (isOwned() || !G.MONEY->IsBuyable(PriceOf(pack))) return;
        buy(pack, "_API_CACHE_BUBE");
        EXPECT_TRUE(isOwned());
        ++done["pets for bubes"];
    }

    Wallet books;
    std::vector<int> leagues{1};  // after each week
    std::map<std::string, int> done;
};

}  // namespace

TEST_F(NinetyDays, TheBooksAlwaysBalance) {
    PutGhosts();
    PutContent("l10n", "KEY\tEnglish\n");  // or each of the ninety starts would read all texts
    const int firstNoon = now();
    Dict shop = Do(EventShop);
    for (int day = 0; day < 90; ++day) {
        SCOPED_TRACE(fmt::format("day {}", day));
        clock->utc = firstNoon + day * Day + day * 60;
        Restart();
        engine::Random::Global() = engine::Random(day);

        Arrive();
        BuyWhatWasOnOffer(shop);
        Adventure();
        Crazy();
        if (day % 10 == 1) LeagueWeek();
        if (day % 10 == 5) Tournament(day / 10 % 5);
        if (day % 6 == 0) Shop();
        if (day % 2 == 0) Draw(1, TYPE_REWARD::carGatchaTicket);
        if (day % 2 == 1) Draw(2, TYPE_REWARD::petGatchaTicket);
        shop = Do(EventShop);
    }

    EXPECT_THAT(leagues, testing::ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 9));
    EXPECT_EQ(G.ME->finalClearedStageId, 180);
    EXPECT_EQ(done["attendance"], 89);
    EXPECT_EQ(done["crazy chapters"], 10);
    EXPECT_EQ(done["cups"], 1);
    for (const char* deed : {"pots", "draws", "pets for bubes"}) EXPECT_GT(done[deed], 3) << deed;
}
