// Ten dots below a list of chapters, however long that is. The first and the last are kept for its very ends.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

#include <algorithm>
#include <vector>

class FocusStageNavigation : public Component {
public:
    void Init(int entries) { totalStageNum = entries; }
    void SetFocus(int focusIndex) { naviOn->SetPosition(naviOffList.at(DotOf(focusIndex, totalStageNum))->position()); }

    static int DotOf(int index, int entries) {
        if (index < 1) return 0;
        if (index + 1 >= entries) return 9;
        const int tenth = ((index + 1) * 10 - 1) / entries;  // of the list, in which this entry ends
        return std::clamp(tenth, 1, 8);
    }

    static void Describe(auto& d) {
        d.Field("naviOffList", &FocusStageNavigation::naviOffList);
        d.Field("naviOn", &FocusStageNavigation::naviOn);
    }

    std::vector<Ref<Object>> naviOffList;
    Ref<Object> naviOn;
    int totalStageNum = 0;
};
