// The base of the bindings: components that show a value of the current `DataContext` in a widget, from the moment
// they are enabled and through every change. One whose key has no value yet looks again at the end of each frame.
//
//     Zelkin.BindObjectToggle: {dataTypeKey: NO_ADS, go: btnNoAds, reversed: true}
#pragma once

#include "core/events/Relay.h"
#include "engine/object/Object.h"
#include "ui/kit/binding/DataContext.h"

namespace Zelkin {

class DataSetter : public Component {
public:
    /// Fired after each value has been applied.
    Relays::RelayLink<>& onChanged() { return onChanged_.link(); }
    /// A value has been applied.
    bool isDataInitialized() const { return isDataInitialized_; }
    /// Applies the present value again.
    void OnVisible();

    // A class that overrides these calls them too.
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { onChanged_.RemoveAll(); }

    static void Describe(auto& d) {
        d.Field("dataTypeKey", &DataSetter::dataTypeKey);
        d.Field("keepLiveOnDisabled", &DataSetter::keepLiveOnDisabled);
        d.Operation("OnVisible", &DataSetter::OnVisible);
    }

    std::string dataTypeKey;  // read when the component is created
    bool keepLiveOnDisabled = false;

protected:
    /// Once, after the first look for the provider.
    virtual void OnAwake() {}
    virtual void OnValueChanged(const Value& /*newValue*/, const Value& /*oldValue*/) {}

    void ReportUnconverted(const Value& value, const std::type_info& type, const std::exception& error) const;

    Relays::Relay<> onChanged_;

private:
    void LookUp();
    void Follow();
    void WaitDataContextReady();
    Routine DoWaitDataContextReady();

    std::string dataType_;
    DataContext::Provider data_;
    bool isDataInitialized_ = false;
    bool isAwaken_ = false;
    engine::RoutineHandle taskWaitDataContextReady_;
};

/// A binding that wants a T. A value that is none is converted; one that cannot be gives T's default and a warning.
template <class T>
class DataSetterOf : public DataSetter {
protected:
    virtual void OnValueChanged(T value) = 0;

    void OnValueChanged(const Value& newValue, const Value&) override {
        T value{};
        try {
            value = ReflectionUtil::GetValue<T>(newValue);
        } catch (const InvalidCastException& error) {
            ReportUnconverted(newValue, typeid(T), error);
        }
        OnValueChanged(std::move(value));
        onChanged_.Dispatch();
    }
};

}  // namespace Zelkin
