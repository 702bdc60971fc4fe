// Lines the grid beside it up now, and once more when the frame has added and removed what it will. Then it rests.
#pragma once

#include "Common.h"
#include "engine/ui/Grid.h"

namespace Zelkin {

class UIGridReposition : public Component {
public:
    void Reposition() { StartRoutine(RepositionTwice()); }

    void OnCreated() override { widGrid_ = object().Get<engine::Grid>(); }
    void OnFirstFrame() override { Reposition(); }

private:
    Routine RepositionTwice() {
        widGrid_->Reposition();
        co_await engine::EndOfFrame();
        widGrid_->Reposition();
        SetEnabled(false);
    }

    Ref<engine::Grid> widGrid_;
};

}  // namespace Zelkin
