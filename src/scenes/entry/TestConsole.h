// A row of buttons that give a developer money, cars and stages. Its scene shows it only with
// `GameSettings::useDebugControls`.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class TestConsole : public Component {
public:
    static void Describe(auto& d) {
        d.Field("stagesToUnlock", &TestConsole::stagesToUnlock);
        d.Operation("OnClick_ResetData", &TestConsole::OnClick_ResetData);
        d.Operation("OnClick_AddCoin", &TestConsole::OnClick_AddCoin);
        d.Operation("OnClick_AddItem", &TestConsole::OnClick_AddItem);
        d.Operation("OnClick_UnlockUnits", &TestConsole::OnClick_UnlockUnits);
        d.Operation("OnClick_UnlockStages", &TestConsole::OnClick_UnlockStages);
        d.Operation("OnClick_AdTestSuite", &TestConsole::OnClick_AdTestSuite);
    }

    int stagesToUnlock = 18;

private:
    void OnClick_ResetData();
    void OnClick_AddCoin();
    void OnClick_AddItem();
    void OnClick_UnlockUnits();
    void OnClick_UnlockStages();
    void OnClick_AdTestSuite();
};
