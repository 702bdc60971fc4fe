#include "ui/ingame/loading/PanelGameLoadingRace.h"

#include "core/collections/ListExtensions.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "scenes/looks/Base3DView.h"

namespace {

using Racers = std::vector<CheckedPtr<DUser>>;

Racers ShuffledGhosts() {
    const auto& ghosts = G.LOBBY_RAC->stage->ghostUsers;
    Racers racers(ghosts.begin(), ghosts.end());
    ListExtensions::Shuffle(racers);
    return racers;
}

}  // namespace

void PanelGameLoadingRacers::InitPanel() {
    autoStartTween = false;
    PanelGameLoadingBase::InitPanel();
    StartTweenDelay([this] {
        FillSlots();
        bgmPlayer->Play();
    });
    DoAfterTweenCompleted({this, &PanelGameLoadingRacers::StartCarAct});
}

void PanelGameLoadingRacers::FillSlots() {
    const Racers racers = ListRacers();
    for (size_t slot = 0; slot < objCarHolder.size(); ++slot) {
        objCarHolder[slot]->object().SetActive(false);
        widUser[slot]->object().SetActive(slot < racers.size());
        if (slot >= racers.size()) continue;
        objCarHolder[slot]->object().Get<Character3DView>()->CreateModel(racers[slot]->carMid);
        widUser[slot]->Init(*racers[slot]);
    }
}

void PanelGameLoadingRacers::StartCarAct() {
    for (const Ref<engine::TweenPosition>& holder : objCarHolder) {
        holder->object().SetActive(true);
        holder->ResetToBeginning();
        holder->PlayForward();
    }
}

void PanelGameLoadingRace::InitPanel() {
    if (msgChallenge) msgChallenge->SetActive(false);
    PanelGameLoadingRacers::InitPanel();
}

std::vector<CheckedPtr<DUser>> PanelGameLoadingRace::ListRacers() const {
    Racers racers = ShuffledGhosts();
    racers.insert(racers.begin(), G.ME);
    return racers;
}

void PanelGameLoadingRace::StartCarAct() {
    PanelGameLoadingRacers::StartCarAct();
    const DRaceStage& race = *G.LOBBY_RAC->stage;
    const bool hasYetToDrive =
        race.type == TYPE_PVP::challenge && !race.ghostUsers.empty() && race.ghostUsers.front()->ghostData.empty();
    if (!hasYetToDrive) return;
    msgChallenge->SetActive(true);
    objCarHolder.at(1)->object().SetActive(false);
}

std::vector<CheckedPtr<DUser>> PanelGameLoadingRaceReplay::ListRacers() const {
    Racers racers = ShuffledGhosts();
    std::ranges::stable_partition(racers, [](const CheckedPtr<DUser>& racer) { return racer->uid == G.ME->uid; });
    return racers;
}
