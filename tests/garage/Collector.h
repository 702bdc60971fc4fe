// A player on the home island who has drawn some cars and pets.
#pragma once

#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "panels/collection/inven/PanelInvenBase.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct Drawn {
    std::vector<int> cars = {}, pets = {};  // besides the first of each
};

class Collector : public Visit {
public:
    explicit Collector(const Drawn& drawn = {}, const Account& account = {}) : Visit(account, StopAt::title) {
        for (const int pid : drawn.cars) GSApi::local().Test_UnlockCar(pid), UserStorage::SetKey_NewCars(pid);
        for (const int pid : drawn.pets) GSApi::local().Test_UnlockPet(pid), UserStorage::SetKey_NewPets(pid);
        EnterLobby();
        GoHome();
    }
    ~Collector() { EXPECT_THAT(Complaints(), IsEmpty()); }

    void Enter(const UnitKind& kind = UnitKind::cars) {
        Tap(&kind == &UnitKind::cars ? "Plimbo_Placement" : "Pet_Placement");
        Arrive(kind);
    }
    void Arrive(const UnitKind& kind) {
        Until("opened " + engine::EnumName(kind.popup));
        panel = PopupControl::GetTopPopup().As<PanelInvenBase>();
    }
    void Leave() {
        Tap("btnClose");
        ASSERT_TRUE(ComesToRest());
    }
    void ComeBack() {
        Restart();
        GoHome();
    }
    void Look(int pid) { Tap(fmt::format("Unit{}", pid)); }

    /// An object of the panel, by its name and then a path.
    bool Sees(const std::string& name, const std::string& path = "") const {
        Ref<Object> found = panel->object().FindBelow(name);
        if (found && !path.empty()) found = found->FindChild(path);
        return found && found->activeInHierarchy();
    }
    /// Those of the three that show.
    std::string Offer() const {
        std::string shown;
        for (const char* name : {"btnSelect", "objSelected", "btnGatcha"}) shown += Sees(name) ? name : "";
        return shown;
    }
    /// "*" for a lit mark and "o" for an unlit one.
    std::string Marks() const {
        std::string marks;
        for (const auto& mark : panel->invenDetailInfo->collectionLevelMark->itemList) {
            marks += mark->enableObj->activeSelf() ? "*" : mark->disableObj->activeSelf() ? "o" : "";
        }
        return marks;
    }
    int shownModel() const { return panel->invenDetailInfo->modelView->GetMID(); }

    Ref<PanelInvenBase> panel;
};
