// The daily things on the home island.
#include "driver/life/Errands.h"
#include "flow/tutorial/TG.h"
#include "model/G.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "server/balance/Basics.h"

namespace {

// Held back when cars are drawn for money: at a price of 100 it takes 130. A ticket is used
// regardless.
constexpr int GemsForARainyDay = 30;

void Open(Life& me, const std::string& thing, const std::string& panel) {
    Errands::GoTo(me, "Home");
    me.Open(thing, panel);
}

void EmptyThePiggyBank(Life& me) {
    Errands::GoTo(me, "Home");
    const auto isPot = [](const Hand::Target& thing) { return thing.path.ends_with("/RewardItemPlace"); };
    // The pot is not always there, so it is looked for first. Things lists only what is in view,
    // which is why the home island has to be open by then.
    if (std::ranges::any_of(Hand::Things(), isPot)) Open(me, "RewardItemPlace", "skillRewardItem");
    me.GoToTheLobby();
}

void SpinTheWheel(Life& me) {
    Open(me, "BtnDailyReward", "rewardSpin");
    // Goes on until neither button can be tapped, so one visit uses up all the spins on offer.
    while (me.TapOneOf({"btnSpin", "btnSpinAd"})) {
        me.Until("opened spinRewardConfirm");
        me.GoOnUntil({"closed spinRewardConfirm"});
        me.Rest(1);
    }
    me.GoToTheLobby();
}

void ClaimQuests(Life& me) {
    Open(me, "BtnAchievement", "achievement");
    while (me.TapOneOf({"btnReward"})) {
        me.GoOnUntil({"closed achievementReward"});
        me.Rest(1);
    }
    me.GoToTheLobby();
}

void DrawUnits(Life& me) {
    const auto canDraw = [](TYPE_REWARD ticket, int money, int price) {
        return G.ME->GetItemCount(ticket) > 0 || money >= price;
    };
    const Life::Buttons toTheNewOne = {"btnCard", "btnSelect"};
    using namespace Balance;
    // Tickets and money are read afresh before each draw, so the loop ends once the tickets are
    // gone and the money no longer reaches.
    while (canDraw(TYPE_REWARD::carGatchaTicket, G.MONEY->cube, GATCHA_CAR_PRICE + GemsForARainyDay)) {
        Open(me, "BtnGacha", "gatcha");
        // The path tells this button from the one of the same name under Pets.
        me.Tap("Cars/Price/btnDraw");
        me.Until("opened carCardpackResult");
        me.GoToTheLobby(toTheNewOne);
    }
    // No reserve here: coins are spent for as long as they cover the price.
    while (canDraw(TYPE_REWARD::petGatchaTicket, G.MONEY->coin, GATCHA_PET_PRICE)) {
        Open(me, "BtnGacha", "gatcha");
        me.Tap("Pets/Price/btnDraw");
        me.Until("opened petCardpackResult");
        me.GoToTheLobby(toTheNewOne);
    }
}

/// At its first tab.
void OpenAlbum(Life& me, const char* thing, const char* album) {
    Open(me, thing, album);
    while (me.TapOneOf({"btnGotIt", "btnPrev"})) me.Rest(0.5);
}

/// Leafs through the whole album, for a prize waits behind its own tab.
void ClaimPrizes(Life& me, const char* thing, const char* album) {
    OpenAlbum(me, thing, album);
    // The tab that is open is searched before leafing on, so the first is not missed, and the last
    // is searched before the loop ends.
    do {
        me.Rest(0.5);
        if (me.TapOneOf({"btnReward"})) me.GoOnUntil({"closed invenReward"});
    } while (me.TapOneOf({"btnNext"}));
    me.GoToTheLobby();
}

// Has the signature that `Errand::run` asks for, so the table below picks this overload.
void ClaimPrizes(Life& me) {
    ClaimPrizes(me, "BtnCharacter", "invenPlimbo");
    ClaimPrizes(me, "BtnPet", "invenPet");
}

void LookAtTheProfile(Life& me) {
    Open(me, "Center/BtnHome", "friendInfo");
    me.GoToTheLobby();
}

constexpr Errand All[] = {
    {"empties the piggy bank", TG::openHome + 1, 1, EmptyThePiggyBank},
    {"spins the wheel", TG::openHome + 1, 1, SpinTheWheel},
    {"claims quests", TG::openHome + 1, 1, ClaimQuests},
    {"draws", TG::openHome + 1, 1, DrawUnits},
    {"claims prizes", TG::openPetTicket + 1, 4, ClaimPrizes},
    {"looks at the profile", TG::openHome + 1, 6, LookAtTheProfile},
};

}  // namespace

std::span<const Errand> Errands::AtHome() {
    return All;
}

void Errands::GoTo(Life& me, const std::string& part) {
    // Without this return, Until would wait for a "part" event that does not come, and throw.
    if (!me.TapOneOf({"SceneNav/Btn" + part})) return;  // there already
    me.Until("part " + part);
    me.Rest(1);
}

void Errands::TakeTheFirstCar(Life& me) {
    me.GoToTheLobby();
    // OpenAlbum has leafed back to the first tab, where Unit1 is then tapped.
    OpenAlbum(me, "BtnCharacter", "invenPlimbo");
    me.Tap("Unit1");
    me.Rest(0.5);
    // The answer is ignored, so a missing button is no failure here, unlike with Tap.
    me.TapOneOf({"btnSelect"});
    me.GoToTheLobby();
}
