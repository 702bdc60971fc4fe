/*
 * Compares each new state of the account file with the one before and throws when a count has
 * grown without a reason. Log lines and events come in between and fill two accounts: `granted_`,
 * which lasts until the next balance, and `promised_`, which lasts until it is used up. What
 * neither covers may still come from spent cubes or from the time that has passed. `Open` has to
 * connect these sources before anything is earned, or an honest reward would look like a fault.
 */
#include "driver/monkey/walk/Ledger.h"

#include "core/time/TimeUtil.h"
#include "engine/base/EventLog.h"
#include "engine/base/Text.h"
#include "engine/platform/Files.h"
#include "model/events/EventWatch.h"
#include "play/Game.h"
#include "server/balance/Basics.h"
#include "server/balance/Shops.h"
#include "server/rules/RewardNote.h"
#include "server/state/PlayerFiles.h"

namespace {

constexpr int QuickestKey = 120;  // seconds in which a race key grows back

// The counts alone are enough, as the map keeps its kinds in a fixed order. The space keeps 1 and
// 23 apart from 12 and 3.
size_t DigestOf(const Holdings& holdings) {
    std::string text;
    for (const auto& [kind, count] : holdings) text += fmt::format("{} ", count);
    return std::hash<std::string>()(text);
}

}  // namespace

void Ledger::Open() {
    Log::AddHook(
        [self = Ref<Ledger>(this)](Log::Level, const std::string& line) {
            if (self && IsRewardNote(line)) self->OnLog(line);
        },
        Log::Threads::main);
    engine::EventLog::Get().onEvent.Add({this, &Ledger::OnEvent});
    const auto noteRun = [this](const EventBase& event) {
        hasRun_ |= event.type == PlimboEventType::INGAME_CLEAR || event.type == PlimboEventType::INGAME_FAIL;
    };
    EventWatch::Get().onEvent.Add({this, noteRun});
}

void Ledger::Balance() {
    const std::optional<std::string> file = engine::Files::Read(PATH_DATA_USER);
    // While the file stays the same, nothing is settled: grants and promises go on adding up until
    // the game saves.
    if (!file || *file == file_) return;
    file_ = *file;
    const Holdings now = HoldingsOf(ReadAccount(file_));
    // A state that has been seen before is not judged, but still becomes the one to compare the
    // next with.
    const bool isNew = known_.insert(DigestOf(now)).second;
    if (before_ && isNew) {
        for (const auto& [kind, count] : now) {
            // Coins that go from 100 to 180 with 50 granted leave 30 to explain, if no cubes were
            // spent; a promise of at least 30 has to cover them.
            const int unexplained = count - before_->at(kind) - granted_[kind] - CameBy(kind, now);
            if (unexplained <= 0) continue;
            // The coins of a run are added only once coins have grown without a reason, and the
            // exchange lets a finished run pay once.
            if (kind == TYPE_REWARD::coin && std::exchange(hasRun_, false)) promised_[kind] += Game.result->coin;
            if (unexplained > promised_[kind]) {
                throw std::runtime_error(fmt::format("{} grew from {} to {}, of which {} came from nowhere",
                                                     engine::EnumName(kind), before_->at(kind), count, unexplained));
            }
            promised_[kind] -= unexplained;
        }
    }
    before_ = now;
    granted_.clear();
    balancedAt_ = TimeUtil::GetTimeStamp();
}

// "ADD_REWARD:: coin.0 + 50": its kind, what exactly, and how many.
void Ledger::OnLog(const std::string& line) {
    using enum TYPE_REWARD;
    // The example splits into four words: the second names the reward, up to its last dot, and the
    // fourth is the amount.
    const std::vector<std::string> words = engine::Split(line, " ");
    const std::string kind = words.at(1).substr(0, words.at(1).rfind('.'));
    const int amount = Value(words.at(3)).AsInt();
    const TYPE_REWARD type = engine::ParseEnum<TYPE_REWARD>(kind).value();
    const bool isCar = type == car || type == carGatcha, isPet = type == pet || type == petGatcha;
    // The log does not tell a new car from one already owned, so both outcomes are allowed for.
    // The one that does not come makes `unexplained` negative, which passes.
    if (isCar) ++granted_[car], granted_[bube] += Balance::GATCHA_CAR_BUBE.back();  // for one that the player has
    if (isPet) ++granted_[pet], granted_[bube] += Balance::GATCHA_PET_BUBE.back();
    if (!isCar && !isPet) granted_[type] += amount;
}

void Ledger::OnEvent(const std::string& event) {
    using enum TYPE_REWARD;
    if (event == "ad rewarded rewarded") {
        // A video pays coins or a key. The maximum and the plain assignment keep several videos
        // from piling up promises, unlike the cube packs below, which add up.
        promised_[coin] = std::max(promised_[coin], 20);
        for (const TYPE_REWARD key : Balance::TYPE_REWARD_KEYS) promised_[key] = 1;
    }
    for (size_t pack = 0; pack < Balance::PROD_CUBE_SID.size(); ++pack) {
        if (event.ends_with(Balance::PROD_CUBE_SID[pack])) promised_[cube] += Balance::PROD_CUBE_AMOUNT[pack];
    }
}

int Ledger::CameBy(TYPE_REWARD kind, const Holdings& now) const {
    using enum TYPE_REWARD;
    // Cubes that have gone count in full for coins and again for each kind of key, since the
    // ledger cannot tell what they bought.
    const int cubes = std::max(0, before_->at(cube) - now.at(cube));
    const bool isKey = std::ranges::count(Balance::TYPE_REWARD_KEYS, kind) > 0;
    if (kind == coin) return cubes * Balance::PROD_COIN_AMOUNT.back() / Balance::PROD_COIN_PRICE.back();
    if (!isKey) return 0;
    // The one on top is for a key that was already growing at the last balance: 30 seconds allow 1
    // key, 250 seconds allow 3.
    const int grownBack = (TimeUtil::GetTimeStamp() - balancedAt_) / QuickestKey + 1;
    return grownBack + cubes / Balance::PROD_KEY_1_PRICE * Balance::KEYS_PER_PURCHASE;
}
