/*
 * Reads a script whole before playing it: `Read` turns each step into a function that starts a
 * routine, so unknown verbs and bad numbers are refused before the first step runs. `Run` then
 * calls these functions in turn and awaits each routine before the next. Input steps post to
 * `Input` as a window does, and names of objects are looked up only when their step begins.
 * `Start` also has logged events gathered in `UnseenEvents`, from which `until` takes them.
 */
#include "engine/input/Script.h"

#include "engine/base/EventLog.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "engine/physics/Collider.h"
#include "engine/platform/App.h"
#include "engine/platform/Device.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/time/Routines.h"
#include "engine/ui/Touches.h"

#include <deque>
#include <fstream>

namespace engine {
namespace {

using enum InputEvent::Kind;

constexpr double Patience = 300;  // seconds that `until` waits
constexpr int FramesOfADrag = 15;
constexpr int LargestWindow = 8192;

struct UnseenEvents : std::deque<std::string> {};

void KeepEvent(const std::string& event) {
    PerSession<UnseenEvents>().push_back(event);
}

Routine Pause(float seconds) {
    co_await Seconds(seconds, Clock::real);
}

Routine AwaitEvent(std::string words) {
    auto& events = PerSession<UnseenEvents>();
    for (double end = Time::Now(Clock::real) + Patience; Time::Now(Clock::real) < end;) {
        while (!events.empty()) {
            // The added spaces make whole words match: "scene Title" fits "scene Title 2" but not
            // "scene Titles". An event taken out is gone for later steps whether it fits or not,
            // so it can end one wait at most.
            bool isIt = (events.front() + ' ').starts_with(words + ' ');
            events.pop_front();
            if (isIt) co_return;
        }
        co_await NextFrame();
    }
    throw std::runtime_error(fmt::format("no event '{}' in {} seconds", words, Patience));
}

// With one event a frame, a press and its release fall into different frames, and the game sees
// the key or pointer held in between. The events come by value because the routine goes on after
// the caller's own are gone.
Routine PostOneAFrame(std::vector<InputEvent> events) {
    for (const InputEvent& event : events) {
        Input::Post(event);
        co_await NextFrame();
    }
}

// Equal points give just down and up. Otherwise 15 even moves come between, the last of them at
// `to`: on the way from 200 to 700, the third is at 300.
std::vector<InputEvent> Stroke(Vec2 from, Vec2 to) {
    std::vector<InputEvent> events{{.kind = pointerDown, .position = from}};
    for (int frame = 1; from != to && frame <= FramesOfADrag; ++frame) {
        events.push_back({.kind = pointerMove, .position = Lerp(from, to, float(frame) / FramesOfADrag)});
    }
    events.push_back({.kind = pointerUp, .position = to});
    return events;
}

std::optional<Vec2> LocateInWorld(const std::string& name) {
    for (const Ref<Collider>& collider : Scene::FindComponents<Collider>()) {
        // The slashes let a name match only whole parts of a path: "Door" fits "House/Door" but
        // not "House/TrapDoor". A match out of view is passed over, as another of the same name
        // may be in view.
        if (!("/" + collider->object().path()).ends_with("/" + name)) continue;
        const Ref<Camera> camera = Camera::OfLayer(collider->object().layer);
        const Bounds bounds = collider->bounds();
        if (camera && camera->frustum().Touches(bounds)) return Vec2(camera->WorldToScreen(bounds.center));
    }
    return std::nullopt;
}

Vec2 PlaceOf(const std::string& name) {
    if (std::optional<Vec2> point = Touches::Locate(name)) return *point;
    if (std::optional<Vec2> point = LocateInWorld(name)) return *point;
    throw std::runtime_error(fmt::format("there is no '{}' on the screen", name));
}

// This is no coroutine itself: the place is looked up once, as the step begins, and serves for
// both down and up even if the object moves meanwhile.
Routine Tap(std::string name) {
    const Vec2 point = PlaceOf(name);
    return PostOneAFrame(Stroke(point, point));
}

Routine Hover(std::string name) {
    return PostOneAFrame({{.kind = pointerMove, .position = PlaceOf(name)}});
}

Routine TellDevice(std::string Device::*fact, std::string value) {
    Device::Get().*fact = value;
    co_return;
}

Routine ResizeWindow(glm::ivec2 size) {
    Display::Get().FitScreenInto(size);
    co_return;
}

Routine TakePicture(std::string path) {
    co_await EndOfFrame();
    std::ofstream file(path, std::ios::binary);
    // The flush comes before the check, which so notices a failed write as well as a file that did
    // not open.
    file << Display::Get().CaptureScreen().EncodePng() << std::flush;
    if (!file) throw std::runtime_error(fmt::format("cannot write '{}'", path));
}

Routine Quit() {
    App::Get().Quit();
    co_return;
}

Key ReadKey(const std::string& name) {
    if (std::optional<Key> key = ParseEnum<Key>(name)) return *key;
    throw FormatError(fmt::format("there is no key '{}'", name));
}

std::vector<float> ReadNumbers(const std::string& words, size_t count) {
    std::vector<float> numbers;
    for (const std::string& word : Split(words, " ")) {
        if (!word.empty()) numbers.push_back(Value(word).AsFloat());
    }
    if (numbers.size() != count) throw FormatError(fmt::format("{} numbers were expected", count));
    return numbers;
}

glm::ivec2 ReadWindowSize(const std::string& words) {
    const std::vector<float> size = ReadNumbers(words, 2);
    // The range is checked before the conversion to whole numbers, and NaN fails it too.
    if (std::ranges::all_of(size, [](float side) { return side >= 1 && side <= LargestWindow; })) {
        return {size[0], size[1]};
    }
    throw FormatError(fmt::format("a window's sides are from 1 to {}", LargestWindow));
}

std::vector<InputEvent> ReadInput(const std::string& verb, const std::string& rest) {
    if (verb == "key") return {{keyDown, ReadKey(rest)}, {keyUp, ReadKey(rest)}};
    if (verb == "down") return {{keyDown, ReadKey(rest)}};
    if (verb == "up") return {{keyUp, ReadKey(rest)}};
    if (verb == "type") return {{.kind = text, .text = rest}};
    if (verb == "compose") return {{.kind = composing, .text = rest}};
    if (verb == "wheel") return {{.kind = wheel, .wheel = ReadNumbers(rest, 1)[0]}};
    if (verb != "touch" && verb != "drag") throw FormatError(fmt::format("there is no step '{}'", verb));
    std::vector<float> at = ReadNumbers(rest, verb == "drag" ? 4 : 2);
    // With two numbers both points are the same, which makes a touch a stroke without moves.
    return Stroke({at[0], at[1]}, {at[at.size() - 2], at.back()});
}

std::function<Routine()> ReadStep(const std::string& verb, const std::string& rest) {
    if (verb == "wait") return std::bind_front(Pause, ReadNumbers(rest, 1)[0]);
    if (verb == "until") return std::bind_front(AwaitEvent, rest);
    if (verb == "tap") return std::bind_front(Tap, rest);
    if (verb == "hover") return std::bind_front(Hover, rest);
    if (verb == "language") return std::bind_front(TellDevice, &Device::language, rest);
    if (verb == "country") return std::bind_front(TellDevice, &Device::country, rest);
    if (verb == "window") return std::bind_front(ResizeWindow, ReadWindowSize(rest));
    if (verb == "picture") return std::bind_front(TakePicture, rest);
    if (verb == "quit") return Quit;
    return std::bind_front(PostOneAFrame, ReadInput(verb, rest));
}

}  // namespace

Script Script::Load(const std::string& path) {
    std::ifstream file(path);
    if (!file) throw FormatError(fmt::format("cannot read the script '{}'", path));
    return Read(file, path);
}

Script Script::Read(std::istream& text, const std::string& name) {
    Script script;
    std::string written;
    for (int number = 1; std::getline(text, written); ++number) {
        std::string_view line = Trim(written);
        if (line.empty() || line.starts_with('#')) continue;
        // In a line without a space, `find` gives `npos`: the whole line is the verb and the rest
        // is empty.
        std::string verb(line.substr(0, line.find(' '))), place = fmt::format("{}:{}", name, number);
        try {
            script.steps_.push_back({place, ReadStep(verb, std::string(Trim(line.substr(verb.size()))))});
        } catch (const FormatError& error) {
            throw FormatError(fmt::format("{}: {}", place, error.what()));
        }
        script.takesPictures_ |= verb == "picture";
    }
    return script;
}

RoutineHandle Script::Start() const {
    // This precedes the first step, so that `until` can find whatever is logged from then on.
    EventLog::Get().onEvent.Add(&KeepEvent);
    return Routines::Start(Run(steps_));
}

// The steps are a copy that lives in the routine, so the `Script` may go away meanwhile and the
// reference to a step holds across its wait.
Routine Script::Run(std::vector<Step> steps) {
    for (const Step& step : steps) {
        try {
            // The call itself can throw before there is a routine to await, as when `PlaceOf`
            // finds nothing for `Tap`, so it too belongs inside the `try`.
            co_await step.run();
        } catch (const std::exception& error) {
            Log::Error("{}: {}", step.place, error.what());
            App::Get().Quit(1);
            co_return;
        }
    }
}

}  // namespace engine
