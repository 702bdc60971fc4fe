/*
 * Shows the player's current car and pet and listens for a change of either. The two 3D views
 * create their model and subscribe in Init, and later changes just show another model. MyUnitName
 * subscribes in OnCreated instead, because its handler runs Init again and would add listeners
 * with every change.
 */
#include "panels/modes/ready/MyUnitViews.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/records/DUserMe.h"

void MyCharacter3DView::Init() {
    CreateModel(G.ME->car()->mid);
    if (G.ED) G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PLIMBO_ON_UI, this, &MyCharacter3DView::OnChange);
}

void MyCharacter3DView::OnChange(const EUIEvent&) {
    ShowModel(G.ME->car()->mid);
}

void MyPet3DView::Init() {
    CreateModel(G.ME->pet()->mid);
    if (G.ED) G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PET_ON_UI, this, &MyPet3DView::OnChange);
}

void MyPet3DView::OnChange(const EUIEvent&) {
    ShowModel(G.ME->pet()->mid);
}

void MyUnitName::Init() {
    lbCharacterName->SetText(G.ME->car()->name);
    lbPetName->SetText(G.ME->pet()->name);
}

void MyUnitName::OnCreated() {
    if (!G.ED) return;
    G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PLIMBO_ON_UI, this, &MyUnitName::OnChange);
    G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PET_ON_UI, this, &MyUnitName::OnChange);
}
