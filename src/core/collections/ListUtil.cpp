#include "core/collections/ListUtil.h"

#include <algorithm>
#include <set>

namespace Zelkin::ListUtil {

std::vector<int> Populate(int length, int value) {
    return std::vector<int>(length, value);
}

std::vector<int> SplitValues(int length, int value) {
    if (length == 0) return {};
    int rest = value % length;
    int base = value / length - (rest < 0);
    std::vector<int> parts = Populate(length, base);
    for (int i = 0; i < (rest < 0 ? rest + length : rest); ++i) ++parts[i];
    return parts;
}

std::vector<int> NumericArray(int length, int start, int step, const std::optional<std::vector<int>>& except) {
    std::vector<int> values(length);
    for (int i = 0; i < length; ++i) values[i] = start + i * step;
    if (!except) return values;

    std::set<int> taken(except->begin(), except->end());
    std::erase_if(values, [&](int value) { return !taken.insert(value).second; });
    return values;
}

}  // namespace Zelkin::ListUtil
