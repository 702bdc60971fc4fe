#include "services/debug/DebugControl.h"

#include "core/BuildSettings.h"
#include "core/time/TimeUtil.h"
#include "engine/object/Object.h"
#include "engine/platform/Device.h"
#include "engine/platform/system/Build.h"
#include "enginekit/device/DeviceUtil.h"
#include "storage/transfer/RequestUtil.h"
#include "ui/kit/navigation/UINavigationController.h"

namespace Zelkin {
namespace {

void AddProgramAndDevice(engine::WebForm& form) {
    const engine::Device& device = engine::Device::Get();
    form.AddField("vantor_ver", engine::Build::EngineVersion);
    form.AddField("vantor_build_guid", engine::Build::Id());
    form.AddField("platform", engine::EnumName(device.platform));
    form.AddField("identifier", device.program.packageName);
    form.AddField("installer_name", device.program.installer);
    form.AddField("product_name", device.program.label);
    form.AddField("version", device.program.version);
    form.AddField("install_mode", device.program.installMode);
    form.AddField("sandbox_type", device.program.sandbox);
    form.AddField("app_id", DeviceUtil::GetApplicationID());
    form.AddField("app_name", DeviceUtil::GetApplicationName());
    form.AddField("app_ver", DeviceUtil::GetApplicationVersion());
    form.AddField("country", DeviceUtil::GetCountryCode());
    form.AddField("sys_language", device.language);
    form.AddField("usr_language", DeviceUtil::GetLanguageCode());
    form.AddField("currency", DeviceUtil::GetCurrencyCode());
    form.AddField("timezone", DeviceUtil::GetTimeZoneId());
}

void AddHistories(engine::WebForm& form) {
    if (!UINavigationController::instance) return;
    form.AddField("history_ui_nav", UINavigationController::GetNavigationHistoryLog());
    form.AddField("history_ui_scene", UINavigationController::GetSceneHistoryLog());
    form.AddField("history_ui_panel", UINavigationController::GetPanelHistoryLog());
}

}  // namespace

DebugControl::DebugControl() : url(BuildSettings::Get().reportHost + "/_upload.php") {}

void DebugControl::Log(const std::string& data) {
    LogAndSend(engine::Log::Level::info, "L", data);
}

void DebugControl::LogWarning(const std::string& data) {
    LogAndSend(engine::Log::Level::warning, "W", data);
}

void DebugControl::LogError(const std::string& data) {
    LogAndSend(engine::Log::Level::error, "E", data);
}

void DebugControl::Log(const std::string& type, const std::string& data) {
    engine::WebForm form;
    form.AddField("_SL_", 1);
    AddSender(form);
    form.AddField("time", TimeUtil::GetTimeStamp());
    form.AddField("data", type + ": " + data);
    _Report(std::move(form), {});
}

void DebugControl::Report(const std::string& data, bool withScreen, OnReported callback) {
    engine::WebForm form;
    AddSender(form);
    AddProgramAndDevice(form);
    form.AddField("time", TimeUtil::GetTimeStamp());
    AddHistories(form);
    form.AddField("data", data);
    if (!withScreen || !captureTool || !captureTool->isEnabled()) return _Report(std::move(form), callback);

    const auto attach = [this, form, callback, tool = captureTool](const ScreenShotMaker::Shot& shot) mutable {
        form.AddFile("screen", shot->image().EncodePng(), fmt::format("screen_{}.png", TimeUtil::GetTimeStamp()));
        tool->Clear();
        _Report(std::move(form), callback);
    };
    captureTool->TakeScreenShot({this, attach});
}

void DebugControl::_Report(engine::WebForm form, OnReported callback) {
    const auto onEnd = [callback](const engine::Async<std::string>& answer) {
        if (!answer.error()) return callback(!answer.result().empty());
        try {
            std::rethrow_exception(answer.error());
        } catch (const std::exception& error) {
            engine::Log::Info("{}", error.what());
        }
    };
    RequestUtil::ByteAsync(url, engine::CancellationToken(object()), std::move(form)).Then(onEnd);
}

void DebugControl::LogAndSend(engine::Log::Level level, const char* type, const std::string& data) {
    engine::Log::Write(level, data);
    if (instance) instance->Log(type, data);
}

void DebugControl::AddSender(engine::WebForm& form) const {
    form.AddField("game_id", gameId);
    form.AddField("uid", DeviceUtil::GetUniqueIdentifier());
    form.AddField("aid", DeviceUtil::GetAdvertisingIdentifier());
}

}  // namespace Zelkin
