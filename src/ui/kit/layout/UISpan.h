// Moves what hugs the top or the bottom of the screen inwards, clear of a tall screen's notch and of the banner.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

#include <optional>

namespace Zelkin {

class UISpan : public Component {
public:
    NESTED_NAMED_ENUM(SpanType, top, bottom);
    struct SpanSize {
        float top, bottom;  // canvas units
    };
    using HasBannerDelegate = Delegate<bool()>;

    static constexpr SpanSize DEVICE_IPHONE_X{72, 100};
    static constexpr SpanSize DEVICE_IPAD_3G{20, 20};
    static constexpr SpanSize DEVICE_GALAXY_8{0, 70};  // stands for every tall screen
    static constexpr SpanSize AD_BANNER{144, 144};

    /// Until somebody sets it, there is a banner.
    static inline HasBannerDelegate hasBanner;

    /// Waits for the store, which knows whether the ads were bought away.
    void Apply();
    void Apply(bool enabledBanner);

    void OnCreated() override { RecordOrigin(); }
    void OnEnabled() override { Apply(); }

    static void Describe(auto& d) {
        d.Field("type", &UISpan::type);
        d.Field("isBannerLocation", &UISpan::isBannerLocation);
        d.Field("extraSpan", &UISpan::extraSpan);
        d.Field("iosWideExtraSpan", &UISpan::iosWideExtraSpan);
        d.Field("aosWideExtraSpan", &UISpan::aosWideExtraSpan);
    }

    SpanType type = SpanType::top;
    bool isBannerLocation = false;
    float extraSpan = 0;         // on every screen
    float iosWideExtraSpan = 0;  // not read
    float aosWideExtraSpan = 0;  // on screens more than twice as high as wide

    std::optional<float> originY;  // where it was designed to stand
    float offsetY = 0;             // these two of the last placement
    bool enabledBanner = false;

protected:
    /// Sets `offsetY`, without the banner's share.
    virtual void CalcOffset();

private:
    static Routine LazyApply(Ref<UISpan> span);
    void RecordOrigin();
    float AtItsEdge(SpanSize size) const { return type == SpanType::top ? size.top : size.bottom; }
};

}  // namespace Zelkin
