#include "Rooms.h"
#include "panels/modes/ready/MyUnitViews.h"
#include "panels/modes/retry/RetryButton.h"

void Rooms::ReadyPanels() {
    engine::RegisterComponents<MyCharacter3DView, MyPet3DView, MyUnitName>();
    engine::RegisterComponents<RetryButton>();
}
