/*
 * Sets the stage for draws and their lessons: adds items on the local server, opens the overlap
 * result, and clears or starts tutorials.
 */
#include "Opener.h"
#include "flow/tutorial/TG.h"
#include "model/settings/UserStorage.h"
#include "panels/collection/draw/PanelResultOverlapGatcha.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "ui/PopupControl.h"

namespace DrawOpeners {

const Opener enrich("enrich", [](const std::string&) { GSApi::local().Test_IncrItem(); });

const Opener overlap("overlap", [](const std::string& blackGems) {
    PopupControl::OpenPopup<PanelResultOverlapGatcha>(TYPE_POPUP::gatchaOverlapResult)->Init(std::stoi(blackGems));
});

const Opener forgetLessons("forgetLessons", [](const std::string&) { UserStorage::Game::tutorial.Set({}); });

// The stored lessons are cleared first, so none counts as seen when the flow opens. The number is
// cast as it is and must belong to a TUTO_FLOW.
const Opener lesson("lesson", [](const std::string& number) {
    UserStorage::Game::tutorial.Set({});
    TG::OpenFlowTutorial(static_cast<TG::TUTO_FLOW>(std::stoi(number)));
});

}  // namespace DrawOpeners
