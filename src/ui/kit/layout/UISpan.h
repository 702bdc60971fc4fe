// Room at an edge of the screen. So far only the question whether a banner needs some.
#pragma once

#include "Common.h"

namespace Zelkin {

struct UISpan {
    static inline Delegate<bool()> hasBanner;
};

}  // namespace Zelkin
