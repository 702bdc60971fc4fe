// A player's visit to the real game, from the title on, through the real input. The store's and the video's cards show.
//
//     Visit visit({.cleared = 3, .coins = 0});  // the lobby is ready, on the stage map
//     visit.GoHome();
//     visit.Tap("BtnGatcha");
//     visit.Until("opened gatcha");
//     visit.Escape();
//     EXPECT_TRUE(visit.ComesToRest());
//
// A session has room for one. What fails throws, and says what was heard instead.
#pragma once

#include "driver/hand/Hand.h"
#include "driver/shortcut/Account.h"
#include "support/Testing.h"

class Visit : public Hand {
public:
    enum class StopAt { title, lobby };

    explicit Visit(const Account& account = {}, StopAt stop = StopAt::lobby);
    /// The very first start, from an empty data folder. It stops at the consent.
    struct FirstTime {};
    explicit Visit(FirstTime);
    /// Ends the program and starts it again, with the same files, so many hours later.
    void Restart(double hoursLater = 0, StopAt stop = StopAt::lobby);
    /// From the title. Whatever greets the player is left with Escape.
    void EnterLobby();
    void GoHome();

    /// `TakeComplaints` without the server's notes about rewards.
    static std::vector<std::string> Complaints();

private:
    void OpenTitle();
};
