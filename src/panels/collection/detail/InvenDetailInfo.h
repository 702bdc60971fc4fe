// A collection panel's close look at the focused member, with the button that chooses it or leads to the draw.
#pragma once

#include "engine/ui/Grid.h"
#include "model/CheckedPtr.h"
#include "panels/collection/detail/CollectionLevel.h"
#include "panels/collection/detail/Skills.h"
#include "scenes/looks/Base3DView.h"

class InvenDetailInfoBase : public Component {
public:
    void Init(Ref<PanelInvenBase> panel) { inven = panel; }
    void RemoveAllListeners();

    void OnClick_Select();
    void OnClick_Gatcha();

    void OnCreated() override;

    static void Describe(auto& d) {
        using Self = InvenDetailInfoBase;
        d.Field("modelView", &Self::modelView);
        d.Field("idleClip", &Self::idleClip);
        d.Field("stage", &Self::stage);
        d.Field("objSelected", &Self::objSelected);
        d.Field("btnSelect", &Self::btnSelect);
        d.Field("btnSelectShadow", &Self::btnSelectShadow);
        d.Field("btnGatcha", &Self::btnGatcha);
        d.Field("lblName", &Self::lblName);
        d.Field("lblDetailInfo", &Self::lblDetailInfo);
        d.Field("skillDescList", &Self::skillDescList);
        d.Field("skillGrid", &Self::skillGrid);
        d.Field("collectionLevelMark", &Self::collectionLevelMark);
        d.Field("gradeList", &Self::gradeList);
        d.Field("getDescRoot", &Self::getDescRoot);
        d.Field("lblGetDesc", &Self::lblGetDesc);
    }

    Ref<Base3DView> modelView;
    std::string idleClip;           // of the model
    Ref<engine::ClipPlayer> stage;  // moves the model as a whole: "Enter" and "Cheer"
    Ref<Object> objSelected;        // "in use"
    Ref<engine::Button> btnSelect;
    Ref<Object> btnSelectShadow;
    Ref<engine::Button> btnGatcha;
    Ref<engine::Label> lblName, lblDetailInfo;  // optional
    std::vector<Ref<InvenSkillDescBase>> skillDescList;
    Ref<engine::Grid> skillGrid;                   // closes the gap of a skill that the member lacks
    Ref<CollectionLevelMark> collectionLevelMark;  // optional
    std::vector<Ref<Object>> gradeList;            // from grade 1
    Ref<Object> getDescRoot;                       // optional: how to get one that is not owned
    Ref<engine::Label> lblGetDesc;

    CheckedPtr<InvenData> curData;  // none until the first focus
    Ref<PanelInvenBase> inven;

private:
    /// Calls `each` with every event that the view hears, and its handler.
    static void ForEachListener(const auto& each);
    void OnUIEvent_FocusGroupDetailListItem(const EUIEvent& focus);
    void OnUIEvent_CompleteInvenReward(const EUIEvent& claim);
    void OnUIEvent_Select(const EUIEvent&) { OnClick_Select(); }

    bool Shows(int pid) const { return curData && curData->GetPID() == pid; }
    /// All that changes when the member comes to be owned.
    void SetOwnership();
    void SetSelectButtonState();
};

// The two kinds differ in nothing that their members do not know.
class InvenDetailInfoPlimbo : public InvenDetailInfoBase {};
class InvenDetailInfoPet : public InvenDetailInfoBase {};

/// The template's buttons open and close its balloon.
class InvenDetailInfoBtn : public Component {
public:
    void OpenBalloon() { objBalloon->SetActive(true); }
    void CloseBalloon() { objBalloon->SetActive(false); }

    void OnFirstFrame() override { CloseBalloon(); }

    static void Describe(auto& d) {
        d.Field("objBalloon", &InvenDetailInfoBtn::objBalloon);
        d.Operation("OpenBalloon", &InvenDetailInfoBtn::OpenBalloon);
        d.Operation("CloseBalloon", &InvenDetailInfoBtn::CloseBalloon);
    }

    Ref<Object> objBalloon;
};
