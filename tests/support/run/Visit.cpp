#include "support/run/Visit.h"

#include "Boot.h"
#include "constants/Constants.h"
#include "engine/base/EventLog.h"
#include "engine/input/Script.h"
#include "engine/platform/App.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touches.h"
#include "server/rules/RewardNote.h"
#include "services/ads/AdControl.h"
#include "services/cards/ServiceCard.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

#include <sstream>

namespace {

constexpr double StepOfAVisit = 1.0 / 30;

}  // namespace

Visit::Visit(const Account& account, StopAt stop) {
    std::filesystem::remove_all(ScratchFolder() / "data");
    PrepareDevice(std::make_unique<engine::VirtualTime>(StepOfAVisit));
    OpenTitle();
    Shortcut::Establish(account);
    if (stop == StopAt::lobby) EnterLobby();
}

Visit::Visit(FirstTime) {
    PrepareDevice(std::make_unique<engine::VirtualTime>(StepOfAVisit));
    Launch();
    Until("opened agreement");
}

void Visit::Restart(double hoursLater, StopAt stop) {
    auto time = std::make_unique<engine::VirtualTime>(StepOfAVisit);
    time->utc = time_->utc + hoursLater * 3600;
    RestartSession();
    PrepareDevice(std::move(time));
    OpenTitle();
    if (stop == StopAt::lobby) EnterLobby();
}

void Visit::PrepareDevice(std::unique_ptr<engine::VirtualTime> time) {
    time_ = time.get();
    engine::Time::Use(std::move(time));
    engine::Files::Use(std::make_unique<engine::DiskFolder>(ScratchFolder() / "data"));
    events_.clear();
    engine::EventLog::Get().onEvent.Add({this, [this](const std::string& event) { events_.push_back(event); }});
}

void Visit::OpenTitle() {
    Launch("Title");
    Zelkin::AdControl::Init(Constants::AD_OPTIONS(), false, true, false, {});  // as the splash would
    Until("opened login");
}

void Visit::EnterLobby() {
    Tap("btnStart");
    Shortcut::AwaitLobby();
    events_.clear();
}

void Visit::GoHome() {
    Tap("BtnHome");
    Until("part Home");
    RunSeconds(1);
}

void Visit::Take(const std::string& step) {
    std::istringstream text(step);
    const engine::RoutineHandle script = engine::Script::Read(text, "step").Start();
    while (script.isRunning()) RunFrames();
    if (engine::App::Get().exitCode != 0) {
        throw std::runtime_error(fmt::format("'{}' has failed: {}", step, testing::PrintToString(Complaints())));
    }
}

void Visit::Tap(const std::string& name) {
    AwaitInput();
    Take("tap " + name);
}

bool Visit::TapIfThere(const std::string& button) {
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    const auto place = engine::Touches::Locate(button);
    const Ref<engine::TouchArea> area = place ? engine::Touches::AreaAt(*place) : nullptr;
    if (!top || !area || !("/" + area->object().path()).ends_with("/" + button)) return false;
    return Take("tap " + button), true;
}

void Visit::Escape() {
    AwaitInput();
    Take("key escape");
}

void Visit::AwaitInput() {
    if (!WaitFor(std::not_fn(IsInputHeld))) throw std::runtime_error("a block screen or an overlay stays up");
}

void Visit::Until(const std::string& event, double seconds) {
    if (WaitFor([&] { return Heard(event); }, seconds)) return;
    throw std::runtime_error(fmt::format("no '{}' in {}; the log has {}", event, testing::PrintToString(events_),
                                         testing::PrintToString(Complaints())));
}

bool Visit::WaitFor(const std::function<bool()>& condition, double seconds) {
    for (const double end = engine::Time::Now(engine::Clock::real) + seconds; !condition(); RunFrames()) {
        if (engine::Time::Now(engine::Clock::real) >= end) return false;
    }
    return true;
}

bool Visit::Heard(const std::string& event) {
    const auto found = std::ranges::find(events_, event);
    if (found == events_.end()) return false;
    events_.erase(events_.begin(), found + 1);
    return true;
}

bool Visit::IsInputHeld() {
    return !ServiceCard::IsUp() && (PopupControl::IsBlockOpened() || PopupControl::IsLoading());
}

bool Visit::ComesToRest() {
    return WaitFor(
        [] {
            return PopupControl::Empty() && !PopupControl::GetTopErrorPopup() && !ServiceCard::IsUp() && !IsInputHeld();
        },
        8);
}

std::string Visit::TextOf(const std::string& label) {
    for (const Ref<engine::Label>& each : engine::Scene::FindComponents<engine::Label>()) {
        if (("/" + each->object().path()).ends_with("/" + label)) return each->text();
    }
    throw std::runtime_error(fmt::format("there is no label '{}'", label));
}

std::vector<std::string> Visit::Complaints() {
    std::vector<std::string> lines = TakeComplaints();
    std::erase_if(lines, IsRewardNote);
    return lines;
}
