/*
 * Shows rewards in the panels that announce them and prepares an account that has many to collect.
 * The reward command reads a popup type and a prize, stores the prize where panels may look for
 * it, opens the popup and then sets it up by its class. The remaining commands use fixed prizes.
 */
#include "Opener.h"
#include "driver/shortcut/Account.h"
#include "model/G.h"
#include "model/records/DCrazyLobby.h"
#include "panels/rewards/confirm/ChestPanels.h"
#include "panels/rewards/confirm/PanelTournamentRewardConfirm.h"
#include "panels/rewards/confirm/RewardPanels.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "ui/PopupControl.h"

#include <sstream>

namespace RewardOpeners {

using namespace PopupControl;
using Words = const std::string&;

/// "2 booster1 0": amount, kind and parameter.
DReward ReadReward(std::istream& words) {
    // The parameter may be left out and is then 0. The words have another order than DReward: "1
    // car 16" becomes kind car, parameter 16, amount 1.
    int amount = 0, param = 0;
    std::string kind;
    words >> amount >> kind >> param;
    return {engine::ParseEnum<TYPE_REWARD>(kind).value(), param, amount};
}

// Does nothing if the opened popup is of another class, so the caller can try one class after
// another.
template <class Panel>
void LetClose(Ref<BasePanel> opened) {
    if (const Ref<Panel> panel = opened.As<Panel>()) panel->onClickClose = [panel] { panel->DestroyWithTween(); };
}

/// `do reward messageReward 1 car 16`, for every panel that shows one.
const Opener reward("reward", [](Words text) {
    std::istringstream words(text);
    std::string type;
    words >> type;
    const DReward prize = ReadReward(words);
    // Stored before the popup opens, because not every panel is handed its prize through Init
    // below.
    G.LOBBY_CRA->reward = MakeChecked<DReward>(prize);
    DCrazyLobby::completeInfo = MakeChecked<DCrazyCompleteInfo>(DCrazyCompleteInfo{.reward = prize});

    const Ref<BasePanel> panel = OpenPopup(engine::ParseEnum<TYPE_POPUP>(type).value());
    // Each cast comes back empty for a popup of another class, so only the fitting lines take
    // effect.
    if (const auto confirm = panel.As<PanelRewardConfirmBase>()) confirm->Init(prize);
    if (const auto chapter = panel.As<PanelAdvChapterClearReward>()) chapter->Init(prize);
    LetClose<PanelAdvClearReward>(panel);
    LetClose<PanelCrazyRewardView>(panel);
});

/// At the title: the third day of attendance is due, every pot is filled, and some quests are under way.
const Opener due("rewardsDue", [](Words) {
    // Comes before the edit, which has to change the account set up here.
    Shortcut::Establish({});
    GSApi::local().Edit([](PlayerData& player) {
        UAccountData& account = player.uAccountData;
        // With no date for the last visit and two days counted, today's visit is the third.
        account.visitYYMMDD = 0;
        account.eventScore = 2;
        account.potCoin.cnt = 350;
        account.potCube.cnt = 6;
        account.potBube.cnt = 20;
        account.potBooster1.cnt = account.potBooster2.cnt = account.potBooster3.cnt = account.potRevive.cnt = 1;
        player.uQuestData.IncrScore(QuestType::advClear, 4);
        player.uQuestData.IncrScore(QuestType::starTotal, 4);
        player.uQuestData.IncrScore(QuestType::unitPetGet, 1);
    });
});

const Opener tournament("tournamentRewards", [](Words) {
    // Each prize is kind, parameter, amount: the car is number 16, once, and the coins are 1500
    // with no parameter.
    OpenPopup<PanelTournamentRewardConfirm>(TYPE_POPUP::clearRewardRace2)
        ->Init({{TYPE_REWARD::coin, 0, 1500}, {TYPE_REWARD::car, 16, 1}, {TYPE_REWARD::booster2, 0, 2}});
});

// The path chooses the layout, which must carry a PanelLevelUp; its Init takes the values as JSON
// text.
const Opener levelUp("levelUp", [](Words path) {
    CreatePopup(TYPE_POPUP::none, path, true).As<PanelLevelUp>()->Init(R"({"level": 7, "score": 12800})");
});
const Opener adResult("watchAdResult",
                      [](Words path) { CreatePopup(TYPE_POPUP::none, path, true).As<PanelWatchAdResult>()->Init(5); });

}  // namespace RewardOpeners
