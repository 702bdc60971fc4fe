/*
 * Shows a promoted game as a video clip with a title, and opens its store page or link on a click.
 * Init fetches the promotion data, Show picks an entry, and PlayClip either plays the cached clip
 * or downloads it first; both ways end in Appear. The flags hold the state between these steps:
 * isFetchedData_ for the data, isWaitingMedia_ and hasMedia_ for the clip of the current pick, and
 * visible_ for whether it is wanted on screen. Callbacks may come much later, so each step reads
 * the flags again. Owners of the no-ads purchase get no promotion data fetched.
 */
#include "panels/social/promotion/WidgetCrossPromotion.h"

#include "enginekit/device/DeviceUtil.h"
#include "flow/cloud/GameData.h"
#include "model/settings/GameSettings.h"
#include "services/analytics/AnalyticControl.h"
#include "services/analytics/AnalyticHelper.h"
#include "storage/PersistentAssetProvider.h"
#include "storage/transfer/DownloadCache.h"
#include "storage/transfer/RequestUtil.h"

namespace {

bool OwnsNoAds() {
    return GameData::instance().IsPurchasedNoAds();
}

/// A digest of the address's file name, so the list cannot choose where anything is written.
std::string ClipFileOf(const std::string& address) {
    // The query is cut off first, since it may hold slashes of its own: "a/clip.mp4?v=2/3" becomes
    // "a/clip.mp4" and then "clip.mp4". Without a slash, rfind gives npos, and npos + 1 is 0, so
    // the whole text is taken.
    const std::string path = address.substr(0, address.find_first_of("?#"));
    return Zelkin::RequestUtil::GetCacheFilepath(path.substr(path.rfind('/') + 1)) + ".mp4";
}

}  // namespace

void WidgetCrossPromotion::Init(std::string where, OnResult callback) {
    // The callback is not called in either case; a second caller during a fetch gets no answer.
    if (OwnsNoAds() || isWaitingData_) return;
    currentLocation_ = std::move(where);
    if (isFetchedData_) return callback(Zelkin::PromotionControl::hasData());

    const auto onLoaded = [this, callback](bool success) {
        // Both flags are set before the callback, which may lead to Appear and so to OnEnabled;
        // that would hide the widget and start over if the data still counted as not fetched.
        // After a failure the flag stays false, so the next enabling tries again.
        isFetchedData_ = success;
        isWaitingData_ = false;
        callback(success);
    };
    // Set before the request, so that an answer given at once can clear it.
    isWaitingData_ = true;
    Zelkin::PromotionControl::CheckData(GameSettings::instance().crossPromotionDataUrl(), {this, onLoaded});
}

void WidgetCrossPromotion::Show(OnResult callback, bool useLastData) {
    visible_ = true;
    if (mediaType != MediaType::video) return;
    if (!useLastData) {
        download_.Cancel();  // that clip would play under the new pick's name
        // Clearing hasMedia_ makes PlayClip look in the cache again and Appear set the new clip's
        // address.
        isWaitingMedia_ = hasMedia_ = false;
        data_ = Zelkin::PromotionControl::Get(false);
        ShowContents(false);
    }
    PlayClip([this, callback](bool success) {
        if (success && lblTitle) lblTitle->SetText(data_->appName);
        // A view is reported only once the clip has really been put on show, not when it was
        // merely picked.
        if (success) AnalyticHelper::ReportCrossPromotionView(currentLocation_, data_->appBundleId);
        callback(success);
    });
}

void WidgetCrossPromotion::Hide() {
    // The pick and its clip are kept. A download that ends while this is false fills the cache but
    // shows nothing.
    visible_ = false;
    if (mediaType != MediaType::video) return;
    if (video) video->Pause();
    ShowContents(false);
}

void WidgetCrossPromotion::Click() {
    if (visible_ && hasMedia_) OnClick_Open();
}

void WidgetCrossPromotion::OnClick_Open() {
    if (!data_) return;
    // An entry with an appId opens the market; one without it opens appLink, and the tracking call
    // gets the same value.
    const bool isInStore = !data_->appId.empty();
    AnalyticHelper::ReportCrossPromotionClick(currentLocation_, data_->appBundleId);
    Zelkin::AnalyticControl::TrackPromotionClickDownload(isInStore ? data_->appId : data_->appLink);
    isInStore ? Zelkin::DeviceUtil::OpenMarket(data_->appId) : Zelkin::DeviceUtil::OpenUrl(data_->appLink);
}

void WidgetCrossPromotion::OnCreated() {
    btnOpen->onClick.Add({this, &WidgetCrossPromotion::OnClick_Open});
    ShowContents(false);
    // The object stays off until Appear turns it on.
    object().SetActive(false);
    if (autoStart) StartByItself();
}

void WidgetCrossPromotion::OnEnabled() {
    if (OwnsNoAds()) return;
    if (!isFetchedData_) {
        ShowContents(false);
        object().SetActive(false);
        return StartByItself();
    }
    // Reads and clears the mark in one step, so only the enabling that Appear caused is passed
    // over.
    if (std::exchange(passFirstEnable_, false)) return;
    // Once a clip has been shown, coming back makes a new pick. While its clip is still on the
    // way, the old pick is kept, so the download is not cancelled.
    if (visible_) Show({}, !hasMedia_);
}

void WidgetCrossPromotion::OnDestroyed() {
    Hide();
}

void WidgetCrossPromotion::StartByItself() {
    if (panel) Init(location, {this, &WidgetCrossPromotion::OnStarted});
}

void WidgetCrossPromotion::OnStarted(bool) {
    // The panel may have been hidden while the data was loading. The success flag is ignored
    // because PlayClip checks for data itself.
    if (!panel || !panel->activeInHierarchy()) return;
    engine::Guarded([this] { Show([this](bool success) { onInitialized_.Dispatch(success); }, false); });
}

void WidgetCrossPromotion::PlayClip(OnResult then) {
    if (!Zelkin::PromotionControl::hasData() || !data_) return then(false);
    // A download for this pick is already running and will answer its own callback; this one is
    // dropped.
    if (isWaitingMedia_) return;
    if (!hasMedia_ && !DownloadCache::Exists(ClipFileOf(data_->vidClip))) return Download(then);
    Appear();
    then(true);
}

void WidgetCrossPromotion::Download(OnResult then) {
    // The file name is worked out now, so the bytes are stored under the clip that was asked for,
    // whatever data_ holds later.
    const auto onDone = [this, then, file = ClipFileOf(data_->vidClip)](const engine::Async<std::string>& clip) {
        try {
            if (!clip.result().empty()) Zelkin::PersistentAssetProvider::impl().WriteBytes(file, clip.result());
        } catch (const std::exception& error) {
            return Log::Warn("the promoted game's clip has not come: {}", error.what());
        }
        // The cache decides, not the reply: an empty result writes nothing, and so ends here
        // unless the file was there already.
        if (!DownloadCache::Exists(file)) return then(false);
        isWaitingMedia_ = false;
        if (visible_) Appear();
        // Tells the caller false when the widget was hidden during the download, so no view is
        // reported.
        then(visible_);
    };
    isWaitingMedia_ = true;
    download_ = engine::CancellationToken(*this);
    Zelkin::RequestUtil::ByteAsync(data_->vidClip, download_).Then({this, onDone});
}

void WidgetCrossPromotion::Appear() {
    if (!object().activeSelf()) {
        passFirstEnable_ = true;  // its own doing must not make another pick
        object().SetActive(true);
    }
    ShowContents(true);
    // The address is set only the first time after a pick; later calls just play the video that
    // Hide paused.
    if (!std::exchange(hasMedia_, true)) video->url = ClipFileOf(data_->vidClip);
    video->Play();
}

void WidgetCrossPromotion::ShowContents(bool shown) {
    if (texVideo) texVideo->object().SetActive(shown);
    // Hiding clears the title, but showing does not write it; Show does that once PlayClip has
    // succeeded.
    if (lblTitle && !shown) lblTitle->SetText("");
    for (const Ref<Object>& asset : assets) {
        if (asset) asset->SetActive(shown);
    }
}
