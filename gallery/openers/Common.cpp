/*
 * Puts up the popups that the whole game shares: errors, blocked screens, loading signs and
 * notices. The words pick the kind, the state or the text. Kinds must be spelled as their enum
 * names, because an unknown one has no value to take.
 */
#include "Opener.h"
#include "core/text/Localization2.h"
#include "model/G.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"
#include "ui/common/CommonLoadingPanel.h"
#include "ui/common/CommonNotification.h"

namespace CommonOpeners {

using namespace PopupControl;
using Words = const std::string&;

// Opens the popup, sets its type and hands it back, so that the caller can add the callback for
// its button before Init.
CommonErrorPanel& ErrorOf(Words kind) {
    return OpenErrorPopup()->SetType(engine::ParseEnum<TYPE_ERROR_MSG>(kind).value());
}

const Opener error("error", [](Words kind) { ErrorOf(kind).SetOkCallback({}).Init(0); });
const Opener retry("retry", [](Words kind) { ErrorOf(kind).SetConfirmCallback({}, false).Init(0); });

const Opener block("block", [](Words kind) { OpenBlockPopup(engine::ParseEnum<TYPE_BLOCK_SCREEN>(kind).value()); });
const Opener unblock("unblock",
                     [](Words kind) { CloseBlockPopup(engine::ParseEnum<TYPE_BLOCK_SCREEN>(kind).value()); });

// For these three, exactly "on" shows the sign and any other word hides it.
const Opener mini("miniLoading", [](Words state) { ToggleMiniLoadingPopup(state == "on"); });
const Opener store("storeLoading", [](Words state) { ToggleStoreLoadingPopup(state == "on"); });
const Opener ad("adLoading", [](Words state) { ToggleAdLoadingPopup(state == "on"); });

/// `do loading 7` shows the tip of that stage.
const Opener loading("loading", [](Words stage) {
    // Has to come before std::stoi, which throws on a word that is no number.
    if (stage == "off") return CloseLoadingPopup();
    G.curPlayingAdvStage = std::stoi(stage);
    OpenLoadingPopup();
});

// Both notices take a key of Localization2, not the text itself.
const Opener gameNotice("gameNotice", [](Words key) { ShowGameNotification(Localization2::Get(key), 2); });
const Opener socialNotice("socialNotice", [](Words key) { ShowSocialNotification(Localization2::Get(key), 2); });

}  // namespace CommonOpeners
