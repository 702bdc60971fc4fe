// What a run contains in each mode. The values stand in content/settings/VQSettings.yaml.
#pragma once

#include "enginekit/authoring/InspectorAttributes.h"
#include "model/CheckedPtr.h"
#include "model/enums/Play.h"

#include <algorithm>
#include <vector>

struct GameRuleItemInfo {
    static void Describe(auto& d) {
        d.Field("mode", &GameRuleItemInfo::mode);
        d.Field("hasActor", &GameRuleItemInfo::hasActor);
        d.Field("useGhostRecorder", &GameRuleItemInfo::useGhostRecorder);
        d.Field("usePet", &GameRuleItemInfo::usePet);
        d.Field("canRevive", &GameRuleItemInfo::canRevive);
        d.Field("useTutorialPanelOnAwake", &GameRuleItemInfo::useTutorialPanelOnAwake);
        d.Field("useTutorialSign", &GameRuleItemInfo::useTutorialSign);
        d.Field("useIntroAnimOnFirstStage", &GameRuleItemInfo::useIntroAnimOnFirstStage);
        d.Field("trackGreatSign", &GameRuleItemInfo::trackGreatSign);
        d.Field("activeTutorialSign", &GameRuleItemInfo::activeTutorialSign);
        d.Field("passCoinItem", &GameRuleItemInfo::passCoinItem);
        d.Field("passScoreItem", &GameRuleItemInfo::passScoreItem);
        d.Field("passHeartItem", &GameRuleItemInfo::passHeartItem);
        d.Field("passActionItem", &GameRuleItemInfo::passActionItem);
        d.Field("passTutorialSignOnCleared", &GameRuleItemInfo::passTutorialSignOnCleared);
        d.Field("coinPoolSize", &GameRuleItemInfo::coinPoolSize);
        d.Field("bigCoinPoolSize", &GameRuleItemInfo::bigCoinPoolSize);
        d.Field("itemShadowPoolSize", &GameRuleItemInfo::itemShadowPoolSize);
        d.Field("itemShadow1PoolSize", &GameRuleItemInfo::itemShadow1PoolSize);
    }

    TYPE_GAME_MODE mode = TYPE_GAME_MODE::tutorial;
    static constexpr Zelkin::DisableAttribute modeMark{};
    bool hasActor = false;  // the player drives a car
    bool useGhostRecorder = false;
    bool usePet = false;
    bool canRevive = false;                // else a death is final
    bool useTutorialPanelOnAwake = false;  // before the player's first run of the mode
    bool useTutorialSign = false;
    bool useIntroAnimOnFirstStage = false;  // stage 1 has a start door of its own, for which the countdown waits
    bool trackGreatSign = false;            // the track notes the signs that were "great" at the first touch
    bool activeTutorialSign = false;        // a "bad" first touch switches the track's tutorial sign on

    // What the map has, but is not built.
    bool passCoinItem = false;
    bool passScoreItem = false;
    bool passHeartItem = false;
    bool passActionItem = false;
    bool passTutorialSignOnCleared = false;  // in a stage that the player has cleared

    // Copies made before the run.
    int coinPoolSize = 0;
    int bigCoinPoolSize = 0;
    int itemShadowPoolSize = 0;
    int itemShadow1PoolSize = 0;  // of the first kind of shadow
};

struct GameRuleInfo {
    /// None for a mode without a rule.
    CheckedPtr<GameRuleItemInfo> Item(TYPE_GAME_MODE mode) const {
        auto rule = std::ranges::find(rules, mode, &GameRuleItemInfo::mode);
        return rule == rules.end() ? nullptr : MakeChecked<GameRuleItemInfo>(*rule);
    }

    static void Describe(auto& d) { d.Field("rules", &GameRuleInfo::rules); }

    std::vector<GameRuleItemInfo> rules;
};
