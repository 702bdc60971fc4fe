// A player's profile: how far they have come, what they have collected, and their car and pet. The house on the home
// island shows one's own.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "scenes/looks/Base3DView.h"
#include "ui/common/PlainPanel.h"
#include "ui/widgets/ProfilePictureSetter.h"

// Holds the widgets of the profile panel and names them for the layout. Callers use the static
// Open, which makes the popup and calls Init; the widgets get their values later, in the private
// Fill. Describe must list every widget that Fill writes to, since the references are dereferenced
// there without a test. A new widget therefore needs a member, an entry in Describe and a line in
// Fill.
class PanelFriendInfo : public PlainPanel {
public:
    static void Open(const DUser& user);

    void Init(const DUser& user);
    void OnClick_Nickname();

    static void Describe(auto& d) {
        // The base's own fields are described first; without this call they would be left out for
        // this panel.
        BasePanel::Describe(d);
        d.Field("lbName", &PanelFriendInfo::lbName);
        d.Field("btnClose", &PanelFriendInfo::btnClose);
        d.Field("lbClearStage", &PanelFriendInfo::lbClearStage);
        d.Field("lbRaceRank", &PanelFriendInfo::lbRaceRank);
        d.Field("lbRacePoint", &PanelFriendInfo::lbRacePoint);
        d.Field("lbCharacterNum", &PanelFriendInfo::lbCharacterNum);
        d.Field("pbCharacterNum", &PanelFriendInfo::pbCharacterNum);
        d.Field("lbPetNum", &PanelFriendInfo::lbPetNum);
        d.Field("pbPetNum", &PanelFriendInfo::pbPetNum);
        d.Field("lbStarNum", &PanelFriendInfo::lbStarNum);
        d.Field("pbStarNum", &PanelFriendInfo::pbStarNum);
        d.Field("pictureSetter", &PanelFriendInfo::pictureSetter);
        d.Field("plimboView", &PanelFriendInfo::plimboView);
        d.Field("petView", &PanelFriendInfo::petView);
        d.Operation("OnClick_Nickname", &PanelFriendInfo::OnClick_Nickname);
    }

    Ref<engine::Button> btnClose;
    Ref<engine::Label> lbName, lbClearStage, lbRaceRank, lbRacePoint, lbCharacterNum, lbPetNum, lbStarNum;
    Ref<engine::ProgressBar> pbCharacterNum, pbPetNum, pbStarNum;
    Ref<ProfilePictureSetter> pictureSetter;
    // Fill gives these the player's carMid and petMid, from which each view makes its model.
    Ref<Base3DView> plimboView, petView;

protected:
    void InitPanel() override;

private:
    void Fill(const DUser& user);
};
