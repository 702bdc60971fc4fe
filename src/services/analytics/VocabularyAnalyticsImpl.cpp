#include "services/analytics/VocabularyAnalyticsImpl.h"

#include "core/text/Format.h"
#include "enginekit/device/DeviceUtil.h"

namespace Zelkin {

void VocabularyAnalyticsImpl::TrackClientError(Text code, Text where, Text desc) {
    _Error(EVENT_ERROR_CLIENT, code, where,
           AnalyticTexts{{"cid", code}, {"where", where}}.SetIfAny("description", desc));
}

void VocabularyAnalyticsImpl::TrackServerError(Text code, Text where, Text desc) {
    _Error(EVENT_ERROR_SEREVR, code, where,
           AnalyticTexts{{"cid", code}, {"where", where}}.SetIfAny("description", desc));
}

void VocabularyAnalyticsImpl::RecordCustomException(Text name, Text reason, Text stackTrace) {
    TrackClientError(EVENT_CUSTOM_EXCEPTION, fmt::format("{}: {}", name, reason),
                     DeviceUtil::ParseStackTraceToString(std::string(stackTrace)));
}

void VocabularyAnalyticsImpl::TrackLogin(Text uid, Text platformType) {
    _CustomEvent(EVENT_LOGIN, AnalyticTexts{{"user_id", uid}}.SetIfAny("platform", platformType));
}

void VocabularyAnalyticsImpl::TrackView(Text view, Text extra) {
    _CustomEvent(EVENT_PAGE_VIEW, AnalyticTexts{{"cid", view}}.SetIfAny("extra", extra));
}

void VocabularyAnalyticsImpl::TrackPromotionClickDownload(Text appId) {
    _CustomEvent(EVENT_PROMOTION_CLICK, {{"cid", appId}});
}

void VocabularyAnalyticsImpl::TrackPromotionInstalled(Text appId) {
    _CustomEvent(EVENT_PROMOTION_INSTALLED, {{"cid", appId}});
}

void VocabularyAnalyticsImpl::TrackSocial(Text action, int amount) {
    _CustomEvent(EVENT_SOCIAL, {{"cid", action}, {"amount", ToText(amount)}});
}

void VocabularyAnalyticsImpl::TrackWatchAds(Text view) {
    TrackWatchAds(view, AnalyticTexts());
}

void VocabularyAnalyticsImpl::TrackWatchAds(Text view, AnalyticTexts parameters) {
    _CustomEvent(EVENT_WATCH, parameters.Set("cid", view));
}

void VocabularyAnalyticsImpl::TrackWatchAdsComplete(Text view) {
    TrackWatchAdsComplete(view, AnalyticTexts());
}

void VocabularyAnalyticsImpl::TrackWatchAdsComplete(Text view, AnalyticTexts parameters) {
    _CustomEvent(EVENT_WATCH_COMPLETE, parameters.Set("cid", view));
}

void VocabularyAnalyticsImpl::TrackBuy(Text item, int amount, Text where) {
    _CustomEvent(EVENT_BUY, AnalyticTexts{{"cid", item}}.SetIfAny("where", where).Set("amount", ToText(amount)));
}

void VocabularyAnalyticsImpl::TrackBuyComplete(Text item, int amount, Text where) {
    _CustomEvent(EVENT_BUY_COMPLETE,
                 AnalyticTexts{{"cid", item}, {"success", "1"}}.SetIfAny("where", where).Set("amount", ToText(amount)));
}

void VocabularyAnalyticsImpl::TrackUse(Text item, int amount, Text where) {
    _CustomEvent(EVENT_USE,
                 AnalyticTexts{{"cid", item}, {"success", "1"}}.SetIfAny("where", where).Set("amount", ToText(amount)));
}

void VocabularyAnalyticsImpl::TrackPurchasing(Text productId, float price, Text desc) {
    AnalyticTexts parameters{
        {"cid", productId}, {"price", ToText(price, "0.0000")}, {"currency", DeviceUtil::GetCurrencyCode()}};
    _CustomEvent(EVENT_PURCHASING, parameters.SetIfAny("description", desc));
}

void VocabularyAnalyticsImpl::TrackPurchaseComplete(Text productId, float price, Text /*desc*/) {
    _Transaction(productId, price);
}

void VocabularyAnalyticsImpl::TrackTutorial(int tutorialId) {
    _CustomEvent(EVENT_TUTORIAL_COMPLETE, {{"cid", Format("TUTO_{0}", tutorialId)}, {"success", "1"}});
}

void VocabularyAnalyticsImpl::TrackTutorialStart(int tutorialId) {
    _CustomEvent(EVENT_TUTORIAL_COMPLETE, {{"cid", Format("TUTO_SE_{0}", tutorialId)}, {"success", "0"}});
}

void VocabularyAnalyticsImpl::TrackTutorialEnd(int tutorialId) {
    _CustomEvent(EVENT_TUTORIAL_COMPLETE, {{"cid", Format("TUTO_SE_{0}", tutorialId)}, {"success", "1"}});
}

void VocabularyAnalyticsImpl::TrackPlaying(int gameId) {
    _CustomEvent(EVENT_GAME_PLAYING, {{"cid", Format("PLAYING_{0}", gameId)}, {"success", "1"}});
}

void VocabularyAnalyticsImpl::TrackPlayingStart(int gameId) {
    _CustomEvent(EVENT_GAME_PLAYING, {{"cid", Format("PLAYING_{0}", gameId)}});
}

void VocabularyAnalyticsImpl::TrackPlayingEnd(int gameId, float score, bool clear) {
    TrackPlayingEnd(gameId, score, clear, AnalyticTexts());
}

void VocabularyAnalyticsImpl::TrackPlayingEnd(int gameId, float score, bool clear, AnalyticTexts parameters) {
    parameters.Set("cid", Format("PLAYING_{0}", gameId));
    parameters.Set("success", clear ? "1" : "0");
    parameters.Set("score", ToText(score, "0.00"));
    _CustomEvent(EVENT_GAME_CLEAR, parameters);
}

void VocabularyAnalyticsImpl::TrackCustomEvent(Text eventName) {
    _CustomEvent(eventName, {});
}

void VocabularyAnalyticsImpl::TrackCustomEvent(Text eventName, AnalyticTexts parameters) {
    _CustomEvent(eventName, parameters);
}

}  // namespace Zelkin
