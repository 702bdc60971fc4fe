/*
 * Draws a tournament's bracket up to the current step and shows the pair that races next. Init
 * builds a Bracket from the data it is given and hands it to the rounds that have been reached;
 * later rounds are switched off. The start button then opens a challenge Duel.
 */
#include "panels/modes/race/tournament/TournamentTree.h"

#include "model/G.h"
#include "model/records/DUserMe.h"
#include "panels/social/races/RaceOffers.h"

void TournamentTreeInner::Init(const Bracket& bracket, int drawStep) {
    if (items.empty()) items = object().GetAllBelow<ItemTournamentUser>(engine::Among::all);
    const bool isPlayed = drawStep < bracket.step();
    for (size_t slot = 0; const auto& [user, result] : bracket.At(drawStep)) {
        ItemTournamentUser& item = *items.at(slot++);
        item.Init(user, !isPlayed);
        // Rounds before the current step count as played. A result of -3 gives false, then true in
        // round 2, since 2 < 3, but false twice in round 3.
        item.SetResult(isPlayed, result >= 0, drawStep < std::abs(result));
    }
}

void TournamentTree::Init(const Dict& tournament) {
    const Bracket bracket(tournament, *G.ME);
    for (int step = 1; const Ref<TournamentTreeInner>& round : items) {
        const bool isReached = step <= bracket.step();
        round->object().SetActive(isReached);
        if (isReached) round->Init(bracket, step);
        ++step;
    }
    focusedItems.at(0)->Init(*G.ME, true);
    focusedItems.at(1)->Init(bracket.Opponent(), true);
    widStart->SetActive(true);
    btnStart->object().SetActive(true);
    btnStart->onClick.Set({this, &TournamentTree::OnClick_Start});
}

void TournamentTree::Hide() {
    widStart->SetActive(false);
    for (const Ref<TournamentTreeInner>& round : items) round->object().SetActive(false);
}

void TournamentTree::OnClick_Start() {
    Duel{TYPE_PVP::challenge, ""}.Open();
}
