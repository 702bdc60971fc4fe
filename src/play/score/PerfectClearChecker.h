// Watches a run for whatever spoils a perfect clear: any damage, and any turn that was less than great.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

struct EActionEvent;
struct EBatteryEvent;

class PerfectClearChecker : public Component {
public:
    bool IsPerfectClear() const { return !damage && !fail; }

    void OnCreated() override;

private:
    void OnBatteryDamage(const EBatteryEvent& e);
    void OnTurn(const EActionEvent& e);

    bool damage = false;
    bool fail = false;
};
