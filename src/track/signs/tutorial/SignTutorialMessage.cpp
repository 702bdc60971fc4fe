#include "track/signs/tutorial/SignTutorialMessage.h"

#include "ui/ingame/coach/InGameTutorialControl.h"

void SignTutorialMessage::Init(const std::vector<std::string>& config) {
    static_cast<TutorialNote&>(*this) = Decode(config);
}

void SignTutorialMessage::OnCreated() {
    SignBase::OnCreated();
    useTriggerEnter = true;
}

void SignTutorialMessage::OnSignAction(CarActor&) {
    ++touchCount;
    if (deactive) object().SetActive(false);
    InGameTutorialControl::instance().OpenMessagePopup(this);
}
