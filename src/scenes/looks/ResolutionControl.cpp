/*
 * Turns the quality setting into a share of the screen's own pixels. SetResolutionByQuality
 * chooses a width, and SetResolution divides the resulting size by the one noted in OnCreated,
 * which must therefore have run first. A change of quality takes the same path with an empty end
 * action.
 */
#include "scenes/looks/ResolutionControl.h"

#include "core/numbers/MathUtil.h"
#include "engine/platform/App.h"
#include "engine/render/Display.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/settings/UserStorage.h"
#include "ui/PopupControl.h"

void ResolutionControl::Init() {
    G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &ResolutionControl::OnChangeGameQuality);
}

void ResolutionControl::SetResolutionByQuality(Action onEnd) {
    constexpr float BlackSeconds = 0.2f;
    const auto isAt = [](float level) {
        return Zelkin::MathUtil::IsSame(UserStorage::Setting::gameQuality(), level, 0.01f);
    };

    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::black);
    const bool isHigh = isAt(UserStorage::QUALITY_HIGH);
    engine::Display::Get().smoothsInSoftware = isHigh;
    // High and normal share a resolution and differ here only in the smoothing; any other level
    // gets the lower one.
    isHigh || isAt(UserStorage::QUALITY_NORMAL) ? SetResolution_Device() : SetResolution_OneLowThanDevice();

    StartRoutine(DoAfterDelay(BlackSeconds, [onEnd] {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::black);
        onEnd();
    }));
}

void ResolutionControl::SetResolution_Device() {
    // A screen of 2560 by 1440 is drawn at 1920 by 1080, a share of 0.75; one narrower than 2560
    // keeps its full size.
    SetResolution(IsWQHD() ? FULL_HD_WIDTH : originWidth);
}

void ResolutionControl::SetResolution_OneLowThanDevice() {
    // Below 1920 nothing is set, so the resolution set last stays.
    if (originWidth >= FULL_HD_WIDTH) SetResolution(HD_WIDTH);
}

// As a share, because a window's size is the player's to change.
void ResolutionControl::SetResolution(int targetWidth) {
    // These are whole numbers, so the multiplication comes first: height over width alone would be
    // 0 on a landscape screen.
    const Vec2 size(targetWidth, targetWidth * originHeight / originWidth);
    engine::Display::Get().resolution = size / Vec2(originWidth, originHeight);
}

void ResolutionControl::OnCreated() {
    originWidth = engine::App::Get().screenSize.x;
    originHeight = engine::App::Get().screenSize.y;
}

void ResolutionControl::OnChangeGameQuality(const EUIEvent&) {
    SetResolutionByQuality({});
}

// The action is taken by value, so the coroutine holds its own copy through the wait.
Routine ResolutionControl::DoAfterDelay(float delay, Action action) {
    co_await engine::Seconds(delay);
    action();
}
