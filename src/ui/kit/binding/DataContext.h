// Values under text keys, which widgets can bind to and follow (ui/kit/binding/DataSetter.h).
#pragma once

#include "engine/base/Session.h"
#include "ui/kit/binding/PropertyData.h"

#include <map>
#include <memory>
#include <string>

namespace Zelkin {

class DataContext {
public:
    using Provider = std::shared_ptr<IDataProvider>;
    using ValueChangedDelegate = IDataProvider::ValueChangedDelegate;

    /// Where bindings look for their keys.
    static inline DataContext* context = nullptr;

    virtual ~DataContext() {
        if (context == this) context = nullptr;
    }
    /// Whoever makes a context calls this next.
    virtual void Init() {}

    /// With `updateValueIfExists` a provider that is there stays and takes the value, so that its followers hear.
    virtual void AddData(const std::string& key, Provider provider, bool updateValueIfExists) {
        if (updateValueIfExists && data_.contains(key)) return SetData(key, provider->value());
        data_[key] = std::move(provider);
    }
    virtual Provider GetData(const std::string& key) const { return data_.contains(key) ? data_.at(key) : nullptr; }
    /// Nothing for an unknown key.
    virtual void SetData(const std::string& key, Value value) {
        if (Provider provider = GetData(key)) provider->SetValue(std::move(value));
    }

private:
    std::map<std::string, Provider> data_;
};

/// A context with one instance, which becomes the current one when it is first used. A class that hides its
/// constructor says `friend DataContextOf;`.
template <class T>
class DataContextOf : public DataContext {
public:
    static T& instance() {
        struct Held : std::unique_ptr<T> {};
        Held& held = engine::PerSession<Held>();
        if (!held) {
            held.reset(new T());
            context = held.get();
            context->Init();
        }
        return *held;
    }
};

}  // namespace Zelkin
