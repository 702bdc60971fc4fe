#include "track/signs/stations/PlimDoor.h"

#include "constants/TemplateUtil.h"
#include "storage/ResourceAssetProvider.h"

Ref<PlimDoor> PlimDoor::Create(int number, Object& holder) {
    const Ref<Object> original = Zelkin::ResourceAssetProvider::Load(TemplateUtil::GetDoor(number));
    return original->Instantiate(holder.position(), holder.rotation(), &holder)->Get<PlimDoor>();
}

void PlimDoor::Regist_StartAnim(Object& pivot) {
    animSync = pivot.Get<engine::ClipPlayer>();
    car = pivot.FindChild("P_Car");
    pet = pivot.FindChild("P_Pet");
    object().SetActive(false);
}

void PlimDoor::PlayAnimation_Start() {
    object().SetActive(true);
    sfxFallPuff->SetActive(true);
    animStart->Play();
    After(engine::Seconds(showInDelay), {this, &PlimDoor::PlayAnimation_ShowIn});
    After(engine::Seconds(syncDelay), {this, &PlimDoor::PlayAnimation_Sync});
}

void PlimDoor::PlayAnimation_Sync() {
    syncStarted = true;
    animSync->state(animSync->defaultClip()).speed = syncAnimSpeed;
    animSync->Play();
}

void PlimDoor::SyncPosition(Object& carObject, Ref<Object> petObject) const {
    carObject.SetPosition(car->position());
    carObject.SetRotation(car->rotation());
    if (!petObject) return;
    petObject->SetPosition(pet->position());
    petObject->SetRotation(pet->rotation());
}

void PlimDoor::PlayModel(std::string_view clip) {
    animModel->CrossFade(clip, 0.08f);
}
