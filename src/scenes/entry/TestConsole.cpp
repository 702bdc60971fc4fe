/*
 * Each handler passes straight on to the stores, the server interface or the ads; resetting data
 * and unlocking stages also restart the session at the title.
 */
#include "scenes/entry/TestConsole.h"

#include "engine/platform/Preferences.h"
#include "model/settings/UserStorage.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "services/ads/AdControl.h"
#include "storage/EncryptedPrefs.h"

void TestConsole::OnClick_ResetData() {
    // The stores and the server's user data are cleared before the title opens, so that its chain
    // starts from the emptied state.
    Zelkin::EncryptedPrefs::DeleteAll();
    engine::Preferences::DeleteAll();
    UserStorage::Clear();
    GSApi::impl().ClearUserData();
    SceneChanger::ChangeToTitle();
}

void TestConsole::OnClick_AddCoin() {
    GSApi::local().Test_IncrMoney();
}

void TestConsole::OnClick_AddItem() {
    GSApi::local().Test_IncrItem();
}

void TestConsole::OnClick_UnlockUnits() {
    GSApi::local().Test_UnlockCars();
    GSApi::local().Test_UnlockPets();
}

void TestConsole::OnClick_UnlockStages() {
    GSApi::local().Test_UnlockStages(stagesToUnlock);
    SceneChanger::ChangeToTitle();
}

void TestConsole::OnClick_AdTestSuite() {
    Zelkin::AdControl::OpenTestSuite();
}
