#include "flow/cloud/CloudExchange.h"

#include "engine/platform/services/CloudSave.h"
#include "flow/cloud/CloudCopy.h"

using engine::CloudSave;
using Zelkin::DataSnapshot;

namespace {

constexpr char Variable[] = "DATA";
constexpr double TimeLimit = 18;    // seconds of engine time
constexpr double SettleTime = 0.2;  // a load may be answered twice, and the later answer counts

}  // namespace

void CloudExchange::Save(OnComplete onComplete, OnConfirm onConfirm) {
    Begin(std::move(onComplete), std::move(onConfirm));
    Fetch(Purpose::save);
}

void CloudExchange::Load(OnComplete onComplete, OnConfirm onConfirm) {
    Begin(std::move(onComplete), std::move(onConfirm));
    Fetch(Purpose::load);
}

void CloudExchange::Overwrite(OnComplete onComplete, const DataSnapshot& snapshot) {
    Begin(std::move(onComplete), {});
    CloudSave& cloud = CloudSave::Get();
    cloud.onSaveComplete.Add({this, &CloudExchange::Complete});
    cloud.variables[Variable] = snapshot.ToString();
    cloud.Save();
}

void CloudExchange::Begin(OnComplete onComplete, OnConfirm onConfirm) {
    End();
    onComplete_ = std::move(onComplete);
    onConfirm_ = std::move(onConfirm);
    isTimeout_ = false;
    wait_ = engine::Routines::After(engine::Seconds(TimeLimit), {this, &CloudExchange::OnTimeoutCloudData});
}

void CloudExchange::Fetch(Purpose purpose) {
    purpose_ = purpose;
    CloudSave& cloud = CloudSave::Get();
    cloud.onNewValues.Add({this, &CloudExchange::OnNewValues});
    cloud.onLoadComplete.Add({this, &CloudExchange::OnLoadComplete});
    cloud.Load();
}

void CloudExchange::OnNewValues(const std::vector<std::string>&) {
    CloudSave::Get().onNewValues.Remove({this, &CloudExchange::OnNewValues});
    Settle(true);
}

void CloudExchange::OnLoadComplete(bool success) {
    CloudSave::Get().onLoadComplete.Remove({this, &CloudExchange::OnLoadComplete});
    Settle(success);
}

void CloudExchange::Settle(bool success) {
    wait_.Stop();
    wait_ = engine::Routines::After(engine::Seconds(SettleTime), {this, [this, success] { Decide(success); }});
}

void CloudExchange::Decide(bool success) {
    const std::string text = success ? CloudSave::Get().variables[Variable] : "";
    hasData_ = !text.empty();
    DataSnapshot local, cloud;
    const bool isUsable = cloud.Parse(text);
    if (!isUsable && purpose_ == Purpose::load) return Complete(false);

    if (!engine::Guarded([&] { local = CloudCopy::Capture(); })) return Complete(false);
    if (!isUsable) return Overwrite(onComplete_, local);

    const OnConfirm onConfirm = onConfirm_;
    End();
    onConfirm(local, cloud);
}

void CloudExchange::OnTimeoutCloudData() {
    Log::Error("[ZELKIN::GameData] OnTimeoutCloudData");
    isTimeout_ = true;
    Complete(false);
}

void CloudExchange::Complete(bool success) {
    const OnComplete onComplete = onComplete_;
    End();
    onComplete(success);
}

// Also stops listening, so that an answer which comes late cannot be taken for the next operation's.
void CloudExchange::End() {
    onComplete_ = {};
    onConfirm_ = {};
    wait_.Stop();
    CloudSave& cloud = CloudSave::Get();
    cloud.onNewValues.Remove({this, &CloudExchange::OnNewValues});
    cloud.onLoadComplete.Remove({this, &CloudExchange::OnLoadComplete});
    cloud.onSaveComplete.Remove({this, &CloudExchange::Complete});
}
