// Holders of one value each. Given a key and a sync mode, a holder starts from the stored value if there is one, and
// stores every change.
#pragma once

#include "storage/SafeData.h"

#include <string>

namespace Zelkin {

/// What all holders have: where the value is mirrored.
class SafeMirror {
public:
    using SyncMode = SafeData::SyncMode;

    std::string key;
    SyncMode syncMode;

protected:
    SafeMirror(std::string key, SyncMode syncMode) : key(std::move(key)), syncMode(syncMode) {}

    bool isMirrored() const { return syncMode != SyncMode::None; }
};

/// A holder that keeps its value just as it is given.
template <class T>
class SafeValue : public SafeMirror {
public:
    explicit SafeValue(T n = {}, std::string key = "", SyncMode syncMode = SyncMode::None)
        : SafeMirror(std::move(key), syncMode) {
        Reset(isMirrored() ? SafeData::Get(this->key, n, syncMode) : n);
    }
    SafeValue(std::string key, SyncMode syncMode) : SafeValue({}, std::move(key), syncMode) {}

    T Get() const { return value_; }
    T Reset(T value) {
        value_ = value;
        if (isMirrored()) SafeData::Set(key, value, syncMode);
        return value;
    }

private:
    T value_;
};

class SafeInt : public SafeValue<int> {
public:
    using SafeValue::SafeValue;

    /// Wraps around. Gives the new value.
    int Incr(int amount) { return Reset(static_cast<int>(unsigned(Get()) + unsigned(amount))); }
};

class SafeBool : public SafeValue<bool> {
public:
    using SafeValue::SafeValue;

    bool Toggle() { return Reset(!Get()); }
};

class SafeBigInteger : public SafeValue<BigInteger> {
public:
    using SafeValue::SafeValue;

    BigInteger Incr(const BigInteger& amount) { return Reset(Get() + amount); }
};

/// Counts whole units, 100,000 to 1.0 at first, so that many small increments add up without drift. It stops at the
/// ends of a 32-bit count.
class SafeFloat : public SafeMirror {
public:
    explicit SafeFloat(float n = 0, std::string key = "", SyncMode syncMode = SyncMode::None);
    SafeFloat(std::string key, SyncMode syncMode) : SafeFloat(0, std::move(key), syncMode) {}

    float Get() const { return float(units_) / float(precision_); }
    /// Gives back `n` unrounded.
    float Reset(float n);
    float Incr(float n);
    bool Equal(float n) const { return units_ == Units(n); }

    int precision() const { return precision_; }
    void SetPrecision(int precision);

private:
    int Units(float n) const;

    int units_ = 0;
    int precision_ = 100000;
};

/// Keeps three decimals. `Reset` and `Incr` give the number before it is rounded.
class SafeDouble : public SafeMirror {
public:
    explicit SafeDouble(double n = 0, std::string key = "", SyncMode syncMode = SyncMode::None);
    SafeDouble(std::string key, SyncMode syncMode) : SafeDouble(0, std::move(key), syncMode) {}

    double Get() const { return value_; }
    double Reset(double n);
    double Incr(double n) { return Reset(value_ + n); }
    bool Equal(double n) const { return value_ == n; }

private:
    double value_ = 0;
};

/// When it is mirrored, the preference is the only copy.
class SafeString : public SafeMirror {
public:
    explicit SafeString(const std::string& n = "", std::string key = "", SyncMode syncMode = SyncMode::None);

    std::string Get() const { return SafeData::Get(key, value_, syncMode); }
    std::string Reset(const std::string& text);

private:
    std::string value_;
};

}  // namespace Zelkin
