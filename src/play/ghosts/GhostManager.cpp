/*
 * Turns the recorded opponents of the lobby's stage into cars that replay beside the player's.
 * `Init` must come first, since it keeps the mode that `Create` and the popup listener read. It
 * thins out the opponent list, then builds one car per usable recording, and the calls to the
 * whole group loop over what it stored. The cars start hidden and appear when the starting grid
 * begins to close. `GetUnitBundles` needs no instance and reads the lobby directly.
 */
#include "play/ghosts/GhostManager.h"

#include "constants/TemplateUtil.h"
#include "engine/object/Layers.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/records/DRaceLobby.h"
#include "play/car/CarActor.h"
#include "play/ghosts/CarGhost.h"
#include "play/modes/GameModeBase.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "storage/ResourceAssetProvider.h"
#include "track/build/TrackManager.h"
#include "ui/ingame/loading/PanelGameLoadingBase.h"

namespace {

bool HasModels(const DUserGhost& user) {
    using namespace Zelkin::ResourceAssetProvider;
    return impl().Load<Object>(TemplateUtil::GetCarModel(user.carMid, TYPE_CP_MODEL::ghost),
                               AssetBundleSettings::GetCarBundleName(user.carMid)) &&
           impl().Load<Object>(TemplateUtil::GetPetModel(user.petMid, TYPE_CP_MODEL::actor),
                               AssetBundleSettings::GetPetBundleName(user.petMid));
}

// An opponent stays only if the recording reads and both models load. This has to run before any
// car is made, because an opponent's index gives its start position and number: with the second of
// three dropped, the third moves from index 2 to 1.
void DropDamagedRecordings(DRaceStage& race) {
    // `std::erase_if` asks once for each element, so `ghostMax` falls by exactly one per opponent
    // dropped.
    std::erase_if(race.ghostUsers, [&](const CheckedPtr<DUserGhost>& user) {
        if (GhostHistory::ReadAll(user->ghostData) && HasModels(*user)) return false;
        Log::Warn("race {} is run without the ghost of {}: its recording is damaged", race.id, user->uid);
        --race.ghostMax;  // the last place is worked out from it
        return true;
    });
}

}  // namespace

void GhostManager::Init(Ref<GameModeBase> mode) {
    ctlGame = mode;
    DRaceStage& race = *G.LOBBY_RAC->stage;
    DropDamagedRecordings(race);
    // The player's car goes in first, so with a player `userCars` is one longer than `ghosts`.
    if (mode->ctlCar) userCars.push_back(mode->ctlCar);
    for (size_t i = 0; i < race.ghostUsers.size(); ++i) {
        // Such an opponent gets no car but still uses up its index. If the second of three is
        // skipped here, the cars made have `ghostIdx` 1 and 3, so a position in `ghosts` need not
        // match one in `ghostUsers`.
        if (race.ghostUsers[i]->ghostData.empty()) continue;
        ghosts.push_back(Create(i));
        userCars.push_back(ghosts.back());
    }
    HideAllGhost();
    G.ED->AddEventListener(PlimboEventType::START_CLOSING_WHOLE_POPUP, this, &GhostManager::OnStartClosingWholePopup);
}

// `index` counts in `ghostUsers` and must be within it; `ctlGame` and its track must be set
// already.
Ref<CarGhost> GhostManager::Create(size_t index) const {
    constexpr size_t Layers = 8;
    const CheckedPtr<DUserGhost>& user = G.LOBBY_RAC->stage->ghostUsers[index];
    const Vec3 start = ctlGame->mgrTrack->GetStartPosition(static_cast<int>(index), !ctlGame->ctlCar);
    const Ref<Object> model =
        Zelkin::ResourceAssetProvider::Load(TemplateUtil::GetCarModel(user->carMid, TYPE_CP_MODEL::ghost),
                                            AssetBundleSettings::GetCarBundleName(user->carMid));
    const Ref<Object> made = model->Instantiate(start, Quat());
    // Eight layers are shared in turn: index 0 gets "CarGhost1", index 7 "CarGhost8", and index 8
    // is back at "CarGhost1".
    made->layer = engine::Layers::Index(fmt::format("CarGhost{}", index % Layers + 1));

    const Ref<CarGhost> ghost = made->Get<CarGhost>();
    // Counted from 1, unlike `index`.
    ghost->ghostIdx = static_cast<int>(index) + 1;
    ghost->Init(ctlGame, ctlGame->mgrTrack->startSignTransform(), user);
    // Placed once more, so that the car stands at its start whatever `Init` has done to its
    // position.
    made->SetPosition(start);
    ghost->SetHistory(user->ghostData);
    return ghost;
}

std::vector<std::string> GhostManager::GetUnitBundles() {
    std::vector<std::string> bundles;
    for (const CheckedPtr<DUserGhost>& user : G.LOBBY_RAC->stage->ghostUsers) {
        for (const std::string& bundle : {AssetBundleSettings::GetCarBundleName(user->carMid),
                                          AssetBundleSettings::GetPetBundleName(user->petMid)}) {
            // Each name is kept once, in order of first appearance: two opponents with the same
            // car but different pets give three names.
            if (std::ranges::count(bundles, bundle) == 0) bundles.push_back(bundle);
        }
    }
    return bundles;
}

void GhostManager::CreateRoadPathManager(const std::string& roadPath) {
    for (const Ref<CarControl>& car : userCars) car->CreateRoadPathManager(roadPath);
}

// The ghosts only; the player's car is started by the mode.
void GhostManager::StartRace(const std::string& roadPath, TYPE_GAME_MODE gameMode) {
    for (const Ref<CarGhost>& ghost : ghosts) ghost->StartRace(roadPath, gameMode);
}

// Also true without ghosts, so a race that has none does not wait.
bool GhostManager::isLoaded() const {
    return std::ranges::all_of(ghosts, [](const Ref<CarGhost>& ghost) { return ghost->isLoaded; });
}

int GhostManager::finished() const {
    return static_cast<int>(std::ranges::count_if(ghosts, [](const Ref<CarGhost>& ghost) { return ghost->isFinish; }));
}

void GhostManager::OnStartClosingWholePopup(const EUIEvent& e) {
    const Ref<PanelGameLoadingBase>& startingGrid = ctlGame->ctlStageLoading;
    // Other popups send this event too, and `ctlStageLoading` may be empty, so both are checked
    // before the ghosts are shown.
    if (startingGrid && e.popupType == startingGrid->popupType) ShowAllGhost();
}

void GhostManager::ShowAllGhost() {
    for (const Ref<CarGhost>& ghost : ghosts) ghost->Show();
}

void GhostManager::HideAllGhost() {
    for (const Ref<CarGhost>& ghost : ghosts) ghost->Hide();
}

void GhostManager::DestroyAllGhost() {
    for (const Ref<CarGhost>& ghost : ghosts) ghost->Destroy();
}
