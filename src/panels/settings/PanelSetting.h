// The player's switchboard. It only hosts its three sections, any of which may be none.
#pragma once

#include "ui/common/PlainPanel.h"

class AccountSetting;
class GameSetting;
class SupportSetting;
class TabView;

class PanelSetting : public PlainPanel {
public:
    enum class TabType { Game, Account, Support };

    /// Opens it and calls `Init`. From the login `G.ME` may be none.
    static Ref<PanelSetting> Open(TabType tabType);
    /// The tab is ignored: the layout says which one shows first.
    void Init(TabType tabType);

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelSetting::btnClose);
        d.Field("tabView", &PanelSetting::tabView);
        d.Field("gameSetting", &PanelSetting::gameSetting);
        d.Field("accountSetting", &PanelSetting::accountSetting);
        d.Field("supportSetting", &PanelSetting::supportSetting);
    }

    Ref<engine::Button> btnClose;
    Ref<TabView> tabView;
    Ref<GameSetting> gameSetting;
    Ref<AccountSetting> accountSetting;
    Ref<SupportSetting> supportSetting;

private:
    void InitPanel() override;
};
