// A bar of tabs. The chosen one shows its pressed look in place of its button, and its view.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"

#include <vector>

class TabView : public Component {
public:
    struct TabInfo {
        static void Describe(auto& d) {
            d.Field("tabButton", &TabInfo::tabButton);
            d.Field("pressedTabObject", &TabInfo::pressedTabObject);
            d.Field("tabView", &TabInfo::tabView);
        }

        Ref<engine::Button> tabButton;
        Ref<Object> pressedTabObject, tabView;
    };

    void Click_Tab(int index);
    static void SetTabBtnState(const TabInfo& tabInfo, bool pressed);

    void OnCreated() override;

    static void Describe(auto& d) { d.Field("tabInfoList", &TabView::tabInfoList); }

    std::vector<TabInfo> tabInfoList;
    Delegate<void(int)> onClickTab;
};
