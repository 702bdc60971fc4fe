/*
 * Ends the race at once with the place that the words give; the game is paused before the shortcut
 * takes over.
 */
#include "Opener.h"
#include "driver/shortcut/RaceEnding.h"
#include "play/Game.h"

namespace RaceResultOpeners {

// "league PLACE" or "tournament STEP PLACE"; "unfinished" may follow.
const Opener endRace("endRace", [](const std::string& words) {
    const std::vector<std::string> given = engine::Split(words, " ");
    // With "tournament 2 3 unfinished" the place is the word before the last, 3, and the step is
    // 2; "league 1" reads its place from the last word.
    RaceEnding race{.place = std::stoi(given.back() == "unfinished" ? given.at(given.size() - 2) : given.back()),
                    .hasFinished = given.back() != "unfinished"};
    if (given.front() == "tournament") race.tournamentStep = std::stoi(given.at(1));
    Game.SetPaused(true);
    Shortcut::EndRace(race);
});

}  // namespace RaceResultOpeners
