// The largest panel there is, opened from the real lobby. Nothing is drawn.
#include "Bench.h"
#include "Boot.h"
#include "driver/shortcut/Account.h"
#include "engine/Frame.h"
#include "panels/collection/inven/PanelInvenBase.h"
#include "panels/system/PanelLogin.h"
#include "ui/PopupControl.h"

#include <algorithm>

namespace {

void EnterLobbyWithAllUnits() {
    Launch("Title");
    // Looks at the top popup anew on each call, since that changes while frames run.
    const auto login = [] { return PopupControl::GetTopPopup().As<PanelLogin>(); };
    while (!login() || PopupControl::IsBlockOpened()) engine::RunFrame();
    Shortcut::Establish({.hasAllUnits = true});
    login()->object().FindBelow("btnStart")->Get<engine::Button>()->OnClick();
    Shortcut::AwaitLobby();
}

// From the tap until the page has come to rest.
double SecondsToOpenPets() {
    // Declared outside the timed work, because the panel still has to be closed after the clock
    // has stopped.
    Ref<BasePanel> panel;
    const double seconds = SecondsFor([&] {
        panel = PanelInvenBase::Open(UnitKind::pets);
        while (!panel->isTweenCompleted()) engine::RunFrame();
    });
    // Closing isn't timed, but it has to be complete: the reference turns empty when the panel is
    // gone, and the next round then opens it from the bare lobby.
    panel->Close();
    while (panel) engine::RunFrame();
    return seconds;
}

}  // namespace

void BenchCollection() {
    EnterLobbyWithAllUnits();
    const std::string what = fmt::format("opening the collection of {} pets, with all its frames",  //
                                         UnitKind::pets.ownedCount());
    // Timed by a single call, as the warm-up in SecondsPerCall would use up the first opening.
    Report(what + ", at first", SecondsToOpenPets() * 1e3, "ms", "below 30");

    // SecondsPerCall would count the closing as well, so the median of nine rounds is taken here.
    std::vector<double> rounds(9);
    std::ranges::generate(rounds, SecondsToOpenPets);
    std::ranges::sort(rounds);
    Report(what + ", again", rounds[rounds.size() / 2] * 1e3, "ms", "below 30");
}
