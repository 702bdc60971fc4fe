/*
 * Converts parameters for back ends that take only one kind. Each overload does nothing unless
 * `parameterType` names the other kind; then it converts and calls the virtual overload for that
 * kind, where the back end's override takes over. The two tests cannot both hold, so if that
 * overload is not overridden the report ends there instead of bouncing back.
 */
#include "services/analytics/AnalyticsImpl.h"

namespace Zelkin {

void AnalyticsImpl::TrackWatchAds(Text view, Dict parameters) {
    if (takesTexts()) TrackWatchAds(view, ConvertParameters(parameters));
}

void AnalyticsImpl::TrackWatchAds(Text view, AnalyticTexts parameters) {
    if (takesValues()) TrackWatchAds(view, ConvertParameters(parameters));
}

void AnalyticsImpl::TrackWatchAdsComplete(Text view, Dict parameters) {
    if (takesTexts()) TrackWatchAdsComplete(view, ConvertParameters(parameters));
}

void AnalyticsImpl::TrackWatchAdsComplete(Text view, AnalyticTexts parameters) {
    if (takesValues()) TrackWatchAdsComplete(view, ConvertParameters(parameters));
}

void AnalyticsImpl::TrackPlayingEnd(int gameId, float score, bool clear, Dict parameters) {
    if (takesTexts()) TrackPlayingEnd(gameId, score, clear, ConvertParameters(parameters));
}

void AnalyticsImpl::TrackPlayingEnd(int gameId, float score, bool clear, AnalyticTexts parameters) {
    if (takesValues()) TrackPlayingEnd(gameId, score, clear, ConvertParameters(parameters));
}

// A `StringString` back end given a `Dict` gets its `AnalyticTexts` override called from here;
// under `Any` the report is dropped.
void AnalyticsImpl::TrackCustomEvent(Text eventName, Dict parameters) {
    if (takesTexts()) TrackCustomEvent(eventName, ConvertParameters(parameters));
}

void AnalyticsImpl::TrackCustomEvent(Text eventName, AnalyticTexts parameters) {
    if (takesValues()) TrackCustomEvent(eventName, ConvertParameters(parameters));
}

AnalyticTexts AnalyticsImpl::ConvertParameters(const Dict& parameters) {
    AnalyticTexts texts;
    for (const auto& [key, value] : parameters) texts.Set(key, value.AsText());
    return texts;
}

// The result is a new `Dict`, so changes to it do not reach the source. No text is parsed back
// into a number.
Dict AnalyticsImpl::ConvertParameters(const AnalyticTexts& parameters) {
    Dict values;
    for (const auto& [key, text] : parameters.entries()) values.Set(key, text);
    return values;
}

}  // namespace Zelkin
