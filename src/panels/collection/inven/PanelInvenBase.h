// The collections of cars and of pets: every group, the members of one, a close look at one of those, and the group's
// prize. Its parts speak to it and to each other through events.
//
//     PanelInvenBase::Open(UnitKind::pets, pet.group, pet.pid, true);
#pragma once

#include "panels/collection/detail/CollectionLevel.h"
#include "panels/collection/detail/InvenDetailInfo.h"
#include "panels/collection/inven/InvenData.h"
#include "panels/collection/lists/InvenGroupDetailList.h"
#include "panels/collection/lists/InvenGroupList.h"
#include "panels/rewards/confirm/PanelRewardConfirmBase.h"
#include "ui/BasePanel.h"

class PanelInvenBase : public BasePanel {
public:
    using DataBase = InvenData;
    using DataList = std::vector<CheckedPtr<DataBase>>;
    enum class RewardState { Impossible, Possible, Complete };

    /// Opens that kind's panel on a member of the group.
    static Ref<PanelInvenBase> Open(const UnitKind& kind, int gid, int focusPid, bool tutorialCheck);
    /// The same on the car or the pet in use, with the check.
    static Ref<PanelInvenBase> Open(const UnitKind& kind);

    void Init(int gid, bool tutorialCheck = false) { Init(gid, GetCurCharacterPID(), tutorialCheck); }
    void Init(int gid, int focusPid, bool tutorialCheck = false);

    void Close() override;
    /// Over to the other kind's panel.
    void OnClick_Tab();

    /// Makes that group the current one.
    const DataList& GetInvenDataList(int gid);
    /// None for a unit of another group.
    CheckedPtr<DataBase> GetInvenData(int pid) const;
    CheckedPtr<DataBase> GetRewardInvenData() const;
    int GetCollectionLevel() const { return invenDataList.at(0)->collectionLevel; }
    int GetCollectionMaxLevel() const { return invenDataList.at(0)->collectionMaxLevel; }
    int GetCollectionCondition() const { return invenDataList.at(0)->GetCollectionCondition(); }
    RewardState GetRewardState() const;
    int GetCurCharacterPID() const { return kind().inUse().pid; }
    virtual const UnitKind& kind() const = 0;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelInvenBase::btnClose);
        d.Field("btnTab", &PanelInvenBase::btnTab);
        d.Field("invenGroupList", &PanelInvenBase::invenGroupList);
        d.Field("groupDetailList", &PanelInvenBase::groupDetailList);
        d.Field("invenDetailInfo", &PanelInvenBase::invenDetailInfo);
        d.Field("collectionlevelGuage", &PanelInvenBase::collectionlevelGuage);
    }

    Ref<engine::Button> btnClose, btnTab;
    Ref<InvenGroupListBase> invenGroupList;
    Ref<InvenGroupDetailListBase> groupDetailList;
    Ref<InvenDetailInfoBase> invenDetailInfo;
    Ref<CollectionLevelGuage> collectionlevelGuage;  // optional

    DataList invenDataList;  // the members of `curGid`
    int curGid = -1;
    int oldCharacterPid = -1;  // the choice that the server knows of

protected:
    void InitPanel() override;
    void LazyStart() override;
    void LazyDestroy() override;

private:
    /// False when there was none.
    bool EndWaitForTutorial();
    void CheckTutorial() const;
    void SetCollectionLevelData();
    void ReportChoice();

    void OnClickGroupBtn(const EUIEvent& click);
    void OnFocusGroupDetailListItem(const EUIEvent& focus);
    void OnClickCollectionRewardBtn(const EUIEvent&);
    void OnCloseByTutorial(const EUIEvent&) { Close(); }

    void ShowReward();
    void CompleteReward();

    bool checksTutorial_ = false;
    bool isClaiming_ = false;  // from the tap until the prize has been shown
};

class PanelInvenPlimbo : public OfCars<PanelInvenBase> {};
class PanelInvenPet : public OfPets<PanelInvenBase> {};

class PanelInvenReward : public PanelRewardConfirmBase {};
