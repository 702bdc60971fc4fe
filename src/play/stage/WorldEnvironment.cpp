#include "play/stage/WorldEnvironment.h"

#include "core/text/Format.h"

std::string WorldEnvironment::ToString() const {
    return Format("{0}|{1}", gravity, groundFriction);
}
