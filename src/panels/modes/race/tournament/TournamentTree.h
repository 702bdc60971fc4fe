// The view of a tournament that runs: the bracket as far as it has come, and the player's next race.
#pragma once

#include "panels/modes/race/tournament/Bracket.h"
#include "panels/social/ranking/LeagueRows.h"

/// One round of the bracket.
class TournamentTreeInner : public Component {
public:
    void Init(const Bracket& bracket, int drawStep);

    static void Describe(auto& d) { d.Field("items", &TournamentTreeInner::items); }

    std::vector<Ref<ItemTournamentUser>> items;  // by slot; unless given, all that lie below
};

class TournamentTree : public Component {
public:
    void Init(const Dict& tournament);
    void Hide();
    void OnClick_Start();

    static void Describe(auto& d) {
        d.Field("widStart", &TournamentTree::widStart);
        d.Field("btnStart", &TournamentTree::btnStart);
        d.Field("focusedItems", &TournamentTree::focusedItems);
        d.Field("items", &TournamentTree::items);
    }

    Ref<Object> widStart;
    Ref<engine::Button> btnStart;
    std::vector<Ref<ItemTournamentUser>> focusedItems;  // the player and the next opponent
    std::vector<Ref<TournamentTreeInner>> items;        // by step, the first round first
};
