/*
 * Brings the game into a known state and carries out steps in it. Start sets up the device,
 * launches the game and gives the played account its progress. Take then runs the steps in order:
 * open and do act on the game directly, and the rest goes through the input script, whose frames
 * are run here. A failure travels as an exception, to which the version of Take for a whole list
 * adds the step.
 */
#include "Player.h"

#include "Boot.h"
#include "Opener.h"
#include "driver/shortcut/Account.h"
#include "engine/Frame.h"
#include "engine/base/Text.h"
#include "engine/input/Script.h"
#include "engine/math/Random.h"
#include "engine/object/Scene.h"
#include "engine/platform/App.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "storage/sql/SQLiteManager.h"
#include "ui/PopupControl.h"

#include <sstream>

namespace Player {
namespace {

// Half way through the adventure, with a full purse and a full garage.
void PlayForWeeks() {
    SQLiteManager::instance().Connect("zelkin");
    GSApiLocal& server = GSApi::local();
    server.Test_UnlockStages(95);
    Shortcut::UnlockAllUnits();
    server.Test_IncrItem();
    for (int week = 0; week < 20; ++week) server.Test_IncrMoney();
}

// The words "open Shop 3" give "open" and "Shop 3". A single word gives itself and an empty rest,
// since substr cuts npos down to the length.
std::pair<std::string, std::string> FirstWordAndRest(const std::string& words) {
    const std::string first = words.substr(0, words.find(' '));
    return {first, std::string(engine::Trim(std::string_view(words).substr(first.size())))};
}

void Open(const std::string& what) {
    const std::optional<TYPE_POPUP> type = engine::ParseEnum<TYPE_POPUP>(what);
    if (!(type ? PopupControl::OpenPopup(*type) : PopupControl::CreatePopup(TYPE_POPUP::none, what, true))) {
        throw std::runtime_error("there is no such panel");
    }
}

void Do(const std::string& words) {
    const auto [name, rest] = FirstWordAndRest(words);
    if (!Opener::All().contains(name)) throw std::runtime_error("there is no such opener");
    Opener::All().at(name)(rest);
}

}  // namespace

void Start(const std::string& account, const std::string& language, const Entry::Steps& firstSteps) {
    engine::Random::Global() = engine::Random(1);
    Take("language " + language);
    for (const engine::Node& step : firstSteps.lines) {
        // The country has to be set before the launch, so these steps are taken early; Tour::Visit
        // takes them again with the others.
        if (step.text.starts_with("country ")) Take(step.text);
    }
    Launch();
    if (account == "played") PlayForWeeks();
    engine::Scene::CarryOutChange();
}

void Take(const Entry::Steps& steps) {
    for (const engine::Node& step : steps.lines) {
        try {
            Take(step.AsText());
        } catch (const std::exception& error) {
            step.Fail(fmt::format("'{}': {}", step.text, error.what()));
        }
    }
}

void Take(const std::string& step) {
    const auto [verb, rest] = FirstWordAndRest(step);
    if (verb == "open") return Open(rest);
    if (verb == "do") return Do(rest);

    std::istringstream text(step);
    // The script moves on with the frames, so they are run until it ends; a step that failed is
    // then known by the app's exit code.
    const engine::RoutineHandle script = engine::Script::Read(text, "step").Start();
    while (script.isRunning()) engine::RunFrame();
    if (engine::App::Get().exitCode != 0) throw std::runtime_error("the step failed");
}

bool AreDirect(const Entry::Steps& steps) {
    return std::ranges::any_of(steps.lines, [](const engine::Node& step) {
        return step.text.starts_with("open ") || step.text.starts_with("do ");
    });
}

bool WaitFor(double seconds, const std::function<bool()>& condition) {
    // The condition is tested before the time: one that holds at once costs no frame, and one that
    // comes true in the last frame still counts.
    for (const double end = engine::Time::Now(engine::Clock::real) + seconds; !condition(); engine::RunFrame()) {
        if (engine::Time::Now(engine::Clock::real) >= end) return false;
    }
    return true;
}

}  // namespace Player
