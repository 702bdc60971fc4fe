#include "ui/ingame/hud/widgets/WidAbilityRecharge.h"

#include "engine/object/Object.h"

void WidAbilityRecharge::Init(int count) {
    object().SetActive(true);
    count_ = count;
    if (lblCount) lblCount->SetText(std::to_string(count));
    UpdateProgress(0);
}

void WidAbilityRecharge::UpdateCount(int count) {
    if (lblCount && std::exchange(count_, count) != count) lblCount->SetText(std::to_string(count));
}

void WidAbilityRecharge::OnCreated() {
    object().SetActive(false);
}
