/*
 * Looks up a unit's own skill, its group's skill and its group's bonus in one common form,
 * `SkillLook`, and shows it in a description box. An empty text stands for "no such skill" all the
 * way from the lookup to the box, which then hides itself.
 */
#include "panels/collection/detail/Skills.h"

#include "ui/widgets/WidgetUtil.h"

namespace {

// Not the row in `G.ME`: that is the one of the moment when the unit was chosen, and the group may have grown since.
const RowCollectionSkill* EarnedBy(const UnitKind& kind, const DUnit& unit) {
    return kind.table().GetCollectionSkill(unit.group, kind.Level(unit.group));
}

}  // namespace

SkillLook SkillLook::Own(const UnitKind& kind, const DUnit& unit) {
    return {kind.ownSkillIcon(unit), unit.descLong, true};
}

SkillLook SkillLook::OfGroup(const UnitKind& kind, const DUnit& unit) {
    const RowCollectionSkill* row = EarnedBy(kind, unit);
    return row ? SkillLook{row->icon1, row->desc1(), row->show1} : SkillLook{};
}

SkillLook SkillLook::Bonus(const UnitKind& kind, const DUnit& unit) {
    const RowCollectionSkill* row = EarnedBy(kind, unit);
    // A row may carry a skill without a bonus; an empty second icon tells so.
    return row && !row->icon2.empty() ? SkillLook{row->icon2, row->desc2(), row->show2} : SkillLook{};
}

void InvenSkillDescBase::Set(const InvenData& member) {
    const SkillLook skill = LookOf(member);
    state = skill.text.empty() ? State::None : skill.isEnabled ? State::Enable : State::Disable;
    object().SetActive(state != State::None);
    // `None` is -1 and must not reach the lists below, which are indexed by state.
    if (state == State::None) return;

    const int look = static_cast<int>(state);
    WidgetUtil::ToggleItems(stateList, look, true);
    lblDescList.at(look)->SetText(skill.text);
    iconList.at(look)->SetSpriteName(skill.icon);
}
