// The base of the five panels that tell why an account cannot log in: to be deleted, dormant, banned, or sanctioned in
// one of two ways. So far it shows nothing, and closing it answers no.
#pragma once

#include "StandIn.h"
#include "ui/BasePanel.h"

struct DAccount;

class PanelAccountState : public BasePanel {
public:
    /// `onConfirm` hears whether the state has ended.
    virtual void Init(const DAccount&, Delegate<void(bool)> onConfirm) {
        StandIn("PanelAccountState.Init");
        OnClosePanel = [onConfirm] { onConfirm(false); };
    }
};
