/*
 * Keeps the open panels in a list, lowest first, and works out each one's draw depth and z from
 * its place. A panel that joins is given hooks that lead back here. A whole-screen panel hides
 * those below it, and its going shows them again down to the next whole-screen one. If something
 * still lies on top, they stay hidden and the record above carries that debt in `coversHidden`.
 */
#include "ui/PopupDepthControl.h"

#include "engine/ui/DrawPanel.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "ui/BasePanel.h"

#include <algorithm>
#include <ranges>

void PopupDepthControl::PopupInfo::SetDepth(int depth) {
    baseDepth = depth;
    // From a base of 100, draw panels with depths 5, 2 and 2 get 102, 100 and 101; the stable sort
    // keeps equals in the order found. Only 100 fit before the next panel's range begins.
    auto drawPanels = panel->object().GetAllBelow<engine::DrawPanel>(engine::Among::all);
    std::ranges::stable_sort(drawPanels, {}, [](const auto& each) { return each->depth; });
    for (const auto& each : drawPanels) each->depth = depth++;
}

void PopupDepthControl::PopupInfo::SetZ(float newZ) {
    z = newZ;
    panel->object().SetLocalPosition({Vec2(panel->object().localPosition()), z});
}

bool PopupDepthControl::IsWholePopup(TYPE_POPUP popupType) {
    using enum TYPE_POPUP;
    // clang-format off
    constexpr TYPE_POPUP whole[] = {
        webview, credit, coinShop, cubeShop, eventShop, rewardSpin, gatcha, carCardpackResult, petCardpackResult,
        invenPlimbo, invenPet, crazyRewardView, newLeagueOpen, gameRaceRank, stageWorld, crazyWorld, gameReadyStage,
        gameReadyCrazy, gameReadyRace5, gameReadyRace5B, gameReadyRace2, gameReadyRace2B, gameClearStage, gameFailStage,
        UpdateSoon, gameFailCrazy, gameLoadingRace5, gameClearRace5, gameFailRace5, gameLoadingRace2, gameClearRace2,
        gameFailRace2, gameLoadingRaceReplay};
    // clang-format on
    return std::ranges::count(whole, popupType) > 0;
}

void PopupDepthControl::AddPopup(Ref<BasePanel> popup) {
    // Ids count up from 0, so -1 matches no record, yet the call still drops records whose panel
    // is gone. The loop below relies on that when it uses `panel` unchecked.
    RemovePopupInfo(popup->popupInfo ? *popup->popupInfo : PopupInfo{.id = -1});  // one that opens again moves up

    if (IsWholePopup(popup->popupType)) {
        for (const auto& below : std::vector(popupInfoList_)) below->panel->Hide();
        popup->onDestroy = {this, &PopupDepthControl::OnDestroyWholePopup};
        popup->onEndOpening = {this, &PopupDepthControl::OnEndOpeningWholePopup};
        popup->onStartClosing = {this, &PopupDepthControl::OnStartClosingWholePopup};
    } else {
        popup->onDestroy = {this, &PopupDepthControl::OnDestroyPartPopup};
    }

    popup->popupInfo = std::make_shared<PopupInfo>(PopupInfo{popup->popupType, popup, baseID_++});
    // Both count the list before this record joins it: with two stacked, the third gets depth 300
    // and z -3000, just as `RemovePopupInfo` gives to index 2.
    popup->popupInfo->SetDepth(GetBaseDepth());
    popup->popupInfo->SetZ(GetZ());
    popupInfoList_.push_back(popup->popupInfo);
}

Ref<BasePanel> PopupDepthControl::FindPopup(TYPE_POPUP type) const {
    for (const auto& info : popupInfoList_) {
        if (info->type == type && info->panel) return info->panel;
    }
    return {};
}

Ref<BasePanel> PopupDepthControl::GetTopPopup() const {
    for (const auto& info : popupInfoList_ | std::views::reverse) {
        if (info->panel) return info->panel;
    }
    return {};
}

void PopupDepthControl::Clear() {
    for (const auto& info : std::exchange(popupInfoList_, {})) {
        if (info->panel) info->panel->popupInfo = nullptr;  // its id will be another's
    }
    baseID_ = 0;
}

int PopupDepthControl::GetPopupInfoIndex(const PopupInfo& info) const {
    const auto found = std::ranges::find_if(popupInfoList_, [&](const auto& each) { return each->IsSame(info); });
    return found == popupInfoList_.end() ? -1 : found - popupInfoList_.begin();
}

// A whole-screen panel above the lowest one covers only other panels, so its opening and closing
// send the scene no event.
bool PopupDepthControl::IsBottomWholePopup(const PopupInfo& info) const {
    const auto lowest = std::ranges::find_if(popupInfoList_, IsWholePopup, &PopupInfo::type);
    return lowest != popupInfoList_.end() && (*lowest)->IsSame(info);
}

// The records of panels that were destroyed without closing go with it.
void PopupDepthControl::RemovePopupInfo(const PopupInfo& info) {
    if (!std::erase_if(popupInfoList_, [&](const auto& each) { return each->IsSame(info) || !each->panel; })) return;
    // New places come from the count, so gaps must close: if the middle of three goes, the third
    // moves from 300 to 200, and the next newcomer gets 300 without a clash.
    for (int i = 0; i < count(); ++i) {
        popupInfoList_[i]->SetDepth(DEPTH_UNIT * (i + 1));
        popupInfoList_[i]->SetZ(Z_UNIT * i);
    }
}

// Down to the first whole-screen panel, which keeps the rest hidden.
void PopupDepthControl::ShowBelow(int index) {
    // Starts right below `index` and goes down: for 2 it visits 1, then 0. The copy keeps the loop
    // steady if a `Show` changes the stack.
    for (const auto& below : std::vector(popupInfoList_.rend() - index, popupInfoList_.rend())) {
        if (!below->panel) continue;
        below->coversHidden = false;
        engine::Guarded(&BasePanel::Show, *below->panel);
        if (IsWholePopup(below->type)) return;
    }
}

void PopupDepthControl::OnDestroyWholePopup(const PopupInfo& info) {
    const int index = GetPopupInfoIndex(info);
    if (index < 0) return;
    if (IsTopWholePopup(info)) {
        ShowBelow(index);
    } else {
        // With A, whole-screen W and part P stacked, W's going marks P, and A shows again once P
        // goes.
        popupInfoList_[index + 1]->coversHidden = true;
    }
    RemovePopupInfo(info);
}

void PopupDepthControl::OnDestroyPartPopup(const PopupInfo& info) {
    const int index = GetPopupInfoIndex(info);
    if (index < 0) return;
    const auto above = popupInfoList_ | std::views::drop(index + 1);
    // Under another whole-screen panel the flag may go with its record, as that panel's own going
    // shows what lies below it.
    if (info.coversHidden && std::ranges::none_of(above, IsWholePopup, &PopupInfo::type)) ShowBelow(index);
    RemovePopupInfo(info);
}

void PopupDepthControl::OnEndOpeningWholePopup(const PopupInfo& info) {
    if (IsBottomWholePopup(info)) G.DispatchEvent(EventCreator::EndOpeningWholePopup(info.type));
}

void PopupDepthControl::OnStartClosingWholePopup(const PopupInfo& info) {
    if (IsBottomWholePopup(info)) G.DispatchEvent(EventCreator::StartClosingWholePopup(info.type));
}
