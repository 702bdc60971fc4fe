// The rows of the league's ranking and of its table of rewards, and a player's slot in the tournament.
// Here are ItemGlobalRankList, ItemRankRewardList and ItemTournamentUser.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "model/records/DReward.h"
#include "model/records/DUser.h"
#include "storage/tables/Rows.h"
#include "ui/widgets/ProfilePictureSetter.h"
#include "ui/widgets/ScrollViewItemBase.h"

// One player in the ranking. Rows are reused, so filling one sets every mark either on or off and
// leaves nothing of the player before. The three switches choose which of the optional parts a
// template displays.
class ItemGlobalRankList : public ScrollViewItemBase {
public:
    // Owns its copy of the player, so the row and the panel with the details do not depend on the
    // list from which it was made.
    struct Entry : DataBase {
        Entry(int dataID, DUser info) : DataBase(dataID), info(std::move(info)) {}
        // Compares with `G.ME` each time it is asked, but the row's mark changes only at the next
        // `SetData`.
        bool isMe() const;

        DUser info;
    };

    // Hands the record to the base class before reading it back through `dataAs`. The rank drives
    // the medals, the reward and the mark for next week.
    void SetData(Data record) override;
    void OnClick_Show();

    // Bound once. The handler reads the entry at the click, so a reused row opens the player it
    // shows now.
    void OnCreated() override { btnShow->onClick.Set({this, &ItemGlobalRankList::OnClick_Show}); }

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("lblRank", &ItemGlobalRankList::lblRank);
        d.Field("widMedals", &ItemGlobalRankList::widMedals);
        d.Field("sprFlag", &ItemGlobalRankList::sprFlag);
        d.Field("lblName", &ItemGlobalRankList::lblName);
        d.Field("pictureSetter", &ItemGlobalRankList::pictureSetter);
        d.Field("btnShow", &ItemGlobalRankList::btnShow);
        d.Field("sprMyRank", &ItemGlobalRankList::sprMyRank);
        d.Field("showScore", &ItemGlobalRankList::showScore);
        d.Field("lblScore", &ItemGlobalRankList::lblScore);
        d.Field("showReward", &ItemGlobalRankList::showReward);
        d.Field("widRewardCube", &ItemGlobalRankList::widRewardCube);
        d.Field("lblRewardCube", &ItemGlobalRankList::lblRewardCube);
        d.Field("widRewardCoin", &ItemGlobalRankList::widRewardCoin);
        d.Field("lblRewardCoin", &ItemGlobalRankList::lblRewardCoin);
        d.Field("showNext", &ItemGlobalRankList::showNext);
        d.Field("widNextUp", &ItemGlobalRankList::widNextUp);
        d.Field("widNextHold", &ItemGlobalRankList::widNextHold);
        d.Field("widNextDown", &ItemGlobalRankList::widNextDown);
    }

    Ref<engine::Label> lblRank, lblName, lblScore, lblRewardCube, lblRewardCoin;
    // Kept in order of place, as the position in the vector decides which rank a medal belongs to.
    std::vector<Ref<Object>> widMedals;  // of the first three places
    Ref<engine::Sprite> sprFlag;
    Ref<ProfilePictureSetter> pictureSetter;
    Ref<engine::Button> btnShow;
    Ref<Object> sprMyRank, widRewardCube, widRewardCoin;
    Ref<Object> widNextUp, widNextHold, widNextDown;  // where that place leads next week
    // Read while a row is being filled, so a change shows only after the next `SetData`.
    bool showScore = false, showReward = true, showNext = true;

private:
    // Shows the coin or the cube, or neither if the place earns nothing. The hidden one keeps its
    // old text.
    void ShowReward(int place);
    // Shows one mark at most, by the direction in which the local API moves this place.
    void ShowNextWeek(int place);
};

// One line of the table of rewards: a range or place by its name, and what it pays. It compares
// ids and not ranks to find the player's line, so the maker of the list works out that line
// beforehand.
class ItemRankRewardList : public ScrollViewItemBase {
public:
    // Each entry carries the id of the player's row: if that is 4, the entry with `dataID` 4 is
    // highlighted and the others are not.
    struct Entry : DataBase {
        using DataBase::DataBase;

        RowRaceReward info;
        DReward reward;
        int myRankDataID = -1;  // of the row that holds the player's place
    };

    // Sets the highlight for both outcomes, so a reused row loses the one it had.
    void SetData(Data record) override;

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("lblRank", &ItemRankRewardList::lblRank);
        d.Field("lblRewardAmt", &ItemRankRewardList::lblRewardAmt);
        d.Field("iconReward", &ItemRankRewardList::iconReward);
        d.Field("stateList", &ItemRankRewardList::stateList);
    }

    Ref<engine::Label> lblRank, lblRewardAmt;
    Ref<engine::Sprite> iconReward;
    // Needs both items in this order, since `SetData` picks them by index 0 or 1.
    std::vector<Ref<Object>> stateList;  // any place, the player's
};

/// Its template may leave out any widget.
class ItemTournamentUser : public Component {
public:
    /// `isLastRecord`: the slot belongs to the round that is being played.
    void Init(const DUser& player, bool isLastRecord);
    /// `isWinnerPrev`: they have lost, but only in a later round.
    void SetResult(bool show, bool isWinner, bool isWinnerPrev);
    // Opens whatever `user` holds, so the slot must have been through `Init`.
    void OnClick_Show();

    // Binds the click only where the template has a button; without one the slot just displays.
    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("widProfile", &ItemTournamentUser::widProfile);
        d.Field("sprFlag", &ItemTournamentUser::sprFlag);
        d.Field("lblName", &ItemTournamentUser::lblName);
        d.Field("widMe", &ItemTournamentUser::widMe);
        d.Field("btnShow", &ItemTournamentUser::btnShow);
        d.Field("widWin", &ItemTournamentUser::widWin);
        d.Field("widLoose", &ItemTournamentUser::widLoose);
        d.Field("widWinPrev", &ItemTournamentUser::widWinPrev);
        d.Field("lblUserId", &ItemTournamentUser::lblUserId);
    }

    // Hidden by `SetResult` for a winner, and shown again by `Init`.
    Ref<ProfilePictureSetter> widProfile;
    Ref<engine::Sprite> sprFlag;
    // `lblUserId` gets no text: `Init` hides it wherever a template has one.
    Ref<engine::Label> lblName, lblUserId;
    Ref<engine::Button> btnShow;
    // `Init` decides about `widMe`, `SetResult` about the other three, so a slot needs both calls
    // to be up to date.
    Ref<Object> widMe, widWin, widLoose, widWinPrev;
    // A copy made by `Init`, which lets a later click open the details without the caller's
    // record.
    DUser user;
};
