/*
 * Holds what the lobby's lockable islands share: the gate, switching a part on and off, tappable
 * toys, and the seats for the player's car and pet. InitIsland must run first, as the other steps
 * read the gate, the interface root and the camera it stores. Buttons that were made are kept in a
 * list for SetActive to switch, while a seat replaces its model whenever the player's choice
 * changes.
 */
#include "lobby/parts/LobbyIslandMgr.h"

#include "constants/TemplateUtil.h"
#include "core/space/SceneObjectExtensions.h"
#include "engine/object/Layers.h"
#include "engine/physics/Collider.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DUserMe.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "storage/ResourceAssetProvider.h"

void LobbyIslandMgr::SetActive(bool enabled) {
    partRoot_->SetActive(enabled);
    ShowModel(!enabled);
    for (const auto& button : objectButtons_) button->SetActive(enabled);
}

void LobbyIslandMgr::InitIsland(LobbySceneType part, LOCK_NAV gate, Ref<Object> uiRoot, Ref<engine::Camera> camera) {
    part_ = part;
    isOpen_ = TG::IsOpen(gate);
    cam = camera;
    // The interface is found by the part object's own name, so the two must be named alike.
    partRoot_ = uiRoot->FindChild(object().name);
    partRoot_->FindChild("Lock")->SetActive(!isOpen_);
    SetSceneModel(&object());
    AimCenter();
}

void LobbyIslandMgr::SeatPlayer(Ref<Object> carPlace, Ref<Object> petPlace) {
    // Leaving before the listeners are added means that no later change of car or pet can put a
    // model on a locked island.
    if (!isOpen_) return;
    car_.place = carPlace;
    pet_.place = petPlace;
    using enum PlimboEventType;
    G.ED->AddEventListener<EUIEvent>(CHANGE_MY_PLIMBO_ON_UI, {this, [this](const EUIEvent&) { CreateCharacter(); }});
    G.ED->AddEventListener<EUIEvent>(CHANGE_MY_PET_ON_UI, {this, [this](const EUIEvent&) { CreatePet(); }});
    CreateCharacter();
    CreatePet();
}

void LobbyIslandMgr::CreateCharacter() {
    car_.Replace(TemplateUtil::GetCarModel(G.ME->car()->mid, TYPE_CP_MODEL::panel));
    // The event carries the new model, so it has to follow the replacement.
    G.DispatchEvent(EventCreator::CreateLobbyPlimbo(part_, car_.model));
}

void LobbyIslandMgr::CreatePet() {
    pet_.Replace(TemplateUtil::GetPetModel(G.ME->pet()->mid, TYPE_CP_MODEL::panel));
    G.DispatchEvent(EventCreator::CreateLobbyPet(part_, pet_.model));
}

Ref<Object> LobbyIslandMgr::PutUnit(Ref<Object> place, const std::string& templateName) {
    const Ref<Object> unit = Zelkin::ResourceAssetProvider::CreateSceneObject(
        place, templateName, AssetBundleSettings::GetUnitBundleName(templateName));
    // The template's own placement is overridden, so the unit takes its position, turn and size
    // from the place.
    unit->SetLocalPosition(Vec3(0));
    unit->SetLocalRotation({});
    unit->SetLocalScale(Vec3(1));
    SceneObjectExtensions::SetLayer(*unit, engine::Layers::Index("Lobby"));
    return unit;
}

void LobbyIslandMgr::Seat::Replace(const std::string& templateName) {
    if (model) model->Destroy();
    model = PutUnit(place, templateName);

    const auto ownBox = model->Get<engine::BoxCollider>();
    if (!ownBox) return;
    // The model's box is switched off even if the place has none to take over.
    ownBox->SetEnabled(false);
    if (const auto box = place->Get<engine::BoxCollider>()) {
        // The numbers can be copied as they are because PutUnit leaves the model without shift,
        // turn or scale against its place: a centre of (0, 1, 0) means the same point for both.
        box->SetCenter(ownBox->center());
        box->SetSize(ownBox->size());
    }
}

Ref<ObjectButton> LobbyIslandMgr::InitObjectBtn(const engine::ComponentClass& buttonClass, const Toy& toy,
                                                Action onClick) {
    const Ref<Object> model = object().FindChild(toy.object);
    const Ref<Object> caption = toy.caption.empty() ? nullptr : partRoot_->FindChild(toy.caption);
    // The caption and the "Show_New" mark are hidden here because no button will exist to manage
    // them. Callers have to expect the empty result.
    if (!model || !isOpen_) {
        if (caption) caption->SetActive(false);
        if (const Ref<Object> mark = model ? model->FindChild("Show_New") : nullptr) mark->SetActive(false);
        return {};
    }
    // The cast is not checked at run time, so `buttonClass` must derive from ObjectButton.
    auto& button = static_cast<ObjectButton&>(model->Add(buttonClass));
    button.Init(caption ? caption->Get<engine::Button>() : nullptr, toy.offset, cam, std::move(onClick));
    objectButtons_.push_back(&button);
    return &button;
}
