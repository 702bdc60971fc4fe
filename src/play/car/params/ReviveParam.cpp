/*
 * Says whether a free revive is left under the setting's limit, and writes the revive point as one
 * text with bars between its parts.
 */
#include "play/car/params/ReviveParam.h"

#include "core/space/Vector3Extensions.h"
#include "core/text/Format.h"
#include "play/car/params/ParamControl.h"

bool ReviveParam::available() const {
    return count < ctlParam.setting->reviveCountMax;
}

std::string ReviveParam::ToString() const {
    return Format("{0}|{1}|{2}|{3}", Vector3Extensions::ToStringCode(lastPosition),
                  Vector3Extensions::ToStringCode(engine::ToEuler(lastRotation)), lastSpeed, pathIdx);
}
