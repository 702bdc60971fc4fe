/*
 * Runs a routine that first settles which projectors are on and then, from that answer, which
 * receivers are. Receivers and targets join their lists through AddReceiver and AddTarget. Init
 * must come after the receivers, because it works out just once which of them are stacked. An
 * entry whose object or component is gone stays in its list until Clear, and the passes skip it.
 */
#include "scenes/looks/shadows/ShadowReceiverControl.h"

#include "core/numbers/MathUtil.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/settings/UserStorage.h"

void ExtendShadowReceiver::InitReceiver() {
    ShadowReceiverControl::instance().AddReceiver(*this);
}

void ShadowReceiverControl::TargetInfo::TurnOn() {
    // The plain blob goes off before the visibility test, so it stays off while the projector is
    // unseen.
    if (engineProjector) engineProjector->SetEnabled(false);
    if (!isVisible()) return;
    on = true;
    projector->SetEnabled(true);
}

void ShadowReceiverControl::TargetInfo::TurnOff() {
    on = false;
    projector->SetEnabled(false);
    if (engineProjector) engineProjector->SetEnabled(true);
}

// Only the upper surface's centre counts, and the lower one's edge is included. If the lower is
// centred on x 0 with an extent of 2, a centre 0.5 higher at x 1.5 is over it, and one at x 2.5 is
// not. The height of 0.2 keeps a surface from being over itself.
bool ShadowReceiverControl::ReceiverInfo::IsOver(const ReceiverInfo& other) const {
    const engine::Bounds& below = other.renderer->bounds();
    Vec3 apart = renderer->bounds().center - below.center;
    return apart.y > 0.2f && std::abs(apart.x) <= below.extents.x && std::abs(apart.z) <= below.extents.z;
}

// Distances are taken from the surface's parent when it has one. An offset of 0.6 in both x and z
// is about 0.85 away and inside; 0.8 in both is about 1.13 and outside.
bool ShadowReceiverControl::ReceiverInfo::IsInTargetBounds(const TargetInfo& target) const {
    const Object& surface = receiver->object();
    Vec3 apart = target.target->position() - (surface.parent() ? surface.parent()->position() : surface.position());
    return std::abs(apart.y) <= Y_LIMIT && std::hypot(apart.x, apart.z) < XZ_LIMIT;
}

void ShadowReceiverControl::AddReceiver(ExtendShadowReceiver& receiver) {
    receiverInfoList.push_back({receiver.object().Get<engine::MeshRenderer>(), &receiver});
    if (!receiverInfoList.back().renderer) Log::Error("null == renderer");
    receiver.SetEnabled(false);
}

void ShadowReceiverControl::AddTarget(Object& target, bool) {
    TargetInfo& info = targetInfoList.emplace_back(TargetInfo{&target, target.Get<ShadowProjector>()});
    if (!info.projector) return Log::Error("null == projector");
    for (const auto& blob : target.GetAllBelow<engine::BlobShadow>(engine::Among::all)) {
        if (!info.engineProjector && !blob.As<ShadowProjector>()) info.engineProjector = blob;
    }
    if (info.engineProjector) info.engineProjector->SetEnabled(false);
}

void ShadowReceiverControl::Init() {
    G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &ShadowReceiverControl::OnChangeGameQuality);
    Stop();
    InitOverlapReceivers();
    if (!Zelkin::MathUtil::IsSame(UserStorage::Setting::gameQuality(), UserStorage::QUALITY_VERY_LOW, 0.01f)) Resume();
}

void ShadowReceiverControl::Stop() {
    StopRoutines();
    for (const ReceiverInfo& info : receiverInfoList) {
        if (info.receiver) info.receiver->SetEnabled(false);
    }
}

void ShadowReceiverControl::Resume() {
    // Stopping first keeps a second Resume from leaving two routines running.
    Stop();
    StartRoutine(CheckReceiverOnAndOff());
}

void ShadowReceiverControl::Clear() {
    receiverInfoList.clear();
    overlapedReceiverInfoList.clear();
    targetInfoList.clear();
}

void ShadowReceiverControl::InitOverlapReceivers() {
    auto note = [&list = overlapedReceiverInfoList](const ReceiverInfo& info) {
        // A surface that belongs to several pairs is noted once.
        if (std::ranges::find(list, info) == list.end()) list.push_back(info);
    };
    for (const ReceiverInfo& upper : receiverInfoList) {
        for (const ReceiverInfo& lower : receiverInfoList) {
            if (upper.isGone() || lower.isGone() || !upper.IsOver(lower)) continue;
            note(lower);
            note(upper);
        }
    }
}

void ShadowReceiverControl::OnChangeGameQuality(const EUIEvent& event) {
    event.quality == UserStorage::QUALITY_VERY_LOW ? Stop() : Resume();
}

Routine ShadowReceiverControl::CheckReceiverOnAndOff() {
    for (;;) {
        CheckTargets();
        CheckReceivers();
        co_await engine::Seconds(CHECK_TIME);
    }
}

void ShadowReceiverControl::CheckTargets() {
    for (TargetInfo& target : targetInfoList) {
        if (target.isGone()) continue;
        // Each pass begins by turning the projector on again, so a target that has left the
        // stacked surfaces gets its own shadow back.
        target.TurnOn();
        auto isBelow = [&](const ReceiverInfo& each) { return !each.isGone() && each.IsInTargetBounds(target); };
        if (target.isVisible() && std::ranges::any_of(overlapedReceiverInfoList, isBelow)) target.TurnOff();
    }
}

void ShadowReceiverControl::CheckReceivers() {
    for (const ReceiverInfo& info : receiverInfoList) {
        if (info.isGone()) continue;
        // A target handed to its plain blob has `on` false and switches no receiver on, which is
        // why CheckTargets must run first.
        auto shades = [&](const TargetInfo& each) {
            return each.on && each.isVisible() && info.IsInTargetBounds(each);
        };
        info.receiver->SetEnabled(info.renderer->IsVisible() && std::ranges::any_of(targetInfoList, shades));
    }
}
