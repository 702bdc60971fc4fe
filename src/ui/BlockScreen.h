// Blocks the input for an act that must not be disturbed:
//
//     blockScreen_ = PopupControl::HoldBlockPopup();  // a std::shared_ptr<void> of the act's
//     ...
//     blockScreen_.reset();
//
// However often others open and close that screen meanwhile, it stays until its last holder has let go or is gone.
#pragma once

#include "ui/PopupControl.h"

namespace PopupControl {

[[nodiscard]] std::shared_ptr<void> HoldBlockPopup(TYPE_BLOCK_SCREEN kind = TYPE_BLOCK_SCREEN::normal);

}  // namespace PopupControl
