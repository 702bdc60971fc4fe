// The collections of cars and of pets: every group, the members of one, a close look at one of those, and the group's
// prize. Its parts speak to it and to each other through events.
//
//     PanelInvenBase::Open(UnitKind::pets, pet.group, pet.pid, true);
#pragma once

#include "panels/collection/inven/UnitKind.h"
#include "panels/rewards/confirm/PanelRewardConfirmBase.h"
#include "ui/BasePanel.h"

class CollectionLevelGuage;
class InvenDetailInfoBase;
class InvenGroupDetailListBase;
class InvenGroupListBase;
struct EUIEvent;
struct RowCollection;
struct RowCollectionSkill;

class PanelInvenBase : public BasePanel {
public:
    /// Opens that kind's panel on a member of the group.
    static Ref<PanelInvenBase> Open(const UnitKind& kind, int gid, int focusPid, bool tutorialCheck);

    void Init(int gid, bool tutorialCheck = false) { Init(gid, GetCurCharacterPID(), tutorialCheck); }
    void Init(int gid, int focusPid, bool tutorialCheck = false);

    int GetCurCharacterPID() const { return kind().inUse().pid; }
    virtual const UnitKind& kind() const = 0;
};

class PanelInvenPlimbo : public OfCars<PanelInvenBase> {};
class PanelInvenPet : public OfPets<PanelInvenBase> {};
