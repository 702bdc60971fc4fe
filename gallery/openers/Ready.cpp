#include "Opener.h"
#include "engine/assets/Templates.h"
#include "model/records/DBattery.h"
#include "panels/modes/ready/keys/KeyPanels.h"
#include "panels/modes/share/Share.h"
#include "ui/PopupControl.h"

namespace ReadyOpeners {

using Words = const std::string&;

/// `do keys race 2` opens that key panel with so many keys.
const Opener keys("keys", [](Words words) {
    const size_t space = words.find(' ');
    const TYPE_BATTERY kind = engine::ParseEnum<TYPE_BATTERY>(words.substr(0, space)).value();
    G.BATTERY->infoList.at(kind).count = std::stoi(words.substr(space));
    PanelKeyBase::Open(kind);
});

const Opener confirm("keyNotice", [](Words type) {
    PopupControl::OpenPopup<PanelConfirmBase>(engine::ParseEnum<TYPE_POPUP>(type).value())->Init();
});

const Opener share("share", [](Words) {
    const Ref<Object> button =
        engine::Templates::Load("Scene/Widgets/ShareButton")->Instantiate(PopupControl::FindRootUI());
    engine::Image& picture = button->Get<ShareImageControl>()->GetPicture()->Edit();
    picture = engine::Image(picture.width(), picture.height(), Color(0.24f, 0.71f, 1));  // the way here is not drawn
    button->Get<ShareButton>()->OnClick_Share();
    button->SetActive(false);
});

}  // namespace ReadyOpeners
