// What stands behind `AnalyticControl`. This class itself drops every report. A back end overrides the reports with the
// kind of parameters that its `parameterType` names, and gets the other kind converted.
#pragma once

#include "Common.h"
#include "services/analytics/AnalyticTexts.h"

#include <map>
#include <string>
#include <string_view>

namespace Zelkin {

enum class AnalyticParameterType {
    Any,           // nothing is converted
    StringString,  // `AnalyticTexts`
    StringObject   // `Dict`
};

class AnalyticsImpl {
public:
    using Options = std::map<std::string, std::string, std::less<>>;
    using Text = std::string_view;

    static constexpr char EVENT_ERROR_CLIENT[] = "ERROR_CLIENT";
    static constexpr char EVENT_ERROR_SEREVR[] = "ERROR_SEREVR";
    static constexpr char EVENT_CUSTOM_EXCEPTION[] = "CUSTOM_EXCEPTION";
    static constexpr char EVENT_LOGIN[] = "LOGIN";
    static constexpr char EVENT_PAGE_VIEW[] = "PAGE_VIEW";
    static constexpr char EVENT_PROMOTION_CLICK[] = "PROMOTION_CLICK";
    static constexpr char EVENT_PROMOTION_INSTALLED[] = "PROMOTION_INSTALLED";
    static constexpr char EVENT_SOCIAL[] = "SOCIAL";
    static constexpr char EVENT_WATCH[] = "WATCH";
    static constexpr char EVENT_WATCH_COMPLETE[] = "WATCH_COMPLETE";
    static constexpr char EVENT_BUY[] = "BUY";
    static constexpr char EVENT_BUY_COMPLETE[] = "BUY_COMPLETE";
    static constexpr char EVENT_USE[] = "USE";
    static constexpr char EVENT_PURCHASING[] = "PURCHASING";
    static constexpr char EVENT_TUTORIAL_COMPLETE[] = "TUTORIAL_COMPLETE";
    static constexpr char EVENT_GAME_PLAYING[] = "GAME_PLAYING";
    static constexpr char EVENT_GAME_CLEAR[] = "GAME_CLEAR";

    virtual ~AnalyticsImpl() = default;

    virtual AnalyticParameterType parameterType() const { return AnalyticParameterType::Any; }
    virtual AnalyticsImpl& Init(const Options&) { return *this; }

    virtual void TrackClientError(Text /*code*/, Text /*where*/, Text /*desc*/) {}
    virtual void TrackServerError(Text /*code*/, Text /*where*/, Text /*desc*/) {}
    virtual void RecordCustomException(Text /*name*/, Text /*reason*/, Text /*stackTrace*/) {}

    virtual void SetUserId(Text /*uid*/, Text /*name*/) {}
    virtual void TrackLogin(Text /*uid*/, Text /*platformType*/) {}
    virtual void TrackView(Text /*view*/, Text /*extra*/) {}
    virtual void TrackPromotionClickDownload(Text /*appId*/) {}
    virtual void TrackPromotionInstalled(Text /*appId*/) {}
    virtual void TrackSocial(Text /*action*/, int /*amount*/) {}

    virtual void TrackWatchAds(Text /*view*/) {}
    virtual void TrackWatchAds(Text view, Dict parameters);
    virtual void TrackWatchAds(Text view, AnalyticTexts parameters);
    virtual void TrackWatchAdsComplete(Text /*view*/) {}
    virtual void TrackWatchAdsComplete(Text view, Dict parameters);
    virtual void TrackWatchAdsComplete(Text view, AnalyticTexts parameters);

    virtual void TrackBuy(Text /*item*/, int /*amount*/, Text /*where*/) {}
    virtual void TrackBuyComplete(Text /*item*/, int /*amount*/, Text /*where*/) {}
    virtual void TrackUse(Text /*item*/, int /*amount*/, Text /*where*/) {}
    virtual void TrackPurchasing(Text /*productId*/, float /*price*/, Text /*desc*/) {}
    virtual void TrackPurchaseComplete(Text /*productId*/, float /*price*/, Text /*desc*/) {}

    virtual void TrackTutorial(int /*tutorialId*/) {}
    virtual void TrackTutorialStart(int /*tutorialId*/) {}
    virtual void TrackTutorialEnd(int /*tutorialId*/) {}
    virtual void TrackPlaying(int /*gameId*/) {}
    virtual void TrackPlayingStart(int /*gameId*/) {}
    virtual void TrackPlayingEnd(int /*gameId*/, float /*score*/, bool /*clear*/) {}
    virtual void TrackPlayingEnd(int gameId, float score, bool clear, Dict parameters);
    virtual void TrackPlayingEnd(int gameId, float score, bool clear, AnalyticTexts parameters);

    virtual void TrackCustomEvent(Text /*eventName*/) {}
    virtual void TrackCustomEvent(Text eventName, Dict parameters);
    virtual void TrackCustomEvent(Text eventName, AnalyticTexts parameters);

    static AnalyticTexts ConvertParameters(const Dict& parameters);
    static Dict ConvertParameters(const AnalyticTexts& parameters);

private:
    bool takesTexts() const { return parameterType() == AnalyticParameterType::StringString; }
    bool takesValues() const { return parameterType() == AnalyticParameterType::StringObject; }
};

}  // namespace Zelkin
