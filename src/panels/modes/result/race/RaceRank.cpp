/*
 * Fills and reveals the ranked rows of a race's result. RaceRankBase gets the racers in order from
 * RaceOrder and hands each row its place and racer. PlayAct brings the rows in through the Reveal
 * routine, while SkipAct stops that routine and puts every row at its end.
 */
#include "panels/modes/result/race/RaceRank.h"

#include "core/time/TimeUtil.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "panels/modes/result/race/RaceOrder.h"
#include "panels/modes/result/sequence/Steps.h"
#include "panels/social/friends/PanelFriendInfo.h"

// A row

void ItemPanelGameRaceResultBase::Init(int rank, CheckedPtr<DUserGhost> racer) {
    data = racer;
    // Writes the same text to both looks of the row and passes over labels that the layout lacks.
    const auto write = [](const std::string& text, std::initializer_list<Ref<engine::Label>> labels) {
        for (const auto& label : labels) {
            if (label) label->SetText(text);
        }
    };
    write(std::to_string(rank), {lbRank, lbRankMine});
    write(racer->name, {lbName, lbNameMine});
    write(TimeUtil::ConvertLapTime(racer->time), {lbTimeRecord, lbTimeRecordMine});

    // The player is known by place, not by identity; this holds because Racers inserts him at the
    // same MyPlace.
    const bool isMine = rank == RaceOrder::MyPlace();
    if (widMine) {
        widMine->SetActive(isMine);
        widOthers->SetActive(!isMine);
    }
    if (!isMine) {
        pictureSetter->Set(*racer);
    } else if (pictureSetterMine) {
        pictureSetterMine->Set(*G.ME);
    }
    if (btnDetailOther) btnDetailOther->onClick.Set({this, &ItemPanelGameRaceResultBase::OnClick_Other});
    if (btnDetailMe) btnDetailMe->onClick.Set({this, &ItemPanelGameRaceResultBase::OnClick_Me});
}

void ItemPanelGameRaceResultBase::PlayAct(Action onEnd) {
    Steps::Restart(tweenPosForAct, std::move(onEnd));
}

void ItemPanelGameRaceResultBase::SkipAct(Action onEnd) {
    tweenPosForAct->StopAt(1);
    onEnd();
}

void ItemPanelGameRaceResultBase::OnClick_Other() {
    PanelFriendInfo::Open(*data);
}

void ItemPanelGameRaceResultBase::OnClick_Me() {
    PanelFriendInfo::Open(*G.ME);
}

// The list

void RaceRankBase::Init(bool isClear) {
    const std::vector<CheckedPtr<DUserGhost>> racers = RaceOrder::Racers(isClear);
    for (size_t i = 0; i < raceRankItemList.size(); ++i) {
        raceRankItemList[i]->object().SetActive(i < racers.size());
        if (i < racers.size()) raceRankItemList[i]->Init(static_cast<int>(i) + 1, racers[i]);
    }
}

void RaceRankBase::PlayAct(Action onEnd) {
    actRoutine_ = StartRoutine(Reveal(std::move(onEnd)));
}

void RaceRankBase::SkipAct(Action onEnd) {
    // The routine must stop first, or it would go on to restart rows that already stand at their
    // end.
    actRoutine_.Stop();
    // Needs at least one row. Only the first row gets onEnd, so it is called once for the whole
    // list.
    for (size_t i = raceRankItemList.size() - 1; i > 0; --i) raceRankItemList[i]->SkipAct({});
    raceRankItemList.front()->SkipAct(std::move(onEnd));
}

Routine RaceRankBase::Reveal(Action onEnd) {
    // Waits a fixed time, not for a row's arrival: with five rows the first place starts after 0.4
    // seconds. Hidden rows count too, as the loop goes by the list and not by the racers.
    for (size_t i = raceRankItemList.size() - 1; i > 0; --i) {
        raceRankItemList[i]->PlayAct({});
        co_await engine::Seconds(DELAY_ACT_PER_ITEM);
    }
    raceRankItemList.front()->PlayAct(std::move(onEnd));
}
