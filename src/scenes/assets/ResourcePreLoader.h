// Shows one copy of each of a track's templates, and of each effect, to a camera of its own before the run begins, so
// that none of them is drawn for the first time in the middle of it. One stands in each play scene.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/Camera.h"

#include <vector>

class ResourcePreLoader : public Component {
public:
    /// The newest; none outside a play scene.
    static Ref<ResourcePreLoader> Get();

    /// Warms up the children of these roots. The copies stay, hidden, and a later call shows them again.
    void Load(const std::vector<Ref<Object>>& targetRoots, Action onEnd);

    void SaveCamInfos();
    void RestoreCamInfos();
    /// The layers of the object pool and of the copies that wait in it.
    void SaveObjectPoolInfoForRestore();
    void RestoreObjectPoolInfo();

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("loadCam", &ResourcePreLoader::loadCam);
        d.Field("stage", &ResourcePreLoader::stage);
    }

private:
    /// A copy that can be seen, but neither touched nor heard.
    struct ResourceInfo {
        ResourceInfo(Ref<Object> target, Ref<Object> stage);
        void Enable() const;
        void Disable() const;

        Ref<Object> target, stage;
    };

    void CopyChildren(const Object& root);
    void CopyEffects();
    Routine WarmUp(Action onEnd);

    Ref<engine::Camera> loadCam;
    Ref<Object> stage;  // where the copies stand
    std::vector<ResourceInfo> resourceInfos;
    std::vector<std::pair<Ref<engine::Camera>, float>> camInfos;  // with their depths
    std::vector<std::pair<Ref<Object>, int>> originLayers;        // the pool first
};
