// The wrapping content of the library's lists. Its scroll view stays within the list, as that of the engine's always
// does.
#pragma once

#include "engine/ui/WrapContent.h"

namespace Zelkin {

class UIWrapContentExtend : public engine::WrapContent {
public:
    /// Until it has wrapped for the first time.
    bool firstTime() const { return !isReady(); }
    void WrapContent() { Wrap(); }
};

}  // namespace Zelkin
