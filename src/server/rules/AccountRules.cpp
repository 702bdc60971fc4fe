/*
 * Keeps the device's account usable and answers questions about it: it pulls back stored times
 * that lie too far ahead, lists the identities at sign-in, changes the car and pet, and sums up an
 * account file. Identities that cannot be read and units that do not exist are refused.
 */
#include "server/rules/AccountRules.h"

#include "engine/base/Text.h"
#include "server/balance/Basics.h"
#include "server/balance/Races.h"
#include "server/rules/races/LeagueRules.h"
#include "server/state/Counting.h"
#include "server/state/RecordJson.h"

namespace AccountRules {
namespace {

struct Platform {
    Dict ToJson() const { return {{"pt", type}, {"pid", id}, {"active", active ? 1 : 0}}; }

    int type;
    std::string id;
    bool active = true;
};

// Gives nothing at all for a type that is no number, and an empty list when the device's own
// identity is to be used. "1|abc@2|xyz" gives two identities, "1|abc" alone gives none.
std::optional<std::vector<Platform>> LinkedPlatforms(std::string_view text) {
    std::vector<std::string> entries = engine::Split(text, "@");
    // Blank identities go before the count is taken, so "1|abc@|" still counts as one.
    std::erase_if(entries, [](const std::string& entry) { return engine::Trim(entry) == "|"; });
    if (entries.size() == 1) entries.clear();  // one identity alone is taken to be the device's

    std::vector<Platform> linked;
    for (const std::string& entry : entries) {
        const std::vector<std::string> parts = engine::Split(entry, "|");
        if (parts[0].empty()) continue;
        const std::optional<int> type = engine::ParseInt(parts[0]);
        if (!type) return std::nullopt;
        linked.push_back({*type, parts.size() > 1 ? parts[1] : ""});
    }
    return linked;
}

}  // namespace

void HoldTimes(UAccountData& account, int now) {
    // With now at 1000 and a length of 60, a time of 5000 comes back to 1060, while 1030 stays.
    const auto hold = [now](int& time, int length) { time = std::min(time, ClampedSum(now, length)); };
    constexpr int Start = 1;  // of a key's step, which at second 0 would not count as one
    for (TYPE_REWARD type : Balance::TYPE_REWARD_KEYS) hold(account.GetKey(type)->at, Start);
    for (TYPE_REWARD type : Balance::TYPE_REWARD_ITEM_KEYS) hold(account.GetKey(type)->at, Start);
    hold(account.tournamentWait, Balance::TOURNAMENT_WAIT);
    // The limit is what remains of the running league, not its whole length.
    hold(account.raceEndTime, Balance::LEAGUE_DURATION - LeagueRules::GetLeagueElapsedTime());
    hold(account.raceSimulated, 0);
}

Reply CheckAccounts(const CAccountData& device, std::string_view platforms) {
    std::optional<std::vector<Platform>> linked = LinkedPlatforms(platforms);
    if (!linked) return Refused;

    // The account goes by the last linked identity, which therefore stands in the list twice: first as inactive.
    Platform own = linked->empty() ? Platform{device.pt, device.pid} : linked->back();
    // With 1|abc and 2|xyz linked, the list becomes 2|xyz inactive, 1|abc active, 2|xyz active.
    // With none linked, the device's identity stands alone and is active.
    own.active = linked->empty();
    linked->insert(linked->begin(), own);

    const Dict account{
        {"uid", device.uid()}, {"status", "N"}, {"pt", own.type},
        {"pid", own.id},       {"active", 1},   {"pf", ToJsonList(*linked)},
    };
    return Dict{{"accounts", List{account}}};
}

Reply ChangeCharacter(ServerRequest& request, std::optional<int> car, std::optional<int> pet) {
    // Both units are checked before either is changed, so a refused pet does not leave a new car
    // behind.
    if (car && !request.tables.CAR_STATS.contains(*car)) return Refused;
    if (pet && !request.tables.PET_STATS.contains(*pet)) return Refused;
    if (car) request.account().ChangeCar(*car);
    if (pet) request.account().ChangePet(*pet);
    return Dict();
}

std::array<int, 7> GetAccountInfo(std::string_view json) {
    // Only a FormatError turns into zeros; another exception would reach the caller.
    try {
        const auto account = RecordJson::Read<UAccountData>(json);
        const auto count = [](const std::vector<int>& units) { return static_cast<int>(units.size()); };
        return {count(account.cars), count(account.pets), account.cube, account.coin,
                account.bube,        account.stars,       account.stage};
    } catch (const engine::FormatError&) {
        return {};
    }
}

}  // namespace AccountRules
