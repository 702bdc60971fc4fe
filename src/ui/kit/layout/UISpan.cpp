/*
 * Places the object at its designed height plus an inward offset, worked out afresh at each Apply.
 * Until the store is ready, a task waits and then calls Apply again.
 */
#include "ui/kit/layout/UISpan.h"

#include "engine/object/Object.h"
#include "engine/platform/App.h"
#include "enginekit/tasks/Task.h"
#include "services/store/IAPControl.h"

namespace Zelkin {

void UISpan::Apply() {
    if (IAPControl::isInitialized()) return Apply(isBannerLocation && (!hasBanner || hasBanner()));
    Task(LazyApply(this), true);
}

void UISpan::Apply(bool withBanner) {
    enabledBanner = withBanner;
    RecordOrigin();
    CalcOffset();
    if (isBannerLocation && enabledBanner) offsetY += AtItsEdge(AD_BANNER);
    object().SetLocalPosition({0, *originY + (type == SpanType::top ? -offsetY : offsetY), 0});
}

void UISpan::CalcOffset() {
    const Vec2 screen = engine::App::Get().screenSize;
    offsetY = extraSpan;
    // At 1080 by 2340, 2340 > 2160 holds: at the bottom, an extraSpan of 10 becomes 80, and 224
    // with the banner, if aosWideExtraSpan is 0.
    if (screen.y > 2 * screen.x) offsetY += AtItsEdge(DEVICE_GALAXY_8) + aosWideExtraSpan;
}

Routine UISpan::LazyApply(Ref<UISpan> span) {
    while (span && !IAPControl::isInitialized()) co_await engine::NextFrame();
    if (span) span->Apply();
}

void UISpan::RecordOrigin() {
    // Recorded once, since a later reading would already include the offset.
    if (!originY) originY = object().localPosition().y;
}

}  // namespace Zelkin
