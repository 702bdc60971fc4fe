#include "storage/SafeValues.h"

#include "engine/base/Text.h"
#include "engine/math/Math.h"

namespace Zelkin {

SafeFloat::SafeFloat(float n, std::string key, SyncMode syncMode) : SafeMirror(std::move(key), syncMode) {
    Reset(SafeData::Get(this->key, n, syncMode));
}

float SafeFloat::Reset(float n) {
    units_ = Units(n);
    SafeData::Set(key, n, syncMode);
    return n;
}

float SafeFloat::Incr(float n) {
    units_ = engine::RoundToInt(double(units_) + Units(n));
    SafeData::Set(key, Get(), syncMode);
    return Get();
}

void SafeFloat::SetPrecision(int precision) {
    float value = Get();
    precision_ = precision;
    Reset(value);
}

int SafeFloat::Units(float n) const {
    return engine::RoundToInt(float(precision_) * n);
}

SafeDouble::SafeDouble(double n, std::string key, SyncMode syncMode) : SafeMirror(std::move(key), syncMode) {
    Reset(SafeData::Get(this->key, n, syncMode));
}

double SafeDouble::Reset(double n) {
    value_ = engine::ParseDouble(SafeData::ThreeDecimals(n)).value_or(0);
    SafeData::Set(key, n, syncMode);
    return n;
}

SafeString::SafeString(const std::string& n, std::string key, SyncMode syncMode)
    : SafeMirror(std::move(key), syncMode) {
    Reset(SafeData::Get(this->key, n, syncMode));
}

std::string SafeString::Reset(const std::string& text) {
    if (!isMirrored()) value_ = text;
    SafeData::Set(key, text, syncMode);
    return text;
}

}  // namespace Zelkin
