// Deleting the account: the question and the farewell. A yes always ends at the title.
#pragma once

#include "ui/common/PlainPanel.h"

class PanelUnregist : public PlainPanel {
public:
    void OnClick_Yes();
    void OnClick_No() { Close(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Operation("OnClick_Yes", &PanelUnregist::OnClick_Yes);
        d.Operation("OnClick_No", &PanelUnregist::OnClick_No);
    }
};

/// Cannot be closed: it leaves for the title by itself.
class PanelUnregistDone : public BasePanel {
    void LazyStart() override;
};
