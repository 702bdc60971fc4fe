// What the test buttons of the settings panel and the title do to the account.
#include "server/GSApiLocal.h"
#include "storage/tables/Tables.h"

namespace {

constexpr int LastUnlockableCar = 64;

void UnlockCar(UAccountData& account, int pid) {
    if (account.OwnsCar(pid)) return;
    Log::Info("[TEST] ADD CAR: {0}", pid);
    account.AddCar(pid);
}

void UnlockPet(UAccountData& account, int pid) {
    if (account.OwnsPet(pid)) return;
    Log::Info("[TEST] ADD PET: {0}", pid);
    account.AddPet(pid);
}

}  // namespace

void GSApiLocal::Test_IncrMoney() {
    Log::Info("[TEST] ADD MONEY:");
    Edit([](PlayerData& player) { player.uAccountData.IncrMoney(1000, 3000, 9000); });
}

void GSApiLocal::Test_IncrItem() {
    Log::Info("[TEST] ADD ITEMS:");
    Edit([](PlayerData& player) {
        using enum TYPE_REWARD;
        for (TYPE_REWARD item : {booster1, booster2, booster3, carGatchaTicket, petGatchaTicket, revive, revive}) {
            player.uAccountData.IncrItemCount(item, 99);
        }
    });
}

void GSApiLocal::Test_UnlockCars() {
    Edit([](PlayerData& player) {
        for (int pid : TableCar::instance().GetAllIds()) {
            if (pid >= 1 && pid <= LastUnlockableCar) UnlockCar(player.uAccountData, pid);
        }
    });
}

void GSApiLocal::Test_UnlockPets() {
    Edit([](PlayerData& player) {
        for (int pid : TablePet::instance().GetAllIds()) UnlockPet(player.uAccountData, pid);
    });
}

void GSApiLocal::Test_UnlockStages(int stage) {
    Edit([&](PlayerData& player) {
        for (int id = 1; id <= stage; ++id) player.uAdvStageData.Update(id, true, 1, 9999, 3, 0);
        player.uAccountData.UpdateAdventureProgress(player.uAdvStageData);
    });
}

void GSApiLocal::Test_UnlockCar(int pid) {
    Edit([&](PlayerData& player) { UnlockCar(player.uAccountData, pid); });
}

void GSApiLocal::Test_UnlockPet(int pid) {
    Edit([&](PlayerData& player) { UnlockPet(player.uAccountData, pid); });
}
