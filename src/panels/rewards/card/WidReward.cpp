/*
 * Shows a reward in whichever widgets the layout offers; the name and count may be missing, but
 * `sprIcon` is needed.
 */
#include "panels/rewards/card/WidReward.h"

#include "core/text/Format.h"
#include "panels/rewards/card/RewardLook.h"

void WidReward::Init(const DReward& reward, bool amountInName) {
    info = reward;
    const RewardLook look = RewardLook::Of(reward);
    // `texIconCar` answers for both pictures, so a layout that has it needs `texIconPet` too.
    if (texIconCar) {
        look.ShowImage(sprIcon, texIconCar, texIconPet);
    } else {
        sprIcon->SetSpriteName(reward.icon);
    }

    if (lblName) lblName->SetText(amountInName ? Format("{0} {1}", reward.amount, reward.name) : reward.name);
    if (!lblCount) return;
    lblCount->SetText(Format("×{0}", reward.amount));
    lblCount->object().SetActive(!texIconCar || !look.isUnit());
}
