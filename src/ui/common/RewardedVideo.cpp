/*
 * Covers the screen, shows the video, and reports a watched one to the server. Each of the three
 * endings lifts the cover before it passes on the result.
 */
#include "ui/common/RewardedVideo.h"

#include "model/DRequestParam.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"

namespace {

void CoverForVideo(bool on) {
    (on ? PopupControl::OpenBlockPopup : PopupControl::CloseBlockPopup)(TYPE_BLOCK_SCREEN::normal);
    PopupControl::ToggleAdLoadingPopup(on);
}

}  // namespace

void RewardedVideo::Watch(Delegate<void(const Dict&)> onGranted, Action onRefused) const {
    DRequestParam rp;
    rp.Add("scene", static_cast<int>(scene));
    if (pcode) rp.Add("pcode", *pcode);

    // Captures a copy of the callback, so the reply does not need this object any more.
    const auto onReply = [onGranted](const Dict& reply) {
        CoverForVideo(false);
        onGranted(reply);
    };
    const auto onError = [onRefused](TYPE_ERROR_MSG) {
        CoverForVideo(false);
        onRefused();
    };
    CoverForVideo(true);
    // An empty detail adds no underscore; "reward_advC" adds "_reward_advC" to the location's
    // name.
    const std::string place = engine::EnumName(location) + (detail.empty() ? "" : "_" + detail);
    AdRewardVideoUtil::Show(place, [=](bool isWatched) {
        if (isWatched) return GSApi::impl().ReportWatchAd(rp, onReply, onError);
        CoverForVideo(false);
        PopupControl::OpenPopup(TYPE_POPUP::adError);
    });
}
