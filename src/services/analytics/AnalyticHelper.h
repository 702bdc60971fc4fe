// The game's named analytics events. Members of the enumerations travel as their names.
#pragma once

#include "engine/base/Enum.h"

#include <string>
#include <string_view>

namespace AnalyticHelper {

// "AD_" is a rewarded video, "VIDEO_" an interstitial.
NAMED_ENUM(EventNames, AD_CLICK, AD_OPEN, AD_END, VIDEO_CLICK, VIDEO_OPEN, VIDEO_SHOW, CROSSPROMOTION_VIEW,
           CROSSPROMOTION_CLICK, AGREEMENT_ACTION, ATTEND_ACTION, REVIEW_ACTION, TITLE_ACTION, OPTION_ACTION,
           SHOP_ACTION, TUTORIAL_START, TUTORIAL_END, INGAME_ACTION, PAUSE_ACTION, STAGE_RESULT_FAIL_ACTION,
           STAGE_RESULT_CLEAR_ACTION, STAGE_START, STAGE_CONTINUE, STAGE_FAIL, STAGE_CLEAR, CHEST_GET, LEVELUP_EVEN,
           LEVELUP_ODD);
NAMED_ENUM(RewardAdLocations, attend, shop, ingame, revive, reward, chest, levelup_even, levelup_odd, buy_bomb,
           buy_levelup, buy_shuffle, buy_clear, stage);
NAMED_ENUM(InterstitialAdLocations, pause, result, levelup_even, levelup_odd);
NAMED_ENUM(CrossPromotionLocations, title, result, ingame);
NAMED_ENUM(ReviewActions, close, yes, star1, star2, star3, star4, star5);
NAMED_ENUM(TutorialTypes, tutorial_show, first_move, first_drop, first_merge, first_clear_64, first_clear_256);
NAMED_ENUM(ContinueTypes, coin, ad);

/// Where an ad is shown: any text, or one of the usual places.
template <class Locations>
struct AdName {
    AdName(Locations location) : text(engine::EnumName(location)) {}
    AdName(std::string text) : text(std::move(text)) {}
    AdName(const char* text) : text(text) {}

    std::string text;
};

// `elapsed` is the seconds that the ad took to load.
void ReportRewardAdClick(AdName<RewardAdLocations> name);
void ReportRewardAdShow(AdName<RewardAdLocations> name, int elapsed);
void ReportRewardAdEnd(AdName<RewardAdLocations> name, bool success);

void ReportInterstitialAdClick(AdName<InterstitialAdLocations> name);
void ReportInterstitialAdShow(AdName<InterstitialAdLocations> name, int elapsed);
void ReportInterstitialAdEnd(AdName<InterstitialAdLocations> name, bool success);
inline constexpr auto ReportInterstitialAd = ReportInterstitialAdClick;

// `app` is the promoted app's package id.
void ReportCrossPromotionView(std::string_view location, std::string_view app);
void ReportCrossPromotionClick(std::string_view location, std::string_view app);
void ReportCrossPromotion(CrossPromotionLocations name, std::string_view app);

void ReportReviewAction(ReviewActions button);
void ReportButtonAction(EventNames action, std::string_view button);
void ReportTutorialAction(TutorialTypes type, bool isStart);

void ReportGameStart(int stage);
void ReportGameContinue(int stage, ContinueTypes name);
void ReportGameFail(int stage);
void ReportGameClear(int stage);

inline void ReportLogin() {}

}  // namespace AnalyticHelper
