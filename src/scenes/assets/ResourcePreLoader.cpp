#include "scenes/assets/ResourcePreLoader.h"

#include "constants/TemplateUtil.h"
#include "core/space/SceneObjectExtensions.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/Collider.h"
#include "engine/render/ParticleSystem.h"
#include "enginekit/objects/ObjectPool.h"
#include "scenes/effects/AutoRecycleAfterSecond.h"
#include "scenes/effects/GameFX.h"
#include "track/build/ObjectFactories.h"

#include <set>

namespace {

constexpr auto Everything = engine::Among::all;

struct NewestPreLoader {
    Ref<ResourcePreLoader> loader;
};

}  // namespace

Ref<ResourcePreLoader> ResourcePreLoader::Get() {
    return engine::PerSession<NewestPreLoader>().loader;
}

void ResourcePreLoader::Load(const std::vector<Ref<Object>>& targetRoots, Action onEnd) {
    for (const Ref<Object>& root : targetRoots) CopyChildren(*root);
    CopyEffects();
    StartRoutine(WarmUp(std::move(onEnd)));
}

void ResourcePreLoader::SaveCamInfos() {
    for (const auto& camera : engine::Scene::FindComponents<engine::Camera>())
        camInfos.emplace_back(camera, camera->depth);
}

void ResourcePreLoader::RestoreCamInfos() {
    for (const auto& [camera, depth] : camInfos) {
        if (camera) camera->depth = depth;
    }
}

void ResourcePreLoader::SaveObjectPoolInfoForRestore() {
    Object& pool = ObjectPool::instance().object();
    originLayers.emplace_back(&pool, pool.layer);
    for (const Ref<Object>& copy : pool.children()) originLayers.emplace_back(copy, copy->layer);
}

void ResourcePreLoader::RestoreObjectPoolInfo() {
    Object& pool = ObjectPool::instance().object();
    pool.SetParent({});
    pool.SetLocalPosition({});
    for (const auto& [each, layer] : std::exchange(originLayers, {})) {
        if (each) SceneObjectExtensions::SetLayer(*each, layer);
    }
}

void ResourcePreLoader::OnCreated() {
    engine::PerSession<NewestPreLoader>().loader = this;
    loadCam->object().SetActive(false);
}

ResourcePreLoader::ResourceInfo::ResourceInfo(Ref<Object> target, Ref<Object> stage) : target(target), stage(stage) {
    for (const auto& collider : target->GetAllBelow<engine::Collider>(Everything)) collider->SetEnabled(false);
    for (const auto& sound : target->GetAllBelow<engine::AudioSource>(Everything)) sound->SetEnabled(false);
}

void ResourcePreLoader::ResourceInfo::Enable() const {
    if (!target) return;
    target->SetPosition(stage->position());
    std::vector<Ref<Object>> hidden;
    target->Search(Everything, [&](Object& each) {
        if (!each.activeSelf()) hidden.emplace_back(&each);
        return false;
    });
    for (const Ref<Object>& each : hidden) each->SetActive(true);
    for (const auto& particles : target->GetAllBelow<engine::ParticleSystem>()) particles->Play();
    for (const auto& animation : target->GetAllBelow<engine::ClipPlayer>()) {
        if (!animation->defaultClip().empty()) animation->Play();
    }
}

void ResourcePreLoader::ResourceInfo::Disable() const {
    if (target) target->SetActive(false);
}

void ResourcePreLoader::CopyChildren(const Object& root) {
    // A second start or finish would be taken for the track's own.
    std::set<std::string> done{"P_Sign_00_StartPoint", "P_Sign_00_StartPoint_R", "P_Sign_00_EndPoint",
                               "P_Sign_00_EndPoint_R"};
    for (const Ref<Object>& child : root.children()) {
        if (!done.insert(child->name).second) continue;
        const std::string path = TemplateUtil::GetStageTemplatePath(child->name);
        if (path.empty()) continue;
        if (const Ref<Object> copy = BuilderUtil::CreateBlock(child->name, stage, path, stage->position(), Vec3(0))) {
            resourceInfos.emplace_back(copy, stage);
        }
    }
}

void ResourcePreLoader::CopyEffects() {
    Ref<GameFX> effects = engine::Scene::FindComponent<GameFX>();
    if (!effects) return;
    for (const Ref<Object>& copy : effects->Instantiate()) {
        if (auto recycler = copy->Get<AutoRecycleAfterSecond>()) recycler->SetEnabled(false);
        resourceInfos.emplace_back(copy, stage);
    }
}

Routine ResourcePreLoader::WarmUp(Action onEnd) {
    loadCam->object().SetActive(true);
    for (const ResourceInfo& info : resourceInfos) info.Enable();
    co_await engine::NextFrame();
    co_await engine::Seconds(1);
    loadCam->object().SetActive(false);
    for (const ResourceInfo& info : resourceInfos) info.Disable();
    onEnd();
}
