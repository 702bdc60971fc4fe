/*
 * Ties a component to the provider under its key and passes the values on to OnValueChanged.
 * Creation looks the provider up, enabling subscribes to it, and disabling undoes that unless
 * keepLiveOnDisabled is set. Without a provider, a routine takes over both the search and the
 * subscribing.
 */
#include "ui/kit/binding/DataSetter.h"

namespace Zelkin {

void DataSetter::OnVisible() {
    if (data_) OnValueChanged(data_->value(), {});
}

void DataSetter::OnCreated() {
    dataType_ = dataTypeKey;
    DataContext::context ? LookUp() : WaitDataContextReady();
}

void DataSetter::OnEnabled() {
    data_ ? Follow() : WaitDataContextReady();
}

void DataSetter::OnDisabled() {
    if (keepLiveOnDisabled) return;
    taskWaitDataContextReady_.Stop();
    if (data_) data_->Unsubscribe({this, &DataSetter::OnValueChanged});
}

void DataSetter::ReportUnconverted(const Value& value, const std::type_info& type, const std::exception& error) const {
    Log::Warn("[ZELKIN::DataSetter<T>] {0}:: Couldn't convert new value '{1}' to type '{2}', using default value: {3}",
              "OnValueChanged", value.AsText(), engine::ClassName(type), error.what());
}

void DataSetter::LookUp() {
    data_ = DataContext::context->GetData(dataType_);
    // OnAwake runs even if no provider was found, and later looks do not repeat it.
    if (!std::exchange(isAwaken_, true)) OnAwake();
}

void DataSetter::Follow() {
    data_->Subscribe({this, &DataSetter::OnValueChanged});
    isDataInitialized_ = true;
    OnVisible();
}

void DataSetter::WaitDataContextReady() {
    // Creation and enabling can both ask for the wait; one routine is enough, and it subscribes
    // once.
    if (!taskWaitDataContextReady_.isRunning()) taskWaitDataContextReady_ = StartRoutine(DoWaitDataContextReady());
}

Routine DataSetter::DoWaitDataContextReady() {
    do {
        co_await engine::EndOfFrame();
        if (DataContext::context) LookUp();
        // Checked after the look, so a provider found while disabled is kept, and the next
        // OnEnabled follows it at once.
        if (!isRunning() && !keepLiveOnDisabled) co_return;
    } while (!data_);
    Follow();
}

}  // namespace Zelkin
