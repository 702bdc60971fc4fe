// Advertises another of our games with a clip, on the title and after a run. It is placed inactive; once it has been
// switched on it hides again, and comes back by itself when it has a clip. Who has bought the no-ads product never sees
// it.
#pragma once

#include "core/events/Relay.h"
#include "engine/time/Async.h"
#include "engine/time/CancellationToken.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "services/promotion/PromotionControl.h"
#include "services/promotion/VideoPlayer.h"

NAMED_ENUM(PromotionMediaType, video, image);

class WidgetCrossPromotion : public Component {
public:
    using MediaType = PromotionMediaType;
    using OnResult = Delegate<void(bool success)>;

    /// Loads the list. `where` goes to analytics.
    void Init(std::string where, OnResult callback);
    /// A new pick, or the last one. The callback hears nothing of a download that fails, or that is under way already.
    void Show(OnResult callback, bool useLastData);
    void Hide();
    void Click();
    void OnClick_Open();
    void DestroyWithScene() { object().Destroy(); }

    /// How a start by itself has ended.
    Zelkin::Relays::IRelayLink<bool>& onInitialized() { return onInitialized_.link(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;

    static void Describe(auto& d) {
        d.Field("autoStart", &WidgetCrossPromotion::autoStart);
        d.Field("location", &WidgetCrossPromotion::location);
        d.Field("panel", &WidgetCrossPromotion::panel);
        d.Field("lblTitle", &WidgetCrossPromotion::lblTitle);
        d.Field("btnOpen", &WidgetCrossPromotion::btnOpen);
        d.Field("type", &WidgetCrossPromotion::mediaType);
        d.Field("video", &WidgetCrossPromotion::video);
        d.Field("texVideo", &WidgetCrossPromotion::texVideo);
        d.Field("assets", &WidgetCrossPromotion::assets);
    }

    bool autoStart = true;
    std::string location;
    Ref<Object> panel;  // it starts by itself only while this is active
    Ref<engine::Label> lblTitle;
    Ref<engine::Button> btnOpen;
    MediaType mediaType = MediaType::video;  // an image shows nothing
    Ref<VideoPlayer> video;
    Ref<engine::Widget> texVideo;
    std::vector<Ref<Object>> assets;  // come and go with the clip

private:
    void StartByItself();
    void OnStarted(bool);
    void PlayClip(OnResult then);
    void Download(OnResult then);
    void Appear();
    void ShowContents(bool shown);

    std::string currentLocation_;
    std::optional<Zelkin::PromotionInfo> data_;
    bool isWaitingData_ = false, isFetchedData_ = false;
    bool isWaitingMedia_ = false, hasMedia_ = false;
    bool visible_ = false;
    bool passFirstEnable_ = true;
    engine::CancellationToken download_;
    Zelkin::Relays::Relay<bool> onInitialized_;
};
