/*
 * Turns the game's typed calls into custom events with text parameters. Each function picks an
 * event name and its keys, writes numbers and enumeration members as texts, and ends in `Send`,
 * directly or through another report. No state is kept, so the order of the calls is up to the
 * game.
 */
#include "services/analytics/AnalyticHelper.h"

#include "core/text/Format.h"
#include "services/analytics/AnalyticControl.h"

namespace AnalyticHelper {
namespace {

using enum EventNames;

// The event is sent under its member's name, so renaming a member of `EventNames` renames the
// event at the back end.
void Send(EventNames event, Zelkin::AnalyticTexts parameters) {
    Zelkin::AnalyticControl::TrackCustomEvent(ToText(event), parameters);
}

}  // namespace

void ReportRewardAdClick(AdName<RewardAdLocations> name) {
    Send(AD_CLICK, {{"name", name.text}});
}

void ReportRewardAdShow(AdName<RewardAdLocations> name, int elapsed) {
    // `ToText(elapsed)` may be a temporary: `AnalyticTexts` copies keys and texts into strings of
    // its own before the statement ends.
    Send(AD_OPEN, {{"name", name.text}, {"elapsed", ToText(elapsed)}});
}

void ReportRewardAdEnd(AdName<RewardAdLocations> name, bool success) {
    Send(AD_END, {{"name", name.text}, {"success", success ? "1" : "0"}});
}

void ReportInterstitialAdClick(AdName<InterstitialAdLocations> name) {
    Send(VIDEO_CLICK, {{"name", name.text}});
}

void ReportInterstitialAdShow(AdName<InterstitialAdLocations> name, int elapsed) {
    Send(VIDEO_OPEN, {{"name", name.text}, {"elapsed", ToText(elapsed)}});
}

void ReportInterstitialAdEnd(AdName<InterstitialAdLocations> name, bool success) {
    // Interstitials have no event named for their end: it goes out as `VIDEO_SHOW`, and `success`
    // tells how it went.
    Send(VIDEO_SHOW, {{"name", name.text}, {"success", success ? "1" : "0"}});
}

void ReportCrossPromotionView(std::string_view location, std::string_view app) {
    Send(CROSSPROMOTION_VIEW, {{"name", location}, {"app", app}});
}

void ReportCrossPromotionClick(std::string_view location, std::string_view app) {
    Send(CROSSPROMOTION_CLICK, {{"name", location}, {"app", app}});
}

// Only clicks have this typed form; a view names its location as text.
void ReportCrossPromotion(CrossPromotionLocations name, std::string_view app) {
    ReportCrossPromotionClick(ToText(name), app);
}

void ReportReviewAction(ReviewActions button) {
    ReportButtonAction(REVIEW_ACTION, ToText(button));
}

void ReportButtonAction(EventNames action, std::string_view button) {
    Send(action, {{"button", button}});
}

void ReportTutorialAction(TutorialTypes type, bool isStart) {
    Send(isStart ? TUTORIAL_START : TUTORIAL_END, {{"type", ToText(type)}});
}

void ReportGameStart(int stage) {
    Send(STAGE_START, {{"stage", ToText(stage)}});
}

void ReportGameContinue(int stage, ContinueTypes name) {
    // Stage 12 continued with `coin` sends "stage" as "12" and "name" as "coin".
    Send(STAGE_CONTINUE, {{"stage", ToText(stage)}, {"name", ToText(name)}});
}

void ReportGameFail(int stage) {
    Send(STAGE_FAIL, {{"stage", ToText(stage)}});
}

void ReportGameClear(int stage) {
    Send(STAGE_CLEAR, {{"stage", ToText(stage)}});
}

}  // namespace AnalyticHelper
