/*
 * Shows the icons of the enabled skills, hides the rest and lines the row up again. `OnCreated`
 * ties this same refresh to three events, whose payload is not used.
 */
#include "panels/rewards/pots/SkillIconControl.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"

void SkillIconControl::Set() {
    for (const Ref<SkillIconBase>& each : skillIconList) {
        const bool isEnabled = each->IsEnabled();
        each->object().SetActive(isEnabled);
        if (!isEnabled) continue;
        each->Set();
        each->object().SetParent(&grid->object(), engine::Keep::localPose);
    }
    // Done once after the loop, when it is settled which icons are active.
    grid->Reposition();
}

void SkillIconControl::OnCreated() {
    if (!G.ED) return;
    G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PLIMBO_ON_UI, this, &SkillIconControl::OnChangeUnit);
    G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PET_ON_UI, this, &SkillIconControl::OnChangeUnit);
    G.ED->AddEventListener(PlimboEventType::COMPLETE_INVEN_REWARD, this, &SkillIconControl::OnChangeUnit);
}
