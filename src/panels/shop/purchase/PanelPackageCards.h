// The base of the panels that show a package as a hand of cards, before and after its purchase.
#pragma once

#include "engine/ui/Label.h"
#include "model/records/DReward.h"
#include "ui/BasePanel.h"

class ItemInfo;
namespace Zelkin {
class AnimationEndListener;
}

class PanelPackageCards : public BasePanel {
public:
    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelPackageCards::btnClose);
        d.Field("lbName", &PanelPackageCards::lbName);
        d.Field("soloCard", &PanelPackageCards::soloCard);
        d.Field("itemInfoList", &PanelPackageCards::itemInfoList);
        d.Field("animCards", &PanelPackageCards::animCards);
    }

    Ref<engine::Button> btnClose;
    Ref<engine::Label> lbName;
    Ref<ItemInfo> soloCard;  // a large one, for a reward that comes alone
    std::vector<Ref<ItemInfo>> itemInfoList;
    Ref<Zelkin::AnimationEndListener> animCards;  // has a clip for each number of cards

protected:
    void InitPanel() override;
    /// No reward at all is the no-ads product. What there is no card for is not shown.
    void DealCards(const std::vector<DReward>& rewards, Action onDealt = {});
};
