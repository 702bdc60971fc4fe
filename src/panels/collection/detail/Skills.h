// The skills that a car or a pet brings: in words in the collection panels, and as icons on the ready panels. A car has
// one of its own. A group has two, its skill and its bonus, which grow with the members owned.
// Here are InvenCollectionBonusDesc, MyPlimboCollectionBonusIcon and MyPetCollectionBonusIcon.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "panels/collection/inven/InvenData.h"
#include "panels/rewards/pots/SkillIconControl.h"

struct SkillLook {
    static SkillLook Own(const UnitKind& kind, const DUnit& unit);
    static SkillLook OfGroup(const UnitKind& kind, const DUnit& unit);
    static SkillLook Bonus(const UnitKind& kind, const DUnit& unit);

    std::string icon, text;  // empty: there is no such skill
    bool isEnabled = false;  // otherwise it is yet to be earned
};

class InvenSkillDescBase : public Component {
public:
    enum class State { None = -1, Enable, Disable };

    void Set(const InvenData& member);

    static void Describe(auto& d) {
        d.Field("lblDescList", &InvenSkillDescBase::lblDescList);
        d.Field("iconList", &InvenSkillDescBase::iconList);
        d.Field("stateList", &InvenSkillDescBase::stateList);
    }

    // All three by `State`.
    std::vector<Ref<engine::Label>> lblDescList;
    std::vector<Ref<engine::Sprite>> iconList;
    std::vector<Ref<Object>> stateList;
    State state = State::None;

private:
    virtual SkillLook LookOf(const InvenData& member) const = 0;
};

template <auto skill>
class InvenSkillDesc : public InvenSkillDescBase {
    SkillLook LookOf(const InvenData& member) const final { return skill(member.kind, *member.unit); }
};

class InvenUniqueSkillDesc : public InvenSkillDesc<SkillLook::Own> {};
class InvenCollectionSkillDesc : public InvenSkillDesc<SkillLook::OfGroup> {};
class InvenCollectionBonusDesc : public InvenSkillDesc<SkillLook::Bonus> {};

/// Of the unit in use.
template <const UnitKind& kind, auto skill>
class MySkillIcon : public SkillIconBase {
public:
    bool IsEnabled() const final { return skill(kind, kind.inUse()).isEnabled; }
    std::string GetIconName() const final { return skill(kind, kind.inUse()).icon; }
};

class MyPlimboUniqueSkillIcon : public MySkillIcon<UnitKind::cars, SkillLook::Own> {};
class MyPlimboCollectionSkillIcon : public MySkillIcon<UnitKind::cars, SkillLook::OfGroup> {};
class MyPlimboCollectionBonusIcon : public MySkillIcon<UnitKind::cars, SkillLook::Bonus> {};
class MyPetCollectionSkillIcon : public MySkillIcon<UnitKind::pets, SkillLook::OfGroup> {};
class MyPetCollectionBonusIcon : public MySkillIcon<UnitKind::pets, SkillLook::Bonus> {};
