#include "Rooms.h"
#include "lobby/buttons/LobbyBtnAnimation.h"
#include "lobby/buttons/NoticeObjectButton.h"

void Rooms::Lobby() {
    engine::RegisterComponents<ObjectButton, LobbyBtnAnimation>();
    engine::RegisterComponents<AchievementObjButton, InvenPlimboObjButton, InvenPetObjButton, LuckySpinObjButton,
                               EventShopObjButton>();
}
