/*
 * Brings the account on the device to a chosen state, and sees the lobby through its start-up.
 * `Establish` signs in and then changes the account through the local server. `AwaitLobby` runs
 * frames while it listens for the event that ends the start-up, and uses `WaitsForThePlayer` to
 * tell when a panel can be closed.
 */
#include "driver/shortcut/Account.h"

#include "driver/shortcut/Shortcut.h"
#include "engine/Frame.h"
#include "flow/login/GSLogin.h"
#include "flow/tutorial/TG.h"
#include "model/events/EventWatch.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "storage/tables/Tables.h"
#include "ui/PopupControl.h"

namespace Shortcut {
namespace {

constexpr int MostLessons = 30;      // of either kind
constexpr double TimeToArrive = 60;  // seconds

struct Arrival : engine::Tracked {
    // Other events may follow, so the flag stays set once raised.
    void OnEvent(const EventBase& event) { isOver |= event.type == PlimboEventType::COMPLETE_LOBBY_INIT_ALL; }

    bool isOver = false;
};

}  // namespace

void Establish(const Account& account) {
    GSLogin::impl().Login(nullptr, [](GSLogin::LoginStatus, bool) {});  // the first one would clear the preferences
    GSApiLocal& server = GSApi::local();
    server.Test_UnlockStages(account.cleared);
    if (account.hasAllUnits) UnlockAllUnits();
    if (account.hasItems) server.Test_IncrItem();
    // Comes after the unlocks, so that a given number holds whatever they did to the purse; a
    // missing one leaves the purse as it is.
    server.Edit([&](PlayerData& player) {
        UAccountData& purse = player.uAccountData;
        purse.coin = account.coins.value_or(purse.coin);
        purse.cube = account.gems.value_or(purse.cube);
        purse.bube = account.blackGems.value_or(purse.bube);
        // The present of the last stage, which its lesson spends.
        if (account.isCoached && account.cleared == TG::openHome) ++purse.itemGatchaCar.cnt;
        if (account.isCoached && account.cleared == TG::openPetTicket) ++purse.itemGatchaPet.cnt;
    });
    for (int lesson = 1; lesson <= MostLessons && !account.isCoached; ++lesson) {
        TG::SetTutorialFlag_Flow(lesson);
        TG::SetTutorialFlag_Stage(lesson);
    }
}

void UnlockAllUnits() {
    // `Test_UnlockCars` leaves out the cars with the highest numbers.
    for (int car : TableCar::instance().GetAllIds()) GSApi::local().Test_UnlockCar(car);
    GSApi::local().Test_UnlockPets();
}

bool WaitsForThePlayer() {
    // The login panel is left out, or `AwaitLobby` would press Back on it.
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    return top && top->popupType != TYPE_POPUP::login && top->isTweenCompleted() && !top->isClosing() &&
           !PopupControl::IsBlockOpened();
}

void AwaitLobby() {
    Arrival arrival;
    EventWatch::Get().onEvent.Add({&arrival, &Arrival::OnEvent});
    // The limit counts on the real clock, whatever clock the game runs on.
    const auto now = [] { return engine::Time::Now(engine::Clock::real); };
    for (const double end = now() + TimeToArrive; !arrival.isOver || PopupControl::IsBlockOpened();
         engine::RunFrame()) {
        if (now() > end) throw std::runtime_error("the lobby has not finished its start-up");
        // No more Back after the event: a panel that opens then stays for the caller.
        if (!arrival.isOver && WaitsForThePlayer()) PressBack();
    }
}

}  // namespace Shortcut
