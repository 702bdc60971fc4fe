/*
 * Walks the tree of entries and examines each wanted panel. Visit takes an entry's steps, waits
 * for its panel, has it examined and then goes on to the entries that start from it. Visits, trial
 * clicks and attempts to close each run in a Branch, so that the next one begins with the game as
 * it stood before. The log is emptied into the report before the walk goes deeper, or its lines
 * would be told again under another entry's name.
 */
#include "Tour.h"

#include "Branch.h"
#include "Inspection.h"
#include "Player.h"
#include "engine/Frame.h"
#include "engine/object/Scene.h"
#include "engine/platform/App.h"
#include "engine/platform/Window.h"
#include "engine/render/Display.h"
#include "engine/ui/UiRoot.h"
#include "ui/PopupControl.h"

#include <fstream>

namespace {

// Seconds.
constexpr double TimeToOpen = 20, TimeToClose = 4, TimeToLeaveByItself = 40;

// Several objects may share the name; the one with the highest id wins. The lambda gives false
// even on a match, so that later ones are still seen.
Ref<Object> FindNewest(const std::string& name) {
    Ref<Object> newest;
    for (const Ref<engine::UiRoot>& root : engine::Scene::FindComponents<engine::UiRoot>()) {
        root->object().Search(engine::Among::active, [&](Object& each) {
            if (each.name == name && each.id() > newest.id()) newest = &each;
            return false;
        });
    }
    return newest;
}

// Overlays, error panels and the coach's lessons have no opening of their own, but their tweens play all the same.
bool HasOpened(const Ref<Object>& panel) {
    if (!panel) return false;
    const Ref<BasePanel> base = panel->Get<BasePanel>();
    if (base && base->popupInfo) return base->isTweenCompleted();

    std::vector<Ref<Object>> top = panel->children();
    const auto isContent = [](const Ref<Object>& each) {
        return each->activeSelf() && each->name != "SprBackdropGray";
    };
    // A panel whose only active child is the gray backdrop has no content yet, and so has not
    // opened.
    if (std::ranges::none_of(top, isContent)) return false;
    top.push_back(panel);
    return std::ranges::none_of(top, [](const Ref<Object>& each) {
        return std::ranges::any_of(each->GetAll<engine::Tweener>(), &Component::isRunning);
    });
}

Ref<Object> AwaitOpening(const std::string& name) {
    // The result can be ignored: if nothing has come, the second wait goes on looking and throws
    // in the end. A panel that never comes thus costs about 40 seconds.
    Player::WaitFor(TimeToOpen, [&] { return bool(FindNewest(name)); });
    for (int frame = 0; frame < 3; ++frame)
        engine::RunFrame();  // until then a panel without a type looks like an overlay
    if (!Player::WaitFor(TimeToOpen, [&] { return HasOpened(FindNewest(name)); })) {
        throw std::runtime_error(name + " does not open");
    }
    engine::RunFrame();  // what the end of the opening has made takes its place
    return FindNewest(name);
}

}  // namespace

void Tour::Run() {
    report.WatchLog();
    Inspection::Prepare();
    report.AddLog();
    VisitAllFrom("");
}

// An entry that is not wanted is still visited if a wanted one lies further down its branch.
bool Tour::LeadsToWanted(const Entry& entry) const {
    return entry.isAmong(wanted) || std::ranges::any_of(entries, [&](const Entry& next) {
               return next.from == entry.name && LeadsToWanted(next);
           });
}

void Tour::VisitAllFrom(const std::string& name) {
    for (const Entry& entry : entries) {
        if (entry.from != name || !entry.unbuilt.empty() || !entry.isFor(account) || !LeadsToWanted(entry)) continue;
        report.subject = fmt::format("{} ({}, {})", entry.name, account, language);
        // The subject is set before this, so that the branch reports under it. The comma gives the
        // branch its result, true.
        Branch(report, [&] { return Visit(entry), true; }).Join();
    }
}

void Tour::Visit(const Entry& entry) {
    if (entry.from.empty()) Player::Start(account, language, entry.steps);
    Player::Take(entry.steps);
    if (!entry.templatePath().empty()) {
        const Ref<Object> panel = AwaitOpening(entry.objectName());
        // A stop on the way has to open too, or the visit ends here, but it is not examined.
        if (entry.isAmong(wanted)) Examine(entry, panel);
    }
    report.AddLog();
    VisitAllFrom(entry.name);
}

void Tour::Examine(const Entry& entry, Ref<Object> panel) {
    Inspection(*panel, report).Run();
    report.AddLog();
    if (pictures) Branch(report, [&] { return TakePicture(entry), report.AddLog(), true; }).Join();
    // So many clicks leave the game in disorder; in a branch of their own they leave the panel
    // untouched for CheckClosing.
    Branch(report, [&] { return CheckCalls(*panel), true; }).Join();
    if (entry.stays.empty()) CheckClosing(entry, panel);
}

void Tour::TakePicture(const Entry& entry) const {
    engine::Window::OpenOffScreen();
    std::ofstream(*pictures / fmt::format("{}.{}.{}.png", entry.name, account, language), std::ios::binary)
        << engine::Display::Get().CaptureScreen().EncodePng();
}

// Only a click shows whether anybody has the operation that a template names. What else comes of so many clicks at once
// means nothing.
void Tour::CheckCalls(Object& panel) {
    for (const Ref<engine::Button>& button : Inspection(panel, report).buttons()) {
        // An earlier click may have destroyed this button, hence the test.
        if (button) button->onClick.Notify();
    }
    for (const std::string& line : report.TakeLog()) {
        if (line.ends_with("nobody has that operation")) report.Add(line);
    }
}

void Tour::CheckClosing(const Entry& entry, Ref<Object> panel) {
    if (!entry.leave.lines.empty()) {
        if (!Closes(panel, TimeToClose, [&] { Player::Take(entry.leave); }))
            report.Add("its `leave` does not close it");
        return;
    }
    if (Closes(panel, TimeToClose, [] { Player::Take("key escape"); })) return;
    // Each tap is tried on the panel as it stood before, so a button that opens something else
    // does not spoil the next attempt.
    for (const Ref<engine::Button>& button : Inspection(*panel, report).buttons()) {
        if (Closes(panel, TimeToClose, [&] { Player::Take("tap " + button->object().path()); })) return;
    }
    // The empty deed only waits, for a panel that goes away by itself. It comes last because it
    // takes the longest.
    if (!Closes(panel, TimeToLeaveByItself, [] {})) report.Add("neither a button, Escape nor time closes it");
}

bool Tour::Closes(Ref<Object> panel, double seconds, const std::function<void()>& deed) {
    const auto attempt = [&] {
        deed();
        const engine::App& app = engine::App::Get();
        // A panel that is gone or inactive counts as closed, and so does a game that is quitting.
        // A failed attempt returns before AddLog, so what it logged is not reported.
        if (!Player::WaitFor(seconds, [&] { return !panel || !panel->activeSelf() || app.isQuitting; })) return false;
        if (!app.isQuitting && !Player::WaitFor(TimeToClose, std::not_fn(PopupControl::IsBlockOpened))) {
            report.Add("leaves a block screen up");
        }
        report.AddLog();
        return true;
    };
    return Branch(report, attempt).Join();
}
