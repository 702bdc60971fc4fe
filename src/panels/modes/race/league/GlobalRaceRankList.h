// The table of the player's league, with the player's own row in sight. Asking for it is how the player joins a week.
#pragma once

#include "panels/social/ListNotices.h"
#include "ui/widgets/ScrollViewBase.h"

class GlobalRaceRankList : public ScrollViewBase {
public:
    /// Asks the server, each time anew. `onInit` hears whether it has answered.
    void Init(Delegate<void(bool)> onInit);

    static void Describe(auto& d) {
        ScrollViewBase::Describe(d);
        d.Field("emptyRaceGlobalRankNotice", &GlobalRaceRankList::emptyRaceGlobalRankNotice);
    }

    Ref<EmptyRaceGlobalRankNotice> emptyRaceGlobalRankNotice;

private:
    void ShowRanks(const Dict& reply);

    bool isInitialized_ = false;
};
