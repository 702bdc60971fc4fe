// How the player stands among friends on one stage, on the ready panel and on the clear panel. The server on the device
// knows no friends, so there it stays empty.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Tweeners.h"
#include "panels/modes/world/ranking/RankRows.h"

#include <string>
#include <vector>

class AdvStageRank : public Component {
public:
    static constexpr int RANK_MAX_NUM = 3;

    /// Either may be null. Strangers are left out, and a ranked player always has a row.
    void Init(const Value& ranks, const Value& myRank);
    /// With its "rankAll" and "rankMe".
    void InitFromReply(const Dict& reply);
    /// Empty, and at the start of its slide.
    void Reset();

    // The slide, as a step of a result.
    void PlayAct(Action onEnd);
    void SkipAct(const Action& onEnd);

    /// Shows `btnOpen`, or else `btnClose`.
    void SetRankOpenButtonState(bool open);
    /// Neither the player nor a friend.
    static bool IsGuest(const std::string& uid);

    void OnClick_Open();
    void OnClick_Close();

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("rankItemList", &AdvStageRank::rankItemList);
        d.Field("moveTween", &AdvStageRank::moveTween);
        d.Field("btnOpen", &AdvStageRank::btnOpen);
        d.Field("btnClose", &AdvStageRank::btnClose);
        d.Field("title", &AdvStageRank::title);
        d.Field("tweenForAct", &AdvStageRank::tweenForAct);
    }

    std::vector<Ref<ItemAdvStageRank>> rankItemList;  // from the top
    Ref<engine::TweenPosition> moveTween;             // from closed to open
    Ref<engine::Button> btnOpen, btnClose;            // both or neither
    Ref<Object> title;                                // optional
    Ref<engine::TweenPosition> tweenForAct;           // on the widget itself
};
