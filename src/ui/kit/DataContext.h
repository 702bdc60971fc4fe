// Values under text keys, which widgets can bind to and follow.
#pragma once

#include "Common.h"

#include <map>
#include <memory>
#include <string>

namespace Zelkin {

class PropertyData {
public:
    explicit PropertyData(Value value = {}) : value_(std::move(value)) {}

    const Value& value() const { return value_; }
    void SetValue(Value value) {
        if (value == value_) return;
        onValueChanged.Notify(value, std::exchange(value_, value));
    }

    Listeners<const Value&, const Value&> onValueChanged;  // the new value, then the old one

private:
    Value value_;
};

class DataContext {
public:
    using Provider = std::shared_ptr<PropertyData>;

    virtual ~DataContext() = default;
    /// Whoever makes a context calls this next.
    virtual void Init() {}

    /// With `updateValueIfExists` a provider that is there stays and takes the value, so that its followers hear.
    void AddData(const std::string& key, Provider provider, bool updateValueIfExists) {
        if (updateValueIfExists && data_.contains(key)) return SetData(key, provider->value());
        data_[key] = std::move(provider);
    }
    Provider GetData(const std::string& key) const { return data_.contains(key) ? data_.at(key) : nullptr; }
    /// Nothing for an unknown key.
    void SetData(const std::string& key, Value value) {
        if (Provider provider = GetData(key)) provider->SetValue(std::move(value));
    }

private:
    std::map<std::string, Provider> data_;
};

}  // namespace Zelkin
