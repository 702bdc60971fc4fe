#include "Monkey.h"

#include "engine/base/EventLog.h"
#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/platform/App.h"
#include "engine/platform/services/Ads.h"
#include "engine/platform/services/CloudSave.h"
#include "engine/platform/services/GameServices.h"
#include "engine/platform/services/Store.h"
#include "engine/render/Camera.h"
#include "engine/ui/Touches.h"
#include "engine/ui/UiRoot.h"
#include "lobby/scene/SceneLobby.h"
#include "services/cards/ServiceCard.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

#include <iostream>
#include <set>

namespace {

bool IsOnTop(TYPE_POPUP type) {
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    return top && top->popupType == type;
}

bool IsAskedToEndItAll() {
    return IsOnTop(TYPE_POPUP::exitApp) || IsOnTop(TYPE_POPUP::unregist);
}

bool IsLobbyBare() {
    return engine::Scene::FindComponent<SceneLobby>() && PopupControl::Empty() && !PopupControl::GetTopErrorPopup() &&
           !ServiceCard::IsUp() && !Visit::IsInputHeld();
}

void CheckThatNoPanelIsOpenTwice() {
    const Ref<Object> root = PopupControl::FindRootUI();
    if (!root || Visit::IsInputHeld()) return;
    std::set<TYPE_POPUP> open;
    for (const auto& panel : root->GetAllBelow<BasePanel>(engine::Among::all)) {
        if (!panel->popupInfo || panel->isClosing() || open.insert(panel->popupType).second) continue;
        throw std::runtime_error(panel->eventName() + " is open twice");
    }
}

}  // namespace

Monkey::Monkey(const Account& account, unsigned seed) : Visit(account), dice_(seed) {
    engine::Random::Global() = engine::Random(seed);
    KeepDiary();
}

void Monkey::Play(int moves) {
    diary_.clear();
    ChangePace();
    for (int move = 0; move < moves; ++move) {
        Move();
        RunFrames(Below(2) ? Below(4) : Below(25));
        // Now and then it waits, or it would spend its life tapping on block screens.
        if (Below(4) > 0) WaitFor(std::not_fn(IsInputHeld), 2);
        StayInTheLobby();
    }
}

void Monkey::CalmDown() {
    Note("calms down");
    for (int tries = 0; tries < 60; ++tries) {
        if (!WaitFor(std::not_fn(IsInputHeld))) throw std::runtime_error("a block screen or an overlay stays up");
        StayInTheLobby();
        if (IsLobbyBare() && !WaitFor(std::not_fn(IsLobbyBare), 2)) return;
        tries % 3 < 2 ? Press("escape") : Touch(Choose(Buttons()));
        RunSeconds(0.5);
    }
    throw std::runtime_error("there is no way back to the lobby");
}

void Monkey::Move() {
    const int kind = Below(100);
    if (kind < (IsLobbyBare() ? 1 : 8) || IsAskedToEndItAll()) return Press("escape");
    if (kind < 10) return IsLobbyBare() ? Touch(Choose(Things())) : LookAway();
    if (kind < 13) return Press("space");
    if (kind < 45) return Touch(Choose(Buttons()));
    if (kind < 57) return Touch(Choose(Things()));
    if (kind < 62) return Touch(Anywhere());
    if (kind < 66) return PressAtOnce(Choose(Buttons()), Below(3) ? engine::Key::escape : engine::Key::space);
    if (kind < 70) return Hold(Choose(Below(2) ? Buttons() : Things()));
    if (kind < 94) return Hurry();
    const Vec2 from = Anywhere().point, to = Anywhere().point;
    Do(fmt::format("drag {:.0f} {:.0f} {:.0f} {:.0f}", from.x, from.y, to.x, to.y));
}

// A second press, before the screen has answered the first.
void Monkey::Hurry() {
    const std::vector<Target> buttons = Buttons();
    const Target first = Choose(Below(3) ? buttons : Things());
    Touch(first);
    RunFrames(Below(2) ? 0 : Below(12));
    Below(4) ? Touch(Below(2) ? first : Choose(buttons)) : Press("escape");
}

void Monkey::LookAway() {
    Note("looks away");
    engine::App::Get().onBackground.Notify(true);
    RunFrames(Below(5));
    engine::App::Get().onBackground.Notify(false);
}

// Of the device, and of the services behind it.
void Monkey::ChangePace() {
    SetStep(1.0 / (15 << Below(3)));
    for (engine::Responder* service :
         {&engine::Store::Get().buying, &engine::AdNetwork::Get().loading, &engine::CloudSave::Get().loading,
          &engine::CloudSave::Get().saving, &engine::GameServices::Get().signingIn}) {
        service->delay = Below(3);
    }
}

void Monkey::Touch(const Target& target) {
    if (IsAskedToEndItAll()) return Press("escape");
    Do(fmt::format("touch {:.0f} {:.0f}", target.point.x, target.point.y), target.path);
}

void Monkey::PressAtOnce(const Target& target, engine::Key key) {
    using enum engine::InputEvent::Kind;
    Note(fmt::format("{} in one frame with {}", engine::EnumName(key), target.path));
    for (const auto kind : {pointerDown, pointerUp}) engine::Input::Post({.kind = kind, .position = target.point});
    for (const auto kind : {keyDown, keyUp}) engine::Input::Post({kind, key});
    RunFrames();
}

// The finger stays down while a key changes the screen under it.
void Monkey::Hold(const Target& target) {
    using enum engine::InputEvent::Kind;
    Note("holds " + target.path);
    engine::Input::Post({.kind = pointerDown, .position = target.point});
    RunFrames(Below(10));
    Press(Below(3) ? "escape" : "space");
    RunFrames(Below(20));
    engine::Input::Post({.kind = pointerUp, .position = target.point});
    RunFrames();
}

void Monkey::Press(const std::string& key) {
    Do("key " + (IsAskedToEndItAll() ? "escape" : key));
}

void Monkey::Do(const std::string& step, const std::string& remark) {
    Note(step + "  " + remark);
    Take(step);
}

// A stage that it has started is given up by ending the program.
void Monkey::StayInTheLobby() {
    if (const auto lines = Complaints(); !lines.empty()) throw std::runtime_error(testing::PrintToString(lines));
    CheckThatNoPanelIsOpenTwice();
    const auto scene = engine::Scene::FindComponent<BaseScene>();
    if (!scene || scene->sceneType < TYPE_SCENE::GameAdventure) return;
    Restart(Below(3) * 13);
    KeepDiary();
}

std::vector<Monkey::Target> Monkey::Buttons() {
    std::vector<Target> targets;
    for (const auto& area : engine::Scene::FindComponents<engine::TouchArea>()) {
        const auto root = area->object().GetAbove<engine::UiRoot>();
        if (!root || !area->localRect()) continue;
        const Vec2 point = root->WorldToScreen(Vec3(area->worldCenter(), 0));
        if (engine::Touches::AreaAt(point) == area) targets.push_back({area->object().path(), point});
    }
    return targets;
}

std::vector<Monkey::Target> Monkey::Things() {
    if (!IsLobbyBare()) return Buttons();
    std::vector<Target> targets;
    for (const auto& collider : engine::Scene::FindComponents<engine::Collider>()) {
        const auto camera = engine::Camera::OfLayer(collider->object().layer);
        if (!camera || !camera->frustum().Touches(collider->bounds())) continue;
        targets.push_back({collider->object().path(), Vec2(camera->WorldToScreen(collider->bounds().center))});
    }
    return targets;
}

Monkey::Target Monkey::Choose(const std::vector<Target>& targets) {
    if (targets.empty()) return Anywhere();
    const auto any = [&] { return targets[Below(targets.size())]; };
    const Target chosen = std::ranges::min({any(), any(), any()}, {}, [this](auto& each) { return tries_[each.path]; });
    ++tries_[chosen.path];
    return chosen;
}

Monkey::Target Monkey::Anywhere() {
    const glm::ivec2 screen = engine::App::Get().screenSize;
    return {"", Vec2{Below(screen.x), Below(screen.y)}};
}

void Monkey::Note(const std::string& line) {
    const std::string entry = fmt::format("{:7.2f} {}\n", engine::Time::Now(engine::Clock::real), line);
    diary_ += entry;
    if (std::getenv("MONKEY_TALKS")) std::cerr << entry;
}

void Monkey::KeepDiary() {
    engine::EventLog::Get().onEvent.Add({this, [this](const std::string& event) { Note("    " + event); }});
}
