/*
 * Each part sets its widgets from the `RewardLook` alone. ItemZoom also keeps a copy, because its
 * button needs the unit when it is clicked later.
 */
#include "panels/rewards/card/ItemInfoParts.h"

#include "core/text/Format.h"
#include "panels/collection/inven/PanelInvenBase.h"

void ItemIcon::Show(const RewardLook& look) {
    icon_Plimbo->SetActive(look.kind == RewardLook::Kind::car);
    icon_Pet->SetActive(look.kind == RewardLook::Kind::pet);
    icon_Item->SetActive(look.kind == RewardLook::Kind::item);
}

void ItemGrade::Show(const RewardLook& look) {
    noGrade->SetActive(look.grade == 0);
    // Grade 3 lights `gradeList[2]`. A grade beyond the list lights nothing, not even `noGrade`.
    for (int i = 0; i < std::ssize(gradeList); ++i) gradeList[i]->SetActive(i + 1 == look.grade);
}

void ItemDesc::Show(const RewardLook& look) {
    lblDesc->SetText(look.desc);
    // Units leave the amount at 0, which hides the label.
    lblItemAmount->object().SetActive(look.amount >= 1);
    lblItemAmount->SetText(Format("+{0:N0}", look.amount));
}

void ItemZoom::Show(const RewardLook& look) {
    unit_ = look;
    btnZoom->object().SetActive(look.isUnit());
    btnZoom->onClick.Set({this, &ItemZoom::OpenCollection});
}

void ItemZoom::OpenCollection() {
    // The button shows for units only, so what is not a car here is a pet.
    const UnitKind& kind = unit_.kind == RewardLook::Kind::car ? UnitKind::cars : UnitKind::pets;
    PanelInvenBase::Open(kind, unit_.group, unit_.pid, false);
}

void ItemSkill::Show(const RewardLook& look) {
    skill01->object().SetActive(!look.skill.empty());
    if (!look.skill.empty()) skill01->SetSpriteName(look.skill);
}
