// The values of the achievement counters, by the hash of their item. They are read from one preference at first use,
// and reach it again only by `Flush`.
#pragma once

namespace Zelkin::Achievement::AchieveStore {

inline constexpr char ACHIEVE_STORE[] = "_ACHIEVE_STORE";

/// Forgets what has not been flushed.
void Load();
inline void Init() {
    Load();
}
void Flush();
/// The preference stays as it is until the next `Flush`.
void Clear();

bool Has(int hash);
/// 0 when there is none.
int Get(int hash);
// These two give the new value.
int Set(int hash, int progress);
/// Stops at the ends of 32 bits.
int Incr(int hash, int amount);

}  // namespace Zelkin::Achievement::AchieveStore
