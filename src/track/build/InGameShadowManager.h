// Keeps shadows under what they belong to without making them its children: each follows at the offset that it had.
#pragma once

#include "model/CheckedPtr.h"
#include "scenes/looks/shadows/ShadowProjector.h"

#include <vector>

class InGameShadowManager : public Component {
public:
    struct ShadowData {
        Ref<ShadowProjector> projector;
        Ref<Object> target;
        Vec3 relativePos{0};
    };

    /// Swells the car's shadow while it is a giant.
    class PlimboProjectorData {
    public:
        // A beam from high above: how far it reaches, its angle in degrees, and its height.
        static constexpr float FAR_GIANT = 13.08f;
        static constexpr float FOV_GIANT = 4.72f;
        static constexpr float RELATIVE_POS_Y_GIANT = 11.54f;

        explicit PlimboProjectorData(CheckedPtr<ShadowData> shadow);
        void ChangeIntoGiant();
        void Restore();

    private:
        void Set(float reach, float radius, float height);

        CheckedPtr<ShadowData> shadowData;
        float farOrig, radiusOrig, relativeOrigPosY;
    };

    static InGameShadowManager& Instance();
    /// None when the target has a shadow here already.
    static CheckedPtr<ShadowData> AddShadow(Ref<ShadowProjector> projector, Ref<Object> target, std::string name);
    static CheckedPtr<ShadowData> AddPlimboShadow(Ref<ShadowProjector> projector, Ref<Object> target) {
        return AddShadow(projector, target, "PlimboShadow");
    }
    static CheckedPtr<ShadowData> AddPetShadow(Ref<ShadowProjector> projector, Ref<Object> target) {
        return AddShadow(projector, target, "PetShadow");
    }

    void OnFrame() override;

private:
    std::vector<CheckedPtr<ShadowData>> shadowDataList;
};
