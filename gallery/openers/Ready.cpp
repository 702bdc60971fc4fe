/*
 * Brings up the stage map's ready panel, the key panels and the share panel in chosen states. Some
 * commands edit the local server's data, others change the records in G or act on objects in the
 * scene. tapStage goes through the player's own touch, so it tests the map as well.
 */
#include "Opener.h"
#include "Player.h"
#include "engine/assets/Templates.h"
#include "engine/object/Scene.h"
#include "lobby/stagemap/map/LobbyStageMapBlock.h"
#include "model/G.h"
#include "model/records/DBattery.h"
#include "model/records/DUserMe.h"
#include "panels/modes/ready/keys/KeyPanels.h"
#include "panels/modes/share/Share.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "ui/PopupControl.h"

namespace ReadyOpeners {

using Words = const std::string&;

/// Taps that stage on the map; without a number, the newest.
const Opener tapStage("tapStage", [](Words number) {
    const int stage = number.empty() ? G.ME->lastUnlockStageID() : std::stoi(number);
    for (const Ref<LobbyStageMapBlock>& block : engine::Scene::FindComponents<LobbyStageMapBlock>()) {
        if (block->StageID != stage) continue;
        // The block's place in the world becomes a point on the screen, rounded to whole pixels:
        // 412.6 and 300.2 give "touch 413 300". Without a matching block nothing is touched.
        const Vec3 point = engine::Camera::Main()->WorldToScreen(block->object().position());
        Player::Take(fmt::format("touch {:.0f} {:.0f}", point.x, point.y));
    }
});

/// Gives the stage a result that leaves nothing to win.
const Opener wellDriven("wellDriven", [](Words number) {
    const int stage = std::stoi(number);
    GSApi::local().Edit([&](PlayerData& player) { player.uAdvStageData.Update(stage, true, 999999, 1000, 3, 1); });
});

/// `do keys race 2` opens that key panel with so many keys.
const Opener keys("keys", [](Words words) {
    // For "race 2" the space is at 4: the kind is "race" and the rest " 2", whose blank std::stoi
    // skips. The number cannot be left out, since substr throws when there is no space.
    const size_t space = words.find(' ');
    const TYPE_BATTERY kind = engine::ParseEnum<TYPE_BATTERY>(words.substr(0, space)).value();
    // A reference into the live list, so the panel opened below finds the new count.
    DBatteryInfo& held = G.BATTERY->infoList.at(kind);
    held.count = std::stoi(words.substr(space));
    held.remain = 431;
    PanelKeyBase::Open(kind);
});

const Opener confirm("keyNotice", [](Words type) {
    PopupControl::OpenPopup<PanelConfirmBase>(engine::ParseEnum<TYPE_POPUP>(type).value())->Init();
});

const Opener share("share", [](Words) {
    const Ref<Object> button =
        engine::Templates::Load("Scene/Widgets/ShareButton")->Instantiate(PopupControl::FindRootUI());
    // Replaced before the click, so that sharing starts from a plain picture of the same size.
    engine::Image& picture = button->Get<ShareImageControl>()->GetPicture()->Edit();
    picture = engine::Image(picture.width(), picture.height(), Color(0.24f, 0.71f, 1));  // the way here is not drawn
    button->Get<ShareButton>()->OnClick_Share();
    // The button was only needed for its click and would otherwise stay on the screen.
    button->SetActive(false);
});

}  // namespace ReadyOpeners
