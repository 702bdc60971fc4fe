// The lobby's badge with the number of videos that would earn gems now, and what keeps it true.
// Here are AdPlimstalAmountChecker and AdPlimstalNumChangeReceiver.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"

struct EUIEvent;

/// Posts the number when the lobby has started, and after every reply of the server.
class AdPlimstalAmountChecker : public Component {
public:
    void Init();

private:
    void Announce(const EUIEvent&);
};

class AdPlimstalNumChangeReceiver : public Component {
public:
    void Init();

    static void Describe(auto& d) {
        d.Field("amountNumRoot", &AdPlimstalNumChangeReceiver::amountNumRoot);
        d.Field("lblAmount", &AdPlimstalNumChangeReceiver::lblAmount);
    }

    Ref<Object> amountNumRoot;
    Ref<engine::Label> lblAmount;

private:
    void OnNotice(const EUIEvent& notice);

    int num_ = -1;  // on show
};
