#include "lobby/parts/LobbyCrazyMgr.h"

#include "StandIn.h"
#include "constants/TemplateUtil.h"
#include "storage/ResourceAssetProvider.h"

void LobbyCrazyMgr::Init(Ref<Object> uiRoot, CheckedPtr<DMap> map, int stageIdForPlimboPos, Ref<engine::Camera> camera,
                         Action onComplete) {
    const Ref<Object> volcano = Zelkin::ResourceAssetProvider::CreateSceneObject(
        &object(), TemplateUtil::GetStageTemplatePath("P_SM_CrazyCube"));
    volcano->SetLocalPosition(Vec3(0));
    volcano->SetLocalRotation({});

    InitIsland(LobbySceneType::Crazy, LOCK_NAV::Crazy, uiRoot, camera);
    InitObjectBtn({"P_SM_CrazyCube/P_a00_Btn_Crazymap", "Center/BtnCrazyWorld", {0, -560}}, SayComingSoon);
    CreateCrazyMap(map, stageIdForPlimboPos, std::move(onComplete));
}

void LobbyCrazyMgr::CreateCrazyMap(CheckedPtr<DMap>, int /*stageIdForPlimboPos*/, Action onComplete) {
    onComplete();
}

void LobbyCrazyMgr::HideCharacter() {
    StandIn("LobbyCrazyMgr.HideCharacter");
}

void LobbyCrazyMgr::PlayGameReadyAct(Action onEnd) {
    StandIn("LobbyCrazyMgr.PlayGameReadyAct");
    onEnd();
}

void LobbyCrazyMgr::PlayCompleteAct(Action onEnd) {
    StandIn("LobbyCrazyMgr.PlayCompleteAct");
    onEnd();
}

void LobbyCrazyMgr::PlayFailAct(bool /*gameReady*/, Action onEnd) {
    StandIn("LobbyCrazyMgr.PlayFailAct");
    onEnd();
}

void LobbyCrazyMgr::OpenReadyPopup() {
    SayComingSoon();
}
