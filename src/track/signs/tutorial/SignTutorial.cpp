#include "track/signs/tutorial/SignTutorial.h"

#include "ui/ingame/coach/InGameTutorialControl.h"

void SignTutorial::OnCreated() {
    SignBase::OnCreated();
    useTriggerEnter = true;
}

void SignTutorial::OnSignAction(CarActor&) {
    constexpr int ShownOnEveryPass = 9;
    ++touchCount;
    InGameTutorialControl::instance().OpenTutorial(tutorialIdx);
    if (tutorialIdx != ShownOnEveryPass) object().SetActive(false);
}
