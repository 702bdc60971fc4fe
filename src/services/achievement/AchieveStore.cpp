/*
 * Keeps the counters as one map per session, which reading, changing and flushing reach through
 * store(): it loads the map from the encrypted preference when the session has none yet.
 */
#include "services/achievement/AchieveStore.h"

#include "engine/base/Session.h"
#include "storage/CountsText.h"
#include "storage/EncryptedPrefs.h"

#include <climits>

namespace Zelkin::Achievement::AchieveStore {
namespace {

struct Counters {
    // No value means not read yet; an empty map means there are no counters, so after Clear the
    // old ones are not loaded again.
    std::optional<std::map<int, int>> values;
};

std::map<int, int>& store() {
    auto& values = engine::PerSession<Counters>().values;
    if (!values) Load();
    return *values;
}

}  // namespace

void Load() {
    engine::PerSession<Counters>().values = CountsText::Read<int>(EncryptedPrefs::GetString(ACHIEVE_STORE));
}

void Flush() {
    EncryptedPrefs::SetString(ACHIEVE_STORE, CountsText::Write(store()));
}

void Clear() {
    engine::PerSession<Counters>().values.emplace();
}

bool Has(int hash) {
    return store().contains(hash);
}

int Get(int hash) {
    return Has(hash) ? store().at(hash) : 0;
}

int Set(int hash, int progress) {
    return store()[hash] = progress;
}

int Incr(int hash, int amount) {
    // Added in 64 bits, so that 2147483647 plus 1 stays 2147483647 instead of overflowing.
    return Set(hash, int(std::clamp<std::int64_t>(std::int64_t(Get(hash)) + amount, INT_MIN, INT_MAX)));
}

}  // namespace Zelkin::Achievement::AchieveStore
