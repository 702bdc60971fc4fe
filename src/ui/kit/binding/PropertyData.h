// A value that tells its followers when it changes.
#pragma once

#include "Common.h"
#include "core/values/ReflectionUtil.h"

namespace Zelkin {

class IDataProvider {
public:
    using ValueChangedDelegate = Delegate<void(const Value& newValue, const Value& oldValue)>;

    virtual ~IDataProvider() = default;

    virtual void Subscribe(ValueChangedDelegate handler) = 0;
    virtual void Unsubscribe(const ValueChangedDelegate& handler) = 0;
    virtual const Value& value() const = 0;
    virtual void SetValue(Value value) = 0;
};

class PropertyData : public IDataProvider {
public:
    explicit PropertyData(Value value = {}) : value_(std::move(value)) {}

    void Subscribe(ValueChangedDelegate handler) override { onValueChanged_.Add(std::move(handler)); }
    void Unsubscribe(const ValueChangedDelegate& handler) override { onValueChanged_.Remove(handler); }
    const Value& value() const override { return value_; }
    /// The followers hear inside this call, unless the value is the one that stands.
    void SetValue(Value value) override {
        if (value == value_) return;
        onValueChanged_.Notify(value, std::exchange(value_, value));
    }

private:
    Listeners<const Value&, const Value&> onValueChanged_;
    Value value_;
};

template <class T>
class PropertyDataOf : public PropertyData {
public:
    PropertyDataOf() = default;
    explicit PropertyDataOf(T value) : PropertyData(std::move(value)) {}

    /// T's default while there is no value.
    T typedValue() const { return ReflectionUtil::GetValue<T>(value()); }
    void SetTypedValue(T value) { SetValue(std::move(value)); }
};

}  // namespace Zelkin
