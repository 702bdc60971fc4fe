// What the test buttons of the settings panel and the title do to the account. They throw while none is loaded.
#include "server/GSApiLocal.h"
#include "storage/tables/Tables.h"

namespace {

constexpr int LastUnlockableCar = 64;

std::vector<int> CollectionMembers(const UnitTable& table) {
    std::vector<int> members;
    for (int group : table.GetCollectionIds()) {
        for (int pid : table.GetCollection(group)->units) members.push_back(pid);
    }
    return members;
}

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
    player_.value().uAccountData.IncrMoney(1000, 3000, 9000);
    UpdateAccountData();
}

void GSApiLocal::Test_IncrItem() {
    using enum TYPE_REWARD;
    Log::Info("[TEST] ADD ITEMS:");
    for (TYPE_REWARD item : {booster1, booster2, booster3, carGatchaTicket, petGatchaTicket, revive, revive}) {
        player_.value().uAccountData.IncrItemCount(item, 99);
    }
    UpdateAccountData();
}

void GSApiLocal::Test_UnlockCars() {
    UAccountData& account = player_.value().uAccountData;
    for (int pid : CollectionMembers(TableCar::instance())) {
        if (pid >= 1 && pid <= LastUnlockableCar) UnlockCar(account, pid);
    }
    UpdateAccountData();
}

void GSApiLocal::Test_UnlockPets() {
    UAccountData& account = player_.value().uAccountData;
    for (int pid : CollectionMembers(TablePet::instance())) UnlockPet(account, pid);
    UpdateAccountData();
}

void GSApiLocal::Test_UnlockStages(int stage) {
    PlayerData& player = player_.value();
    for (int id = 1; id <= stage; ++id) player.uAdvStageData.Update(id, true, 1, 9999, 3, 0);
    player.uAccountData.UpdateAdventureProgress(player.uAdvStageData);
    UpdateAccountData();
}

void GSApiLocal::Test_UnlockCar(int pid) {
    UnlockCar(player_.value().uAccountData, pid);
    UpdateAccountData();
}

void GSApiLocal::Test_UnlockPet(int pid) {
    UnlockPet(player_.value().uAccountData, pid);
    UpdateAccountData();
}
