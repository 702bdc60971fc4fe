// Switches a scene's shadow receivers on only while a visible shadow stands over them, and hands a shadow that is over
// stacked receivers to a plain blob below its projector. No scene starts it: tracks have no receivers, and take every
// shadow.
#pragma once

#include "engine/render/MeshRenderer.h"
#include "enginekit/objects/SingletonMB.h"
#include "scenes/looks/shadows/ShadowProjector.h"

struct EUIEvent;

/// Joins the scene's control by itself.
class ExtendShadowReceiver : public ShadowReceiver {
protected:
    void InitReceiver() override;
};

class ShadowReceiverControl : public SingletonMB2<ShadowReceiverControl> {
public:
    static constexpr float CHECK_TIME = 0.1f;  // seconds between two passes

    struct TargetInfo {
        bool isGone() const { return !target || !projector; }
        bool isVisible() const { return !isGone() && projector->IsVisible(); }
        void TurnOn();
        void TurnOff();

        Ref<Object> target;
        Ref<ShadowProjector> projector;
        Ref<engine::BlobShadow> engineProjector;
        bool on = false;
    };

    struct ReceiverInfo {
        static constexpr float Y_LIMIT = 1.5f;
        static constexpr float XZ_LIMIT = 1;

        bool isGone() const { return !receiver || !renderer; }
        bool IsOver(const ReceiverInfo& other) const;
        bool IsInTargetBounds(const TargetInfo& target) const;
        bool operator==(const ReceiverInfo&) const = default;

        Ref<engine::MeshRenderer> renderer;
        Ref<ExtendShadowReceiver> receiver;
    };

    void AddReceiver(ExtendShadowReceiver& receiver);
    void AddTarget(Object& target, bool autoSizeOpacity = false);

    /// Once the receivers have joined. At the lowest quality all of them stay off.
    void Init();
    void Stop();
    void Resume();
    void Clear();

    void InitOverlapReceivers();
    void OnChangeGameQuality(const EUIEvent& event);

    std::vector<ReceiverInfo> receiverInfoList;
    std::vector<ReceiverInfo> overlapedReceiverInfoList;  // those that lie over or under another
    std::vector<TargetInfo> targetInfoList;

private:
    Routine CheckReceiverOnAndOff();
    void CheckTargets();
    void CheckReceivers();
};
