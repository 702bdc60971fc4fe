/*
 * Gives the account cars and puts one to use, without a draw. A new car is entered in three
 * places: the local server, the player's record and the stored list of new cars.
 */
#include "Opener.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "panels/collection/inven/UnitKind.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

#include <sstream>

namespace CollectionOpeners {

// As if those cars had just been drawn.
const Opener collect("collect", [](const std::string& words) {
    std::istringstream pids(words);
    // Reads ids until one fails to parse: "16 17" unlocks two cars, empty words none.
    for (int pid; pids >> pid;) {
        GSApi::local().Test_UnlockCar(pid);
        G.ME->AddPurchasedCar(DCar(pid, true));
        UserStorage::SetKey_NewCars(pid);
    }
});

const Opener drive("drive", [](const std::string& pid) { UnitKind::cars.use(DCar(std::stoi(pid), true)); });

}  // namespace CollectionOpeners
