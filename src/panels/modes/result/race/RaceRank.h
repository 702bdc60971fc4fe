// The list of the racers on a race's result, and its rows. It ranks nobody itself: see RaceOrder.h.
// Here are ItemPanelGameRaceResultBase, ItemPanelGameClearRace2, ItemPanelGameFailRace2, ItemPanelGameClearRace5,
// ItemPanelGameFailRace5, RankRace2Clear, RankRace2Fail, RankRace5Clear and RankRace5Fail.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tweener.h"
#include "model/CheckedPtr.h"
#include "model/records/DUser.h"
#include "ui/widgets/ProfilePictureSetter.h"

/// A row has two looks, one of them for the player's own; the layout may leave out the labels of either.
class ItemPanelGameRaceResultBase : public Component {
public:
    virtual void Init(int rank, CheckedPtr<DUserGhost> data);
    /// The row comes in. One that never does stays where the layout has put it.
    void PlayAct(Action onEnd);
    void SkipAct(Action onEnd);

    void OnClick_Other();
    void OnClick_Me();

    void OnCreated() override { tweenPosForAct->SetEnabled(false); }

    static void Describe(auto& d) {
        using Row = ItemPanelGameRaceResultBase;
        d.Field("lbRank", &Row::lbRank);
        d.Field("lbName", &Row::lbName);
        d.Field("lbTimeRecord", &Row::lbTimeRecord);
        d.Field("pictureSetterMine", &Row::pictureSetterMine);
        d.Field("lbRankMine", &Row::lbRankMine);
        d.Field("lbNameMine", &Row::lbNameMine);
        d.Field("lbTimeRecordMine", &Row::lbTimeRecordMine);
        d.Field("pictureSetter", &Row::pictureSetter);
        d.Field("widOthers", &Row::widOthers);
        d.Field("widMine", &Row::widMine);
        d.Field("tweenPosForAct", &Row::tweenPosForAct);
        d.Field("btnDetailOther", &Row::btnDetailOther);
        d.Field("btnDetailMe", &Row::btnDetailMe);
    }

    Ref<engine::Label> lbRank, lbName, lbTimeRecord, lbRankMine, lbNameMine, lbTimeRecordMine;
    Ref<ProfilePictureSetter> pictureSetter, pictureSetterMine;
    Ref<Object> widOthers, widMine;
    Ref<engine::Tweener> tweenPosForAct;
    Ref<engine::Button> btnDetailOther, btnDetailMe;
    CheckedPtr<DUserGhost> data;
};

class ItemPanelGameClearRace2 : public ItemPanelGameRaceResultBase {};
class ItemPanelGameFailRace2 : public ItemPanelGameRaceResultBase {};
class ItemPanelGameClearRace5 : public ItemPanelGameRaceResultBase {};
class ItemPanelGameFailRace5 : public ItemPanelGameRaceResultBase {};

class RaceRankBase : public Component {
public:
    static constexpr float DELAY_ACT_PER_ITEM = 0.1f;  // seconds

    /// `isClear`: the player has finished the race. Rows without a racer are hidden.
    virtual void Init(bool isClear);
    /// Row after row comes in, the winner's last.
    void PlayAct(Action onEnd);
    void SkipAct(Action onEnd);

    static void Describe(auto& d) { d.Field("raceRankItemList", &RaceRankBase::raceRankItemList); }

    std::vector<Ref<ItemPanelGameRaceResultBase>> raceRankItemList;  // the first place first

private:
    Routine Reveal(Action onEnd);

    engine::RoutineHandle actRoutine_;
};

class RankRace2Clear : public RaceRankBase {};
class RankRace2Fail : public RaceRankBase {};
class RankRace5Clear : public RaceRankBase {};
class RankRace5Fail : public RaceRankBase {};
