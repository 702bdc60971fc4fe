// The levels of drawing quality that the settings offer. A cloud copy rounds them: compare by thresholds.
#pragma once

namespace UserStorage {

inline constexpr float QUALITY_HIGH = 1;
inline constexpr float QUALITY_NORMAL = 2.f / 3;
inline constexpr float QUALITY_LOW = 1.f / 3;
inline constexpr float QUALITY_VERY_LOW = 0;

}  // namespace UserStorage
