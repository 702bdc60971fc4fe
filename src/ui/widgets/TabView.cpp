/*
 * Switches tabs by clearing all of them and then raising the chosen one, before listeners hear its
 * index.
 */
#include "ui/widgets/TabView.h"

void TabView::Click_Tab(int index) {
    // An index out of range throws here, before any tab has changed.
    const TabInfo& chosen = tabInfoList.at(index);
    for (const TabInfo& tab : tabInfoList) {
        SetTabBtnState(tab, false);
        tab.tabView->SetActive(false);
    }
    SetTabBtnState(chosen, true);
    chosen.tabView->SetActive(true);
    onClickTab(index);
}

void TabView::SetTabBtnState(const TabInfo& tabInfo, bool pressed) {
    tabInfo.tabButton->object().SetActive(!pressed);
    tabInfo.pressedTabObject->SetActive(pressed);
}

void TabView::OnCreated() {
    for (int i = 0; i < std::ssize(tabInfoList); ++i) {
        tabInfoList[i].tabButton->onClick.Set({this, [this, i] { Click_Tab(i); }});
    }
}
